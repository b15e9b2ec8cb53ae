/*
 * Puts the history curves over the whole screen, with the period and the variables to choose in a
 * drawer. Everything is bound to the one `HistoryCurves` handed in: confirming the drawer calls
 * its `load`, clearing calls its `reset`.
 */
import { Component, input, OnInit } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { TimeWindowComponent } from '../shared/time-window.component';
import { VariablePickerComponent } from '../shared/variable-picker.component';
import { HistoryCurves } from './history-curves';
import { HvHistoryChartPage } from './hv-history-chart.page';

/** Shares all it shows with the section that it was opened from. */
@Component({
  selector: 'app-history-chart-fullscreen',
  imports: [DashboardFullscreenComponent, HvHistoryChartPage, TimeWindowComponent, VariablePickerComponent],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.HistoryChart')" [check]="isFit" (reload)="curves().load()" (clear)="curves().reset()">
      <hv-history-chart [curves]="curves()" />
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

  /**
   * An arrow function, since it is handed over as a value and called only on confirming. As long
   * as it gives false, the drawer stays open and nothing is loaded.
   */
  protected readonly isFit = () => this.curves().choice.isFit();

  ngOnInit(): void {
    // Moves only the choice of days. The curves drawn stay, as their question is not taken from
    // the window again before a load.
    this.curves().window.days.set(7);
  }
}
