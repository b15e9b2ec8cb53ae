import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { Look, stateColour } from '../shared/look';

/** As rows show them. Filters say "Recovered" of what is "Restored" here. */
export const eventStates: Look<EnumAlarmState>[] = [
  { value: EnumAlarmState.AlarmStateTriggered, name: 'Dashboard.Triggering', colour: stateColour(1) },
  { value: EnumAlarmState.AlarmStateRecovered, name: 'Dashboard.Restored', colour: stateColour(4) },
];
