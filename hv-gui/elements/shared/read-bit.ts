/** One bit of a value's whole part, 0 the least significant. Machines send magnitudes: -6 has the bits of 6. */
export function readBit(value: unknown, index: number): 0 | 1 {
  const magnitude = Math.floor(Math.abs(Number(value)));
  return Math.floor(magnitude / 2 ** index) % 2 === 1 ? 1 : 0;
}
