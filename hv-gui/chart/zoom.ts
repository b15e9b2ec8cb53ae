import type { DataZoomComponentOption } from 'echarts/components';
import type { ECharts } from 'echarts/core';
import { getShortest, getSpan } from './part-shown';
import type { Points } from './reading';

/** In percent of the whole time. */
interface Part {
  start: number;
  end: number;
}

/** Which part of the curves is shown. */
export class Zoom {
  private part: Part = { start: 0, end: 100 };
  private held = this.part;
  private shortest = 0;
  private span = { start: 0, length: 0 };
  private isFree = false;

  constructor(private readonly chart: ECharts) {
    chart.on('datazoom', event => {
      const { batch } = event as { batch?: Part[] };
      this.take(batch?.[0] ?? (event as unknown as Part));
    });
  }

  /** The ends of the axis, where fingers move the curves: it keeps them when the legend puts out the longest one. */
  get ends(): { min?: number; max?: number } {
    const { start, length } = this.span;
    return this.isFree && length > 0 ? { min: start, max: start + length } : {};
  }

  /** Begins with other curves, at the times that are shown now if they are to stay. */
  begin(curves: readonly Points[], zooms: DataZoomComponentOption[], isKept: boolean): Part {
    const { part, span: before } = this;
    const first = zooms[0] ?? {};
    this.isFree = zooms.some(({ type }) => type === 'inside');
    const { start, length } = (this.span = getSpan(curves));
    const toNew = (percent: number) => (100 * (before.start - start) + percent * before.length) / length;
    const kept = { start: Math.max(toNew(part.start), 0), end: Math.min(toNew(part.end), 100) };
    this.held = this.part = isKept && kept.start < kept.end ? kept : { start: first.start ?? 0, end: first.end ?? 100 };
    this.shortest = Math.min((100 * getShortest(curves)) / length, this.part.end - this.part.start);
    return this.part;
  }

  /** A finger has come down, which may yet mean the page. */
  hold(): void {
    this.held = this.part;
  }

  putBack(): void {
    if (this.part !== this.held) this.chart.dispatchAction({ type: 'dataZoom', ...this.held });
  }

  /** Two fingers keep the times between them. */
  pinch(middle: number, distance: number) {
    if (!this.isFree || !(this.span.length > 0)) return undefined;
    const length = this.part.end - this.part.start;
    const held = this.percentAt(middle);
    return (middle: number, newDistance: number) => {
      const { start, end } = this.part;
      const newLength = Math.min(Math.max((length * distance) / newDistance, this.shortest), 100);
      const before = ((this.percentAt(middle) - start) / (end - start)) * newLength;
      const newStart = Math.min(Math.max(held - before, 0), 100 - newLength);
      this.chart.dispatchAction({ type: 'dataZoom', start: newStart, end: newStart + newLength });
    };
  }

  private percentAt(x: number): number {
    return (100 * (Number(this.chart.convertFromPixel({ xAxisIndex: 0 }, x)) - this.span.start)) / this.span.length;
  }

  /** At a limit of the library's own, more zooming would move the curves. Moving them changes the last digits of their length. */
  private take({ start, end }: Part): void {
    if (end - start < this.shortest * 0.999) this.chart.dispatchAction({ type: 'dataZoom', ...this.part });
    else this.part = { start, end };
  }
}
