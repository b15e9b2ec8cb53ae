import { Component, input, OnInit } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { TimeWindowComponent } from '../shared/time-window.component';
import { VariablePickerComponent } from '../shared/variable-picker.component';
import { CurveChartComponent } from './curve-chart.component';
import { HistoryCurves } from './history-curves';

/** Shares all it shows with the section that it was opened from. */
@Component({
  selector: 'app-history-chart-fullscreen',
  imports: [AwaitedComponent, CurveChartComponent, DashboardFullscreenComponent, TimeWindowComponent, VariablePickerComponent],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.HistoryChart')" [check]="isFit" (reload)="curves().load()" (clear)="curves().reset()">
      @if (curves().answer.value(); as drawn) {
        <hv-curve-chart [curves]="drawn" />
      } @else {
        <app-awaited [of]="curves().awaited()" />
      }
      <ng-container menu>
        <h2>{{ l('Dashboard.CollectTime') }}</h2>
        <hv-time-window [window]="curves().window" [ranges]="[7, 30, 90]" />
        <hv-variable-picker [title]="'Dashboard.SelectVariable'" hint="Dashboard.ResetVariableFilter" [choice]="curves().choice" />
      </ng-container>
    </hv-dashboard-fullscreen>
  `,
})
export class HistoryChartFullscreenComponent extends AppComponentBase implements OnInit {
  readonly curves = input.required<HistoryCurves>();

  protected readonly isFit = () => this.curves().choice.isFit();

  ngOnInit(): void {
    this.curves().window.days.set(7);
  }
}
