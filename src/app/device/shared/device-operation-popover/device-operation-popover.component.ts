/*
 * Lists repair and forced synchronisation, each only if the user has been granted its permission.
 * A tap runs the function that the opener passed in; nothing is carried out or closed here.
 */
import { Component, inject, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { UserConfiguration } from '../../../../abp/user-configuration/user-configuration';
import { AppComponentBase } from '../../../share/app-component-base';

/** What can be done with a device from its page. The page does it, and closes the pop-over. */
@Component({
  selector: 'device-operation-popover',
  imports: [IonItem, IonList],
  template: `
    <ion-list lines="none">
      @if (hasMyRepairPerssion) {
        <ion-item button [detail]="false" (click)="toRepair()()">{{ l('Repair.Repair') }}</ion-item>
      }
      @if (hasForceSyncPermission) {
        <ion-item button [detail]="false" (click)="toForceSync()()">{{ l('Device.ForceSync') }}</ion-item>
      }
    </ion-list>
  `,
})
export class DeviceOperationPopoverComponent extends AppComponentBase {
  private readonly configuration = inject(UserConfiguration);

  /**
   * The input holds a function, hence the double call in the template: one reads the signal, the
   * other runs what it returns.
   */
  readonly toRepair = input.required<() => void>();
  readonly toForceSync = input.required<() => void>();

  /**
   * Both permissions are asked once, at construction. Without either, the list stays empty.
   */
  protected readonly hasMyRepairPerssion = this.configuration.isGranted('Pages.WorkCenter.MyRepair.View');
  protected readonly hasForceSyncPermission = this.configuration.isGranted('Pages.Device.Devices.ForceSyncData');
}
