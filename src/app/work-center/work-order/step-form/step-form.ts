import { computed, inject, signal, WritableSignal } from '@angular/core';
import { LocalizationService } from '../../../core/localization/localization.service';
import type { TicketForm } from '../../../core/service-proxies/ticket/ticket.records';
import type { Uploads } from '../../shared/uploads/uploads';
import { attachmentUploads } from './attachment-uploads';
import type { Uploaded } from './attachments';
import { brokenLimits, defaultChoice, emptyValue, FieldValue, isValid, startingValue } from './field-values';
import { EditedField, editedFields, TemplateStep } from './form-fields';
import type { PickedRecord } from './picked-record';

/** What outlasts the app's run of a form that the user has begun: the fields that he has touched, by their ids. */
export interface StepLeft {
  code: string | undefined;
  /** As in the `StepForm`. */
  lastSent?: string;
  fields: Partial<Record<string, ReturnType<FieldEntry['leftBehind']>>>;
}

type StepTarget = Pick<TicketForm, 'code' | 'templateId' | 'templateStepId'>;

/** One field of a step, and what the user has filled in. */
export class FieldEntry {
  private readonly texts = inject(LocalizationService);
  private readonly start: WritableSignal<FieldValue>;

  readonly value: WritableSignal<FieldValue>;
  /** The device, alarm or event picked here. */
  readonly record = signal<PickedRecord | undefined>(undefined);
  /** The pictures or files added here. */
  readonly uploads?: Uploads<Uploaded>;
  /** Whether the options that the default is one of are still on their way. */
  readonly coming = signal(false);
  readonly errors = computed(() => brokenLimits(this.field, this.value(), (key, parameters) => this.texts.getString(key, parameters)));
  /** What can't be uploaded has to be taken out by the user: a step that is sent without it never gets it. */
  readonly isReady = computed(() => !this.coming() && isValid(this.field, this.value()) && this.uploads?.haveArrived() !== false);
  /** Whether the user has filled in something else than it began with. */
  readonly isTouched = computed(() => String(this.value() ?? '') !== String(this.start() ?? '') || !!this.uploads?.all().length);

  constructor(
    readonly field: EditedField,
    readonly form: StepForm,
  ) {
    const start = startingValue(field);
    this.start = signal(start);
    this.value = signal(start);
    if (field.type === 'UploadPicture' || field.type === 'UploadFile') this.uploads = attachmentUploads(this);
  }

  /** Takes the default among the options that have come, or keeps what has been chosen. What isn't offered can't be seen, nor be sent. */
  offer(options: { id: string }[]): void {
    const value = this.value();
    if (this.isTouched()) {
      const chosen = Array.isArray(value) ? JSON.stringify(value) : String(value);
      return this.value.set(defaultChoice({ ...this.field, defaultValue: chosen }, options));
    }
    this.start.set(defaultChoice(this.field, options));
    this.value.set(this.start());
  }

  clear(): void {
    this.record.set(undefined);
    this.value.set(emptyValue(this.field));
  }

  leftBehind() {
    return { type: this.field.type, start: this.start(), value: this.value(), record: this.record(), files: this.uploads?.leftBehind() };
  }

  /** Takes up again what `leftBehind` has given, unless the template has another kind of field there by now. */
  restore({ type, start, value, record, files }: ReturnType<FieldEntry['leftBehind']>): void {
    if (type !== this.field.type) return;
    // Or a default that the user has taken out would come back with the options.
    this.start.set(start);
    this.value.set(value);
    this.record.set(record);
    if (files) this.uploads?.restore(files);
  }
}

/** A step that is being filled in. Its files belong to it, not to the page. */
export class StepForm {
  readonly entries: FieldEntry[];
  /** Whether it can be sent. */
  readonly isReady = computed(() => this.entries.every(entry => entry.isReady()));
  readonly isTouched = computed(() => this.entries.some(entry => entry.isTouched()));
  /** What it is filled in for. A new ticket keeps its code as long as it is the same one: the service makes none twice. */
  readonly target: WritableSignal<StepTarget>;
  /** What the user had entered when it went out last, as `entered` gives it. */
  lastSent?: string;

  constructor(
    readonly step: Pick<TemplateStep, 'id' | 'name' | 'formFields' | 'actions'>,
    target: StepTarget,
    left?: StepLeft,
  ) {
    this.target = signal(target);
    this.lastSent = left?.lastSent;
    this.entries = editedFields(step).map(field => new FieldEntry(field, this));
    for (const entry of this.entries) {
      const field = left?.fields[entry.field.id];
      if (field) entry.restore(field);
    }
  }

  values(): Record<string, FieldValue> {
    return Object.fromEntries(this.entries.map(({ field, value }) => [field.id, value()]));
  }

  /** What was picked in a field, by the field's id. */
  recordOf(fieldId: string | undefined): PickedRecord | undefined {
    return this.entries.find(({ field }) => field.id === fieldId)?.record();
  }

  /**
   * All that comes from the user himself, to be compared. What the form begins with may be another after the next start of the app, such
   * as the present time.
   */
  entered({ templateStepActionId, nextStepHandlers }: TicketForm): string {
    const values = this.touched().map(({ field, value }) => [field.id, value()]);
    return JSON.stringify([values, templateStepActionId, nextStepHandlers]);
  }

  leftBehind(): StepLeft | undefined {
    if (!this.isTouched() && !this.lastSent) return undefined;
    const fields = Object.fromEntries(this.touched().map(entry => [entry.field.id, entry.leftBehind()]));
    return { code: this.target().code, lastSent: this.lastSent, fields };
  }

  end(): void {
    for (const { uploads } of this.entries) uploads?.end();
  }

  private touched(): FieldEntry[] {
    return this.entries.filter(entry => entry.isTouched());
  }
}
