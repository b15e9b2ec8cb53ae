/*
 * Wraps an Ionic modal that opens as soon as the component is created, because the flag bound to
 * it starts as true. Its own buttons only lower that flag; the modal then goes through its
 * dismissal, and `closed` fires when that is over. On confirmation `done` is emitted first, so a
 * parent can act on the choice before the sheet goes. The class never raises the flag again, so
 * showing the sheet once more takes a new instance.
 */
import { booleanAttribute, Component, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AppComponentBase } from '../app-component-base';
import { EndsWithPageDirective } from '../overlays/ends-with-page.directive';

/** Comes up from the bottom of the screen, to choose something and to confirm it, or to show something. It is open for as long as it is there. */
@Component({
  selector: 'app-sheet',
  imports: [EndsWithPageDirective, IonButton, IonButtons, IonModal, IonTitle, IonToolbar],
  template: `
    <ion-modal [isOpen]="isOpen()" (didPresent)="opened.emit()" (didDismiss)="closed.emit()">
      <ng-template>
        <ion-toolbar>
          <ion-title>{{ title() }}</ion-title>
          @if (showsOnly()) {
            <ion-buttons slot="end">
              <ion-button color="medium" [attr.aria-label]="l('Close')" (click)="close()">
                <svg viewBox="0 0 24 24"><path d="m7 7 10 10M17 7 7 17" /></svg>
              </ion-button>
            </ion-buttons>
          } @else {
            <ion-buttons slot="start">
              <ion-button (click)="close()">{{ cancelText() ?? l('Cancel') }}</ion-button>
            </ion-buttons>
            <ion-buttons slot="end">
              <ion-button [strong]="true" (click)="done.emit(); close()">{{ doneText() ?? l('Confirm') }}</ion-button>
            </ion-buttons>
          }
        </ion-toolbar>
        <ng-content />
      </ng-template>
    </ion-modal>
  `,
  styles: `
    ion-modal {
      --height: auto;
      /* The toolkit finds out only later that a sheet stands at the bottom. */
      --ion-safe-area-bottom: inherit !important;
      align-items: flex-end;
    }
    ion-modal::part(content) {
      padding-bottom: var(--ion-safe-area-bottom);
    }
    svg {
      width: 24px;
      fill: none;
      stroke: currentcolor;
      stroke-width: 2;
      stroke-linecap: round;
    }
  `,
})
export class SheetComponent extends AppComponentBase {
  readonly title = input('');
  /** There is nothing to confirm. */
  readonly showsOnly = input(false, { transform: booleanAttribute });
  /**
   * Left undefined, it gives way to `l('Cancel')`. The fallback is `??`, so an empty text would
   * stay empty.
   */
  readonly cancelText = input<string>();
  readonly doneText = input<string>();
  readonly opened = output();
  readonly done = output();
  /**
   * Follows every dismissal that the modal reports, a confirmed one too: who must tell the two
   * apart has to remember whether `done` came before.
   */
  readonly closed = output();
  protected readonly isOpen = signal(true);

  close(): void {
    this.isOpen.set(false);
  }
}
