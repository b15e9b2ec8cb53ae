import { VariableStateEnum, VariableStatesChangedModel, VariableValue } from '../../../../share/virtual-device/hub-records';
import { Look } from '../shared/look';

/** What the hub has said of one variable so far. */
export interface Reading {
  state?: VariableStatesChangedModel['states'][number]['state'];
  value?: VariableValue;
}

export enum EnumVariableCommunicationState {
  Normal = 0,
  Offline = 1,
  Unbind = 3,
  Error = 4,
}

const looks: Look<EnumVariableCommunicationState>[] = [
  { value: EnumVariableCommunicationState.Normal, name: 'Dashboard.Normal', color: 'var(--default-state-color4)' },
  { value: EnumVariableCommunicationState.Offline, name: 'Dashboard.Offline', color: 'var(--default-state-color6)' },
  { value: EnumVariableCommunicationState.Unbind, name: 'Dashboard.Unbind', color: 'var(--default-state-color5)' },
  { value: EnumVariableCommunicationState.Error, name: 'Dashboard.Error', color: 'var(--default-state-color1)' },
];

/** A variable that can be reached and whose value is doubtful has an error. Nothing is shown before the hub has said anything. */
export function readingLook({ state, value }: Reading): Partial<Look> {
  if (state === undefined && !value) return {};
  const isDoubtful = state === VariableStateEnum.Normal && value?.state === VariableStateEnum.Abnormal;
  const shown: number | undefined = isDoubtful ? EnumVariableCommunicationState.Error : state;
  return looks.find(look => look.value === shown) ?? { name: 'Dashboard.Unbind' };
}
