/*
 * Plays the life of the app on a phone: it starts, gets hidden, and starts again for the same or
 * another user, while `localStorage` stays. `start` builds a new injector and a new page each
 * time, so nothing passes from one start to the next but what has been stored. The tests then look
 * at what `gather` gives, at the stored text and at the words that the toast service keeps.
 */
import { expect, test, vi } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { ToastService } from '../message/toast.service';
import { LeftBehind } from './left-behind';

/**
 * Belongs to the latest start: `start` replaces it, so words kept before a second start are not in
 * it afterwards.
 */
let told: ToastService;

/** The app on its phone, from one start to the next, with somebody in. */
function start(userId: number, domain = 'acme.example', hidden = false) {
  // An `EventTarget` with `hidden` is all that `LeftBehind` uses of a document. As each start has
  // its own, the listener of an earlier start hears no later event.
  const page = Object.assign(new EventTarget(), { hidden });
  vi.stubGlobal('document', page);
  localStorage.setItem(StorageKeys.domain, domain);
  const app = rootInjector();
  told = app.get(ToastService);
  const left = app.get(LeftBehind);
  // Must come after the page and the domain are set: it reads both, and at once writes or removes
  // what is stored.
  left.belongsTo(1, userId);
  const show = (isShown: boolean) => {
    page.hidden = !isShown;
    page.dispatchEvent(new Event('visibilitychange'));
  };
  return { left, show };
}

const stored = () => localStorage.getItem(StorageKeys.leftBehind);

// The owner is made of domain, tenant and user id, so user 7 at another domain is somebody else.
// In all three cases the store is empty afterwards, because the new start is shown and therefore
// removes what it has read.
test.each([
  ['himself', () => start(7), { memo: 'Leaks' }],
  ['another user', () => start(8), {}],
  ['the user of that number at another domain', () => start(7, 'other.example'), {}],
])('what the phone has closed the app with is there for %s', (_, next, found) => {
  const { left, show } = start(7);
  left.gather = () => ({ memo: 'Leaks' });
  show(false);
  const { left: nextLeft } = next();
  expect([nextLeft.gather(), stored()]).toEqual([found, null]);
  // Nobody finds it later either.
  expect(start(7).left.gather()).toEqual({});
});

test('who turns to another app while this one starts finds it all the same, should the phone close it again', () => {
  const { left, show } = start(7);
  left.gather = () => ({ memo: 'Leaks' });
  show(false);
  // This start is hidden from the beginning, so it writes back what it has just read instead of
  // removing it. The third start finds it for that reason.
  start(7, undefined, true);
  expect(start(7).left.gather()).toEqual({ memo: 'Leaks' });
});

test('what has gone out does not stay on a phone that has no room for the rest', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const { left, show } = start(7);
  left.gather = () => ({ memo: 'Leaks' });
  show(false);
  // Only the second write fails. The text with the memo is already stored by then, and must be
  // removed although the reason could not take its place.
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new Error('Full');
  });
  left.gather = () => ({ reason: 'Worn' });
  left.renew();
  full.mockRestore();
  expect(stored()).toBeNull();
});

test('words that he has not closed are there for their user alone', () => {
  const { left, show } = start(7);
  left.gather = () => ({});
  const words = { kind: 'error', text: 'Disk full', about: 'repair 7' } as const;
  told.keep(words);
  show(false);
  const found = [8, 7].map(userId => {
    // Taken before the start, which removes the stored text as the page is shown. Putting it back
    // afterwards gives user 7 the same text that user 8 was given.
    const text = stored()!;
    start(userId);
    localStorage.setItem(StorageKeys.leftBehind, text);
    return told.kept();
  });
  expect(found).toEqual([[], [words]]);
});

test.each([
  ['', () => undefined],
  [', who wanted to be signed out', (left: LeftBehind) => left.forget()],
])('who signs in while a slow start brings back the last user%s, finds nothing of him', (_, end) => {
  const { left, show } = start(7);
  left.gather = () => ({ memo: 'Leaks' });
  told.keep({ kind: 'error', text: 'Disk full', about: 'repair 7' });
  show(false);
  const { left: nextLeft } = start(7);
  end(nextLeft);
  // The same instance changes its owner here. Without an end, the words are closed because an
  // owner was set before; after `forget` they are closed already and the store is empty.
  nextLeft.belongsTo(1, 8);
  expect([nextLeft.gather(), told.kept()]).toEqual([{}, []]);
});

test('nothing stays on the phone that has gone out, nor while the app is shown, nor once its user has signed out', () => {
  const { left, show } = start(7);
  left.gather = () => ({ memo: 'Leaks' });
  show(false);
  expect(stored()).toContain('Leaks');
  // What has gone out by then must not come back.
  left.gather = () => ({});
  left.renew();
  expect(stored()).toBeNull();
  left.gather = () => ({ memo: 'Leaks' });
  left.renew();
  expect(stored()).toContain('Leaks');
  show(true);
  expect(stored()).toBeNull();
  left.forget();
  // After `forget` there is no owner, so hiding the page writes nothing, although `gather` still
  // gives the memo.
  show(false);
  expect(stored()).toBeNull();
});

// The first text doesn't parse and is caught; `null` parses but has no members; 7 has no `owner`,
// so it matches nobody.
test.each(['{"owner":', 'null', '7'])('a phone that holds %s begins anew', damaged => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  localStorage.setItem(StorageKeys.leftBehind, damaged);
  expect(start(7).left.gather()).toEqual({});
});
