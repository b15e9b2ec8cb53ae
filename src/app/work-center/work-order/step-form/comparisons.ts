import { DateTime } from 'luxon';
import { isDate, isDateTime, isTime, readTime } from './form-times';
import { isJson, strToObj } from './json-texts';
import { DateConsts, Operator } from './step-tables';

type Comparison<T> = (left: T, right: T) => boolean;

const textComparisons: Partial<Record<Operator, Comparison<string>>> = {
  Contains: (left, right) => left.includes(right),
  StartsWith: (left, right) => left.startsWith(right),
  EndsWith: (left, right) => left.endsWith(right),
};

const orderings: Partial<Record<Operator, Comparison<string | number>>> = {
  Greater: (left, right) => left > right,
  GreaterEqual: (left, right) => left >= right,
  Less: (left, right) => left < right,
  LessEqual: (left, right) => left <= right,
};

const listComparisons: Partial<Record<Operator, Comparison<unknown[]>>> = {
  Equal: (left, right) => holdsAll(left, right) && holdsAll(right, left),
  // Not the opposite of `Equal`, whatever its name says.
  NotEqual: shareNothing,
  Contains: holdsAll,
  NotContains: shareNothing,
  StartsWith: (left, right) => JSON.stringify(left).startsWith(JSON.stringify(right)),
  EndsWith: (left, right) => JSON.stringify(left).endsWith(JSON.stringify(right)),
};

function holdsAll(list: unknown[], items: unknown[]): boolean {
  return items.every(item => list.includes(item));
}

function shareNothing(list: unknown[], other: unknown[]): boolean {
  return !list.some(item => other.includes(item));
}

/** Compares single values. What can't be compared is neither equal nor contained, and in no order. */
export function primCompared(left: unknown, right: unknown, operator: string): boolean {
  switch (operator) {
    case 'Equal':
      return areEqual(left, right);
    case 'NotEqual':
      return !areEqual(left, right);
    case 'NotContains':
      return !primCompared(left, right, 'Contains');
    case 'BeEmpty':
      return !left;
    case 'NotEmpty':
      return !primCompared(left, right, 'BeEmpty');
  }
  const areTexts = typeof left === 'string' && typeof right === 'string';
  const ordering = orderings[operator as Operator];
  if (ordering) return areTexts ? ordering(left, right) : ordering(numberOf(left), numberOf(right));
  const comparison = textComparisons[operator as Operator];
  return !!comparison && areTexts && comparison(left.toLocaleLowerCase(), right.toLocaleLowerCase());
}

/** Compares lists, whatever the order of their items. What is no list holds nothing and equals nothing. */
export function arryCompared(left: unknown, right: unknown, operator: string): boolean {
  if (!Array.isArray(left) || !Array.isArray(right)) return operator === 'NotEqual' || operator === 'NotContains';
  return !!listComparisons[operator as Operator]?.(left, right);
}

/** Compares what a form holds with what a condition names. */
export function comparedValues(value: unknown, condition: unknown, operator: string): boolean {
  if (isJson(condition) || Array.isArray(value)) {
    return arryCompared(value, Array.isArray(condition) ? condition : strToObj(condition), operator);
  }
  const format = formatOf(value);
  // A text that only looks like a time is still the same text, and a mere time of day names no point in time.
  if (!format || value === condition || (isTime(value) && isTime(condition))) return primCompared(value, condition, operator);
  return primCompared(value, utcText(condition, format), operator);
}

function formatOf(value: unknown): string | undefined {
  if (isTime(value)) return DateConsts.timeFormat;
  if (isDate(value)) return DateConsts.dateFormat;
  return isDateTime(value) ? DateConsts.dateTimeFormat : undefined;
}

/** Conditions hold the time on the clock as if it were UTC, while forms hold it as it is. */
function utcText(condition: unknown, format: string): string | undefined {
  const time =
    condition === undefined ? DateTime.now() : typeof condition === 'number' ? DateTime.fromMillis(condition) : readTime(condition);
  return time?.toUTC().toFormat(format);
}

function areEqual(left: unknown, right: unknown): boolean {
  const isNothing = (value: unknown) => value === null || value === undefined;
  if (isNothing(left) || isNothing(right)) return isNothing(left) && isNothing(right);
  return left === right || (typeof left !== typeof right && numberOf(left) === numberOf(right));
}

/** The number that a value stands for, or none. */
export function numberOf(value: unknown): number {
  if (typeof value !== 'string') return value === null ? 0 : typeof value === 'number' ? value : NaN;
  const text = value.trim();
  return /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?$/i.test(text) ? Number(text) : NaN;
}
