/*
 * Shows one device in tabs and keeps its connection state up to date. The route gives the ids,
 * liveId picks the one to go by, and the signals that belong to a device start again when it
 * changes. The hub pushes states into connection, which in turn decides whether the gateway is
 * asked about again. Entering and leaving the page switch isShown, and through it everything that
 * hangs on shown. A popover leads on to a repair or a forced synchronisation.
 */
import { ChangeDetectorRef, Component, computed, ElementRef, inject, input, linkedSignal, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { ViewDidLeave, ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { switchMap } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { AppSessionService } from '../../core/session/app-session.service';
import { DeviceForceIssueServiceProxy, ForceIssueInputDto } from '../../core/service-proxies/platform/device-force-issue.service-proxy';
import { VirtualDeviceIdDto } from '../../core/service-proxies/platform/virtual-device.records';
import { VirtualDeviceServiceProxy } from '../../core/service-proxies/platform/virtual-device.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { opener } from '../../share/calls/busy';
import { loaded } from '../../share/calls/loaded';
import { orderGuard } from '../../share/calls/orders';
import { AwaitedComponent } from '../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import { VirtualDeviceMapState } from '../../share/virtual-device/hub-records';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';
import { LostLineComponent } from '../shared/lost-line.component';
import { CurrentAlarmPage } from './current-alarm/current-alarm.page';
import { DeviceDashboardPage } from './device-dashboard/device-dashboard.page';
import { OemDeviceInfoPage } from './device-info/oem-device-info.page';
import { DeviceMonitorPage } from './device-monitor/device-monitor.page';
import { turnUpright } from './device-monitor/phone-screen';
import { HistoryAlarmPage } from './history-alarm/history-alarm.page';
import { HistoryDataQueryPage } from './history-data/history-data-query.page';
import { DeviceTab, deviceTabs, EnumTab } from './enum-device-tab';

/** The address holds texts. What it lacks is undefined. */
const toNumber = (text?: string) => Number(text) || undefined;

/**
 * One device: its live screen, what it is, its alarms and its history. The toolkit and the router reuse this page for other devices,
 * so everything that is known of one goes with its id.
 */
@Component({
  selector: 'page-device-detail',
  templateUrl: './device-detail.page.html',
  styleUrl: './device-detail.page.scss',
  imports: [
    AwaitedComponent,
    CurrentAlarmPage,
    DeviceDashboardPage,
    DeviceMonitorPage,
    HistoryAlarmPage,
    HistoryDataQueryPage,
    IonButton,
    IonButtons,
    IonContent,
    LostLineComponent,
    OemDeviceInfoPage,
    PageHeaderComponent,
  ],
})
export class DeviceDetailPage extends AppComponentBase implements ViewWillEnter, ViewDidLeave {
  private readonly devices = inject(VirtualDeviceServiceProxy);
  private readonly orders = inject(DeviceForceIssueServiceProxy);
  private readonly user = inject(UserConfiguration);
  private readonly session = inject(AppSessionService);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly popovers = new PopoverController();
  private readonly changes = inject(ChangeDetectorRef);
  private readonly open = opener();
  private readonly bar = viewChild<ElementRef<HTMLElement>>('bar');
  /**
   * A function, because liveId is a field that is set further down: reading it here at once would
   * fail. It also names the device that is open at the time of the call.
   */
  private readonly syncing = orderGuard({ thing: () => `synchronisation ${this.liveId()}` });

  // From the route.
  readonly name = input('');
  /**
   * The text "12" becomes 12. A text that is no number becomes undefined, and so does "0", so that
   * liveId can fall back from one id to the next.
   */
  readonly deviceId = input(undefined, { transform: toNumber });
  readonly configureId = input(undefined, { transform: toNumber });
  readonly virtualDeviceId = input(undefined, { transform: toNumber });
  readonly virtualDeviceState = input(undefined, { transform: toNumber });

  /** Under which the hub, the screens and the records know the device. */
  protected readonly liveId = computed(() => this.virtualDeviceId() ?? this.deviceId() ?? 0);
  /**
   * Starts with the state from the route and is then overwritten by what the hub pushes. The id is
   * part of the source so that a pushed state isn't carried over: if two devices come with the
   * same state in the address, the state alone would not change and the first one's pushed state
   * would stay.
   */
  protected readonly connection = linkedSignal({
    source: () => ({ id: this.liveId(), state: this.virtualDeviceState() }),
    computation: ({ state }) => state,
  });
  /**
   * Another device starts outside full screen.
   */
  protected readonly isFullScreen = linkedSignal({ source: this.liveId, computation: () => false });
  /** Whether the user knows that the screen is newer than the app. */
  protected readonly versionKnown = linkedSignal({ source: this.liveId, computation: () => false });

  /** What is on screen: nothing while another page covers this one, which ends all that its tabs follow. */
  protected readonly shown = computed(() => (this.isShown() ? [{ id: this.liveId() }] : []));
  /**
   * True from the start, so the first entry changes nothing. After a leave, entering again makes
   * shown build a new entry, even for the same id.
   */
  private readonly isShown = signal(true);

  /**
   * Narrows the state to a yes or no. A change between two states that are both not Unbind leaves
   * this false, and so gives bound no reason to ask again.
   */
  private readonly isUnbound = computed(() => this.connection() === VirtualDeviceMapState.Unbind);
  /**
   * The loader uses only the id; isUnbound is in the question just to make it a new one when it
   * flips.
   */
  protected readonly bound = loaded(
    // A device can get its gateway, or lose it, while one looks at it.
    () => this.shown()[0] && { ...this.shown()[0], isUnbound: this.isUnbound() },
    ({ id }) => this.devices.isBound(new VirtualDeviceIdDto({ id })),
  );
  /** Whether the tabs that need a gateway can show anything. While it is asked anew, what was so before stays so. */
  protected readonly loaded = linkedSignal<{ id: number; isBound?: boolean | null; isFailed: boolean }, boolean>({
    // The id goes along so that the computation can tell an answer that is pending for the same
    // device from one for another device.
    source: () => ({ id: this.liveId(), isBound: this.bound.value(), isFailed: !!this.bound.failure() }),
    // Undefined means no answer yet, null or false means no gateway, and a failure counts as no.
    // While device 5 is asked about again its former true stays; on a change to device 6 the ids
    // differ, so it is false until the answer is there.
    computation: ({ id, isBound, isFailed }, before) =>
      !isFailed && (isBound === undefined ? before?.source.id === id && before.value : !!isBound),
  });
  protected readonly unboundTip = computed(() => this.l('Device.DeviceUnbound') + (this.session.ostrelAlias ?? ''));

  protected readonly EnumTab = EnumTab;
  /**
   * Worked out once, when the page is made. A tab without a permission is open to everyone, except
   * that tab6 also depends on the session.
   */
  protected readonly tabs = deviceTabs.filter(
    ({ id, permission }) =>
      (!permission || this.user.isGranted(`Pages.Device.DevicesMonitor.${permission}`)) &&
      (id !== EnumTab.tab6 || this.session.isSupportAdvancedCommunication),
  );
  protected readonly selectedTab = signal(this.tabs[0]);
  /**
   * Either permission is enough to offer the popover.
   */
  protected readonly hasMore =
    this.user.isGranted('Pages.WorkCenter.MyRepair.View') || this.user.isGranted('Pages.Device.Devices.ForceSyncData');

  constructor() {
    super();
    const begin = (id: number) => () => this.hub.requestVirtualDeviceState(id);
    // switchMap drops the former device when liveId changes, so this page follows one at a time.
    // The pipe has to be set up in the constructor, as toObservable and takeUntilDestroyed need an
    // injection context.
    toObservable(this.liveId)
      .pipe(
        switchMap(id => this.hub.follow(this.hub.virtualDeviceMapStatesChanged, { begin: begin(id) })),
        takeUntilDestroyed(),
      )
      .subscribe(pushed => {
        // A push is a list that can name other devices as well. The ids are made numbers before
        // they are compared, as liveId is one.
        const own = pushed.find(item => Number(item.virtualDeviceId) === this.liveId());
        if (own) this.connection.set(own.state);
      });
  }

  ionViewWillEnter(): void {
    // A page that is come back to begins with its first tab again. The tab bar's first child is
    // taken for that tab's button and scrolled into sight.
    if (this.selectedTab() !== this.tabs[0]) this.select(this.tabs[0], this.bar()?.nativeElement.firstElementChild);
    this.isShown.set(true);
  }

  ionViewDidLeave(): void {
    void turnUpright();
    // Has to come before detectChanges, which then paints the page with shown empty.
    this.isShown.set(false);
    // The toolkit paints no page that is covered.
    this.changes.detectChanges();
  }

  protected select(tab: DeviceTab, button?: Element | null): void {
    this.selectedTab.set(tab);
    // With "nearest" the page doesn't move up or down if the button is already in sight.
    button?.scrollIntoView({ inline: 'center', block: 'nearest' });
  }

  protected showMore(event: Event): void {
    this.open(async () => {
      const { DeviceOperationPopoverComponent } = await import('../shared/device-operation-popover/device-operation-popover.component');
      // Refers to popover before it is declared. That works because the inner function runs only
      // on a tap, when the popover has long been created. The action doesn't wait for the popover
      // to be gone.
      const closing = (act: () => void) => () => {
        void popover.dismiss();
        act();
      };
      const popover: HTMLIonPopoverElement = await this.popovers.create({
        component: DeviceOperationPopoverComponent,
        componentProps: { toRepair: closing(() => this.toRepair()), toForceSync: closing(() => this.toForceSync()) },
        event,
        translucent: true,
      });
      return popover;
    });
  }

  private toRepair(): void {
    // Takes the connection as it is now, which may be newer than the state in this page's own
    // address. The virtualDeviceId is the liveId, so it can be the deviceId where the route gave
    // no other.
    const queryParams = {
      deviceId: this.deviceId(),
      virtualDeviceId: this.liveId(),
      name: this.name(),
      virtualDeviceState: this.connection(),
      configureId: this.configureId(),
      url: this.router.url,
    };
    void this.nav.navigateForward(['/main/work-center/repair'], { queryParams });
  }

  private toForceSync(): void {
    this.syncing(this.orders.forceIssue(new ForceIssueInputDto({ virtualDeviceId: this.liveId() })));
  }
}
