import { Component, computed, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { fromEvent, take, takeUntil } from 'rxjs';
import { EventBus } from '../../../../../abp/event-bus/event-bus';
import { PickFieldComponent } from '../../../../share/entry/pick-field.component';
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
  private readonly events = inject(EventBus);
  private readonly nav = inject(NavController);
  private readonly destroyed = inject(DestroyRef);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;

  protected readonly picker = computed(() => pickers[this.field().type as PickerKind]);
  protected readonly summary = computed(() => {
    const record = this.entry().record();
    if (!record) return this.text();
    const lines = pickSummary(this.field(), record);
    return lines.map(({ caption, text }) => `${caption}：${text}`).join('\n');
  });

  protected choose(): void {
    const { path, event, idKey } = this.picker();
    const { form, record } = this.entry();
    const returned = fromEvent(this.element.closest('.ion-page')!, 'ionViewDidEnter');
    // Several forms can be open, one below the other: a pick is for the field that asked.
    this.events
      .on<PickedRecord>(event)
      .pipe(take(1), takeUntil(returned), takeUntilDestroyed(this.destroyed))
      .subscribe(picked => this.take(picked));
    const queryParams = { [idKey]: record()?.['id'], deviceName: form.recordOf(this.field().jsonSettings.dependentField)?.['name'] };
    void this.nav.navigateForward([`/main/work-center/work-order/${path}`], { queryParams });
  }

  private take(picked: PickedRecord): void {
    const record = this.field().type === 'Device' ? pickedDevice(picked as Parameters<typeof pickedDevice>[0]) : picked;
    this.entry().record.set(record);
    this.entry().value.set(pickValue(record));
  }
}
