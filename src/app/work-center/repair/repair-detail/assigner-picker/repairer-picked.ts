/** Told when a repairer has been picked, with his name and id. */
export const repairerPicked = 'repair.assignerPicker.setRepairAssiner';
