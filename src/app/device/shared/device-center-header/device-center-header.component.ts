import { Component, effect, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { addIcons } from 'ionicons';
import { menuOutline } from 'ionicons/icons';
import { LocalStorageUtilsService } from '../../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../../abp/storage/storage-keys';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { DeviceFilterComponent } from '../../../share/device-filter/device-filter.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';

/** The bars above the devices, the same in each mode: search, filter, and the way to the other modes. */
@Component({
  selector: 'device-center-header',
  templateUrl: './device-center-header.component.html',
  styleUrl: './device-center-header.component.scss',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, SearchBarComponent],
})
export class DeviceCenterHeaderComponent extends AppComponentBase {
  private readonly nav = inject(NavController);
  private readonly popovers = new PopoverController();
  private readonly open = opener();

  /** The address of the mode on screen, in which the app opens the device center from now on. */
  readonly mode = input.required<string>();
  readonly filter = input.required<DeviceFilterComponent>();
  readonly filterText = model('');
  /** Whether the filter leaves out any of the devices on screen. */
  readonly isNarrowed = input(false);
  /** False where all devices are shown: the field only keeps its place. */
  readonly canSearch = input(true);
  /** What was typed is to be looked for. */
  readonly lookUp = output();

  constructor() {
    super();
    addIcons({ menuOutline });
    const storage = inject(LocalStorageUtilsService);
    effect(() => storage.setCookieValue(StorageKeys.lastView, this.mode()));
  }

  protected presentPopover(event: Event): void {
    this.open(() => this.createPopover(event));
  }

  private async createPopover(event: Event): Promise<HTMLIonPopoverElement> {
    const { DeviceModePopoverComponent } = await import('../device-mode-popover/device-mode-popover.component');
    const popover: HTMLIonPopoverElement = await this.popovers.create({
      component: DeviceModePopoverComponent,
      componentProps: { changeMode: (path: string) => this.changeMode(path, popover) },
      event,
      translucent: true,
    });
    return popover;
  }

  private changeMode(path: string, popover: HTMLIonPopoverElement): void {
    if (path !== this.mode()) {
      this.filter().resetFilter();
      void this.nav.navigateRoot(path);
    }
    void popover.dismiss();
  }
}
