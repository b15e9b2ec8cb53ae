import { computed, Signal, signal } from '@angular/core';

let newest = 0;
const notice = signal({ page: '', words: '' });

/** Set when the start has led to a page. Until then the page on screen may still be replaced. */
export const pageChosen = signal(false);

/** Why the start has led to this page and no further, in words. They are for one page: another may still be on screen. */
export function noticeOn(page: string): Signal<string> {
  return computed(() => (notice().page === page ? notice().words : ''));
}

export function setNotice(page: string, words: string): void {
  notice.set({ page, words });
}

/** For when it isn't true any more. */
export function dropNotice(): void {
  setNotice('', '');
}

/**
 * Begins an attempt to choose the first page: the app's start, or a sign-in, which may come while the start still waits for a
 * slow server. The newest takes over: an older one opens no page any more. The answer tells whether that has happened.
 */
export function beginAttempt(): () => boolean {
  const mine = ++newest;
  return () => mine !== newest;
}
