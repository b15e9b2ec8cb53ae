import { Component, DestroyRef, effect, ElementRef, inject, input, signal } from '@angular/core';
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
  private drawn?: Curve[];

  readonly curves = input.required<Curve[]>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const sizes = new ResizeObserver(([{ contentRect }]) => {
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
      const curves = this.curves();
      if (!library || !this.isShown() || curves === this.drawn) return;
      this.chart ??= new library.Chart(element);
      this.chart.draw(curveOption(curves, chartColours()));
      this.drawn = curves;
    });
  }
}
