import { Component, ElementRef, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AppComponentBase } from '../app-component-base';
import { swipeBack } from './swipe-back';

/** The arrow that leads back, at the start of a page's bar. Whoever shows it listens for its `click`, which a swipe from the edge is, too. */
@Component({
  selector: 'app-back-button',
  template: `
    @if (text()) {
      <button type="button" class="text" (click)="pressed.emit()">{{ text() }}</button>
    } @else {
      <button type="button" [attr.aria-label]="l('PrivacyAgreement.Back')" (click)="pressed.emit()">
        <svg viewBox="0 0 24 24"><path d="m15 5-7 7 7 7" /></svg>
      </button>
    }
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 48px;
      height: 44px;
      padding: 0;
      background: none;
      color: var(--default-text-color1);
    }

    .text {
      width: auto;
      padding: 0 6px;
      color: var(--link-color);
      font: inherit;
      /* As large as the toolkit lets the rest of the bar grow. */
      font-size: clamp(17px, 1.0625rem, 21px);
    }

    svg {
      width: 24px;
      fill: none;
      stroke: currentcolor;
      stroke-width: 2;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class BackButtonComponent extends AppComponentBase {
  /** Stands in place of the arrow, such as "Cancel" above a form. */
  readonly text = input('');
  /** The button itself has been pressed, which a swipe isn't. */
  readonly pressed = output();

  constructor() {
    super();
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    swipeBack(target => !!element.closest('.ion-page')?.contains(target))
      .pipe(takeUntilDestroyed())
      .subscribe(() => element.click());
  }
}
