/*
 * Fills the repairs with samples by taking them through report, dispatch, accept and complete, so
 * that states and steps agree. Small helpers add people, contacts and times counted back from
 * begin. Ids follow the order of the calls, and the sample notifications name repairs and work
 * orders 1 to 3, so moving the first calls would make those texts point at other work. Accepting
 * has to come before completing, or the repairs refuse it.
 */
import type { Devices } from './devices';
import { Repair, Repairs, WorkOrder, WorkOrderType } from './repairs';
import type { TempFiles } from './temp-files';
import type { Users } from './users';

const hour = 3_600_000;

/** Repairs and work orders in every state, of `demo` and of `viewer`. The notifications lead to the first of them. */
export function seedRepairs(repairs: Repairs, files: TempFiles, { all: devices }: Devices, { all: users }: Users, begin: number) {
  const [demo, viewer] = users;
  // A platform may be started without machines, and then has nothing to repair.
  if (!devices.length) return;
  // Wraps round, so a few machines are enough: with four of them, index 35 takes the one at place
  // 3.
  const device = (index: number) => devices[index % devices.length];
  const picture = (...colour: [number, number, number]) => ({ thumbId: files.addPicture(...colour), imageId: files.addPicture(...colour) });
  const contact = { contactName: 'Wei Lin', contactPhoneNumber: demo.phoneNumber };
  const customer = { customerName: 'Wei Lin', customerPhoneNumber: demo.phoneNumber };
  // Each report is an hour after the one before, by the number of repairs so far. Starting from an
  // empty list, the first lies 60 hours before begin and the 34th, the last, 27 hours. Fields in
  // more replace the usual ones, such as the creator.
  const report = (index: number, description: string | undefined, more: Partial<Repair> = {}) =>
    repairs.report({ device: device(index), creator: demo, description, ...contact, ...more }, begin - (60 - repairs.all.length) * hour);
  // The dispatcher is the other one of the two users, so nobody gets a work order from himself.
  const dispatch = (repair: Repair, description: string, executor = demo) =>
    repairs.dispatch(
      repair,
      { dispatcher: executor === demo ? viewer : demo, executorId: executor.id, description, ...customer },
      begin - 4 * hour,
    );
  const plan = (index: number, description: string, executor = demo): WorkOrder =>
    repairs.order(
      { type: WorkOrderType.Maintenance, device: device(index), dispatcher: viewer, executorId: executor.id, description, ...customer },
      begin - 5 * hour,
    );

  report(0, 'The feed pump makes a grinding noise since this morning', {
    pictures: [picture(200, 80, 60), picture(60, 120, 200), picture(90, 170, 90), picture(230, 180, 60)],
  });
  const accepted = report(1, '循环水泵轴封漏水，地面有积水');
  const done = report(2, 'Oil pressure drops after ten minutes under full load, then the safety chain stops the machine');

  // The notifications speak of the nozzle.
  repairs.accept(dispatch(accepted, 'Replace the burner nozzle'), demo, begin - 3 * hour);
  const finished = dispatch(done, '更换油泵');
  repairs.accept(finished, demo, begin - 3 * hour);
  const result = { faultTypeName: 'Mechanical 机械', faultDescription: 'Worn oil pump', treatmentResult: '已更换油泵，试运行两小时正常' };
  repairs.complete(finished, result, demo, begin - 2 * hour);
  dispatch(report(3, 'The fan is out of balance'), 'Balance the fan', viewer);
  dispatch(report(4, '触摸屏无响应'), '检查触摸屏');

  plan(0, '季度保养');
  repairs.accept(plan(5, 'Quarterly maintenance with change of the wearing parts'), demo, begin - 3 * hour);
  const maintained = plan(6, 'Yearly maintenance');
  repairs.accept(maintained, demo, begin - 3 * hour);
  repairs.complete(maintained, { isChangeOil: true, changeOilMaintenanceMemo: '已换油 20 L', isAdvanced: true }, demo, begin - 2 * hour);

  report(7, undefined);
  report(8, 'Handled by phone', { isCompletedByAssigner: true });
  report(9, 'Not needed any more', { creator: viewer });
  // The front of the list is the repair just reported. After the loop below it would be another
  // one.
  repairs.markAsCompleted(repairs.all[0], 'The machine was only switched off.', demo, begin - hour);
  for (let index = 10; index < 36; index++) report(index, index % 3 ? `Fault ${index}` : `故障 ${index}`);
}
