/*
 * Writes the current time into the last text node of a drawing and keeps it up to date. Setting up
 * looks for that node and starts a timer, each tick formats the time, and a paint is asked for
 * only when the text differs. Disposing stops the timer.
 */
import { DateTime } from 'luxon';
import { GraphSetting } from '../../config/graph';
import { ConditionalDisplayElement, ConditionalDisplayModel } from '../base/conditional-display-element';
import { createGraph } from '../shared/graph-state-element';
import { DatetimeSettings, getDatetimeFormat } from './datetime-format';

interface DatetimeDisplayModel extends ConditionalDisplayModel, DatetimeSettings {
  useGraph?: boolean;
  /** A picture behind the text. */
  graphSetting?: GraphSetting;
}

/** The phone's clock, in the text that the screen has drawn for it. */
export class DatetimeDisplayElement extends ConditionalDisplayElement<DatetimeDisplayModel> {
  private readonly format = getDatetimeFormat(this.model);
  private textNode?: SVGTextElement;
  /**
   * Null equals no text, so the first call of `showTime` gets painted whatever the format yields.
   */
  private text: string | null = null;
  private timer?: ReturnType<typeof setInterval>;

  override setUp(): void {
    super.setUp();
    const { size, useGraph, graphSetting, showDate, showWeek, showTime } = this.model;
    if (size && useGraph === true && graphSetting) this.element.prepend(createGraph(this.context, graphSetting, size));
    // The last in document order: a picture put in front can't take its place with texts of its
    // own.
    const textNode = [...this.element.querySelectorAll('text')].at(-1);
    if (!textNode || !(showDate || showWeek || showTime)) return;
    this.textNode = textNode;
    this.defer(() => {
      const { fontFamily } = getComputedStyle(textNode);
      // The text's own fonts stay first, and the added ones serve only for letters that those
      // lack.
      if (!fontFamily.includes('msyh')) textNode.style.fontFamily = `${fontFamily}, msyh, sans-serif`;
    });
    // The interval first fires after a second, and until then the drawing's old text would stand.
    this.showTime();
    this.timer = setInterval(() => this.showTime(), 1000);
  }

  override dispose(): void {
    super.dispose();
    clearInterval(this.timer);
  }

  private showTime(): void {
    // The host may have made another zone the default, for the times of its machines.
    const text = DateTime.local({ zone: 'system' }).toFormat(this.format);
    // With a format down to minutes, 59 of 60 ticks end here.
    if (text === this.text) return;
    this.text = text;
    this.paint(this.drawTime);
  }

  private readonly drawTime = () => {
    this.textNode!.textContent = this.text;
  };
}
