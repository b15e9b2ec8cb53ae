import { Component, inject, signal } from '@angular/core';
import { SecurityChecker } from '../../gui/gui-context';
import { LOCALIZATION } from '../../localization';
import { AnsweringDialog } from '../answering-dialog';
import { BsModalDragDirective } from '../bs-modal-drag.directive';

@Component({
  selector: 'verify-password',
  templateUrl: './verify-password-modal.component.html',
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class VerifyPasswordModalComponent extends AnsweringDialog<true> {
  securityChecker!: SecurityChecker;
  protected readonly texts = inject(LOCALIZATION);
  protected readonly validationErrorText = signal(this.texts.passwordRequired);

  protected validate(password: string) {
    this.validationErrorText.set(password.trim() ? '' : this.texts.passwordRequired);
  }

  protected async checkSecurity(password: string) {
    const isValid = await this.securityChecker.isValid(password).catch(cause => {
      throw new Error('Failure of the checkSecurity', { cause });
    });
    if (isValid) this.close(true);
    else this.validationErrorText.set(this.texts.passwordToolTip);
  }
}
