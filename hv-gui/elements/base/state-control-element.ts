import { VariableState, VariableStateEnum } from '../../communication/variable/variable-records';
import { State } from '../../model/state';
import { createStateFrame, getStateTip, showStateTip } from '../shared/state-tip';
import { gather } from './gather';
import { ConditionalDynamicDisplayElement, ConditionalDynamicDisplayModel } from './conditional-dynamic-display-element';

/** Any other variable state counts as loading: the machine can be read, but has sent no value yet. */
const elementStates: Partial<Record<VariableStateEnum, State>> = {
  [VariableStateEnum.Offline]: State.Offline,
  [VariableStateEnum.Unbind]: State.Unbind,
  [VariableStateEnum.DataNormal]: State.Normal,
  [VariableStateEnum.Abnormal]: State.Abnormal,
};

/** Of several variables' states the one that stands first here is the element's. */
const priority = [State.Unbind, State.Offline, State.Loading, State.Abnormal, State.Normal];

/** Most values come at once. A tip for that moment would only flicker. */
const whenLate = gather(300);

/**
 * An element that shows how its variables stand. Every state but Normal puts a tip on the element's state frame, which the kind draws in
 * its node.
 */
export abstract class StateControlElement<
  M extends ConditionalDynamicDisplayModel = ConditionalDynamicDisplayModel,
> extends ConditionalDynamicDisplayElement<M> {
  /** Whether the user may operate the element. */
  isEnable = true;
  state?: State;
  private preState?: State;
  /** What the tip says. */
  private toldState = State.Normal;
  private hasTip = false;
  /** The states of the watched variables, by name. */
  private readonly variableStates = new Map<string, VariableStateEnum | undefined>();

  override canChange(): boolean {
    return true;
  }

  protected initState(): void {
    if (!this.variableStates.size) return;
    this.state = State.Loading;
    this.loadStateData(this.state);
  }

  protected addElementState({ variableName, state }: VariableState): void {
    if (!this.variableStates.has(variableName)) this.variableStates.set(variableName, state);
  }

  protected updateElementStates(newElementStates: VariableState[]): void {
    let isChanged = false;
    for (const { variableName, state } of newElementStates) {
      if (!this.variableStates.has(variableName) || this.variableStates.get(variableName) === state) continue;
      this.variableStates.set(variableName, state);
      isChanged = true;
    }
    // Each value comes with its state, and hardly any of them changes it.
    if (isChanged) this.changeStates();
  }

  /** Works the element's state out afresh. Kinds that show it in their drawing override this and call the base first. */
  changeStates(): void {
    const states = [...this.variableStates.values()].map(state => elementStates[state as VariableStateEnum] ?? State.Loading);
    this.state = priority.find(state => states.includes(state)) ?? State.Normal;
    if (this.state === State.Normal && !this.isEnable) this.state = State.Disable;
    this.loadStateData(this.state);
  }

  private loadStateData(state: State): void {
    if (state === this.preState) return;
    this.preState = state;
    this.tell(state === State.Loading ? State.Normal : state);
    if (state === State.Loading) whenLate(() => this.state === state && this.tell(state));
  }

  private tell(state: State): void {
    if (state === this.toldState) return;
    this.toldState = state;
    this.paint(this.drawTip);
  }

  /** Puts the state frame into the drawing, with the tip that may have been due before there was a frame. */
  protected addStateFrame(attributes: Record<string, string | number | undefined>): void {
    this.element.append(createStateFrame(attributes));
    this.drawTip();
  }

  private readonly drawTip = () => {
    const tip = getStateTip(this.toldState, this.context.localization);
    // Most elements never have one, and looking for one to take away takes its time.
    if (tip || this.hasTip) showStateTip(this.element, tip);
    this.hasTip = !!tip;
  };
}
