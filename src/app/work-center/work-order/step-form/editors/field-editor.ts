import { computed, Directive, input } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { FieldEntry } from '../step-form';

/** What fills in a field. `editors` tells which one it is for each kind. A key typed into one lays out no other. */
@Directive({ host: { style: 'display: block; contain: layout style' } })
export abstract class FieldEditor extends AppComponentBase {
  readonly entry = input.required<FieldEntry>();

  protected readonly field = computed(() => this.entry().field);
  protected readonly text = computed(() => String(this.entry().value() ?? ''));
}
