/*
 * Shows the answer of the `HistoryCurves` it is given: the chart once there is a value, with a
 * running line over it during a further load, and before that whatever is still awaited. An empty
 * array counts as a value too, so with no variable chosen the chart stands there without curves.
 * It keeps no state itself.
 */
import { Component, input } from '@angular/core';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { LoadingLineComponent } from '../shared/loading-line.component';
import { CurveChartComponent } from './curve-chart.component';
import { HistoryCurves } from './history-curves';

/** The stored history of a few variables as curves. */
@Component({
  selector: 'hv-history-chart',
  imports: [AwaitedComponent, CurveChartComponent, LoadingLineComponent],
  template: `
    @if (curves().answer.value(); as drawn) {
      <hv-curve-chart [curves]="drawn" [question]="curves().asked()" />
      @if (curves().answer.loading()) {
        <hv-loading-line />
      }
    } @else {
      <app-awaited [of]="curves().awaited()" />
    }
  `,
  styles: `
    :host:not([hidden]) {
      position: relative;
      display: block;
      overflow: hidden;
      height: 100%;
    }
  `,
})
export class HvHistoryChartPage {
  readonly curves = input.required<HistoryCurves>();
}
