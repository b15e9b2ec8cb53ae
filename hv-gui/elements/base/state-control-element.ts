import { VariableState, VariableStateEnum } from '../../communication/variable/variable-records';
import { LocalizationTexts } from '../../localization';
import { State } from '../../model/state';
import { createSvg } from '../shared/svg';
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

interface Tip {
  picture: string;
  title: keyof LocalizationTexts;
  colour: string;
}

const loadingTip: Tip = { picture: 'assets/img/loading.svg', title: 'loading', colour: '#226abc' };

const tips: Partial<Record<State, Tip>> = {
  [State.Offline]: { picture: 'assets/img/offline.svg', title: 'offline', colour: '#999999' },
  [State.Unbind]: { picture: 'assets/img/unbind.svg', title: 'unbind', colour: '#586e7c' },
  [State.Abnormal]: { picture: 'assets/img/abnormal.svg', title: 'abnormal', colour: '#f6a520' },
  [State.Disable]: { picture: 'assets/img/disabled.svg', title: 'disable', colour: '#ff4444' },
  [State.Loading]: loadingTip,
};

/**
 * An element that shows how its variables stand. Every state but Normal puts a tip on the element's state frame, a `rect` with the id
 * "StateFrame" that the kind draws in its node.
 */
export abstract class StateControlElement<
  M extends ConditionalDynamicDisplayModel = ConditionalDynamicDisplayModel,
> extends ConditionalDynamicDisplayElement<M> {
  /** Whether the user may operate the element. */
  isEnable = true;
  state?: State;
  private preState?: State;
  /** The watched variables, each name once. */
  private readonly elementStates: VariableState[] = [];

  override canChange(): boolean {
    return true;
  }

  protected initState(): void {
    if (!this.elementStates.length) return;
    this.state = State.Loading;
    this.loadStateData(this.state);
  }

  protected addElementState(newElementState: VariableState): void {
    if (!this.elementStates.some(({ variableName }) => variableName === newElementState.variableName)) {
      this.elementStates.push(newElementState);
    }
  }

  protected updateElementStates(newElementStates: VariableState[]): void {
    for (const { variableName, state } of newElementStates) {
      const index = this.elementStates.findIndex(watched => watched.variableName === variableName);
      if (index >= 0) this.elementStates[index] = new VariableState(variableName, state);
    }
    this.changeStates();
  }

  /** Works the element's state out afresh. Kinds that show it in their drawing override this and call the base first. */
  changeStates(): void {
    const states = this.elementStates.map(({ state }) => elementStates[state as VariableStateEnum] ?? State.Loading);
    this.state = priority.find(state => states.includes(state)) ?? State.Normal;
    if (this.state === State.Normal && !this.isEnable) this.state = State.Disable;
    this.loadStateData(this.state);
  }

  private loadStateData(state: State): void {
    if (state === this.preState) return;
    this.preState = state;
    this.paint(this.drawTip);
  }

  private readonly drawTip = () => {
    const frame = this.element.querySelector<SVGRectElement>('rect[id="StateFrame"]');
    if (!frame) return;
    frame.removeAttribute('stroke');
    this.element.querySelectorAll('image[id="StateImage"]').forEach(image => image.remove());
    if (this.state === State.Normal) return;

    const { picture, title, colour } = tips[this.state ?? State.Loading] ?? loadingTip;
    frame.setAttribute('stroke', colour);
    frame.setAttribute('stroke-opacity', '0.5');
    const x = Number(frame.getAttribute('width')) - 20 + Number(frame.getAttribute('x'));
    const image = createSvg('image', { href: picture, id: 'StateImage', x, y: 0, height: '20px', width: '20px' });
    const titleNode = createSvg('title');
    titleNode.textContent = this.context.localization[title];
    image.append(titleNode);
    this.element.append(image);
  };
}
