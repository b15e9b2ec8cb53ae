import { VariableValue } from '../../communication/variable/variable-records';
import { GraphSetting } from '../../config/graph';
import { State } from '../../model/state';
import { AccessPermissionService } from '../../utils/access-permission.service';
import { ReadableElement, ReadableModel } from '../base/readable-element';
import { followPress, onPress } from './follow-press';
import { createGraph } from './graph-state-element';
import { markAsButton, OperableModel, OperationGuard } from './operation-guard';
import { createStateFrame } from './state-tip';
import { createSvg } from './svg';
import { TextFont } from './text-block';
import { TextElementModal } from './text-element-modal';

export interface ValueDisplayModel extends ReadableModel, OperableModel {
  showVariableText?: boolean;
  /** A caption in front of the value. */
  variableText?: { content?: string; font?: TextFont };
  useGraph?: boolean;
  /** A picture behind the value. */
  graphSetting?: GraphSetting;
  accessPermission?: number;
}

/** The part of the width that the caption takes. */
const captionShare = 7 / 11;

/** Reads a font text such as "bold Italic 14px Arial". */
export function readFontStyle(fontStyle: string): TextFont {
  const words = fontStyle.split(' ');
  return { isBold: words.includes('bold'), isItalic: words.includes('Italic'), fontFamily: words.at(-1) };
}

/** An element that shows the value of its variable as a text, and lets the user write a new one where the screen allows it. */
export abstract class ValueDisplayElement<M extends ValueDisplayModel> extends ReadableElement<M> {
  protected readonly operationGuard = new OperationGuard(this, () => this.findObstacle());
  protected value: VariableValue['value'];
  private valueText?: TextElementModal;
  protected readonly valueKind?: 'number';

  protected abstract getFont(): TextFont;
  /** The last value as it is shown. */
  protected abstract getShownText(): string;
  /** Whether there is something to write to. */
  protected abstract canWrite(): boolean;
  /** Asks for a new value and writes it. */
  protected abstract write(): void;

  override setUp(): void {
    super.setUp();
    this.draw();
    const isWritable = this.context.injector.get(AccessPermissionService).canWrite(this.model.accessPermission);
    if (!isWritable || !this.canWrite()) return;
    markAsButton(this.element);
    const ask = () => this.operationGuard.check() && this.operationGuard.pass(() => this.write());
    onPress(this.element, press => followPress(press, isTap => isTap && ask()));
  }

  override changeStates(): void {
    super.changeStates();
    // Before the first value there may be nothing to take away.
    if (this.isCurrent || this.value !== undefined || this.getInitialText()) this.paint(this.drawValue);
  }

  override dispose(): void {
    super.dispose();
    this.operationGuard.dispose();
  }

  /** What stands there until the first word of the variable. */
  protected getInitialText(): string | undefined {
    return undefined;
  }

  /** Says why the value of the moment can't be changed by hand, if it can't. */
  protected findObstacle(): string | undefined {
    return undefined;
  }

  protected updateVariableValue(value: VariableValue['value']): void {
    this.value = value;
    this.paint(this.drawValue);
  }

  /** Whether the last value is still the machine's. */
  protected get isCurrent(): boolean {
    return this.state === State.Normal || this.state === State.Disable;
  }

  private readonly drawValue = () => this.valueText?.setContent(this.isCurrent ? this.getShownText() : '');

  private draw(): void {
    const { size, showVariableText, variableText, useGraph, graphSetting } = this.model;
    const [width, height] = size?.width && size.height ? [size.width, size.height] : [60, 38];
    const left = showVariableText ? width * captionShare : 0;
    const parts: SVGElement[] = [createStateFrame({ width, height })];
    if (showVariableText) {
      const { content, font = {} } = variableText ?? {};
      parts.push(new TextElementModal(`${content ?? ''}:`, font, left, height, 'caption').Element);
    }
    const area = createSvg('g', { transform: `translate(${left},0)` });
    if (useGraph && graphSetting) area.append(createGraph(this.context, graphSetting, { width: width - left, height }));
    this.valueText = new TextElementModal(this.getInitialText(), this.getFont(), width - left, height, this.valueKind);
    area.append(this.valueText.Element);
    // Without a caption there is nothing to move.
    this.element.replaceChildren(...parts, ...(left ? [area] : area.children));
  }
}
