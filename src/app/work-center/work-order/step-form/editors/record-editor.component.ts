/*
 * Lets the user pick a device, alarm or event on a page of its own. `choose` listens for the pick
 * and opens that page; `take` then stores the pick in the entry twice, as the record that the
 * summary is made of and as the value derived from it.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { PickFieldComponent } from '../../../../share/entry/pick-field.component';
import { choiceAsker } from '../../../shared/choice-asker';
import { pickedDevice, PickedRecord, pickSummary, pickValue } from '../picked-record';
import { PickerKind, pickers } from '../pickers';
import { FieldEditor } from './field-editor';

@Component({
  selector: 'record-editor',
  imports: [PickFieldComponent],
  template: `
    <app-pick-field
      clearable
      [label]="field().name"
      [required]="!!field().isRequired"
      [placeholder]="l(picker().placeholder)"
      [text]="summary()"
      (open)="choose()"
      (clear)="entry().clear()"
    />
  `,
})
export class RecordEditorComponent extends FieldEditor {
  private readonly nav = inject(NavController);
  private readonly ask = choiceAsker();

  /**
   * The cast holds because `editors` names this component only for the kinds Device, Alarm and
   * Event.
   */
  protected readonly picker = computed(() => pickers[this.field().type as PickerKind]);
  /**
   * Without a record, as when only a value is known, the value itself is shown.
   */
  protected readonly summary = computed(() => {
    const record = this.entry().record();
    if (!record) return this.text();
    const lines = pickSummary(this.field(), record);
    return lines.map(({ caption, text }) => `${caption}：${text}`).join('\n');
  });

  protected choose(): void {
    const { path, event, idKey } = this.picker();
    const { form, record } = this.entry();
    // Listening starts before the page opens, so that no pick can go unheard.
    this.ask<PickedRecord>(event, picked => this.take(picked));
    // The page gets the id of the present pick, and the name of the record picked in the field
    // that this one depends on, if there is one.
    const queryParams = { [idKey]: record()?.['id'], deviceName: form.recordOf(this.field().jsonSettings.dependentField)?.['name'] };
    void this.nav.navigateForward([`/main/work-center/work-order/${path}`], { queryParams });
  }

  private take(picked: PickedRecord): void {
    // Only devices are converted first. Summary and value are both made from the result, so they
    // must be set from the same `record`.
    const record = this.field().type === 'Device' ? pickedDevice(picked as Parameters<typeof pickedDevice>[0]) : picked;
    this.entry().record.set(record);
    this.entry().value.set(pickValue(record));
  }
}
