import { Component, computed, inject, input } from '@angular/core';
import { DateTime } from 'luxon';
import { HistoryEventServiceProxy } from '../../../../core/service-proxies/platform/history-event.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { loaded } from '../../../../share/calls/loaded';
import { DateTimeFieldComponent } from '../../../../share/date-time-field/date-time-field.component';
import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { ChipsComponent } from '../shared/chips.component';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { TimeWindowComponent } from '../shared/time-window.component';
import { HvEventRecordPage } from './hv-event-record.page';

@Component({
  selector: 'app-event-record-fullscreen',
  imports: [ChipsComponent, DashboardFullscreenComponent, DateTimeFieldComponent, HvEventRecordPage, TimeWindowComponent],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.EventRecord')" (reload)="panel.list.refresh()" (clear)="panel.reset()">
      <hv-event-record #panel [virtualDeviceId]="virtualDeviceId()" />
      <ng-container menu>
        <h2>{{ l('Dashboard.TriggerTime') }}</h2>
        <hv-time-window [window]="panel.triggered" [ranges]="[7, 30, 90]" (taken)="panel.followRange()" />
        <h2>{{ l('Dashboard.Status') }}</h2>
        <hv-chips [chips]="states" [value]="panel.state()" (valueChange)="panel.chooseState($event)" />
        <h2>{{ l('Dashboard.EventGroups') }}</h2>
        <hv-chips [chips]="groups()" [perRow]="2" [(value)]="panel.eventGroupName" />
        <h2>{{ l('Dashboard.RecoveryTime') }}</h2>
        <date-time-field
          [label]="l('Dashboard.StartTime')"
          [disabled]="panel.state() !== recovered"
          [value]="panel.recoveryStart()"
          (valueChange)="panel.recoveryStart.set(time($event))"
        />
        <date-time-field
          [label]="l('Dashboard.EndTime')"
          [disabled]="panel.state() !== recovered"
          [value]="panel.recoveryEnd()"
          (valueChange)="panel.recoveryEnd.set(time($event))"
        />
      </ng-container>
    </hv-dashboard-fullscreen>
  `,
})
export class EventRecordFullscreenComponent extends AppComponentBase {
  private readonly events = inject(HistoryEventServiceProxy);

  readonly virtualDeviceId = input.required<number>();
  readonly configureId = input<number>();

  protected readonly recovered = EnumAlarmState.AlarmStateRecovered;
  protected readonly states = [
    { value: EnumAlarmState.AlarmStateTriggered, name: 'Dashboard.Triggering' },
    { value: EnumAlarmState.AlarmStateRecovered, name: 'Dashboard.Recovered' },
  ];
  private readonly names = loaded(
    () => ({ id: this.configureId() }),
    ({ id }) => this.events.getEventGroupNames(id),
  );
  protected readonly groups = computed(() => (this.names.value() ?? []).map(name => ({ value: name, name })));

  protected readonly time = (picked: unknown) => picked as DateTime;
}
