/*
 * Drives ToastService against a fake createToast, so that each test decides when a toast is built
 * and when it goes. Each toast asked for lands in the built list at once, while its promise stays
 * open until ready is called; present adds the message to seen, and dismiss takes it out again.
 * Both lists are shared by the tests in this file, so a test that counts on them after an earlier
 * one has run empties them first.
 */
import { runInInjectionContext } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { rootInjector } from '../../../testing/root-injector';
import { ToastService } from './toast.service';

/** Toasts that come up when told to, and are gone when dismissed. */
const built: { message: string; ready: () => void; dismiss: () => Promise<void> }[] = [];
/**
 * Messages on screen now, in the order they were presented. Dismissing puts a new array here.
 */
let seen: string[] = [];
// Vitest lifts this call above the imports. The factory may still name built and seen, because
// they are read only when a toast is asked for, long after both are set.
vi.mock('../../share/overlays/overlays', () => ({
  createToast: ({ message }: { message: string }) =>
    new Promise(resolve => {
      let gone!: () => void;
      const dismissed = new Promise<void>(done => (gone = done));
      const toast = {
        isConnected: true,
        present: async () => void seen.push(message),
        onDidDismiss: () => dismissed,
        // Only disconnects. The service does this to a toast that was overtaken while being built,
        // which was never presented and so has nothing to dismiss.
        remove: () => (toast.isConnected = false),
        dismiss: async () => {
          toast.remove();
          seen = seen.filter(each => each !== message);
          // Comes last, so that whoever waits for the dismissal finds the toast disconnected and
          // its message gone from seen.
          gone();
        },
      };
      built.push({ message, ready: () => resolve(toast), dismiss: toast.dismiss });
    }),
}));

test('the latest words stand, whichever are built first; those that nobody has pressed for wait until they have gone', async () => {
  const toast = new ToastService();
  void toast.error('Disk full');
  void toast.error('Not sent');
  void toast.aside('Out of order');
  // The second toast is ready before the first, so the service has to go by the order of asking,
  // not of building.
  built[1].ready();
  await vi.waitFor(() => expect(seen).toEqual(['Not sent']));
  built[0].ready();
  // A timer runs after all pending promise steps, so a late "Disk full" would have shown itself by
  // now.
  await new Promise(resolve => setTimeout(resolve));
  // Two built means that aside hasn't even asked for its toast: it still waits for "Not sent" to
  // go.
  expect([seen, built.length]).toEqual([['Not sent'], 2]);
  await built[1].dismiss();
  await vi.waitFor(() => expect(built).toHaveLength(3));
  built[2].ready();
  await vi.waitFor(() => expect(seen).toEqual(['Out of order']));
});

test('a hint leaves words alone that have just come', () => {
  built.length = 0;
  vi.useFakeTimers();
  const toast = new ToastService();
  void toast.success('Saved');
  // No time has passed since "Saved", and 0 isn't more than the 1000 ms of a glance, so this hint
  // is dropped. The one after 1500 ms gets through.
  void toast.hint('Submitting');
  vi.advanceTimersByTime(1500);
  void toast.hint('Submitting');
  expect(built.map(({ message }) => message)).toEqual(['Saved', 'Submitting']);
  vi.useRealTimers();
});

// Lists are compared by identity, not content: the shield in the words' template is made anew
// whenever the list is another one, even if both are empty.
test('a page that needs the whole screen moves nothing when it comes or goes, unless there are words', () => {
  const toast = new ToastService();
  const none = toast.lasting();
  const page = rootInjector();
  runInInjectionContext(page, () => toast.leaveRoom());
  const during = toast.lasting();
  page.destroy();
  // What is shown anew keeps taps off for a moment.
  expect([during, toast.lasting()].map(list => list === none)).toEqual([true, true]);
});

test('words that are kept stand aside where a page needs the whole screen, and go once more is known', () => {
  built.length = 0;
  const toast = new ToastService();
  const texts = () => toast.lasting().map(({ text }) => text);
  toast.keep({ kind: 'warn', text: 'No answer yet', about: 'repair 7' });
  const page = rootInjector();
  runInInjectionContext(page, () => toast.leaveRoom());
  toast.keep({ kind: 'error', text: 'Withdrawn', about: 'repair 8' });
  // Takes the place of "No answer yet", which is about the same repair. That one was kept before
  // the page came, so it never asked for a toast.
  toast.keep({ kind: 'error', text: 'Disk full', about: 'repair 7' });
  expect([texts(), built.map(({ message }) => message)]).toEqual([[], ['Withdrawn', 'Disk full']]);
  page.destroy();
  expect(texts()).toEqual(['Withdrawn', 'Disk full']);
  toast.settle('repair 7');
  expect(texts()).toEqual(['Withdrawn']);
});

test('words about an order stay when others take their place before they can be read', async () => {
  built.length = 0;
  seen = [];
  // A bare EventTarget is enough: it can be listened to for visibilitychange, and its missing
  // hidden counts as visible.
  vi.stubGlobal('document', new EventTarget());
  const toast = new ToastService();
  const texts = () => toast.kept().map(({ text }) => text);
  const refuse = async (text: string) => {
    void toast.pass({ kind: 'error', text, about: text }, () => toast.error(text));
    // Works without waiting, since pass runs up to its first await at once and has asked for the
    // toast by then.
    built.at(-1)!.ready();
    await vi.waitFor(() => expect(seen).toEqual([text]));
  };
  await refuse('Disk full');
  void toast.success('Saved');
  built.at(-1)!.ready();
  await vi.waitFor(() => expect(seen).toEqual(['Saved']));
  // "Disk full" was replaced before its second was over, but it is kept only when "Saved" has gone
  // too.
  expect(texts()).toEqual([]);
  await built.at(-1)!.dismiss();
  await vi.waitFor(() => expect(texts()).toEqual(['Disk full']));

  await refuse('Out of paper');
  // Keeping words dismisses the toast on screen, so "Out of paper" counts as unread and joins the
  // list behind "Withdrawn".
  toast.keep({ kind: 'error', text: 'Withdrawn', about: 'repair 8' });
  await vi.waitFor(() => expect(texts()).toEqual(['Disk full', 'Withdrawn', 'Out of paper']));
  vi.unstubAllGlobals();
});
