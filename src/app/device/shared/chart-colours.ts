/** By which a chart's curves are told apart, in their order. */
export function chartColours(): string[] {
  const theme = getComputedStyle(document.documentElement);
  return Array.from({ length: 10 }, (_, index) => theme.getPropertyValue(`--charts-color${index + 1}`).trim());
}
