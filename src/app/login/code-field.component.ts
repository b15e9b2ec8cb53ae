/*
 * Draws a field for a code of up to six characters, with a button inside it that asks for one.
 * Nothing is sent from here: a press emits `ask`, and it is left to the parent to make the call
 * and start `remain`, whose countdown then disables the button and takes the place of its label.
 */
import { Component, input, model, output, viewChild } from '@angular/core';
import { AppComponentBase } from '../share/app-component-base';
import { TextFieldComponent } from '../share/entry/text-field.component';
import { SendCodeRemain } from './send-code-remain';

/** Where a verification code is typed, with the button that has one sent. */
@Component({
  selector: 'app-code-field',
  imports: [TextFieldComponent],
  template: `
    <app-text-field
      name="code"
      autocomplete="one-time-code"
      keyboard="numeric"
      [limit]="6"
      [enterKey]="enterKey()"
      [label]="l('Account.VerificationCode')"
      [(value)]="value"
    >
      <button type="button" [disabled]="disabled() || remain().hasBeenSendCode()" (click)="press()">
        {{ remain().hasBeenSendCode() ? remain().remainingSeconds() : l(again() ? 'Account.ResendGetCode' : 'Account.GetCode') }}
      </button>
    </app-text-field>
  `,
  styles: `
    button {
      flex: none;
      max-width: 52%;
      min-height: 44px;
      margin-inline-end: -16px;
      padding: 0 16px;
      background: none;
      color: var(--link-color);
      font: inherit;
      font-size: 0.8125rem;
      text-align: end;

      &:disabled {
        color: var(--default-text-color2);
      }
    }
  `,
})
export class CodeFieldComponent extends AppComponentBase {
  readonly value = model('');
  /**
   * The parent's own object, not a copy, so a countdown started there shows here.
   */
  readonly remain = input.required<SendCodeRemain>();
  /** Whether one has been sent before. */
  readonly again = input(false);
  /**
   * Holds back the button alone; a code can still be typed.
   */
  readonly disabled = input(false);
  readonly enterKey = input<'next' | 'go'>('go');
  readonly ask = output();
  private readonly field = viewChild.required(TextFieldComponent);

  /**
   * Lets the parent move the user on to typing once a code is on its way.
   */
  focus(): void {
    this.field().focus();
  }

  protected press(): void {
    // The second of two quick taps comes before the button has been drawn anew.
    if (!this.remain().hasBeenSendCode()) this.ask.emit();
  }
}
