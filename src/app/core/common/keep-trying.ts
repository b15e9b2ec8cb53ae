import { AppHelper } from '../../share/helpers/app-helper';
import { pageChosen } from './start-attempt';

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

/** Milliseconds from the beginning of one try to the next. While there is a line they grow, so that the platform can recover. */
const pause = 5000;
const longestPause = 15_000;

/** Tries until it is answered and the user may be led on. Without a result it was over before. */
export async function keepTrying<T>({ ask, tell, isOccupied, isOver }: Attempt<T>): Promise<T | undefined> {
  for (let failed = 0; !isOver();) {
    const begun = Date.now();
    let next = pause;
    try {
      const answer = await ask(failed);
      if (!isOver() && !isOccupied()) return answer;
    } catch (failure) {
      // The user reads less than whoever has set up a build must know, such as that its domain names no tenant.
      console.warn('The start has failed.', failure);
      const words = await AppHelper.whyUnanswered();
      if (!isOver() && !isOccupied()) await tell(failure, words);
      if (words !== 'BadConnection') next = Math.min(pause * 2 ** failed, longestPause);
      failed++;
    }
    pageChosen.set(true);
    await sleep(begun + next - Date.now());
    while (!isOver() && isOccupied()) await sleep(pause);
  }
  return undefined;
}

function sleep(time: number): Promise<void> {
  return new Promise(resolve => setTimeout(resolve, time));
}
