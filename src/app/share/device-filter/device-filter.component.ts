import { Component, computed, effect, inject, input, output, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonMenu } from '@ionic/angular/ion-menu';
import { MenuController } from '@ionic/angular/menu-controller';
import { addIcons } from 'ionicons';
import { chevronBack } from 'ionicons/icons';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { DeviceGroupFilterDto, DeviceServiceProxy } from '../../core/service-proxies/platform/device.service-proxy';
import { AppComponentBase } from '../app-component-base';
import { untilHad } from '../calls/until-had';
import { Chip, ChipsComponent } from '../chips/chips.component';
import { DeviceCenterFilter } from './device-center-filter';
import { VirtualDeviceMapState } from '../virtual-device/hub-records';

/** Whether a question leaves out any device by the filter's condition. */
export function isNarrowing(question: Partial<ReturnType<DeviceFilterComponent['condition']>> = {}): boolean {
  const { selectedDeviceModelIds, selectedDeviceGroupId, deviceState, isUnGroup } = question;
  return Boolean(selectedDeviceModelIds?.length || selectedDeviceGroupId || deviceState?.length || isUnGroup);
}

const chipOf = (group: DeviceGroupFilterDto): Chip<DeviceGroupFilterDto | undefined> => ({ value: group, name: group.deviceGroupName });

/** The side menu that narrows the devices of its page. The page asks for `condition()` whenever it loads. */
@Component({
  selector: 'device-filter',
  templateUrl: './device-filter.component.html',
  styleUrl: './device-filter.component.scss',
  imports: [ChipsComponent, IonButton, IonContent, IonIcon, IonMenu],
})
export class DeviceFilterComponent extends AppComponentBase {
  private readonly devices = inject(DeviceServiceProxy);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly groups = untilHad();
  private readonly models = untilHad();
  private readonly menuController = inject(MenuController);

  /** The id of the page content that the menu belongs to. */
  readonly content = input.required<string>();
  readonly menu = input.required<string>();
  /** The devices are to be loaded again. */
  readonly selectFilterChange = output();

  readonly deviceCenterFilter = new DeviceCenterFilter();

  /** Most visits never open the menu, so it is built when it first opens. */
  protected readonly isNeeded = signal(false);
  private readonly element = viewChild('element');
  protected readonly states = [
    { value: VirtualDeviceMapState.Connected, name: 'Device.OnlineOfDeviceStatus' },
    { value: VirtualDeviceMapState.Disconnected, name: 'Device.OfflineOfDeviceStatus' },
    { value: VirtualDeviceMapState.Alarming, name: 'Device.AlarmsOfDeviceStatus' },
    { value: VirtualDeviceMapState.Unbind, name: 'Device.UnBindOfDeviceStatus' },
  ];
  protected readonly modelChips = computed(() =>
    this.deviceCenterFilter.currentDeviceModelFilters().map(({ id, name }) => ({ value: id, name })),
  );
  /** The way down, which can't be tapped. */
  protected readonly pathChips = computed(() => this.deviceCenterFilter.selectedDeviceGroupFilters().map(chipOf));
  protected readonly groupChips = computed(() => {
    const groups = this.deviceCenterFilter.currentGroupFilters().map(chipOf);
    return this.pathChips().length ? groups : [{ value: undefined, name: this.l('Device.UnGroup') }, ...groups];
  });

  constructor() {
    super();
    addIcons({ chevronBack });
    effect(() => void (this.element() && this.show()));
  }

  open(): void {
    if (this.element()) void this.show();
    else this.isNeeded.set(true);
  }

  /** What is chosen, confirmed or not, as the device requests take it. */
  condition() {
    const { selectedDeviceModelIds, deviceStates, selectedUnGroup } = this.deviceCenterFilter;
    return {
      selectedDeviceModelIds: selectedDeviceModelIds(),
      selectedDeviceGroupId: this.getSelectedDeviceGroupId(),
      deviceState: deviceStates(),
      isUnGroup: selectedUnGroup(),
    };
  }

  getSelectedDeviceGroupId() {
    return this.deviceCenterFilter.selectedDeviceGroupId();
  }

  restoreFilterCondition(): void {
    const saved = this.storage.getCookieValue(StorageKeys.deviceFilter);
    if (saved) this.deviceCenterFilter.restore(saved);
    // First the devices, for which the user waits.
    this.apply();
    this.refresh();
  }

  resetFilter(): void {
    this.refresh();
    this.deviceCenterFilter.clear();
    this.storage.deleteCookie(StorageKeys.deviceFilter);
    this.apply();
  }

  /** Asks anew for what can be chosen. */
  refresh(): void {
    this.refreshDeviceGroups();
    this.refreshDeviceModels();
  }

  refreshDeviceGroups(): void {
    this.groups(this.devices.getDeviceGroups()).subscribe(groups => groups && this.offer(() => this.deviceCenterFilter.setGroups(groups)));
  }

  refreshDeviceModels(): void {
    this.models(this.devices.getDeviceModels()).subscribe(models => models && this.offer(() => this.deviceCenterFilter.setModels(models)));
  }

  /** What has been chosen may be gone by now. The devices that it was to narrow are all there, though none was found. */
  private offer(choices: () => void): void {
    const condition = () => JSON.stringify(this.condition());
    const before = condition();
    choices();
    if (condition() !== before) this.selectFilterChange.emit();
  }

  protected confirm(): void {
    this.storage.setCookieValue(StorageKeys.deviceFilter, this.deviceCenterFilter.save());
    this.apply();
  }

  /** Of the menus on one side, only the one that was enabled last can open. */
  private async show(): Promise<void> {
    await this.menuController.enable(true, this.menu());
    await this.menuController.open(this.menu());
  }

  /** Has the devices loaded by what is chosen. */
  private apply(): void {
    void this.menuController.close();
    this.selectFilterChange.emit();
  }
}
