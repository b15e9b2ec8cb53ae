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
    const [integer, fraction = ''] = text.split('.');
    if (fraction.length <= fractionDigits) return fractionDigits ? `${integer}.${fraction.padEnd(fractionDigits, '0')}` : integer;
    const size = Math.abs(Number(this.movePoint(text, fractionDigits)));
    const rounded = Number(fraction[fractionDigits]) >= 5 ? Math.ceil(size) : Math.floor(size);
    return this.movePoint(value < 0 ? -rounded : rounded, -fractionDigits);
  }

  private fill(text: string, fillLength: number, char?: string) {
    return (char || this.zeroText).repeat(Math.max(0, fillLength - text.length));
  }
}

/** The shortest decimal text that reads back as the number, never with an exponent. Anything else keeps its text. */
export function plainText(number: number | string): string {
  if (typeof number !== 'number') return String(number);
  const [digits, exponent] = String(number).split('e');
  if (!exponent) return digits;
  return Number(exponent) < 0 ? shiftLeft(digits, -Number(exponent)) : shiftRight(digits, Number(exponent));
}

function shiftLeft(text: string, count: number): string {
  const [, sign, integer, fraction] = /^(-?)([^.]*)\.?([^.]*)/.exec(text)!;
  const digits = integer.padStart(count, '0');
  return `${sign}${digits.slice(0, -count) || '0'}.${digits.slice(-count)}${fraction}`;
}

function shiftRight(text: string, count: number): string {
  const [integer, fraction = ''] = text.split('.');
  const rest = fraction.slice(count);
  return integer + fraction.slice(0, count).padEnd(count, '0') + (rest && `.${rest}`);
}
