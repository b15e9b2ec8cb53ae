import { computed, signal, WritableSignal } from '@angular/core';
import type { Uploads } from '../../shared/uploads/uploads';
import type { Uploaded } from './attachments';
import { brokenLimits, emptyValue, FieldValue, isValid, startingValue } from './field-values';
import { EditedField, editedFields, TemplateStep } from './form-fields';
import type { PickedRecord } from './picked-record';

type Lookup = Parameters<typeof brokenLimits>[2];

/** One field of a step, and what the user has filled in. */
export class FieldEntry {
  readonly value: WritableSignal<FieldValue>;
  /** The device, alarm or event picked here. */
  readonly record = signal<PickedRecord | undefined>(undefined);
  /** The pictures or files added here. */
  readonly uploads = signal<Uploads<Uploaded> | undefined>(undefined);
  /** Whether the options that the default is one of are still on their way. */
  readonly coming = signal(false);
  readonly errors = computed(() => brokenLimits(this.field, this.value(), this.l));
  /** What can't be uploaded has to be taken out by the user: a step that is sent without it never gets it. */
  readonly isReady = computed(() => !this.coming() && isValid(this.field, this.value()) && this.uploads()?.haveArrived() !== false);

  constructor(
    readonly field: EditedField,
    readonly form: StepForm,
    private readonly l: Lookup,
  ) {
    this.value = signal(startingValue(field));
  }

  clear(): void {
    this.record.set(undefined);
    this.value.set(emptyValue(this.field));
  }
}

/** A step that is being filled in. */
export class StepForm {
  readonly entries: FieldEntry[];
  /** Whether it can be sent. */
  readonly isReady = computed(() => this.entries.every(entry => entry.isReady()));

  constructor(
    readonly step: Pick<TemplateStep, 'id' | 'formFields'>,
    readonly templateId: string | undefined,
    l: Lookup,
  ) {
    this.entries = editedFields(step).map(field => new FieldEntry(field, this, l));
  }

  values(): Record<string, FieldValue> {
    return Object.fromEntries(this.entries.map(({ field, value }) => [field.id, value()]));
  }

  /** What was picked in a field, by the field's id. */
  recordOf(fieldId: string | undefined): PickedRecord | undefined {
    return this.entries.find(({ field }) => field.id === fieldId)?.record();
  }
}
