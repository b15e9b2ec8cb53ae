import { afterRenderEffect, Component, effect, ElementRef, inject } from '@angular/core';
import { AppComponentBase } from '../../share/app-component-base';
import { LeftBehind } from '../session/left-behind';
import { ToastService } from './toast.service';

/** The words that stay until they are closed. The page gives way to them, so that they lie over nothing. */
@Component({
  selector: 'lasting-words',
  template: `
    @for (words of toast.lasting(); track words) {
      <div class="words" role="alert" [class.warn]="words.kind === 'warn'">
        <p>{{ words.text }}</p>
        <button type="button" [attr.aria-label]="l('Close')" (click)="toast.close(words)">
          <svg viewBox="0 0 24 24"><path d="m6 6 12 12M18 6 6 18" /></svg>
        </button>
      </div>
    }
    <!-- What has just moved isn't what the finger was meant for. -->
    @for (words of [toast.lasting()]; track words) {
      <div class="shield"></div>
    }
  `,
  styleUrl: './lasting-words.component.scss',
  host: { '[class.shown]': 'toast.lasting().length' },
})
export class LastingWordsComponent extends AppComponentBase {
  protected readonly toast = inject(ToastService);

  constructor() {
    super();
    const leftBehind = inject(LeftBehind);
    effect(() => {
      this.toast.atNextStart();
      leftBehind.renew();
    });
    const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
    let count = 0;
    afterRenderEffect(() => {
      const { length } = this.toast.lasting();
      // The newest are in sight, however many there is room for.
      if (length > count) element.scrollTop = element.scrollHeight;
      count = length;
    });
  }
}
