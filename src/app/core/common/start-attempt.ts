import { signal } from '@angular/core';

let newest = 0;

/** Set when the start has led to a page. Until then the page on screen may still be replaced. */
export const pageChosen = signal(false);

/**
 * Begins an attempt to choose the first page: the app's start, or a sign-in, which may come while the start still waits for a
 * slow server. The newest takes over: an older attempt must change nothing any more. The answer tells whether that has happened.
 */
export function beginAttempt(): () => boolean {
  newest++;
  return watchAttempt();
}

/** Whether the attempt that is under way now has been overtaken since. */
export function watchAttempt(): () => boolean {
  const mine = newest;
  return () => mine !== newest;
}
