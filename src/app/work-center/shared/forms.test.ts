/*
 * Follows what is typed into a form through its draft's life: kept per thing, found again by a
 * later page, dropped once taken or given up, and restored after a restart. A child injector plays
 * the page and a root injector the app, so destroying the one or making another of the other
 * stands for leaving or restarting. What a draft becomes depends on whether it was sent and how
 * many of its orders are still without a no.
 */
import { Injector, runInInjectionContext, signal } from '@angular/core';
import { NEVER, Observable, Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { LostConnection } from '../../../abp/http/lost-connection';
import { rootInjector } from '../../../testing/root-injector';
import { LeftBehind } from '../../core/session/left-behind';
import type { Draft } from './drafts';
import { entryFor, filledIn } from './forms';
import { Uploads } from './uploads/uploads';

test('each thing has an entry of its own, and what comes late never takes the place of what was typed', () => {
  const id = signal(1);
  const contact = signal<string | null>(null);
  const entry = runInInjectionContext(rootInjector(), () =>
    entryFor('repair', id, () => ({ memo: null as string | null, contact: contact(), phone: contact() })),
  );
  // Only what differs from the beginning is stored: memo and contact. The phone is still null as
  // it began, so it isn't an entry and takes on 'Ann' later, while the emptied contact stays ''.
  entry.update(begun => ({ ...begun, memo: 'Leaks', contact: '' }));
  contact.set('Ann');
  expect(entry()).toEqual({ memo: 'Leaks', contact: '', phone: 'Ann' });
  id.set(2);
  expect(entry()).toEqual({ memo: null, contact: 'Ann', phone: 'Ann' });
  id.set(1);
  expect(entry()).toEqual({ memo: 'Leaks', contact: '', phone: 'Ann' });
});

/** The form of one repair on a page of its own. */
function openForm(app: Injector) {
  // Destroying this injector runs the hook by which `draftFor` ends drafts that go with their
  // page. The drafts themselves are held by `app`, where every page opened here looks for 'repair
  // 7'.
  const page = Injector.create({ providers: [], parent: app });
  const open = () =>
    entryFor(
      'repair',
      signal(7),
      () => ({ memo: '' }),
      () => new Uploads({ send: () => NEVER }),
    );
  return { page, entry: runInInjectionContext(page, open) };
}

test.each([
  ['taken', (answer: Subject<void>) => answer.complete(), ''],
  ['refused', (answer: Subject<void>) => answer.error(new Error('Out of order')), 'Leaks'],
])('a form that was left under way is there again, and once it is %s, too', (_, end, left) => {
  const app = rootInjector();
  const { page, entry } = openForm(app);
  entry.set({ memo: 'Leaks' });
  const answer = new Subject<void>();
  const isUnderWay = signal(true);
  entry.draft()!.send(isUnderWay);
  entry
    .draft()!
    .endedBy(answer)
    .subscribe({ error: () => undefined });
  page.destroy();
  const next = openForm(app);
  expect([next.entry().memo, next.entry.draft()!.isUnderWay()]).toEqual(['Leaks', true]);
  end(answer);
  // A taken draft is over only when its server has said yes and this signal is false. The page
  // then finds a new, empty draft, whereas a refused one stays and counts as refused.
  isUnderWay.set(false);
  expect([next.entry().memo, next.entry.draft()!.isRefused()]).toEqual([left, left !== '']);
  next.page.destroy();
  expect(openForm(app).entry().memo).toBe(left);
});

test.each([false, true])('a form that its user gives up is gone, sent before: %s', wasSent => {
  const app = rootInjector();
  const { page, entry } = openForm(app);
  entry.set({ memo: 'Leaks' });
  if (wasSent) entry.draft()!.send(signal(false));
  // This makes a sent draft go with its page again. It works because the signal above is false: a
  // draft under way would ignore it.
  entry.draft()!.giveUp();
  page.destroy();
  expect(openForm(app).entry().memo).toBe('');
});

const send = (draft: Draft, answer: Observable<void>, isUnderWay = false) => {
  draft.send(signal(isUnderWay));
  draft.endedBy(answer).subscribe({ error: () => undefined });
};
const refusal = () => new Error('Out of order');
const silence = () => new LostConnection('Cut off', true);
test.each<[string, (draft: Draft) => void, unknown[]]>([
  // whether it is one that was sent and not taken, and one that may have arrived
  ['is being filled in', () => undefined, [false, false]],
  ['was refused', draft => send(draft, throwError(refusal)), [true, false]],
  ['waits for its files', draft => draft.send(signal(true)), [true, false]],
  ['is under way', draft => send(draft, NEVER, true), [true, true]],
  ['had no answer', draft => send(draft, throwError(silence)), [true, true]],
  [
    'had no answer and was refused then',
    draft => {
      send(draft, throwError(silence));
      // The count of open orders goes 0, 1, 2 and back to 1: the lost connection took nothing off,
      // so the first try may still have arrived.
      send(draft, throwError(refusal));
    },
    [true, true],
  ],
  [
    'was refused when a second try was under way, as that was then',
    draft => {
      const [first, second] = [new Subject<void>(), new Subject<void>()];
      send(draft, first, true);
      send(draft, second, true);
      first.error(refusal());
      // Each refusal takes off one of two open orders, so none is left that may have arrived.
      second.error(refusal());
    },
    [true, false],
  ],
])('a form that %s when the phone closes the app is there again', (_, change, found) => {
  const app = rootInjector();
  const { entry } = openForm(app);
  // Without an entry the draft would leave nothing behind, whatever happened to it afterwards.
  entry.set({ memo: 'Leaks' });
  change(entry.draft()!);
  const next = rootInjector();
  const texts = JSON.parse(JSON.stringify(app.get(LeftBehind).gather()));
  // Must come before the form is opened, since `Drafts` reads what was left just once, when it is
  // created. A draft that was sent comes back with a signal that is false, so even one that was
  // under way is found as refused.
  next.get(LeftBehind).gather = () => texts;
  const { entry: nextEntry } = openForm(next);
  const draft = nextEntry.draft()!;
  expect([nextEntry().memo, draft.isRefused(), draft.mayHaveArrived]).toEqual(['Leaks', ...found]);
});

test('a form that an older version of the app has left is begun anew', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const app = rootInjector();
  // The files aren't in the form that `restore` takes. `Drafts` catches the failure and begins
  // again with nothing, so the memo is given up along with them.
  app.get(LeftBehind).gather = () => ({ 'repair 7': { content: { entered: { memo: 'Leaks' }, files: 'one' } } });
  expect(openForm(app).entry().memo).toBe('');
});

test('a text that was emptied is sent, one that was never typed is not', () => {
  // Only null is left out, so '' and false both reach the server.
  expect(filledIn({ memo: '', reason: null, isDone: false })).toEqual({ memo: '', isDone: false });
});
