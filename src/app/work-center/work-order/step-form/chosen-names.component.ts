/*
 * Looks up the options of a field in the page's shared dictionaries and shows the names of those
 * chosen, or a "no data" text while there are none. Needs a parent that provides Dictionaries.
 */
import { Component, computed, inject, input } from '@angular/core';
import { AppComponentBase } from '../../../share/app-component-base';
import { Dictionaries } from '../service/dictionaries.service';
import { chosenNames, ShownField } from './processed-steps';

/** What was chosen in a field, by name. */
@Component({ selector: 'chosen-names', template: `{{ names() || l('WorkOrder.NoData') }}` })
export class ChosenNamesComponent extends AppComponentBase {
  private readonly dictionaries = inject(Dictionaries);

  readonly field = input.required<ShownField>();

  private readonly options = computed(() => this.dictionaries.optionsOf(this.field().jsonSettings));
  /**
   * Reads the options' value as a signal, so the names are worked out again once it arrives; until
   * then the list is empty.
   */
  protected readonly names = computed(() => chosenNames(this.field(), this.options().value() ?? []));
}
