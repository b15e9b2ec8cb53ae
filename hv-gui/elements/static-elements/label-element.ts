import { GraphSetting } from '../../config/graph';
import { ConditionalDynamicDisplayElement, ConditionalDynamicDisplayModel } from '../base/conditional-dynamic-display-element';
import { createGraph } from '../shared/graph-state-element';
import { createStateFrame } from '../shared/state-tip';
import { TextFont } from '../shared/text-block';
import { TextElementModal } from '../shared/text-element-modal';

export interface LabelModel extends ConditionalDynamicDisplayModel {
  text?: string;
  /** The words "bold" and "Italic" where they apply, then size and family. */
  font?: string;
  fontSize?: TextFont['fontSize'];
  isUnderline?: boolean;
  stroke?: string;
  textAlign?: string;
  /** Whether a graph lies behind the text. */
  useGraph?: boolean;
  graphSetting?: GraphSetting;
}

/** An element that puts a text of its settings in place of its drawing. */
export abstract class LabelElement<M extends LabelModel = LabelModel> extends ConditionalDynamicDisplayElement<M> {
  protected showText({ width = 0, height = 0 }: { width?: number; height?: number }): void {
    const { text, fontSize, font, isUnderline, stroke: color, textAlign } = this.model;
    const [isBold, isItalic, fontFamily] = [this.isBold(font), this.isItalic(font), this.fontFamily(font)];
    const textFont = { isUnderline, isBold, isItalic, fontSize, fontFamily, color, textAlign };
    this.element.replaceChildren(createStateFrame({ width, height }), new TextElementModal(text, textFont, width, height).Element);
  }

  protected showGraph(): void {
    const { useGraph, graphSetting, size } = this.model;
    if (useGraph && graphSetting && size) this.element.prepend(createGraph(this.context, graphSetting, size));
  }
}
