/*
 * Lets the user pick a date, a time of day or both, and stores the pick in the entry as text in
 * the format that belongs to the field's kind.
 */
import { Component, computed } from '@angular/core';
import { DateTimeFieldComponent } from '../../../../share/date-time-field/date-time-field.component';
import { timeFormats } from '../form-times';
import { FieldEditor } from './field-editor';

@Component({
  selector: 'time-editor',
  imports: [DateTimeFieldComponent],
  template: `
    <date-time-field
      clearable
      gives="text"
      [format]="format()"
      [label]="field().name"
      [required]="!!field().isRequired"
      [placeholder]="l('WorkOrder.PleaseSelect')"
      [value]="text()"
      (valueChange)="entry().value.set($any($event))"
    />
  `,
})
export class TimeEditorComponent extends FieldEditor {
  /**
   * The cast needs a kind that `timeFormats` knows; `editors` names this component only for Date,
   * Time and DateTime.
   */
  protected readonly format = computed(() => timeFormats[this.field().type as keyof typeof timeFormats]);
}
