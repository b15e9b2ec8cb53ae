import { Component, input } from '@angular/core';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { CurveChartComponent } from './curve-chart.component';
import { HistoryCurves } from './history-curves';

/** The stored history of a few variables as curves. */
@Component({
  selector: 'hv-history-chart',
  imports: [AwaitedComponent, CurveChartComponent],
  template: `
    @if (curves().answer.value(); as drawn) {
      <hv-curve-chart [curves]="drawn" />
    } @else {
      <app-awaited [of]="curves().awaited()" />
    }
  `,
})
export class HvHistoryChartPage {
  readonly curves = input.required<HistoryCurves>();
}
