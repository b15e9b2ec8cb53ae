/*
 * Shows one message until the user closes it. The button's close() gives an empty answer, on which
 * ModalService.ask takes the dialog away.
 */
import { Component } from '@angular/core';
import { AnsweringDialog } from '../answering-dialog';
import { BsModalDragDirective } from '../bs-modal-drag.directive';

@Component({
  selector: 'alert-modal',
  template: `
    <form bs-modal-drag>
      <header>
        <h2>{{ alermMessage }}</h2>
        <button type="button" class="close" autofocus (click)="close()">×</button>
      </header>
    </form>
  `,
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class AlertModalComponent extends AnsweringDialog<void> {
  /**
   * ModalService.tell sets it by this very name before the first rendering, so the spelling must
   * match there and in the template.
   */
  alermMessage = '';
}
