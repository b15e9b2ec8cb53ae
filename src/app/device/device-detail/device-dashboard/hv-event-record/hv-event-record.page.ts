import { Component, inject, input, signal } from '@angular/core';
import { DateTime } from 'luxon';
import { HistoryEventDataDto, HistoryEventServiceProxy } from '../../../../core/service-proxies/platform/history-event.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { pagedList } from '../../../../share/calls/paged-list';
import { dateTimeText } from '../../../../share/dates';
import { VirtualDeviceSignalRService } from '../../../../share/virtual-device/virtual-device-signalr.service';
import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { HvDashboardTableComponent } from '../shared/hv-dashboard-table.component';
import { liveRows, panelPages } from '../shared/live-rows';
import { TableColumn } from '../shared/table-column';
import { TimeWindow } from '../shared/time-window';
import { eventLook } from './event-looks';
import { mergeEvent } from './merge-event';

/** What a device reported, live: the last seven days, unless the drawer of its full-screen view asks for others. */
@Component({
  selector: 'hv-event-record',
  imports: [HvDashboardTableComponent],
  template: '<hv-dashboard-table [list]="list" [columns]="columns" />',
})
export class HvEventRecordPage extends AppComponentBase {
  private readonly events = inject(HistoryEventServiceProxy);
  private readonly hub = inject(VirtualDeviceSignalRService);

  readonly virtualDeviceId = input.required<number>();

  readonly triggered = new TimeWindow(7);
  readonly state = signal<EnumAlarmState | undefined>(undefined);
  readonly eventGroupName = signal<string | undefined>(undefined);
  readonly recoveryStart = signal<DateTime | undefined>(undefined);
  readonly recoveryEnd = signal<DateTime | undefined>(undefined);

  readonly list = pagedList(
    () => ({
      virtualDeviceId: this.virtualDeviceId(),
      triggeredStartTime: this.triggered.start(),
      triggeredEndTime: this.triggered.end(),
      state: this.state(),
      eventGroupName: this.eventGroupName(),
      recoveryStartTime: this.recoveryStart(),
      recoveryEndTime: this.recoveryEnd(),
    }),
    (question, { maxResultCount, skipCount }) => this.events.getHistoryEvents({ ...question, maxResultCount, skipCount }),
    panelPages<HistoryEventDataDto>(50, ({ id }) => String(id)),
  );

  protected readonly columns: TableColumn<HistoryEventDataDto>[] = [
    { name: 'Dashboard.TriggeredTime', width: 150, text: ({ triggeredTime }) => dateTimeText(triggeredTime) },
    {
      name: 'Dashboard.State',
      width: 100,
      text: ({ state }) => this.l(eventLook(state)?.name ?? ''),
      mark: ({ state }) => eventLook(state)?.css,
    },
    { name: 'Dashboard.EventName', width: 150, text: ({ eventName }) => eventName },
    { name: 'Dashboard.EventContent', width: 150, text: ({ eventContent }) => eventContent },
    { name: 'Dashboard.RecoveryTime', width: 150, text: ({ recoveryTime }) => dateTimeText(recoveryTime) },
  ];

  constructor() {
    super();
    liveRows(this.virtualDeviceId, this.list, (id, reload) => this.hub.followDeviceEvents(id, reload), mergeEvent);
  }

  /** The time of recovery takes the same range, where it is asked for. */
  followRange(): void {
    if (this.state() === EnumAlarmState.AlarmStateRecovered) this.recover(this.triggered.start(), this.triggered.end());
  }

  /** What goes on hasn't recovered. */
  chooseState(state: EnumAlarmState | undefined): void {
    this.state.set(state);
    if (state === EnumAlarmState.AlarmStateTriggered) this.recover();
  }

  reset(): void {
    this.triggered.take(7);
    this.state.set(undefined);
    this.eventGroupName.set(undefined);
    this.recover();
  }

  private recover(start?: DateTime, end?: DateTime): void {
    this.recoveryStart.set(start);
    this.recoveryEnd.set(end);
  }
}
