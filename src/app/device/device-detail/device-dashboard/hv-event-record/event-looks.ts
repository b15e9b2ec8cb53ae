import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { Look } from '../shared/look';

/** As rows show them. Filters say "Recovered" of what is "Restored" here. */
const eventStates: Look<EnumAlarmState>[] = [
  { value: EnumAlarmState.AlarmStateTriggered, name: 'Dashboard.Triggering', color: 'var(--default-state-color1)' },
  { value: EnumAlarmState.AlarmStateRecovered, name: 'Dashboard.Restored', color: 'var(--default-state-color4)' },
];

/** Codes may come as texts. */
export const eventLook = (state: unknown) => eventStates.find(({ value }) => String(value) === String(state));
