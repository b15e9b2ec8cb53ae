import { signal, Signal } from '@angular/core';

let width: Signal<number> | undefined;

/** The height of rows that grow with the phone's text size: virtual lists need it in pixels. */
export function remToPixels(rem: number): number {
  (width ??= followWidth())();
  // Read anew each time: Android enlarges letters alone, which leaves a rem's width as it is.
  return rem * parseFloat(getComputedStyle(document.documentElement).fontSize);
}

/** An iPhone's user may choose another size while the app runs. No event tells of that, but what is as wide as a rem changes. */
function followWidth(): Signal<number> {
  const width = signal(0);
  const ruler = document.body.appendChild(document.createElement('div'));
  ruler.style.cssText = 'position: absolute; width: 1rem; visibility: hidden';
  new ResizeObserver(([{ contentRect }]) => width.set(contentRect.width)).observe(ruler);
  return width;
}
