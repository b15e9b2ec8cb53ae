/*
 * Draws curves with a chart library that is loaded once the component is made. An effect waits
 * until the library is there, the element has a height and the array of curves is another than the
 * one drawn, then makes the chart if there is none yet and draws into it. The observer of the
 * element's size feeds `isShown`, so curves that came while the chart was hidden are drawn as soon
 * as it gets room.
 */
import { Component, DestroyRef, effect, ElementRef, inject, input, signal, untracked } from '@angular/core';
import { type Chart, loadChart } from '@marlune/hv-gui';
import { chartColours } from '../../../shared/chart-colours';
import { curveOption } from './curve-option';
import { Curve } from './history-curves';

/** Draws curves into all the room it has. While it is hidden it draws nothing. */
@Component({
  selector: 'hv-curve-chart',
  template: '',
  styles: `
    :host {
      display: block;
      height: 100%;
      padding: 10px 10px 0;
      touch-action: pan-y;
    }
  `,
})
export class CurveChartComponent {
  private readonly library = signal<Awaited<ReturnType<typeof loadChart>> | undefined>(undefined);
  private readonly isShown = signal(false);
  private chart?: Chart;
  private drawn?: { curves: Curve[]; question: unknown };

  readonly curves = input.required<Curve[]>();
  /** Another answer to the same one leaves the user at the time that he has zoomed to. */
  readonly question = input<unknown>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const sizes = new ResizeObserver(([{ contentRect }]) => {
      // A hidden element has a height of 0. Setting the signal runs the effect again, which
      // catches up on what was skipped.
      this.isShown.set(contentRect.height > 0);
      if (contentRect.height) this.chart?.resize();
    });
    sizes.observe(element);
    inject(DestroyRef).onDestroy(() => {
      sizes.disconnect();
      this.chart?.dispose();
    });
    void loadChart().then(library => this.library.set(library));
    effect(() => {
      const library = this.library();
      // The question is read untracked: a new one alone must not redraw the old curves, it only
      // counts once its answer comes.
      const [curves, question] = [this.curves(), untracked(this.question)];
      if (!library || !this.isShown() || curves === this.drawn?.curves) return;
      this.chart ??= new library.Chart(element);
      this.chart.draw(curveOption(curves, chartColours()), question === this.drawn?.question);
      this.drawn = { curves, question };
    });
  }
}
