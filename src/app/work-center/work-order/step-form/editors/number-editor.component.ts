/*
 * Takes a number as text, in two stages: `refuse` keeps out characters that no number has, and
 * `tidy` rewrites the text once the field is left. In between, the entry holds just what was
 * typed, so its errors speak of that.
 */
import { Component, computed } from '@angular/core';
import { TextFieldComponent } from '../../../../share/entry/text-field.component';
import { mayBeTyped, numberIn } from '../field-values';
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
      [keyboard]="canBeNegative() ? 'text' : 'decimal'"
      [errors]="entry().errors()"
      [value]="text()"
      (valueChange)="entry().value.set($event)"
      (beforeinput)="refuse($event)"
      (touch)="tidy()"
    />
  `,
})
export class NumberEditorComponent extends FieldEditor {
  /**
   * Negated so that a missing or empty minimum, which parses to NaN, allows a minus. A minimum of
   * 0 gives the decimal keys, -5 the text keys.
   */
  protected readonly canBeNegative = computed(() => !(parseFloat(String(this.field().jsonSettings.minValue)) >= 0));

  /**
   * Deletions carry no data; they count as empty text, which is let through.
   */
  protected refuse(event: InputEvent): void {
    if (!mayBeTyped(event.data ?? '')) event.preventDefault();
  }

  /**
   * With two digits, "1,5" becomes "1.50". A lone "-" holds no digit and becomes empty.
   */
  protected tidy(): void {
    const number = numberIn(this.text(), this.field().jsonSettings.digits);
    // What can't be read stays, with what is wrong with it: nobody but the user knows which number it was to be.
    if (number !== undefined) this.entry().value.set(number);
  }
}
