/*
 * Checks what is left to be told at the next start when an order ends in different ways, or not at
 * all, while its user looks on, turns away or has the phone in his pocket. A case gives an order
 * with `press` and ends it through the subject that this returns; then the words are read back
 * with `atNextStart`. `runOut` and `phone` are shared with the faked toast and document, so that a
 * case can end the toast or hide the app.
 */
import { runInInjectionContext } from '@angular/core';
import { Subject } from 'rxjs';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { LostConnection } from '../../../abp/http/lost-connection';
import { rootInjector } from '../../../testing/root-injector';
import { ToastService } from '../../core/message/toast.service';
import { SessionCheck } from '../../core/session/session-check';
import { orderGuard } from './orders';

// It needs a page that is drawn.
vi.mock('./say-while', () => ({ sayWhile: () => undefined }));
/** Ends the time for which the toast is there to be read. */
let runOut = () => undefined as void;
// A toast made here stays until `runOut` is called, and a newer one takes `runOut` over.
vi.mock('../overlays/overlays', () => ({
  createToast: async () => {
    const ended = new Promise<void>(resolve => (runOut = resolve));
    return { present: async () => undefined, onDidDismiss: () => ended, dismiss: async () => runOut() };
  },
}));

let phone: EventTarget & { hidden?: boolean };
beforeEach(() => vi.stubGlobal('document', (phone = new EventTarget())));
/**
 * `hidden` is set first, so that a listener finds it true when the event comes.
 */
function pocket() {
  phone.hidden = true;
  phone.dispatchEvent(new Event('visibilitychange'));
}

/**
 * A timer runs after all promise steps already queued, so the order's handling of its answer is
 * through by then.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));
const refusal = { message: 'Disk full' };

interface Run {
  press(): Subject<void>;
  session: SessionCheck;
}

test.each<[string, (run: Run) => unknown, string[]]>([
  ['is under way', ({ press }) => press(), ['NotAnswered']],
  ['was refused before its user', async ({ press }) => (press().error(refusal), await settled(), runOut()), []],
  ['was refused just before he turned away', async ({ press }) => (press().error(refusal), await settled(), pocket()), ['Disk full']],
  ['was refused in his pocket', ({ press }) => (pocket(), press().error(refusal)), ['Disk full']],
  ['was carried out in his pocket', ({ press }) => (pocket(), press().complete()), []],
  ['got lost in his pocket', ({ press }) => (pocket(), press().error(new LostConnection('cut'))), ['NotAnswered']],
  [
    'was refused by the end of the session',
    ({ press, session }) => {
      // Has to come before the refusal: the words are chosen when it is told, and 'NotSent' then
      // replaces 'Disk full'.
      session.isInDoubt = true;
      press().error(refusal);
    },
    ['NotSent'],
  ],
  [
    'was given once more, while what became of the first one was being read',
    async ({ press }) => {
      press().error(refusal);
      await settled();
      press();
      runOut();
    },
    ['NotAnswered'],
  ],
])('an order that %s is told of at the next start as it was left', async (_, happen, told) => {
  const app = rootInjector();
  const saving = runInInjectionContext(app, () => orderGuard({ thing: () => 'repair 7', name: () => 'Boiler 1' }));
  const press = () => {
    // Completing it without a value counts as carried out, since `lastValueFrom` is given a
    // default.
    const answer = new Subject<void>();
    saving(answer);
    // Later, it would still be told that there is no answer.
    onTestFinished(() => answer.complete());
    return answer;
  };
  await happen({ press, session: app.get(SessionCheck) });
  await settled();
  expect(
    app
      .get(ToastService)
      .atNextStart()
      .map(({ text }) => text),
  ).toEqual(told.map(words => `Boiler 1\r\n${words}`));
});
