/*
 * Shows a device's alarms in a table whose rows come from two sources: pages asked of the server
 * and alarms pushed over the hub. The device and the filters make up one question, which the list
 * turns into a server call for a page at a time, while `mergeAlarm` fits a push into the rows
 * already there. The filters are public so that a surrounding view can bind its controls to them.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { HistoryAlarmDataDto, HistoryAlarmServiceProxy } from '../../../../core/service-proxies/platform/history-alarm.service-proxy';
import { pagedList } from '../../../../share/calls/paged-list';
import { dateTimeText } from '../../../../share/dates';
import { VirtualDeviceSignalRService } from '../../../../share/virtual-device/virtual-device-signalr.service';
import { HvDashboardTableComponent } from '../shared/hv-dashboard-table.component';
import { liveRows, panelPages } from '../shared/live-rows';
import { TableColumn } from '../shared/table-column';
import { TimeWindow } from '../shared/time-window';
import { EnumAlarmLevel, EnumDisplayAlarmState, levelLook, stateLook } from './alarm-looks';
import { mergeAlarm } from './merge-alarm';

/** What was and is wrong with a device, live: today's alarms, unless the drawer of its full-screen view asks for others. */
@Component({
  selector: 'hv-alarm-record',
  imports: [HvDashboardTableComponent],
  template: '<hv-dashboard-table [list]="list" [columns]="columns" />',
})
export class HvAlarmRecordPage {
  private readonly alarms = inject(HistoryAlarmServiceProxy);
  private readonly hub = inject(VirtualDeviceSignalRService);

  readonly virtualDeviceId = input.required<number>();

  readonly triggered = new TimeWindow(1);
  /**
   * Undefined while nothing is chosen, which is also what `reset` goes back to.
   */
  readonly state = signal<EnumDisplayAlarmState | undefined>(undefined);
  readonly alarmLevel = signal<EnumAlarmLevel | undefined>(undefined);

  /**
   * Kept in a field of its own because the request below reads its `whole`, besides the list being
   * built with it.
   */
  private readonly pages = panelPages<HistoryAlarmDataDto>(50, ({ id }) => String(id));
  readonly list = pagedList(
    () => ({
      virtualDeviceId: this.virtualDeviceId(),
      triggered: this.triggered.span(),
      state: this.state(),
      alarmLevel: this.alarmLevel(),
    }),
    ({ triggered, ...question }, { maxResultCount, skipCount }) => {
      // Both bounds come from one call that knows the page's offset, so they belong to the same
      // moment and the same page.
      const { start, end } = triggered.timesAt(skipCount);
      // The section asks up to the day's last whole second.
      const triggeredEndTime = this.pages.whole ? end.startOf('second') : end;
      return this.alarms.getHistoryAlarms({ ...question, triggeredStartTime: start, triggeredEndTime, maxResultCount, skipCount });
    },
    this.pages,
  );
  /**
   * Looks at the rows of the list alone: an unconfirmed alarm that hasn't been loaded doesn't
   * count.
   */
  readonly haveTriggerUnconfirmedRecords = computed(() =>
    this.list.rows().some(({ state }) => stateLook(state).value === EnumDisplayAlarmState.TriggerUnconfirmed),
  );

  protected readonly columns: TableColumn<HistoryAlarmDataDto>[] = [
    { name: 'Dashboard.TriggeredTime', isTime: true, stays: true, width: 150, text: ({ triggeredTime }) => dateTimeText(triggeredTime) },
    { name: 'Dashboard.State', width: 165, state: ({ state }) => stateLook(state) },
    { name: 'Dashboard.AlarmName', width: 150, text: ({ name }) => name },
    { name: 'Dashboard.AlarmMessage', width: 150, text: ({ message }) => message },
    { name: 'Dashboard.AlarmLevel', width: 68, isBadge: true, state: ({ alarmLevel }) => levelLook(alarmLevel) },
  ];

  constructor() {
    // The hub's method is wrapped in an arrow function so that it keeps its `this`; `mergeAlarm`
    // needs none and is passed as it is.
    liveRows(this.virtualDeviceId, this.list, (id, reload) => this.hub.followDeviceAlarms(id, reload), mergeAlarm);
  }

  /**
   * Clears the filters only. The device is an input and stays, and the list's question changes
   * through the signals set here.
   */
  reset(): void {
    this.triggered.reset();
    this.state.set(undefined);
    this.alarmLevel.set(undefined);
  }
}
