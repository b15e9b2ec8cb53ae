import { Component, inject } from '@angular/core';
import { map, tap } from 'rxjs';
import { rows } from '../../../../core/service-proxies/kit/rows';
import { DictionaryServiceProxy } from '../../../../core/service-proxies/ticket/dictionary.service-proxy';
import { loaded } from '../../../../share/calls/loaded';
import { ChoiceFieldComponent, ChoicesFieldComponent } from '../../../../share/entry/choice-field.component';
import { defaultChoice } from '../field-values';
import { dictionaryIds } from '../form-fields';
import { FieldEditor } from './field-editor';

@Component({
  selector: 'choice-editor',
  imports: [ChoiceFieldComponent, ChoicesFieldComponent],
  template: `
    @if (field().type === 'CheckBox') {
      <app-choices-field
        clearable
        [label]="field().name"
        [required]="!!field().isRequired"
        [placeholder]="l('WorkOrder.PleaseSelect')"
        [choices]="choices"
        [value]="$any(entry().value())"
        (valueChange)="entry().value.set([...$event])"
      />
    } @else {
      <app-choice-field
        clearable
        [label]="field().name"
        [required]="!!field().isRequired"
        [placeholder]="l('WorkOrder.PleaseSelect')"
        [choices]="choices"
        [value]="text()"
        (valueChange)="entry().value.set($event)"
      />
    }
  `,
})
export class ChoiceEditorComponent extends FieldEditor {
  private readonly dictionaries = inject(DictionaryServiceProxy);

  protected readonly choices = loaded(
    () => (this.field().jsonSettings.valueSourceId ? this.field() : undefined),
    field =>
      this.dictionaries.batchGetItems(dictionaryIds(field.jsonSettings)).pipe(
        map(items => rows(items).map(({ id, name }) => ({ value: id, name }))),
        // Nothing can have been chosen before.
        tap(() => this.entry().value.set(defaultChoice(field))),
      ),
  );
}
