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
