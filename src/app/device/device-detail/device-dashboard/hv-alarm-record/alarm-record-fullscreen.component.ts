/*
 * Puts the live alarm table into the full-screen frame and fills the frame's menu with filters for
 * trigger time, state and level. The filters keep nothing here: they are bound to the panel's own
 * fields through `#panel`, so a choice changes the question that the panel's list asks. Reloading
 * and clearing are passed on to the panel in the same way.
 */
import { Component, input } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { ChipsComponent } from '../../../../share/chips/chips.component';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { TimeWindowComponent } from '../shared/time-window.component';
import { alarmLevels, alarmStates } from './alarm-looks';
import { HvAlarmRecordPage } from './hv-alarm-record.page';

@Component({
  selector: 'app-alarm-record-fullscreen',
  imports: [ChipsComponent, DashboardFullscreenComponent, HvAlarmRecordPage, TimeWindowComponent],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.AlarmRecord')" (reload)="panel.list.refresh()" (clear)="panel.reset()">
      <hv-alarm-record #panel [virtualDeviceId]="virtualDeviceId()" />
      <ng-container menu>
        <h2>{{ l('Dashboard.TriggerTime') }}</h2>
        <hv-time-window [window]="panel.triggered" [ranges]="[1, 7, 30]" />
        <h2>{{ l('Dashboard.Status') }}</h2>
        <choice-chips canBeNone [choices]="alarmStates" [perRow]="2" [(value)]="panel.state" />
        <h2>{{ l('Dashboard.AlarmLevel') }}</h2>
        <choice-chips canBeNone [choices]="alarmLevels" [(value)]="panel.alarmLevel" />
      </ng-container>
    </hv-dashboard-fullscreen>
  `,
})
export class AlarmRecordFullscreenComponent extends AppComponentBase {
  readonly virtualDeviceId = input.required<number>();

  /**
   * A template sees only members of its class, so the imported lists are put on it under the same
   * names.
   */
  protected readonly alarmStates = alarmStates;
  protected readonly alarmLevels = alarmLevels;
}
