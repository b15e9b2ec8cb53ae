/** Whether a value stands between gaps, where no line shows it. */
export function isAlone(values: readonly (number | null)[], index: number): boolean {
  const isGap = (at: number) => (values[at] ?? null) === null;
  return !isGap(index) && isGap(index - 1) && isGap(index + 1);
}
