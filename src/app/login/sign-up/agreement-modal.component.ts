/*
 * Shows a title and a text of markup in a modal with a button that closes it. Whoever opens it
 * hands both over as componentProps, which fill the two inputs. The markup goes through the
 * safeHtml pipe into innerHTML, so it is drawn as elements and not as plain text.
 */
import { Component, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ModalController } from '@ionic/angular/modal-controller';
import { AppComponentBase } from '../../share/app-component-base';
import { SafePipe } from '../../share/utils/safe.pipe';

/** One agreement in full, over the page from which it is read. */
@Component({
  selector: 'app-agreement-modal',
  imports: [IonButtons, IonContent, IonHeader, IonTitle, IonToolbar, SafePipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <button type="button" [attr.aria-label]="l('Close')" (click)="dismissModal()">
            <svg viewBox="0 0 24 24"><path d="m6 6 12 12M18 6 6 18" /></svg>
          </button>
        </ion-buttons>
        <ion-title>{{ title() }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="ion-padding"><div class="server-text" [innerHTML]="content() | safeHtml"></div></ion-content>
  `,
  styles: `
    ion-toolbar,
    ion-content {
      --background: white;
    }

    button {
      width: 48px;
      height: 44px;
      background: none;
      color: var(--default-text-color1);
    }

    svg {
      width: 24px;
      stroke: currentcolor;
      stroke-width: 2;
      stroke-linecap: round;
    }
  `,
})
export class AgreementModalComponent extends AppComponentBase {
  /**
   * An instance of its own, not the one that opened the modal. That is enough, because Ionic finds
   * the open overlay in the document.
   */
  private readonly modals = new ModalController();
  readonly title = input('');
  /** Markup. */
  readonly content = input('');

  /**
   * Without an id Ionic dismisses the topmost modal, which is this one while it is being read. No
   * data goes back to the opener.
   */
  protected dismissModal(): void {
    void this.modals.dismiss();
  }
}
