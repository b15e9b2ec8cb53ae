import { DateTime } from 'luxon';
import type { EditedField } from './form-fields';
import { timeText } from './form-times';
import { listIn } from './json-texts';
import { FieldType } from './step-tables';

/** Number controls may hand out numbers; all else is text, and lists of option ids. */
export type FieldValue = string | number | string[] | null | undefined;

type Lookup = (key: string, parameters?: Record<string, unknown>) => string;

/** What a field holds before anybody touches it. Times start at now, whatever the template says. */
export function startingValue({ type, defaultValue, jsonSettings }: EditedField): FieldValue {
  switch (type) {
    case 'Date':
    case 'DateTime':
    case 'Time':
      return timeText(type, DateTime.local());
    case 'Numeric':
      return jsonSettings.digits ? numberText(defaultValue, jsonSettings.digits) : String(defaultValue ?? '');
    case 'Radio':
      return '';
    case 'CheckBox':
      return [];
    default:
      return defaultValue ?? null;
  }
}

/** What a choice field holds once its options are there. A default that has gone from them can't be seen, so it must not be sent. */
export function defaultChoice({ type, defaultValue }: EditedField, options: { id: string }[]): FieldValue {
  const isOffered = (id: string | null | undefined) => options.some(option => option.id === id);
  if (type === 'CheckBox') return listIn<string>(defaultValue).filter(isOffered);
  return isOffered(defaultValue) ? defaultValue : null;
}

/** What a field holds after it was emptied. */
export function emptyValue({ type }: EditedField): FieldValue {
  return type === 'CheckBox' ? [] : '';
}

/**
 * Only a missing value that is required; nothing tells of it but the star. Blanks count as a value. Newer templates may have fields that
 * can't be filled in here: whether a step can do without them is for the service to say.
 */
export function isMissing({ isRequired, type }: EditedField, value: FieldValue): boolean {
  return !!isRequired && type in FieldType && (value ?? '').toString() === '';
}

/** The texts of the limits that a value breaks. An empty value breaks none. */
export function brokenLimits({ type, jsonSettings }: EditedField, value: FieldValue, l: Lookup = key => key): string[] {
  const { minLength, maxLength, minValue, maxValue } = jsonSettings;
  const text = String(value ?? '');
  const faults: string[] = [];
  if (type === 'SingleLine' || type === 'Multiline') {
    if (minLength && text && text.length < minLength) faults.push(l('WorkOrder.EnterAtLeastCharts', { value: minLength }));
    if (maxLength && text.length > maxLength) faults.push(l('WorkOrder.EnterUpLeastCharts', { value: maxLength }));
  } else if (type === 'Numeric' && text) {
    const read = numberIn(text);
    if (read === undefined) faults.push(l('WorkOrder.NoNumber'));
    const number = parseFloat(read ?? '');
    // No limit is no number, however the template has it: left out, null or empty text.
    if (number < parseFloat(String(minValue))) faults.push(`${l('WorkOrder.MinimumValue')} ${minValue}`);
    if (number > parseFloat(String(maxValue))) faults.push(`${l('WorkOrder.MaximumValue')} ${maxValue}`);
  }
  return faults;
}

export function isValid(field: EditedField, value: FieldValue): boolean {
  return !isMissing(field, value) && !brokenLimits(field, value).length;
}

/** Whether a number field takes what is typed or pasted. Phones' number keys offer what their language parts decimals with. */
export function mayBeTyped(text: string): boolean {
  // Blanks come along with what was copied.
  return text !== ' ' && /^[\d.,。\s-]*$/.test(text.normalize('NFKC'));
}

/**
 * The number in what people type, as `numberText` writes it: 1,5 and １。５ are 1.5, 1.500,25 is 1500.25. A comma alone parts decimals,
 * unless it can part groups of three digits, as in 1,500, and the phone writes decimals behind a point. Undefined for what can be read
 * in no way, or in several.
 */
export function numberIn(text: string, digits?: number): string | undefined {
  const plain = text
    .normalize('NFKC')
    .replaceAll('。', '.')
    // A unit, or what was spelled beside it.
    .replace(/^[^\d.,-]+|[^\d.,-]+$/g, '')
    .replace(/(\d) (?=\d{3}\b)/g, '$1');
  if (!/\d/.test(plain)) return '';
  const isDecimal = hasDecimalComma() && plain.split(',').length === 2;
  const isGrouped = !isDecimal && /^-?[1-9]\d{0,2}((,\d{3})+|(\.\d{3}){2,})$/.test(plain);
  if (isGrouped) return numberText(plain.replace(/[.,]/g, ''), digits);
  const [, whole, mark, decimals] = /^(.*)([.,])(\d*)$/.exec(plain) ?? [];
  if (whole?.includes(mark)) return undefined;
  return numberText(mark ? `${whole.replace(/[.,]/g, '')}.${decimals}` : plain, digits) || undefined;
}

/** Whether the phone's number keys have a comma in place of the point. */
function hasDecimalComma(): boolean {
  return (0.5).toLocaleString(navigator.language).includes(',');
}

/** A number as its field writes it: with exactly so many decimals, or in its shortest form. Nothing for what is no number. */
export function numberText(value: string | number | null | undefined, digits = 0): string {
  const text = String(value ?? '').trim();
  if (text === '' || !Number.isFinite(Number(text))) return '';
  // Halves go up. What isn't rounded stays a text: that of a SIM card's number has more digits than a number can hold.
  const written = digits ? Math.round(Number(text) * 10 ** digits) / 10 ** digits : (text as `${number}`);
  const format = { useGrouping: false, minimumFractionDigits: digits, maximumFractionDigits: digits || 20 };
  // Zero has no sign.
  return new Intl.NumberFormat('en', format).format(written).replace(/^-([0.]+)$/, '$1');
}
