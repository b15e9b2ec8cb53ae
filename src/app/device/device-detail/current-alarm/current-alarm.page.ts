/*
 * Keeps the list of a device's active alarms, newest first, loaded from the platform and then kept
 * current by pushes from the hub. A load checks the data sources, subscribes to the device's
 * alarms unless it is unbound, and only then fetches the list. Pushed alarms and changed bindings
 * go through pure functions that turn the present list into the next one, and `change` sorts each
 * result. The hub can also ask for a reload, which runs the whole load again, subscription
 * included.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { map, switchMap, tap } from 'rxjs';
import { AppSessionService } from '../../../core/session/app-session.service';
import {
  VirtualDeviceAlarmServiceProxy,
  VirtualDeviceCurrentAlarmDto,
} from '../../../core/service-proxies/platform/virtual-device-alarm.service-proxy';
import { VirtualDeviceDataSourceServiceProxy } from '../../../core/service-proxies/platform/virtual-device-data-source.service-proxy';
import { VirtualDeviceIdDto } from '../../../core/service-proxies/platform/virtual-device.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { pagedList } from '../../../share/calls/paged-list';
import { sayWhile } from '../../../share/calls/say-while';
import { dateTimeText } from '../../../share/dates';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { NoDataComponent } from '../../../share/no-data/no-data.component';
import { PullDownComponent } from '../../../share/rows/pull-down.component';
import { VirtualDeviceMapState } from '../../../share/virtual-device/hub-records';
import { VirtualDeviceSignalRService } from '../../../share/virtual-device/virtual-device-signalr.service';
import { isActive, orderByTriggeredTimeDesc, withBinding, withPush } from './current-alarms';

/** What is wrong with a device now. */
@Component({
  selector: 'current-alarm',
  templateUrl: './current-alarm.page.html',
  styleUrl: './current-alarm.page.scss',
  imports: [AwaitedComponent, IonContent, NoDataComponent, PullDownComponent],
})
export class CurrentAlarmPage extends AppComponentBase implements OnInit {
  private readonly alarms = inject(VirtualDeviceAlarmServiceProxy);
  private readonly sources = inject(VirtualDeviceDataSourceServiceProxy);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly session = inject(AppSessionService);

  readonly virtualDeviceId = input.required<number>();
  readonly virtualDeviceState = input<number>();

  protected readonly formatAlarmTime = dateTimeText;
  /**
   * The loader takes no page: one reply brings all alarms. A reply without items becomes an empty
   * list, and alarms that are no longer active are dropped before sorting.
   */
  protected readonly list = pagedList(
    () => this.virtualDeviceId(),
    id =>
      this.sources.checkDataSourcesUnderCurrentAccount(new VirtualDeviceIdDto({ id })).pipe(
        // Anew with each load: the device may have got its gateway since. And before the list, which lacks what happens on its way.
        tap(() => this.isBound() && this.hub.subscribeVirtualDeviceAlarms(id)),
        switchMap(() => this.alarms.getCurrentAlarms(id)),
        map(reply => orderByTriggeredTimeDesc(reply?.items?.filter(alarm => isActive(alarm.alarmState)) ?? [])),
      ),
    { whole: true },
  );

  constructor() {
    super();
    sayWhile(this.list.coming);
    // Pushes may concern other devices. `Number` lets an id that arrives as the text `'7'` match
    // device 7 as well.
    const isOwn = ({ virtualDeviceId }: { virtualDeviceId: number }) => Number(virtualDeviceId) === this.virtualDeviceId();
    // One message can hold several alarms, applied in their order: raised and then ended within
    // one message leaves nothing behind.
    this.hub
      .follow(this.hub.virtualDeviceAlarmsChanged, {
        end: () => this.isBound() && this.hub.unsubscribeVirtualDeviceAlarms(this.virtualDeviceId()),
        reload: () => void this.list.refresh(),
      })
      .pipe(takeUntilDestroyed())
      .subscribe(pushed => this.change(alarms => pushed.filter(isOwn).reduce(withPush, alarms)));
    // Asked once, at construction, so the session must be known before this component is made.
    if (this.session.isSupportAdvancedCommunication)
      this.hub.dataSourceBindChanged.pipe(takeUntilDestroyed()).subscribe(binding => {
        if (isOwn(binding)) this.change(alarms => withBinding(alarms, binding));
      });
  }

  /**
   * Not in the constructor: the load reads the required `virtualDeviceId`, which has no value
   * until the inputs are set.
   */
  ngOnInit(): void {
    void this.list.refresh();
  }

  /**
   * A device whose state isn't given counts as bound, so its alarms are subscribed to.
   */
  private isBound(): boolean {
    return this.virtualDeviceState() !== VirtualDeviceMapState.Unbind;
  }

  /**
   * Sorted after each change, because a new alarm is appended at the end and a known one may get
   * another time.
   */
  private change(change: (alarms: VirtualDeviceCurrentAlarmDto[]) => VirtualDeviceCurrentAlarmDto[]): void {
    this.list.update(alarms => orderByTriggeredTimeDesc(change(alarms)));
  }
}
