/*
 * Plays the uploads of a form against scripted answers and a fake clock, checking how often a file
 * is sent, what `settled` resolves with and when `changed` is called. Tries, pauses and reading
 * all hang on timers, so each test takes the promise of `settled` first, then moves the clock, and
 * awaits the promise last.
 */
import { runInInjectionContext } from '@angular/core';
import { EMPTY, NEVER, Observable, of, Subject, switchMap, throwError, timer } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { rootInjector } from '../../../../testing/root-injector';
import type { UploadState } from '../../../core/file/file-sender';
import { ToastService } from '../../../core/message/toast.service';
import { Uploads } from './uploads';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** The files of a form, each try to send one answered by the next answer. */
function filesOf(...answers: (() => Observable<UploadState<string>>)[]) {
  // Takes the next answer when called and delivers it 100 ms later. A retry calls `send` anew, so
  // the number of calls is the number of tries.
  const send = vi.fn(() => timer(100).pipe(switchMap(answers.shift()!)));
  const changed = vi.fn();
  const injector = rootInjector({ provide: ToastService, useValue: { error: vi.fn() } });
  return { send, changed, files: runInInjectionContext(injector, () => new Uploads<string>({ send, changed })) };
}

const taken = () => of({ progress: 1, answer: 'photo 7' });
const cutOff = () => throwError(() => new LostConnection('The line is gone.'));
/**
 * Also a lost connection, but a late one, which `isBroken` doesn't let through to a retry.
 */
const halted = () => throwError(() => new LostConnection('Nothing moves.', true, true));
const refused = () => throwError(() => ({ message: 'Disk full' }));

test.each([
  ['breaks off twice is sent by itself', [cutOff, cutOff, taken], 3, true],
  ['breaks off each time holds it up no longer', [cutOff, cutOff, cutOff], 3, false],
  ['came to a halt is not sent again', [halted], 1, false],
  ['was refused is not sent again', [refused], 1, false],
])('a form waits for its photo, and one that %s', async (_, answers, times, isSent) => {
  const { send, changed, files } = filesOf(...answers);
  files.add(new File([], 'gauge.png'), undefined);
  const failure = files.settled();
  // Ample for the longest case: three tries of 100 ms and two pauses of 2000 ms make 4300 ms.
  await vi.advanceTimersByTimeAsync(10_000);
  expect([(await failure) === '', send.mock.calls.length]).toEqual([isSent, times]);
  files.remove(...files.all());
  files.restore(files.leftBehind());
  // One call for the arrival and one for the removal make two. By then nothing is left behind, and
  // restoring an empty list calls nothing.
  expect(changed, 'a field keeps what it held before a file that never arrived').toHaveBeenCalledTimes(isSent ? 2 : 0);
});

test('a form waits for what is still being read, but only for half a minute for a camera that never answers', async () => {
  vi.stubGlobal('fetch', () => new Promise(resolve => setTimeout(() => resolve(new Response('film')), 40_000)));
  const { files } = filesOf(taken, taken);
  void files.take(NEVER, undefined);
  // Asking again drops the camera that has handed over nothing, and this one completes without a
  // file, so nothing is left to wait for.
  await files.take(EMPTY, undefined);
  expect(files.haveArrived(), 'after another camera that was closed without a photo').toBe(true);

  const camera = new Subject<string>();
  void files.take(camera, undefined);
  const failure = files.settled();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await failure).not.toBe('');

  // The address is handed over at once, so this one isn't silent: `settled` waits out the 40
  // seconds of reading, beyond its patience for a camera.
  void files.take(of('/film.mp4'), undefined);
  const next = files.settled();
  await vi.advanceTimersByTimeAsync(41_000);
  expect([await next, files.all().length]).toEqual(['', 1]);

  // No longer waited for, yet still listened to: its file joins the form as a second upload.
  camera.next('/late.mp4');
  camera.complete();
  await vi.advanceTimersByTimeAsync(41_000);
  expect(files.all().map(({ answer }) => answer())).toEqual(['photo 7', 'photo 7']);
  vi.unstubAllGlobals();
});
