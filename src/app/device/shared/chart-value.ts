/** A value of a curve. What is no number leaves a gap. */
export function chartValue(value: unknown): number | null {
  const number = value === null || value === '' ? NaN : Number(value);
  return Number.isFinite(number) ? number : null;
}
