import { Component } from '@angular/core';
import { TextAreaComponent } from '../../../../share/entry/text-area.component';
import { FieldEditor } from './field-editor';

@Component({
  selector: 'text-editor',
  imports: [TextAreaComponent],
  template: `
    <app-text-area
      [label]="field().name"
      [required]="!!field().isRequired"
      [placeholder]="l('WorkOrder.PleaseEnter')"
      [rows]="field().type === 'Multiline' ? 3 : 1"
      [errors]="entry().errors()"
      [value]="text()"
      (valueChange)="entry().value.set($event)"
      (focusin)="goToEnd($event.target)"
    />
  `,
})
export class TextEditorComponent extends FieldEditor {
  protected goToEnd(area: EventTarget | null): void {
    if (!(area instanceof HTMLTextAreaElement)) return;
    // A tap puts the cursor where it was only after this.
    setTimeout(() => {
      if (area.selectionStart === area.selectionEnd) area.setSelectionRange(area.value.length, area.value.length);
    });
  }
}
