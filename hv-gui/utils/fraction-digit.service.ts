import { Injectable } from '@angular/core';

/**
 * Scales and rounds by the decimal digits of a number, as people do: 1.005 to two digits is 1.01, although the double lies below it.
 * Machines send many decimals as whole numbers, so the point moves on every way between the device and the screen.
 */
@Injectable()
export class FractionDigitService {
  readonly zeroText = '0';

  padLeft(number: number | string, fillLength: number, char?: string): string {
    const text = plainText(number);
    return this.fill(text, fillLength, char) + text;
  }

  padRight(number: number | string, fillLength: number, char?: string): string {
    const text = plainText(number);
    return text + this.fill(text, fillLength, char);
  }

  movePointLeft(number: number | string, fractionDigits: number): number | string {
    return fractionDigits > 0 ? shiftLeft(plainText(number), fractionDigits) : number;
  }

  movePointRight(number: number | string, fractionDigits: number): number | string {
    return fractionDigits > 0 ? shiftRight(plainText(number), fractionDigits) : number;
  }

  /** To the right, or to the left by a negative count. */
  movePoint(number: number | string, fractionDigits: number): number | string {
    return fractionDigits < 0 ? this.movePointLeft(number, -fractionDigits) : this.movePointRight(number, fractionDigits);
  }

  /** Rounds half away from zero. Gives a number instead of a text when it has rounded to no fraction digits at all. */
  roundingToFixedFractionDigits(number: number | string, fractionDigits: number): number | string {
    const value = Number(number);
    if (!Number.isFinite(value)) return String(value);
    const text = plainText(value);
    const end = (text.indexOf('.') + 1 || text.length + 1) + fractionDigits;
    if (text.length <= end) return fractionDigits ? (text.includes('.') ? text : `${text}.`).padEnd(end, '0') : text;
    const size = Math.abs(Number(`${text}e${fractionDigits}`));
    const rounded = text[end] >= '5' ? Math.ceil(size) : Math.floor(size);
    return this.movePoint(value < 0 ? -rounded : rounded, -fractionDigits);
  }

  private fill(text: string, fillLength: number, char?: string) {
    return (char || this.zeroText).repeat(Math.max(0, fillLength - text.length));
  }
}

/** The shortest decimal text that reads back as the number, never with an exponent. Anything else keeps its text. */
export function plainText(number: number | string): string {
  if (typeof number !== 'number') return String(number);
  const text = String(number);
  if (!text.includes('e')) return text;
  const [digits, exponent] = text.split('e');
  return Number(exponent) < 0 ? shiftLeft(digits, -Number(exponent)) : shiftRight(digits, Number(exponent));
}

export function countDecimals(number: number): number {
  return plainText(number).split('.')[1]?.length ?? 0;
}

/** What a machine means that keeps its numbers in single precision: 0.1 for 0.10000000149011612. */
export function withoutNoise(number: number): number {
  if (Number.isInteger(number) || Math.fround(number) !== number) return number;
  const shorten = (digits: number): number => {
    const short = Number(number.toPrecision(digits));
    return Math.fround(short) === number ? short : shorten(digits + 1);
  };
  return shorten(6);
}

function shiftLeft(text: string, count: number): string {
  if (text.startsWith('-')) return `-${shiftLeft(text.slice(1), count)}`;
  const point = text.indexOf('.');
  const digits = (point < 0 ? text : text.slice(0, point)).padStart(count + 1, '0');
  return `${digits.slice(0, -count)}.${digits.slice(-count)}${point < 0 ? '' : text.slice(point + 1)}`;
}

function shiftRight(text: string, count: number): string {
  const [integer, fraction = ''] = text.split('.');
  const rest = fraction.slice(count);
  return integer + fraction.slice(0, count).padEnd(count, '0') + (rest && `.${rest}`);
}
