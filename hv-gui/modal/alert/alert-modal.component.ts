import { Component } from '@angular/core';
import { AnsweringDialog } from '../answering-dialog';

@Component({
  selector: 'alert-modal',
  template: `
    <form (submit)="close(); $event.preventDefault()">
      <p class="message">{{ alermMessage }}</p>
      <footer><button type="submit">OK</button></footer>
    </form>
  `,
  styleUrl: '../modal.scss',
})
export class AlertModalComponent extends AnsweringDialog<void> {
  alermMessage = '';
}
