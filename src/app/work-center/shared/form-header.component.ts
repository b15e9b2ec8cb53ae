import { Component, input, output, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { AppComponentBase } from '../../share/app-component-base';
import { sayWhile } from '../../share/calls/say-while';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';

/** The bar of a page with a form, which is sent from there. */
@Component({
  selector: 'form-header',
  imports: [IonButton, IonButtons, PageHeaderComponent],
  template: `
    <app-page-header [fallback]="fallback()" [title]="title()" [backText]="backText()">
      <ion-buttons slot="end">
        <ion-button [disabled]="disabled()" (click)="send.emit()">{{ l('Submit') }}</ion-button>
      </ion-buttons>
      @if (busy()) {
        <div below class="busy"></div>
      }
    </app-page-header>
  `,
  styles: `
    /* The toolkit lays out header and content as the page's own children. */
    :host {
      display: contents;
    }

    .busy {
      position: absolute;
      bottom: 0;
      left: 0;
      z-index: 11;
      width: 30%;
      height: 3px;
      background: var(--ion-color-primary);
      /* The loading indicator comes first and goes by itself. */
      animation:
        move 1.2s ease-in-out infinite alternate,
        appear 0s 1.3s both;
    }

    @keyframes move {
      to {
        left: 70%;
      }
    }

    @keyframes appear {
      from {
        visibility: hidden;
      }
    }
  `,
})
export class FormHeaderComponent extends AppComponentBase {
  private readonly header = viewChild.required(PageHeaderComponent);

  readonly title = input.required<string>();
  readonly fallback = input.required<string>();
  readonly backText = input('');
  /** Whether something is missing. */
  readonly disabled = input(false);
  /** Whether it is being sent. */
  readonly busy = input(false);
  readonly send = output();

  constructor() {
    super();
    sayWhile(this.busy);
  }

  goBack(): Promise<void> {
    return this.header().goBack();
  }
}
