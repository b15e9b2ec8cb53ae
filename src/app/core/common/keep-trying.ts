import { firstValueFrom, merge, Subject, timer } from 'rxjs';
import { AppHelper } from '../../share/helpers/app-helper';
import { dropNotice, pageChosen } from './start-attempt';

interface Attempt<T> {
  /** One try, after as many that have `failed`. */
  ask(failed: number): Promise<T>;
  /** Says why a try has failed; `words` are the key of what is known of the line. */
  tell(failure: unknown, words: string): unknown;
  /** Whether the user would now be taken out of something else. That only puts it off. */
  isOccupied(): boolean;
  /** Whether it has been overtaken or called off. */
  isOver(): boolean;
}

/** Milliseconds from the end of one try to the next. While the phone has a line they grow, so that the platform can recover. */
const pause = 5000;
const longestPause = 15_000;

/** Ends the pause that is under way, for a user who has asked for the next try. */
export const hurry = new Subject<void>();

/** Tries until it is answered and the user may be led on. Without a result it was over before. */
export async function keepTrying<T>({ ask, tell, isOccupied, isOver }: Attempt<T>): Promise<T | undefined> {
  for (let failed = 0; !isOver();) {
    let rest: Promise<unknown>;
    try {
      const answer = await ask(failed);
      if (isOver()) break;
      dropNotice();
      if (!isOccupied()) return answer;
      rest = sleep(pause);
    } catch (failure) {
      rest = sleep(pauseAfter(failed++));
      // The user reads less than whoever has set up a build must know, such as that its domain names no tenant.
      console.warn('The start has failed.', failure);
      const words = await AppHelper.whyUnanswered();
      if (!isOver() && !isOccupied()) await tell(failure, words);
    }
    pageChosen.set(true);
    await rest;
    while (!isOver() && isOccupied()) await sleep(pause);
  }
  return undefined;
}

function pauseAfter(failed: number): number {
  if (!navigator.onLine) return pause;
  // What has made one phone fail has made others fail at the same moment. They mustn't all come back at once.
  return Math.min(pause * 2 ** failed, longestPause) * (1 - Math.random() / 3);
}

function sleep(time: number): Promise<unknown> {
  return firstValueFrom(merge(timer(time), hurry));
}
