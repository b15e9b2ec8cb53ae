import { Component, inject, OnInit, signal } from '@angular/core';
import { LOCALIZATION } from '../../localization';
import { AnsweringDialog } from '../answering-dialog';
import { BsModalDragDirective } from '../bs-modal-drag.directive';

interface WriteCharacterModalArgs {
  variableName: string;
  isPassword?: boolean;
  /** The greatest length; absent means any. */
  charCount?: number;
}

@Component({
  selector: 'writeCharacterModal',
  templateUrl: './write-character-modal.component.html',
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class WriteCharacterModalComponent extends AnsweringDialog<{ value: string }> implements OnInit {
  args!: WriteCharacterModalArgs;
  protected readonly texts = inject(LOCALIZATION);
  protected readonly validationErrorText = signal('');

  ngOnInit() {
    this.validate('');
  }

  protected validate(text: string) {
    const charCount = this.args.charCount ?? Infinity;
    if (!text.trim()) this.validationErrorText.set(this.texts.characterInputRequired);
    else this.validationErrorText.set(text.length > charCount ? this.texts.characterOutofRange : '');
  }
}
