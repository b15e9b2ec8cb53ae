/*
 * Refuses a blank or overlong text and hands an accepted one to the opener's callback, if there is
 * one.
 */
import { Component, OnInit } from '@angular/core';
import { BsModalDragDirective } from '../bs-modal-drag.directive';
import { SubmittingDialog } from '../submitting-dialog';

interface WriteCharacterModalArgs {
  variableName: string;
  isPassword?: boolean;
  /** The greatest length; absent means any. */
  charCount?: number;
}

/** Takes a new value for a variable that holds a text. */
@Component({
  selector: 'writeCharacterModal',
  templateUrl: './write-character-modal.component.html',
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class WriteCharacterModalComponent extends SubmittingDialog<{ value: string }> implements OnInit {
  args!: WriteCharacterModalArgs;

  /**
   * Checks the empty text at once, so the required-input rule applies before anything is typed.
   */
  ngOnInit() {
    this.validate('');
  }

  /**
   * Blanks alone are refused, but blanks around a text count towards its length and are passed on
   * untrimmed.
   */
  protected findError(text: string) {
    const charCount = this.args.charCount ?? Infinity;
    if (!text.trim()) return this.texts.characterInputRequired;
    return text.length > charCount ? this.texts.characterOutofRange : '';
  }

  protected submit(value: string) {
    this.onClosed?.({ value });
  }
}
