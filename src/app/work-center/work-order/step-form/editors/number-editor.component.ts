import { Component } from '@angular/core';
import { TextFieldComponent } from '../../../../share/entry/text-field.component';
import { isNumberPiece, numberText } from '../field-values';
import { FieldEditor } from './field-editor';

@Component({
  selector: 'number-editor',
  imports: [TextFieldComponent],
  template: `
    <!-- Some phones' number keys have no minus. -->
    <app-text-field
      [label]="field().name"
      [required]="!!field().isRequired"
      [placeholder]="l('WorkOrder.PleaseEnter')"
      [keyboard]="(field().jsonSettings.minValue ?? -1) < 0 ? 'text' : 'decimal'"
      [errors]="entry().errors()"
      [value]="text()"
      (valueChange)="entry().value.set($event)"
      (beforeinput)="refuse($event)"
      (touch)="tidy()"
    />
  `,
})
export class NumberEditorComponent extends FieldEditor {
  protected refuse(event: InputEvent): void {
    if (!isNumberPiece(event.data ?? '')) event.preventDefault();
  }

  protected tidy(): void {
    this.entry().value.set(numberText(this.text(), this.field().jsonSettings.digits));
  }
}
