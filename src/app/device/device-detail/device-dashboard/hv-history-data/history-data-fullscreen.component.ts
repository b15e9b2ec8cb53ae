/*
 * Puts the table of stored values over the whole screen, with the period and the variables to
 * choose in a drawer. Unlike a view that is handed its state, it makes a panel of its own and
 * reaches that panel's window and choice through the template.
 */
import { Component, input } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { TimeWindowComponent } from '../shared/time-window.component';
import { VariablePickerComponent } from '../shared/variable-picker.component';
import { HvHistoryDataPage } from './hv-history-data.page';

/**
 * Picking in the drawer changes the panel's window and choice at once, but its rows follow only
 * when `reload` calls `load`.
 */
@Component({
  selector: 'app-history-data-fullscreen',
  imports: [DashboardFullscreenComponent, HvHistoryDataPage, TimeWindowComponent, VariablePickerComponent],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.HistoryData')" (reload)="panel.load()" (clear)="panel.reset()">
      <hv-history-data #panel [virtualDeviceId]="virtualDeviceId()" />
      <ng-container menu>
        <h2>{{ l('Dashboard.TriggerTime') }}</h2>
        <hv-time-window [window]="panel.window" [ranges]="[1, 7, 30]" />
        <hv-variable-picker
          [title]="'Dashboard.FilterVariables'"
          hint="Dashboard.ResetTips"
          [choice]="panel.choice"
          [opened]="panel.choice.standardGroups()"
        />
      </ng-container>
    </hv-dashboard-fullscreen>
  `,
})
export class HistoryDataFullscreenComponent extends AppComponentBase {
  readonly virtualDeviceId = input.required<number>();
}
