import { Numeral, toNumber } from '../shared/math';

/** The bounds of a scale, in the variable's own units. */
export interface Range {
  min: number;
  max: number;
}

/** What a scale shows until both of its bounds are known. */
export const defaultRange: Range = { min: 0, max: 100 };

export interface ScaleSettings {
  masterDivisionNumber?: number;
  fractionDigits?: number;
}

export interface AlarmColours {
  fill?: string;
  upper?: Numeral;
  lower?: Numeral;
  upperFill?: string;
  lowerFill?: string;
}

/** The text of the scale's label at an index; nothing when the scale has no divisions. */
export function getLabelText(
  { min, max }: Range,
  { masterDivisionNumber, fractionDigits = 0 }: ScaleSettings,
  index: number,
): string | undefined {
  const step = Number(((max - min) / Number(masterDivisionNumber)).toFixed(5));
  const value = step * index + min;
  if (!Number.isFinite(value)) return undefined;
  const whole = Math.sign(value) * Math.round(Math.abs(value));
  return fractionDigits > 0 ? (whole / 10 ** fractionDigits).toFixed(fractionDigits) : String(whole);
}

/** The characters that the longer bound takes. */
export function getBoundLength({ min, max }: Range): number {
  return Math.max(String(min).length, String(max).length);
}

/** A value on a limit is still good. A limit that is not set never alarms. */
export function getAlarmColour(value: number, { fill, upper, lower, upperFill, lowerFill }: AlarmColours): string | undefined {
  if (value > toNumber(upper)) return upperFill;
  return value < toNumber(lower) ? lowerFill : fill;
}

/** Changes the numbers of a path and leaves its commands and separators as they are. */
export function changePathNumbers(path: string, change: (number: number) => number): string {
  return path.replace(/[^\s,]+/g, part => (Number.isNaN(Number(part)) ? part : String(change(Number(part)))));
}
