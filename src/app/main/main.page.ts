/*
 * Shows the tabs with their badges and keeps two counts fresh while the page is in view: unread
 * notifications and open tickets. Entering the page starts the counting and, where the line is up,
 * the location report. Everything subscribed on the way hangs on one visit, which leaving the page
 * ends. Which tab is lit follows from the router's address alone, so a tap only navigates.
 */
import { Component, computed, inject, linkedSignal, signal, WritableSignal } from '@angular/core';
import { Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { IonBadge } from '@ionic/angular/ion-badge';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, map, Observable, repeat, retry, skipUntil, startWith, Subscription, switchMap, tap, timer } from 'rxjs';
import { Credentials } from '../../abp/auth/credentials';
import { EventBus } from '../../abp/event-bus/event-bus';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { JpushService } from '../core/jpush/j-push-service';
import { DeviceServiceProxy } from '../core/service-proxies/platform/device.service-proxy';
import { MyServiceProxy } from '../core/service-proxies/ticket/my.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { AppEvents } from '../share/app-events';
import { EnumTab } from '../share/enum-tab';
import { lastView } from '../share/last-view';
import { VirtualDeviceSignalRService } from '../share/virtual-device/virtual-device-signalr.service';
import { freshness } from '../share/virtual-device/when-line-is-back';
import { LocationReport } from './location-report';
import { isSubpage, tabOf, tabs } from './tabs';

/** Where a signed-in user lives: every page of his stands above these tabs, or covers them. */
@Component({
  selector: 'page-main',
  templateUrl: './main.page.html',
  styleUrl: './main.page.scss',
  imports: [IonBadge, IonIcon, IonLabel, IonRouterOutlet, IonTabBar, IonTabButton],
})
export class MainPage extends AppComponentBase implements ViewWillEnter, ViewWillLeave {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly my = inject(MyServiceProxy);
  private readonly jpush = inject(JpushService);
  private readonly credentials = inject(Credentials);
  private readonly events = inject(EventBus);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly locationReport = inject(LocationReport);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private visit = new Subscription();

  /** Where the user is going, or where he is: the bar answers a tap before the page does. */
  private readonly url = computed(() => this.router.currentNavigation()?.extractedUrl.toString() ?? this.router.url);
  protected readonly tabs = tabs;
  protected readonly isSubPage = computed(() => isSubpage(this.url()));
  protected readonly selectTab = linkedSignal<string, EnumTab>({
    source: this.url,
    // An address that belongs to no tab keeps the tab that was lit before; tab1 stands in when
    // there was none.
    computation: (url, previous) => tabOf(url) ?? previous?.value ?? EnumTab.tab1,
  });

  private readonly unreadNotificationCount = signal(0);
  private readonly myToDoCount = signal(0);
  /**
   * Holds the signals themselves, not their values, so that a badge changes with its count. A tab
   * without an entry has no count.
   */
  protected readonly badges: Partial<Record<EnumTab, () => number>> = {
    [EnumTab.tab4]: this.unreadNotificationCount,
    [EnumTab.tab6]: this.myToDoCount,
  };

  ionViewWillEnter(): void {
    // Made anew at each entry, because a Subscription that has been ended would at once end
    // whatever is added to it.
    this.visit = new Subscription();
    // Only answers mark the app's icon. The drop by one that keepCount makes ahead of an answer
    // changes the badge in the bar but not the icon.
    const unread = this.devices.getUserNotificationsUnreadCount().pipe(
      map(count => count ?? 0),
      // An answer that comes when the user has just signed out must not mark the icon again.
      filter(() => this.credentials.accessToken !== null),
      tap(count => void this.jpush.setBadgeNumber(count)),
    );
    // Just the total is wanted, not the tickets. A page that is missing or has no items counts as
    // 0, whatever total it names.
    const toDo = this.my
      .tickets({ state: 'Unprocessed', skipCount: 0, maxResultCount: 5 })
      .pipe(map(page => (page?.items?.length ? page.totalCount : 0)));
    this.keepCount(this.unreadNotificationCount, AppEvents.notificationsReceived, unread);
    this.keepCount(this.myToDoCount, AppEvents.toDoChanged, toDo);
    // Covers a line that is already up; the subscription below covers one that comes up later.
    // Both may fire, since begin does nothing while its timer runs.
    if (this.hub.isConnected) this.locationReport.begin();
    this.visit.add(this.hub.connected.subscribe(() => this.locationReport.begin()));
  }

  ionViewWillLeave(): void {
    // Ends the waiting requests and the listeners of this visit. The location report isn't part of
    // it: its timer belongs to a service that outlives the page.
    this.visit.unsubscribe();
    this.hub.closeRequestUserLocation();
  }

  protected tabSelect(tab: EnumTab): void {
    // The enum's value is the path under /main, so a tab other than tab1 needs a route of that
    // name.
    void this.nav.navigateRoot(tab === EnumTab.tab1 ? lastView(this.storage) : `/main/${tab}`);
  }

  /**
   * Counts now and at each event, also once the line is back if the count failed or is old. An older answer never replaces a newer
   * one.
   */
  private keepCount(count: WritableSignal<number>, event: string, ask: Observable<number>): void {
    // The retry stands inside the repeat: a failed count waits for the next connection, however
    // soon it comes. After a good count, connections within the freshness period are ignored and
    // the first one later asks again.
    const asked = ask.pipe(
      retry({ delay: () => this.hub.connected }),
      repeat({ delay: () => this.hub.connected.pipe(skipUntil(timer(freshness))) }),
    );
    // An event that carries a value lowers the count at once, from 3 to 2 but not below 0, and one
    // without a value only asks. Either way switchMap drops the request under way, which is how an
    // older answer is kept out. The startWith comes after the tap, so the first count lowers
    // nothing.
    const counts = this.events.on<string | undefined>(event).pipe(
      // One that is done doesn't wait for the next count, which may fail.
      tap(done => done && count.update(before => Math.max(0, before - 1))),
      startWith(undefined),
      switchMap(() => asked),
    );
    // Needs no error handler for a failed request, because the retry above catches it.
    this.visit.add(counts.subscribe(newest => count.set(newest)));
  }
}
