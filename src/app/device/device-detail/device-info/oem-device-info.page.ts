/*
 * Loads a device's record and its custom fields in two separate calls by the same id, and turns
 * the fields into names and texts for the template. Where a device has an address and coordinates,
 * a phone can offer a sheet of map apps. The app that is chosen there is opened at the device's
 * place if it is installed; otherwise a toast says that it is missing.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { DeviceStateService } from '../../../core/device/device-state.service';
import { ToastService } from '../../../core/message/toast.service';
import { onAndroid, onPhone } from '../../../core/phone/phone';
import { DeviceCustomFieldServiceProxy } from '../../../core/service-proxies/platform/device-custom-field.service-proxy';
import { DeviceServiceProxy, OemDeviceInfoDto } from '../../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { loaded } from '../../../share/calls/loaded';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { createActionSheet } from '../../../share/overlays/overlays';
import { MapApp, mapApps } from '../../map/map-apps';
import { customFieldText } from './custom-field-text';
import { EnumDeviceFieldType } from './enum-device-field-type';

/** What a device is, where it stands, and what its makers have noted about it. */
@Component({
  selector: 'oem-device-info',
  templateUrl: './oem-device-info.page.html',
  styleUrl: './oem-device-info.page.scss',
  imports: [AwaitedComponent, IonContent],
})
export class OemDeviceInfoPage extends AppComponentBase {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly fields = inject(DeviceCustomFieldServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly open = opener();

  readonly deviceId = input.required<number | undefined>();

  protected readonly deviceInfo = loaded(
    () => this.deviceId(),
    id => this.devices.getOemDeviceInfo(id),
  );
  private readonly customFields = loaded(
    () => this.deviceId(),
    id => this.fields.getFieldDetailForShow(id),
  );

  /** The platform doesn't say yet whether a device is activated. */
  protected readonly activationState = inject(DeviceStateService).getActivationStateNameById();
  /**
   * An empty list while the fields are still on their way, and also when the answer has no items.
   */
  protected readonly deviceCustomFields = computed(() =>
    (this.customFields.value()?.items ?? []).map(field => ({
      name: field.fieldName,
      text: customFieldText(field),
      isLong: field.deviceFieldType === EnumDeviceFieldType.MultiLineText,
    })),
  );

  /**
   * Only on a phone, since showOnMap hands over to another app there.
   */
  protected canShowMap({ address, longitude, latitude }: OemDeviceInfoDto): boolean {
    return onPhone() && !!address && !!longitude && !!latitude;
  }

  protected selectMap(device: OemDeviceInfoDto): void {
    // The void keeps the promise of showOnMap from the sheet, which can so close without waiting
    // for the map app.
    const buttons = mapApps
      .filter(app => app.ios.place)
      .map(app => ({ text: this.l(app.name), handler: () => void this.showOnMap(app, device) }));
    this.open(() =>
      createActionSheet({ header: this.l('Device.SelectMap'), buttons: [...buttons, { text: this.l('Cancel'), role: 'cancel' }] }),
    );
  }

  private async showOnMap(app: MapApp, device: OemDeviceInfoDto): Promise<void> {
    // Loaded at the first tap on a map app, not with the page.
    const { AppLauncher } = await import('@capacitor/app-launcher');
    const { id, place } = app[onAndroid() ? 'android' : 'ios'];
    // Android is asked by package name and iOS by URL scheme, which is why an app has an id for
    // each platform.
    const { value: isInstalled } = await AppLauncher.canOpenUrl({ url: id });
    // The place is a function that builds the address to open from the device's data.
    if (isInstalled) await AppLauncher.openUrl({ url: place!(device) });
    else this.toast.warn(this.l('Device.MapUnexistTip'));
  }
}
