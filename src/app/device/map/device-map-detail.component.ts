/*
 * Shows the tapped entries in a card and leads on from them to the device page or a map app.
 * Devices arrive ready through setDeviceDetail(), while a person's contact is fetched first and
 * then takes the same way. Both set one signal of entries, from which the lists of devices and
 * people are derived, and a separate flag opens and closes the card. Whatever is shown, asked for
 * or closed later ends a contact request still under way.
 */
import { CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { afterRenderEffect, Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import {
  call,
  checkmarkCircle,
  chevronForward,
  closeCircle,
  ellipsisHorizontalCircle,
  mapOutline,
  removeCircle,
  warning,
} from 'ionicons/icons';
import { Subject, takeUntil } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { closedByBack } from '../../core/back-key/closed-by-back';
import { onAndroid, onPhone } from '../../core/phone/phone';
import { UserLocationServiceProxy } from '../../core/service-proxies/platform/user-location.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { busyGuard, opener } from '../../share/calls/busy';
import { sayWhile } from '../../share/calls/say-while';
import { hasOwnStatus } from '../../share/device-row/state-mark';
import { createActionSheet } from '../../share/overlays/overlays';
import { VirtualDeviceMapState } from '../../share/virtual-device/hub-records';
import { remToPixels } from '../../share/utils/rem';
import { CardEntry, DeviceDetailConfig, PersonEntry } from './card-entry';
import { appleMapLink, mapApps } from './map-apps';

/** How each state looks on the card, and the key of what it says. */
const states: Record<number, { icon: string; text: string; color: string } | undefined> = {
  [VirtualDeviceMapState.Connected]: { icon: 'online', text: 'Device.OnlineOfDeviceStatus', color: 'online-color' },
  [VirtualDeviceMapState.Alarming]: { icon: 'alarms', text: 'Device.AlarmsOfDeviceStatus', color: 'alarm-color' },
  [VirtualDeviceMapState.Unbind]: { icon: 'unbind', text: 'Device.UnBindOfDeviceStatus', color: 'unbind-color' },
  [VirtualDeviceMapState.Disconnected]: { icon: 'offline', text: 'Device.OfflineOfDeviceStatus', color: 'offline-color' },
};

/** Slides up over the map with what was tapped: one device, those of a cluster, or a person. */
@Component({
  selector: 'device-map-detail',
  templateUrl: './device-map-detail.component.html',
  styleUrl: './device-map-detail.component.scss',
  imports: [CdkFixedSizeVirtualScroll, CdkVirtualForOf, CdkVirtualScrollViewport, IonIcon],
})
export class DeviceMapDetail extends AppComponentBase {
  private readonly nav = inject(NavController);
  private readonly user = inject(UserConfiguration);
  private readonly contacts = inject(UserLocationServiceProxy);
  private readonly open = opener();
  private readonly asking = busyGuard();
  /**
   * Fires on each new content, each new request and each closing, so that a late contact can't
   * open the card again or replace what was tapped after it.
   */
  private readonly overtaken = new Subject<void>();
  private readonly viewport = viewChild(CdkVirtualScrollViewport);
  private readonly entries = signal<CardEntry[]>([]);

  protected readonly toggleDeviceDetailInfo = signal(false);

  /**
   * Fixed-size virtual scrolling counts in pixels, so the rem are converted: at 16 pixels to the
   * rem, 9.25 gives 148.
   */
  protected readonly rowHeight = computed(() => remToPixels(9.25));
  protected readonly devices = computed(() => this.entries().filter((entry): entry is DeviceDetailConfig => !isPerson(entry)));
  protected readonly people = computed(() => this.entries().filter(isPerson));

  constructor() {
    super();
    addIcons({
      phone: call,
      'hv-forward': chevronForward,
      'default-map-dispaly': mapOutline,
      'default-status': ellipsisHorizontalCircle,
      online: checkmarkCircle,
      alarms: warning,
      unbind: removeCircle,
      offline: closeCircle,
    });
    sayWhile(this.asking.active);
    closedByBack(() => this.close());
    // Waits for the rendering, as a viewport can be measured only once it stands in the page.
    // Reading devices() makes this run again for each new list, even where the viewport element
    // stays the same.
    afterRenderEffect(() => {
      // Left alone, the list would keep the height and the place of the one before it.
      const viewport = this.devices().length ? this.viewport() : undefined;
      // Measured before scrolling, so that the rows to render are worked out from the present
      // height.
      viewport?.checkViewportSize();
      viewport?.scrollToIndex(0);
    });
  }

  setDeviceDetail(list: CardEntry[]): void {
    // This also runs when showPerson() gets its answer. The request then ended has already
    // delivered its contact, so nothing is lost.
    this.overtaken.next();
    this.entries.set(list);
    this.toggleDeviceDetailInfo.set(true);
  }

  /** He shows once his contact has come, unless something else is tapped before. */
  showPerson(userId: number): void {
    // Has to come before the new request. A Subject doesn't replay, so only the older request ends
    // here; fired afterwards, it would end the new one too.
    this.overtaken.next();
    // Without a contact the card still opens, with the user's id alone.
    this.asking(this.contacts.getUserContact(userId).pipe(takeUntil(this.overtaken)), contact =>
      this.setDeviceDetail([{ userId, userName: contact?.name, phoneNumber: contact?.phoneNumber }]),
    );
  }

  /** Whether there was anything to close. */
  close(): boolean {
    this.overtaken.next();
    // Read before the flag is lowered, or the answer would be false every time.
    const isOpen = this.toggleDeviceDetailInfo();
    // The entries stay as they are until setDeviceDetail() replaces them; only the flag changes.
    this.toggleDeviceDetailInfo.set(false);
    return isOpen;
  }

  /**
   * Taking the state out of the entry reads its signal, so a template that calls this follows
   * pushed states. A number outside the table gives undefined.
   */
  protected getState({ virtualDeviceState }: DeviceDetailConfig) {
    return states[virtualDeviceState];
  }

  protected hasOwnStatus(device: DeviceDetailConfig): boolean {
    return hasOwnStatus(device, this.user.isEnabled('Device.CustomStatus'));
  }

  protected goDeviceDetailPage({ virtualDeviceId, deviceId, deviceName, virtualDeviceState }: DeviceDetailConfig): void {
    // The state goes along as the number it is at the tap; the address doesn't follow later
    // changes.
    const queryParams = { virtualDeviceId, deviceId, name: deviceName, virtualDeviceState };
    void this.nav.navigateForward(['/main/device-center/device-detail'], { queryParams });
  }

  protected showMapList(event: Event, entry: DeviceDetailConfig): void {
    // Otherwise the tap would go on to the elements around the one tapped and could set off their
    // actions too.
    event.stopPropagation();
    if (onPhone()) this.open(() => this.chooseMapApp(entry));
  }

  /**
   * Builds a sheet with one button for each map app, leading either to the way there or to where
   * the app can be had.
   */
  private async chooseMapApp(entry: DeviceDetailConfig): Promise<HTMLIonActionSheetElement> {
    const { AppLauncher } = await import('@capacitor/app-launcher');
    // The link builder would write a missing address as the word "undefined" or "null", so it
    // becomes empty text here.
    const to = { ...entry, address: entry.address ?? '' };
    const system = onAndroid() ? 'android' : 'ios';
    const button = (text: string, url: string) => ({ text, handler: () => void AppLauncher.openUrl({ url }) });
    // The buttons keep the order of mapApps, whichever check answers first. If one check fails,
    // the whole sheet fails with it.
    const buttons = await Promise.all(
      mapApps.map(async app => {
        const { id, link, install } = app[system];
        const { value: isInstalled } = await AppLauncher.canOpenUrl({ url: id });
        // An app that isn't there keeps its place: its name gets a text added and the tap opens
        // the install address instead of the route.
        return isInstalled ? button(this.l(app.name), link(to)) : button(this.l(app.name) + this.l('Device.Installed'), install);
      }),
    );
    // Comes last and only on iOS, with no check for whether it is installed.
    if (system === 'ios') buttons.push(button(this.l('Device.AppleMap'), appleMapLink(to)));
    return createActionSheet({ header: `${this.l('Device.NavigateTo')} ${to.address}`, buttons });
  }
}

function isPerson(entry: CardEntry): entry is PersonEntry {
  // Rests on device entries having no userId. A device type given that key would be listed among
  // the people.
  return 'userId' in entry;
}
