import type { Json } from '../../../core/service-proxies/kit/record';
import type { TicketTemplateStepDto } from '../../../core/service-proxies/ticket/ticket-template.service-proxy';
import { listIn, strToObj, strToObjMapKey } from './json-texts';
import { FieldKind } from './step-tables';

/** A step of a template. A ticket keeps those of its template as JSON, and its own steps hold the same texts. */
export type TemplateStep = Json<TicketTemplateStepDto>;

/** A field as it stands in a step's `formFields`. Only steps already processed have a `value`. */
export interface FormField {
  id: string;
  name: string;
  type: FieldKind;
  isRequired?: boolean;
  defaultValue?: string | null;
  value?: string | null;
  jsonSettings?: string | null;
}

/** What a field's `jsonSettings` say; each kind has its own few. */
export interface FieldSettings {
  /** Of a text. Zero is no limit. */
  minLength?: number;
  maxLength?: number;
  /** Of a number. Zero is a limit like any other. */
  minValue?: number | null;
  maxValue?: number | null;
  /** Decimals to round to; zero doesn't round. */
  digits?: number;
  /** The dictionaries that hold the options, with commas between their ids. */
  valueSourceId?: string;
  /** How many pictures or files fit in; none at all without it. */
  maxCount?: number;
  /** Extensions with commas between them. */
  fileTypes?: string;
  /** Captions for the members of a picked record. */
  fields?: Record<string, string>;
  /** The Device field whose pick narrows the choice of alarms or events. */
  dependentField?: string;
}

export interface EditedField extends Omit<FormField, 'value' | 'jsonSettings'> {
  jsonSettings: FieldSettings;
}

export interface StepAction {
  id: string;
  name: string;
  order: number;
  results?: ActionResult[];
}

/** Where an action leads, if its conditions hold or nothing else does. */
export interface ActionResult {
  isDefault?: boolean;
  conditions?: Condition[];
  resultStepId: string;
  actionId: string;
}

export interface Condition {
  formFieldId: string;
  operator: string;
  value?: unknown;
  /** Joins this condition to the next: "AND", and anything else for OR. */
  logicalOperator?: string;
}

/** The fields of a step to be filled in. Captions of picked records are found under the names that the records themselves use. */
export function editedFields({ formFields }: Pick<TemplateStep, 'formFields'>): EditedField[] {
  return listIn<FormField>(formFields).map(field => {
    const read = ['Device', 'Alarm', 'Event'].includes(field.type) ? strToObjMapKey : strToObj;
    return { ...field, jsonSettings: read<FieldSettings>(field.jsonSettings) ?? {} };
  });
}

/** The actions of a step as its buttons stand. */
export function actionButtons({ actions }: Pick<TemplateStep, 'actions'>): StepAction[] {
  return listIn<StepAction>(actions).sort((one, other) => one.order - other.order);
}

export function dictionaryIds({ valueSourceId }: FieldSettings): string[] {
  return valueSourceId ? valueSourceId.split(',') : [];
}
