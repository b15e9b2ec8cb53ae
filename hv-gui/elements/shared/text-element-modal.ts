import { TextBlock, TextFont } from './text-block';

/** The text of an element that shows one. */
export class TextElementModal extends TextBlock {
  /** With `isVariableText` the text stands in front of a variable's value and keeps a distance to it. */
  constructor(content: unknown, font: TextFont, width: number, height: number, isVariableText = false) {
    // These phones draw texts a little wider than they were designed.
    const extraWidth = /iPhone|iPod/i.test(navigator.userAgent) ? 10 : 0;
    super(content, font, { width: width + extraWidth, height, wordBreak: 'break-all', gap: isVariableText ? 8 : 0 });
  }
}
