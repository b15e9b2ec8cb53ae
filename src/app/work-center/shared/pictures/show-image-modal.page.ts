/*
 * Shows one picture in a modal and tells by the data it closes with whether the user wants it
 * gone. It deletes nothing itself: `imageViewer` waits until the modal is closing, and calls its
 * `remove` only if `selectedImage` holds something. Loading and failure are kept in two signals
 * that are set together.
 */
import { Component, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalController } from '@ionic/angular/modal-controller';
import { AppComponentBase } from '../../../share/app-component-base';
import { sayWhile } from '../../../share/calls/say-while';
import { AppConsts } from '../../../share/app-consts';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';

/** A picture of the platform. */
export interface ShownImage {
  url: string;
  /** Where the phone has it. */
  address?: string;
}

/** A picture as wide as the screen. It closes with `selectedImage`: the picture, if the user wants it gone. */
@Component({
  selector: 'show-image',
  imports: [AwaitedComponent, IonButton, IonButtons, IonContent, IonFooter, IonHeader, IonIcon, IonToolbar],
  templateUrl: './show-image-modal.page.html',
  styleUrl: './show-image-modal.page.scss',
})
export class ShowImageModalPage extends AppComponentBase {
  private readonly modals = new ModalController();
  protected readonly baseImageUrl = AppConsts.remoteServiceBaseUrl;

  readonly image = input<ShownImage>();
  readonly isDelete = input(false);
  /**
   * Loading counts as begun from the start; `reload` wipes the failure and sets it going again.
   */
  protected readonly picture = { failure: signal(''), loading: signal(true), reload: () => this.tell('', true) };

  constructor() {
    super();
    sayWhile(this.picture.loading);
  }

  /**
   * Without `isComing` the load is over: `tell('')` ends it well, a text ends it with that
   * failure.
   */
  protected tell(failure: string, isComing = false): void {
    this.picture.failure.set(failure);
    this.picture.loading.set(isComing);
  }

  protected dismissModal(): void {
    void this.modals.dismiss({ selectedImage: null });
  }

  /**
   * Hands back the picture itself, as null would count as a plain close.
   */
  protected deleteImage(): void {
    void this.modals.dismiss({ selectedImage: this.image() });
  }
}
