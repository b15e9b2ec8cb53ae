const open = new Set<() => void>();

/**
 * For what a page has open over itself: the back key closes it before it leaves the page, the newest first and after all dialogs.
 * The page calls what it gets back when the thing has closed.
 */
export function closedByBack(close: () => void): () => void {
  open.add(close);
  return () => open.delete(close);
}

/** Closes the newest; false when nothing is open. */
export function closeNewest(): boolean {
  const close = [...open].at(-1);
  close?.();
  return close !== undefined;
}
