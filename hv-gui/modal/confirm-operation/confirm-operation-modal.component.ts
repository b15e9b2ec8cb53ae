/*
 * Asks the user to confirm an operation. Submitting answers true and the cancel button false,
 * while the Escape key leaves the answer undefined, so a caller must take only true as consent.
 * preventDefault keeps the browser from sending the form and loading a page.
 */
import { Component, inject } from '@angular/core';
import { LOCALIZATION } from '../../localization';
import { AnsweringDialog } from '../answering-dialog';

@Component({
  selector: 'confirm-operation',
  template: `
    <form (submit)="close(true); $event.preventDefault()">
      <p class="message">{{ texts.confirmOperationPrompt }}</p>
      <footer>
        <button type="button" (click)="close(false)">{{ texts.cancel }}</button>
        <button type="submit" autofocus>{{ texts.confirm }}</button>
      </footer>
    </form>
  `,
  styleUrl: '../modal.scss',
})
export class ConfirmOperationModalComponent extends AnsweringDialog<boolean> {
  protected readonly texts = inject(LOCALIZATION);
}
