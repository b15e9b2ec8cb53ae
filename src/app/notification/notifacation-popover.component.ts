/*
 * Offers the menu entry that marks all notifications as read. It does no work of its own: the
 * function handed in by whoever opens the popover does the marking and also has to close it.
 */
import { Component, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { AppComponentBase } from '../share/app-component-base';

/** What can be done with all notifications at once. */
@Component({
  selector: 'notification-popover',
  imports: [IonItem, IonList],
  template: `
    <ion-list lines="none">
      <ion-item button [detail]="false" (click)="allRead()">{{ l('Notification.SetAllMessageRead') }}</ion-item>
    </ion-list>
  `,
})
export class NotifacationPopoverComponent extends AppComponentBase {
  readonly setAllMessgeRead = input.required<() => void>();

  protected allRead(): void {
    // The first call reads the input signal, the second runs the function it holds.
    this.setAllMessgeRead()();
  }
}
