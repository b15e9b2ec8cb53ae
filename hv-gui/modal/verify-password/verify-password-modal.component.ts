/*
 * Asks for a password and has the given checker judge it. Only a valid one answers the dialog,
 * with true; a wrong one or a failed check leaves it open with a text.
 */
import { Component, inject, signal } from '@angular/core';
import { defer, finalize, timeout } from 'rxjs';
import { SecurityChecker } from '../../gui/gui-context';
import { LOCALIZATION } from '../../localization';
import { AnsweringDialog } from '../answering-dialog';
import { BsModalDragDirective } from '../bs-modal-drag.directive';
import { longestLookup } from '../submitting-dialog';

@Component({
  selector: 'verify-password',
  templateUrl: './verify-password-modal.component.html',
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class VerifyPasswordModalComponent extends AnsweringDialog<true> {
  /**
   * Has no default: whoever opens the dialog must pass it in the initial state.
   */
  securityChecker!: SecurityChecker;
  protected readonly texts = inject(LOCALIZATION);
  protected readonly isSubmitting = signal(false);
  /**
   * Nothing is typed yet, so it starts as missing. This reads texts, which must be declared above
   * it.
   */
  protected readonly validationErrorText = signal(this.texts.passwordRequired);
  /** Why the last check has failed. The same password can be submitted again. */
  protected readonly failureText = signal('');

  protected validate(password: string) {
    this.failureText.set('');
    // Blanks alone count as missing, but the checker gets the password untrimmed.
    this.validationErrorText.set(password.trim() ? '' : this.texts.passwordRequired);
  }

  protected checkSecurity(field: HTMLInputElement) {
    if (this.isSubmitting()) return;
    const password = field.value;
    this.isSubmitting.set(true);
    this.failureText.set('');
    // Runs on success, error and timeout alike, so the dialog can't stay stuck in its submitting
    // state.
    const end = () => {
      this.isSubmitting.set(false);
      field.focus();
    };
    // Through defer, a checker that throws at once also ends in the error branch.
    defer(() => this.securityChecker.isValid(password))
      .pipe(timeout(longestLookup), finalize(end))
      .subscribe({
        next: isValid => {
          if (isValid) this.close(true);
          // What has been typed meanwhile may be right.
          else if (field.value === password) this.validationErrorText.set(this.texts.passwordToolTip);
        },
        error: () => this.failureText.set(this.texts.loadFailed),
      });
  }
}
