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
  private shortest = 0;
  private span = { start: 0, length: 0 };

  constructor(private readonly chart: ECharts) {
    chart.on('datazoom', event => {
      const { batch } = event as { batch?: Part[] };
      this.take(batch?.[0] ?? (event as unknown as Part));
    });
  }

  /** Begins with other curves, at the times that are shown now if they are to stay. */
  begin(curves: readonly Points[], first: Partial<Part> = {}, isKept = false): Part {
    const { part, span: before } = this;
    const { start, length } = (this.span = getSpan(curves));
    const toNew = (percent: number) => (100 * (before.start - start) + percent * before.length) / length;
    const kept = { start: Math.max(toNew(part.start), 0), end: Math.min(toNew(part.end), 100) };
    this.part = isKept && kept.start < kept.end ? kept : { start: first.start ?? 0, end: first.end ?? 100 };
    this.shortest = Math.min((100 * getShortest(curves)) / length, this.part.end - this.part.start);
    return this.part;
  }

  /** At a limit of the library's own, more zooming would move the curves. */
  private take({ start, end }: Part): void {
    if (end - start < this.shortest) this.chart.dispatchAction({ type: 'dataZoom', ...this.part });
    else this.part = { start, end };
  }
}
