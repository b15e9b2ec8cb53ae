/** One bit of a value's whole part, 0 the least significant. Machines send magnitudes: -6 has the bits of 6. */
export function readBit(value: unknown, index: number): 0 | 1 {
  const magnitude = Math.floor(Math.abs(Number(value)));
  return Math.floor(magnitude / 2 ** index) % 2 === 1 ? 1 : 0;
}

/** A value with one of its bits set to 0 or 1. */
export function writeBit(value: unknown, index: number, bit: number): number {
  const number = Number(value);
  const change = (bit - readBit(number, index)) * 2 ** index;
  return number < 0 ? number - change : number + change;
}
