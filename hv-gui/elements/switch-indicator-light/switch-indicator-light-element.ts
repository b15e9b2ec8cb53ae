/*
 * Draws a control from a graph and a text that switch between states, and lets it show a variable,
 * write one, or both. Values of the light's variable choose a state id, which is kept in
 * shownStateId and drawn by all parts. Presses go to a SwitchControl, which writes through its
 * operator and asks the operation guard first. The parts must exist before the switch or the light
 * is set up, since both may draw at once.
 */
import { VariableState, VariableStateEnum, VariableValue } from '../../communication/variable/variable-records';
import { GraphSetting } from '../../config/graph';
import { BitSwitchOperation, SwitchType } from '../../model/element-model';
import { State } from '../../model/state';
import { ConditionalEnableElement } from '../base/conditional-enable-element';
import { FaultFlicker } from '../shared/flickering-part';
import { onPress } from '../shared/follow-press';
import { GraphStateElement } from '../shared/graph-state-element';
import { markAsButton, OperableModel, OperationGuard } from '../shared/operation-guard';
import { resolveVariable } from '../shared/resolve-variable';
import { createStateFrame } from '../shared/state-tip';
import { TextState, TextStateElement } from '../shared/text-state-element';
import { createIndicatorLightOperator, IndicatorLightSettings, LightState } from './indicator-light-operators';
import { SwitchControl } from './switch-control';
import { createSwitchOperator, SwitchSettings } from './switch-operators';

interface SwitchIndicatorLightModel extends OperableModel {
  states?: (LightState & TextState & FaultFlicker)[];
  useGraph?: boolean;
  graphSetting?: GraphSetting;
  useSwitch?: boolean;
  switchSettings?: SwitchSettings;
  useIndicatorLight?: boolean;
  indicatorLightSettings?: IndicatorLightSettings;
}

/** The states that a switch without a light shows. */
const [released, pressed] = [0, 1];

/** A switch, an indicator light, both in one, or just a picture with a text. */
export class SwitchIndicatorLightElement extends ConditionalEnableElement<SwitchIndicatorLightModel> {
  /**
   * Asked only later, as switchControl is set during set-up. Without a switch the chain gives
   * undefined, which isn't false, so no reason is given.
   */
  private readonly operationGuard = new OperationGuard(this, () =>
    this.switchControl?.operator.canHoldValue() === false ? this.context.localization.numericalValueTooLong : undefined,
  );
  private parts: (GraphStateElement | TextStateElement)[] = [];
  /**
   * Undefined until a state has been chosen: till then drawState leaves the parts alone.
   */
  private shownStateId?: number;
  private switchControl?: SwitchControl;

  override setUp(): void {
    super.setUp();
    this.checkState();
    this.initGraphAndText();
    if (this.model.useSwitch) this.initSwitch();
    if (this.model.useIndicatorLight) this.initIndicatorLight();
    else this.switchToState(released);
  }

  override changeStates(): void {
    super.changeStates();
    // A hold under way must not outlast a change that forbids it: if the guard now refuses, the
    // control sends the 0 that follows its 1.
    this.switchControl?.endRefusedHold();
  }

  override hide(): void {
    super.hide();
    this.switchControl?.endRefusedHold();
  }

  override dispose(): void {
    super.dispose();
    // Goes before the guard, as it may still write the 0 of a hold and report it through the
    // guard.
    this.switchControl?.dispose();
    this.operationGuard.dispose();
    this.parts.forEach(part => part.dispose());
  }

  /**
   * Comes before anything is drawn. The looks of a plain switch use the ids 0 and 1, and a word
   * light needs a last state to fall back on.
   */
  private checkState(): void {
    const { states } = this.model;
    if (!states) throw new Error("The switch indicator light's states is undefined.");
    if (states.length < 2) throw new Error("The switch indicator light's states must greater than 2.");
  }

  private initGraphAndText(): void {
    const { size, states = [], useGraph, graphSetting, version } = this.model;
    const { width = 0, height = 0 } = size ?? {};
    this.parts = [new TextStateElement(this.context, states, width, height, version, states)];
    if (useGraph === true && graphSetting) {
      // Put in front of the text, since SVG paints later nodes over earlier ones.
      this.parts.unshift(new GraphStateElement(this.context, graphSetting, width, height, version, states));
    }
    const frame = createStateFrame({ width, height });
    this.element.replaceChildren(frame, ...this.parts.map(part => part.Element));
    // A touch ends at the node it began on, and is lost with it: only the frame outlives every redrawing.
    this.element.setAttribute('pointer-events', 'none');
    frame.setAttribute('pointer-events', 'all');
  }

  /**
   * Reads the id as it runs, so a late call draws the newest state, not the one that asked for it.
   */
  private readonly drawState = () => {
    const stateId = this.shownStateId;
    if (stateId !== undefined) this.parts.forEach(part => part.switchToState(stateId));
  };

  private switchToState(stateId: number): void {
    this.shownStateId = stateId;
    this.drawState();
  }

  private initIndicatorLight(): void {
    const { indicatorLightSettings, states = [] } = this.model;
    const operator = createIndicatorLightOperator(states, indicatorLightSettings);
    // Can't be missing here: the factory above has thrown without it.
    const settings = indicatorLightSettings!.settings;
    const variableName = resolveVariable(this.context.variableStore, settings);
    if (settings.variableName) {
      // Without a variable of that name on the machine, the light goes on loading.
      this.addElementState(new VariableState(variableName ?? ''));
      this.initState();
    }
    const showValue = (value: VariableValue) => {
      // Any other state of the variable leaves the last id as it was, and updateLight decides
      // whether it may stay.
      if (value.state === VariableStateEnum.DataNormal) this.shownStateId = operator.getStateId(value.value);
      this.updateLight(value);
    };
    this.follow(variableName, showValue, state => this.updateLight(state));
  }

  private updateLight(variableState: VariableState): void {
    this.updateElementStates([variableState]);
    // Read after the update above, so that this report counts. An unbound or offline light drops
    // to id 0 until a normal value chooses again.
    if (this.state === State.Unbind || this.state === State.Offline) this.shownStateId = released;
    this.paint(this.drawState);
  }

  private initSwitch(): void {
    const { switchSettings, useIndicatorLight, useSecurity } = this.model;
    // With a light, the id belongs to the value of the variable, and a press must not overwrite
    // it.
    const hasPressedLook = !useIndicatorLight && !useSecurity && !this.context.isMobileMode;
    // Only this operation writes 1 while held and 0 on release, so only it needs the hold in
    // SwitchControl.
    const isPressAndHold = switchSettings?.type === SwitchType.Bit && switchSettings.settings.operation === BitSwitchOperation.Restoration;
    this.switchControl = new SwitchControl(
      createSwitchOperator(this.context, switchSettings),
      isPressAndHold,
      this.operationGuard,
      isPressed => hasPressedLook && this.switchToState(isPressed ? pressed : released),
    );
    markAsButton(this.element);
    onPress(this.element, press => this.switchControl?.press(press), isPressAndHold);
  }
}
