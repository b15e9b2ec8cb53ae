/** Where a value stands between two bounds, from 0 to 1. */
export function calculatePercent(min: number, max: number, value: number): number {
  if (value > max) return 1;
  // Equal bounds leave nothing to share out.
  if (value < min || max === min) return 0;
  return (value - min) / (max - min);
}

export function degreesToRadians(degrees: number): number {
  return (degrees * Math.PI) / 180;
}

/** What screens and machines may write for a number. */
export type Numeral = number | string | boolean | null | undefined;

/** What is missing, empty or unreadable is no number, not zero. A machine's yes and no are 1 and 0. */
export function toNumber(value: Numeral): number {
  return typeof value === 'boolean' ? Number(value) : parseFloat(String(value));
}
