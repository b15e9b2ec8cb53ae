/*
 * Lets the user choose one or several of the options that the field's settings lead to. Options
 * may arrive after the editor is shown: until then one effect marks the entry as still coming, and
 * once they are there another offers them to the entry.
 */
import { Component, computed, effect, inject, untracked } from '@angular/core';
import { ChoiceFieldComponent, ChoicesFieldComponent } from '../../../../share/entry/choice-field.component';
import { Dictionaries } from '../../service/dictionaries.service';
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
        [choices]="options()"
        [value]="$any(entry().value())"
        (valueChange)="entry().value.set([...$event])"
      />
    } @else {
      <app-choice-field
        clearable
        [label]="field().name"
        [required]="!!field().isRequired"
        [placeholder]="l('WorkOrder.PleaseSelect')"
        [choices]="options()"
        [value]="text()"
        (valueChange)="entry().value.set($event)"
      />
    }
  `,
})
export class ChoiceEditorComponent extends FieldEditor {
  private readonly dictionaries = inject(Dictionaries);

  protected readonly options = computed(() => this.dictionaries.optionsOf(this.field().jsonSettings));

  constructor() {
    super();
    effect(() => {
      const { value, loading } = this.options();
      // Only a default is worth waiting for: without one, or once options are there, the entry
      // isn't held up. When loading ends without options, the mark goes too.
      this.entry().coming.set(!!this.field().defaultValue && loading() && !value());
    });
    effect(() => {
      const options = this.options().value();
      const entry = this.entry();
      // Untracked, so that signals read by `offer` don't run this effect again; only new options
      // or another entry do. An empty list is offered as well.
      if (options) untracked(() => entry.offer(options));
    });
  }
}
