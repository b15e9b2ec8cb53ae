import { VariableValue } from '../communication/variable/variable-records';
import { countDecimals, withoutNoise } from './fraction-digit.service';
import { withoutPadding } from './without-padding';

type Value = VariableValue['value'];

/** Many machines keep their numbers in single precision, fill up their texts, and say `true` for 1. */
export function isSameValue(expected: Value, received: Value): boolean {
  const [one, other] = [expected, received].map(readNumber);
  if (Number.isNaN(one) || Number.isNaN(other)) return readText(expected) === readText(received);
  return one === other || Math.fround(one) === other;
}

/** Whether a machine may have made the one of the other that keeps fewer decimals than it was given: 21.5 of 21.46. */
export function isRoundedValue(expected: Value, received: Value): boolean {
  const rounded = withoutNoise(readNumber(received));
  return Math.abs(readNumber(expected) - rounded) < 10 ** -countDecimals(rounded);
}

function readText(value: unknown): string {
  return withoutPadding(String(typeof value === 'boolean' ? Number(value) : (value ?? ''))).trim();
}

function readNumber(value: unknown): number {
  return Number(readText(value) || NaN);
}
