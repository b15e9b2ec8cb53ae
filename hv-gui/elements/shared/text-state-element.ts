/*
 * Shows one of several texts, picked by the id of a state. Each switch to another state drops the
 * text shown before, builds a new TextBlock if the state has something to show, and then starts
 * the flicker for that state.
 */
import { Flicker } from '../../model/element-model';
import { ElementContext } from '../base/element-context';
import { FaultFlicker, FlickeringPart } from './flickering-part';
import { TextBlock, TextFont } from './text-block';

export interface TextState {
  id: number;
  text?: { content?: string; font?: TextFont };
}

/** A text chosen by state. */
export class TextStateElement extends FlickeringPart<SVGForeignObjectElement> {
  private activeState?: number;

  constructor(
    context: ElementContext,
    private readonly textStates: TextState[],
    private readonly width: number,
    private readonly height: number,
    version?: number,
    faultFlickers?: FaultFlicker[],
  ) {
    super(context, Flicker.Label, version, faultFlickers);
  }

  switchToState(stateId: number): void {
    if (this.activeState === stateId) return;
    // Kept even when no text is found, so that asking for the same unknown state again returns
    // early and logs nothing more.
    this.activeState = stateId;
    this.drop();
    const state = this.textStates.find(({ id }) => id === stateId);
    if (!state) this.context.logger.debug(`Can not find text state:${stateId}.`);
    // A state without a text, or with an empty one, leaves the element blank and starts no
    // flicker.
    if (!state?.text || state.text.content === '') return;
    const { content, font } = state.text;
    if (!font) {
      this.context.logger.debug('The font is undefined.');
      return;
    }
    this.shown = new TextBlock(content, font, { width: this.width, height: this.height, wordBreak: 'break-word' }).Element;
    this.Element.append(this.shown);
    this.startFlicker(stateId);
  }
}
