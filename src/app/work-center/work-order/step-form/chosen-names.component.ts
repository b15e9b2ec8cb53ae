import { Component, computed, inject, input } from '@angular/core';
import { DictionaryServiceProxy } from '../../../core/service-proxies/ticket/dictionary.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { loaded } from '../../../share/calls/loaded';
import { dictionaryIds } from './form-fields';
import { chosenNames, ShownField } from './processed-steps';

/** What was chosen in a field, by name. */
@Component({ selector: 'chosen-names', template: `{{ names() || l('WorkOrder.NoData') }}` })
export class ChosenNamesComponent extends AppComponentBase {
  private readonly dictionaries = inject(DictionaryServiceProxy);

  readonly field = input.required<ShownField>();

  private readonly items = loaded(
    () => (this.field().value && this.field().jsonSettings.valueSourceId ? this.field().jsonSettings : undefined),
    settings => this.dictionaries.batchGetItems(dictionaryIds(settings)),
  );
  protected readonly names = computed(() => chosenNames(this.field(), this.items.value() ?? []));
}
