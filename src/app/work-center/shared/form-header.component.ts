import { Component, computed, inject, input, output, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import type { Observable } from 'rxjs';
import { ToastService } from '../../core/message/toast.service';
import { AppComponentBase } from '../../share/app-component-base';
import { orderGuard } from '../../share/calls/orders';
import { sayWhile } from '../../share/calls/say-while';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import type { Upload, Uploads } from './uploads/uploads';

/** The bar of a page with a form, which is sent from there. */
@Component({
  selector: 'form-header',
  imports: [IonButton, IonButtons, PageHeaderComponent],
  template: `
    <app-page-header [fallback]="fallback()" [title]="title()" [backText]="backText()">
      <ion-buttons slot="end">
        <ion-button [class.late]="isLate()" [disabled]="disabled()" (click)="send.emit()">{{ l('Submit') }}</ion-button>
      </ion-buttons>
    </app-page-header>
  `,
  styles: `
    /* The toolkit lays out header and content as the page's own children. */
    :host {
      display: contents;
    }

    .late {
      animation: wait 0s 1s backwards;
    }

    @keyframes wait {
      from {
        pointer-events: none;
      }
    }
  `,
})
export class FormHeaderComponent extends AppComponentBase {
  private readonly header = viewChild.required(PageHeaderComponent);
  private readonly toast = inject(ToastService);
  private readonly router = inject(Router);
  private readonly sending = orderGuard();

  readonly title = input.required<string>();
  readonly fallback = input.required<string>();
  readonly backText = input('');
  /** Whether its button stands where the one that led here stood, which may have been tapped twice. */
  readonly isLate = input(false);
  /** Whether something is missing. */
  readonly disabled = input(false);
  /** Whether it waits for something before it can be sent. */
  readonly busy = input(false);
  /** The user wants it sent. */
  readonly send = output();

  readonly isSending = this.sending.active;
  /** What is said of the order, in words that name it to those who have left. */
  readonly named = this.sending.named;
  readonly isBusy = computed(() => this.busy() || this.isSending());

  constructor() {
    super();
    sayWhile(this.busy);
  }

  /** Waits for the form's files. Without one of them it can't be sent, which the user is told wherever he is. */
  async areSent<T, A>(uploads: Uploads<T, A>, isNeeded?: (upload: Upload<T, A>) => boolean): Promise<boolean> {
    const failure = await uploads.settled(isNeeded);
    if (failure) void this.toast.error(`${this.title()}: ${this.l('NotSent')}\r\n${failure}`);
    return !failure;
  }

  /** Sends the form once and leaves its page. Who has left it before is told all the same what became of it. */
  submit(order: Observable<unknown>, done: () => void, failed?: (failure: unknown) => void): void {
    const { url } = this.router;
    this.sending(
      order,
      () => {
        done();
        // The page may show the next one's form by then.
        return () => this.router.url === url && this.header().goBack();
      },
      failed,
    );
  }
}
