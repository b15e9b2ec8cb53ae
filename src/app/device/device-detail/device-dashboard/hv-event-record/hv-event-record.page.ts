/*
 * Shows a device's events in a table fed by pages from the server and by pushes that `mergeEvent`
 * works in. Besides trigger time, state and group, the question has a time of recovery that is
 * either picked by hand or follows the range of the trigger time. `followRange` can switch to
 * following and `recover` switches back to picking; the request and the fields in the menu both go
 * by `isAlike`, so they agree on which one holds.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { HistoryEventDataDto, HistoryEventServiceProxy } from '../../../../core/service-proxies/platform/history-event.service-proxy';
import { pagedList } from '../../../../share/calls/paged-list';
import { dateTimeText } from '../../../../share/dates';
import { VirtualDeviceSignalRService } from '../../../../share/virtual-device/virtual-device-signalr.service';
import { EnumAlarmState } from '../hv-alarm-record/alarm-looks';
import { HvDashboardTableComponent } from '../shared/hv-dashboard-table.component';
import { liveRows, panelPages } from '../shared/live-rows';
import { TableColumn } from '../shared/table-column';
import { Times, TimeWindow } from '../shared/time-window';
import { eventLook } from './event-looks';
import { mergeEvent } from './merge-event';

/** What a device reported, live: the last seven days, unless the drawer of its full-screen view asks for others. */
@Component({
  selector: 'hv-event-record',
  imports: [HvDashboardTableComponent],
  template: '<hv-dashboard-table [list]="list" [columns]="columns" />',
})
export class HvEventRecordPage {
  private readonly events = inject(HistoryEventServiceProxy);
  private readonly hub = inject(VirtualDeviceSignalRService);

  readonly virtualDeviceId = input.required<number>();

  readonly triggered = new TimeWindow(7);
  readonly state = signal<EnumAlarmState | undefined>(undefined);
  readonly eventGroupName = signal<string | undefined>(undefined);
  /**
   * What was picked by hand, either end of which may be missing. An empty object leaves the
   * recovery unlimited.
   */
  private readonly picked = signal<Partial<Times>>({});
  /** Whether the time of recovery has been taken from the range, with which it moves on. */
  private readonly isTaken = signal(false);
  /**
   * The flag alone isn't enough: as soon as the trigger time is no longer a range, the times kept
   * in `picked` count again.
   */
  private readonly isAlike = computed(() => this.isTaken() && this.triggered.isRange());
  readonly recovery = computed(() => (this.isAlike() ? this.triggered.times() : this.picked()));

  /**
   * While the recovery follows the range, the question leaves it undefined instead of holding
   * fixed times, and the request fills in the times of the triggers.
   */
  readonly list = pagedList(
    () => ({
      virtualDeviceId: this.virtualDeviceId(),
      triggered: this.triggered.span(),
      state: this.state(),
      eventGroupName: this.eventGroupName(),
      recovery: this.isAlike() ? undefined : this.picked(),
    }),
    ({ triggered, recovery, ...question }, { maxResultCount, skipCount }) => {
      const times = triggered.timesAt(skipCount);
      // Only an undefined recovery takes the times of the triggers. The empty object of an unset
      // one isn't nullish, so its two ends go out undefined.
      const recovered = recovery ?? times;
      return this.events.getHistoryEvents({
        ...question,
        triggeredStartTime: times.start,
        triggeredEndTime: times.end,
        recoveryStartTime: recovered.start,
        recoveryEndTime: recovered.end,
        maxResultCount,
        skipCount,
      });
    },
    panelPages<HistoryEventDataDto>(50, ({ id }) => String(id)),
  );

  protected readonly columns: TableColumn<HistoryEventDataDto>[] = [
    { name: 'Dashboard.TriggeredTime', isTime: true, stays: true, width: 150, text: ({ triggeredTime }) => dateTimeText(triggeredTime) },
    { name: 'Dashboard.State', width: 100, state: ({ state }) => eventLook(state) },
    { name: 'Dashboard.EventName', width: 150, text: ({ eventName }) => eventName },
    { name: 'Dashboard.EventContent', width: 150, text: ({ eventContent }) => eventContent },
    { name: 'Dashboard.RecoveryTime', isTime: true, width: 150, text: ({ recoveryTime }) => dateTimeText(recoveryTime) },
  ];

  constructor() {
    liveRows(this.virtualDeviceId, this.list, (id, reload) => this.hub.followDeviceEvents(id, reload), mergeEvent);
  }

  /** The time of recovery takes the same range, where it is asked for. */
  followRange(): void {
    const isTaken = this.state() === EnumAlarmState.AlarmStateRecovered;
    // Kept besides the flag, so that there are times to fall back on when the trigger time stops
    // being a range.
    if (isTaken) this.picked.set(this.triggered.times());
    // Lowered for other states as well; what was picked before then stays as it was.
    this.isTaken.set(isTaken);
  }

  /**
   * Picking by hand ends the following of the range. Without lowering the flag, the picked times
   * would be ignored as long as the trigger time is a range.
   */
  recover(times: Partial<Times>): void {
    this.picked.set(times);
    this.isTaken.set(false);
  }

  /** What goes on hasn't recovered. */
  chooseState(state: EnumAlarmState | undefined): void {
    this.state.set(state);
    // The other choices keep the time of recovery. Clearing it through `recover` also ends the
    // following of the range.
    if (state === EnumAlarmState.AlarmStateTriggered) this.recover({});
  }

  /**
   * The state is set directly, so the recovery has to be cleared by a call of its own, which
   * lowers the flag too.
   */
  reset(): void {
    this.triggered.reset();
    this.state.set(undefined);
    this.eventGroupName.set(undefined);
    this.recover({});
  }
}
