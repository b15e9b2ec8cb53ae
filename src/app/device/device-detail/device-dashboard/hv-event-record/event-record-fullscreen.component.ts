/*
 * Puts the live event table into the full-screen frame, with its filters in the menu. Trigger time
 * and group are bound straight to the panel, whereas state and time of recovery go through its
 * methods because they depend on each other: choosing the triggered state clears the time of
 * recovery, whose fields can be used only while the recovered state is chosen. A range taken for
 * the trigger time is reported to `followRange`, so that the recovery can take it too.
 */
import { Component, computed, inject, input } from '@angular/core';
import { HistoryEventServiceProxy } from '../../../../core/service-proxies/platform/history-event.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { loaded } from '../../../../share/calls/loaded';
import { ChipsComponent } from '../../../../share/chips/chips.component';
import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { TimeSpanComponent } from '../shared/time-span.component';
import { TimeWindowComponent } from '../shared/time-window.component';
import { HvEventRecordPage } from './hv-event-record.page';

/**
 * Each field of the recovery reports its own end alone, and `recover` replaces both. The template
 * therefore passes the other end along as it stands; without it, changing the start would clear
 * the end.
 */
@Component({
  selector: 'app-event-record-fullscreen',
  imports: [ChipsComponent, DashboardFullscreenComponent, HvEventRecordPage, TimeSpanComponent, TimeWindowComponent],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.EventRecord')" (reload)="panel.list.refresh()" (clear)="panel.reset()">
      <hv-event-record #panel [virtualDeviceId]="virtualDeviceId()" />
      <ng-container menu>
        <h2>{{ l('Dashboard.TriggerTime') }}</h2>
        <hv-time-window [window]="panel.triggered" [ranges]="[7, 30, 90]" (taken)="panel.followRange()" />
        <h2>{{ l('Dashboard.Status') }}</h2>
        <choice-chips canBeNone [choices]="states" [value]="panel.state()" (valueChange)="panel.chooseState($event)" />
        <h2>{{ l('Dashboard.EventGroups') }}</h2>
        <choice-chips canBeNone [choices]="groups()" [perRow]="2" [(value)]="panel.eventGroupName" />
        <h2>{{ l('Dashboard.RecoveryTime') }}</h2>
        @let recovery = panel.recovery();
        <hv-time-span
          [disabled]="panel.state() !== recovered"
          [start]="recovery.start"
          [end]="recovery.end"
          (startChange)="panel.recover({ start: $event, end: recovery.end })"
          (endChange)="panel.recover({ start: recovery.start, end: $event })"
        />
      </ng-container>
    </hv-dashboard-fullscreen>
  `,
})
export class EventRecordFullscreenComponent extends AppComponentBase {
  private readonly events = inject(HistoryEventServiceProxy);

  readonly virtualDeviceId = input.required<number>();
  readonly configureId = input<number>();

  /**
   * On the class because the template can't see the imported enumeration.
   */
  protected readonly recovered = EnumAlarmState.AlarmStateRecovered;
  /**
   * There is no entry for both states: with no chip chosen, the panel's state is undefined.
   */
  protected readonly states = [
    { value: EnumAlarmState.AlarmStateTriggered, name: 'Dashboard.Triggering' },
    { value: EnumAlarmState.AlarmStateRecovered, name: 'Dashboard.Recovered' },
  ];
  /**
   * The configuration's id is optional. Wrapped like this, the question is an object even while
   * the id is undefined.
   */
  private readonly names = loaded(
    () => ({ id: this.configureId() }),
    ({ id }) => this.events.getEventGroupNames(id),
    { isAside: true },
  );
  /**
   * A group has no code of its own, so its name is both what is shown and what the panel filters
   * by.
   */
  protected readonly groups = computed(() => (this.names.value() ?? []).map(name => ({ value: name, name })));
}
