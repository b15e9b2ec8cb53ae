import { Component } from '@angular/core';
import { AppComponentBase } from '../app-component-base';

/** The arrow that leads back, at the start of a page's bar. Whoever shows it listens for its `click`. */
@Component({
  selector: 'app-back-button',
  template: `
    <button type="button" [attr.aria-label]="l('PrivacyAgreement.Back')">
      <svg viewBox="0 0 24 24"><path d="m15 5-7 7 7 7" /></svg>
    </button>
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
export class BackButtonComponent extends AppComponentBase {}
