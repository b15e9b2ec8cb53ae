import { VariableStateEnum } from '../public_api';
import { MachineVariable } from './machine';
import { numberedVariables } from './many-elements';

/** The variables of the machine that the demo screens show. */
export function createVariables(): Map<string, MachineVariable> {
  const variables: Record<string, MachineVariable> = {
    pressure: { value: 21.5, drift: 0.4 },
    pumpRun: { value: 0 },
    door: { value: 0 },
    T1: { value: 42, drift: 1 },
    S1: { value: 'Batch 7' },
    B1: { value: 0 },
    mode: { value: 1 },
    level: { value: 40 },
    angle: { value: 30 },
    // Bits 0 and 2.
    status: { value: 5 },
    // Tenths of a degree.
    setpoint: { value: 215 },
    // 0 to 4095 for 0 to 100 %.
    valve: { value: 2048 },
    counter: { value: 3 },
    hold: { value: 0 },
    command: { value: 0, rwType: 2 },
    recipe: { value: 'White bread' },
    secret: { value: '4711' },
    limitLow: { value: -50 },
    limitHigh: { value: 1500 },
    lost: { value: 7, state: VariableStateEnum.Offline },
    doubtful: { value: 7, isAbnormal: true },
  };
  return new Map([...Object.entries(variables), ...numberedVariables()]);
}

/** How older screens name variables: by data source, group and name there. */
export const variableNames = [
  { code: '1', groupName: 'Boiler', name: 'Pressure', variableName: 'pressure' },
  { code: '1', groupName: 'Boiler', name: 'Level', variableName: 'level' },
  { code: '1', groupName: 'Boiler', name: 'Mode', variableName: 'mode' },
  { code: '1', groupName: 'Boiler', name: 'Pump', variableName: 'pumpRun' },
  { code: '1', groupName: 'Boiler', name: 'Recipe', variableName: 'recipe' },
  // The oldest screens name nothing but the variable.
  { code: 0, groupName: undefined, name: 'pumpRun', variableName: 'pumpRun' },
];
