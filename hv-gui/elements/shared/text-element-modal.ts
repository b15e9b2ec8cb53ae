import { TextBlock, TextFont } from './text-block';

/** The text of an element that shows one. */
export class TextElementModal extends TextBlock {
  /** A `caption` stands in front of a variable's value and keeps a distance to it. */
  constructor(content: unknown, font: TextFont, width: number, height: number, kind?: 'caption' | 'number') {
    const isNumber = kind === 'number';
    // These phones draw texts a little wider than they were designed. A number fits by itself.
    const extraWidth = !isNumber && /iPhone|iPod/i.test(navigator.userAgent) ? 10 : 0;
    super(content, font, { width: width + extraWidth, height, wordBreak: 'break-all', gap: kind === 'caption' ? 8 : 0, isNumber });
  }
}
