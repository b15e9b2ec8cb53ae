import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { Look } from '../shared/look';

/** As rows show them. Filters say "Recovered" of what is "Restored" here. */
const eventStates: Look<EnumAlarmState>[] = [
  { value: EnumAlarmState.AlarmStateTriggered, name: 'Dashboard.Triggering', css: 'triggering' },
  { value: EnumAlarmState.AlarmStateRecovered, name: 'Dashboard.Restored', css: 'restored' },
];

/** Codes may come as texts. */
export const eventLook = (state: unknown) => eventStates.find(({ value }) => String(value) === String(state));
