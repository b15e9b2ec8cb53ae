/** The height of rows that grow with the phone's text size: virtual lists need it in pixels. */
export function remToPixels(rem: number): number {
  return rem * parseFloat(getComputedStyle(document.documentElement).fontSize);
}
