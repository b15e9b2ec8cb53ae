import type { DictionaryItemDto } from '../../../core/service-proxies/ticket/dictionary.records';
import type { TicketDetailsDto, TicketStepDto } from '../../../core/service-proxies/ticket/ticket.records';
import { extensionOf, FileEntry, pictureAddress, PictureEntry } from './attachments';
import type { EditedField, FieldSettings, FormField } from './form-fields';
import { numberText } from './field-values';
import { readTime, timeText } from './form-times';
import { isJson, listIn, strToObj } from './json-texts';
import { PickValue, valueText } from './picked-record';
import { AlarmLevels, AlarmStateDetials, DeviceState, EventState, FieldKind, TicketStepState } from './step-tables';

/** A field that was filled in earlier. Which of the members hold what it shows goes by its kind; none means that it has nothing to show. */
export interface ShownField extends EditedField {
  /** As conditions read it. */
  value: unknown;
  text?: string;
  /** Of a picked device, alarm or event: captions with their texts. */
  lines?: [caption: string, text: string][];
  pictures?: (PictureEntry & { picUrl: string })[];
  files?: FileEntry[];
}

export interface ShownStep {
  name: string;
  fields: ShownField[];
}

/** The steps of a ticket that are done, in their order. One whose form can't be read is left out. */
export function processedSteps(ticket: Pick<TicketDetailsDto, 'steps'> | null | undefined): ShownStep[] {
  return (ticket?.steps ?? []).filter(({ state }) => state === TicketStepState.Processed.key).flatMap(step => shownStep(step) ?? []);
}

/** The values of the steps before, for the conditions of the step at hand. A step done twice counts with its first values. */
export function processedValues(steps: ShownStep[]): Record<string, unknown> {
  const fields = steps.flatMap(step => step.fields).reverse();
  return Object.fromEntries(fields.map(({ id, value }) => [id, value]));
}

/** The options chosen in a Radio or CheckBox field, by name, once its dictionaries are there. */
export function chosenNames({ type, value }: ShownField, items: Pick<DictionaryItemDto, 'id' | 'name'>[]): string {
  const ids = type === 'CheckBox' ? listIn(value) : [value];
  const names = items.filter(({ id }) => ids.includes(id)).map(({ name }) => name);
  return (type === 'CheckBox' ? names : names.slice(-1)).join(',');
}

function shownStep({ name, formFields }: TicketStepDto): ShownStep | undefined {
  return isJson(formFields) ? { name, fields: listIn<FormField>(formFields).map(shownField) } : undefined;
}

function shownField({ value, jsonSettings, ...field }: FormField): ShownField {
  // Unlike a form to be filled in, this one looks captions up as they are written.
  const settings = strToObj<FieldSettings>(jsonSettings) ?? {};
  const stored = value ?? '';
  return { ...field, jsonSettings: settings, ...(shown[field.type]?.(stored, settings) ?? { value: stored }) };
}

type Shown = Omit<ShownField, keyof EditedField>;

const asText = (text: string): Shown => ({ value: text, text });
const asStored = (value: string): Shown => ({ value });
const localTime = (stored: string) => timeText('DateTime', readTime(stored, 'utc'));
const localDate = (stored: string) => timeText('Date', readTime(stored));

/** A line for each member that has a caption; `texts` are those not shown as they stand. */
function asRecord(texts: Record<string, ((stored: string) => string) | undefined>) {
  return (stored: string, { fields: captions }: FieldSettings): Shown => {
    const value = strToObj<PickValue>(stored);
    const members = Object.entries(value?.fields ?? {});
    // Two members with the same caption make one line.
    const lines = new Map<string, string>();
    for (const [key, member] of members) {
      const caption = captions?.[key.charAt(0).toUpperCase() + key.slice(1)];
      const text = valueText(member);
      if (caption !== undefined) lines.set(caption, texts[key]?.(text) ?? text);
    }
    return { value, lines: members.length ? [...lines] : undefined };
  };
}

const shown: Record<FieldKind, (stored: string, settings: FieldSettings) => Shown> = {
  SingleLine: asText,
  Multiline: asText,
  // Other clients may have stored it with a time.
  Date: stored => ({ value: stored, text: localDate(stored) || stored }),
  // What is no number shows as it stands.
  Numeric: (stored, { digits }) => asText(numberText(stored, digits) || stored),
  DateTime: stored => asText(localTime(stored)),
  Time: stored => asText(timeText('Time', readTime(stored, 'utc'))),
  Radio: asStored,
  CheckBox: asStored,
  Device: asRecord({
    deviceCommunicateState: state => DeviceState[state]?.title ?? '',
    creationTime: localTime,
    deviceDeliveryDate: localDate,
    deviceProductionDate: localDate,
  }),
  Alarm: asRecord({
    state: state => AlarmStateDetials[state]?.title ?? '',
    alarmLevel: level => AlarmLevels[level]?.title ?? '',
    triggeredTime: localTime,
    recoveryTime: localTime,
    confirmTime: localTime,
  }),
  Event: asRecord({ state: state => EventState[state]?.title ?? '', triggeredTime: localTime }),
  UploadPicture: stored => {
    const pictures = listIn<PictureEntry>(stored).map(each => ({ ...each, picUrl: each.thumbUrl || pictureAddress(each.name) }));
    return { value: pictures, pictures };
  },
  UploadFile: stored => {
    const files = listIn<FileEntry>(stored).map(each => ({ ...each, type: extensionOf(each.originalName ?? '') }));
    return { value: files, files };
  },
};
