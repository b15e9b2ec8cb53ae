import { VariableCommunicator } from '../../communication/variable/variable-communicator';
import { VariableState, VariableStateEnum, VariableValue } from '../../communication/variable/variable-records';

/**
 * Hands on a variable's values while its state is Normal, and every other state. Ends with the screen's communicator.
 * A return to Normal repeats the last value, since whoever listens has heard of the other state meanwhile.
 * With a `valueName` the values are those of that variable, still opened by the state of the first.
 */
export function followVariable(
  communicator: VariableCommunicator,
  variableName: string | undefined,
  appId: string,
  onValue: (value: VariableValue) => void,
  onOtherState?: (state: VariableState) => void,
  valueName = variableName,
): void {
  let isOpen = false;
  let lastValue: VariableValue | undefined;
  communicator.subscribeVariableState(variableName).subscribe(state => {
    if (state.state !== VariableStateEnum.Normal) onOtherState?.(state);
    else if (!isOpen) {
      isOpen = true;
      communicator.openVariable(valueName, appId).subscribe(value => {
        lastValue = value;
        onValue(value);
      });
    } else if (lastValue) onValue(lastValue);
  });
}
