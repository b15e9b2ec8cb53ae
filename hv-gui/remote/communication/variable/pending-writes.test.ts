/*
 * Feeds a PendingWrites with writes, answers and machine values by hand, then looks at what it
 * still expects and at the outcomes the writer hears. Both tables run against a new memory per
 * test and a fake clock, so deadlines of 5 and 30 seconds pass without waiting. The helper `write`
 * always names 5 as the value received so far, which is where the numbers in the cases start. The
 * last test uses the static memories that are kept by machine instead.
 */
import { of, Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { PendingWrites } from './pending-writes';

let writes: PendingWrites;

beforeEach(() => {
  vi.useFakeTimers();
  writes = new PendingWrites();
});

const variableName = 'A';

/** Writes to a variable that holds 5, or one of its bits, and notes what becomes of it. */
function write(value: number | string, index?: number, outcome = of<WriteOutcome>('taken')) {
  // The outcome is a ReplaySubject of one, so an answer given by `of` during `send`, before this
  // subscription exists, is still noted. Of two outcomes before the subscription only the later
  // would be seen.
  const outcomes: WriteOutcome[] = [];
  writes.send({ variableName, value, index }, 5, () => outcome).subscribe(each => outcomes.push(each));
  return outcomes;
}

const receive = (value: unknown) => writes.receive({ variableName, value: value as number });

// The values a variable passes through decide these cases. Writing 6, 5, 6 over 5 gives 5, 6, 5,
// 6; a received 6 matches the first 6 and removes one write, a 5 the next, and the last 6 stays
// expected. For 5.25 and 5.5, a received 5.3 is 0.05 from 5.25, less than half the step of 0.25,
// so it counts as 5.25. A 10 on the way from 5 to 50 is near neither and drops the whole-word
// write.
test.each<[string, (() => unknown)[], unknown]>([
  ['nothing once it has come back', [() => write(6), () => receive(6)], undefined],
  ['the last of several, whatever has come back of them', [() => write(6), () => write(7), () => receive(5), () => receive(6)], 7],
  ['the last of several that lead back and forth', [() => write(6), () => write(5), () => write(6), () => receive(6), () => receive(5)], 6],
  ['nothing once several have come back as one', [() => write(6), () => write(7), () => receive(7)], undefined],
  ["nothing after somebody else's value", [() => write(6), () => receive(50)], undefined],
  ['nothing after one that lies on the way', [() => write(50), () => receive(10)], undefined],
  ['it though the old value moves a little by itself', [() => write(50), () => receive(5.2), () => receive(4.9)], 50],
  ['the last of several that the machine rounds', [() => write(5.25), () => write(5.5), () => receive(5.3)], 5.5],
  ['nothing once it has come back in single precision', [() => write('0.1'), () => receive(Math.fround(0.1))], undefined],
  ['nothing once a text has come back filled up', [() => write('Rye'), () => receive('Rye\u0000\u0000 ')], undefined],
  ['nothing once a 1 has come back as true', [() => write(1), () => receive(true)], undefined],
  ['nothing when it has been refused', [() => write(6, undefined, of('refused'))], undefined],
  ['nothing when its answer has been lost', [() => write(6, undefined, of('unanswered'))], undefined],
  ['nothing after a few seconds', [() => write(6), () => vi.advanceTimersByTime(5000)], undefined],
  ['it for as long as no answer has come', [() => write(6, undefined, new Subject()), () => vi.advanceTimersByTime(25_000)], 6],
  ['a word with the bits that are on their way', [() => write(1, 1), () => write(0, 0)], 6],
  ['a word with a bit written after it', [() => write(8), () => write(1, 0)], 9],
  ['a bit still to come, though others have changed', [() => write(1, 1), () => receive(13)], 15],
  ['nothing once a bit has come with others', [() => write(1, 1), () => receive(15)], undefined],
  ['a bit still to come, but no word that somebody else has changed', [() => write(8), () => write(1, 1), () => receive(32)], 34],
])('what is on its way to a variable makes one expect %s', (_, steps, expected) => {
  // The steps are functions because the table is built before beforeEach has made the memory they
  // write to.
  steps.forEach(step => step());
  expect(writes.getExpectedValue(variableName)).toBe(expected);
});

const lost = () => of<WriteOutcome>('unanswered');
/**
 * Unlike a taken write, an unsent one leaves older doubts open, so a value that comes later can
 * still prove the earlier write.
 */
const unsent = () => of<WriteOutcome>('unsent');

// A lost answer moves the write to the doubtful ones, where the first value that doesn't prove it
// starts 30 seconds of grace. At exactly 30 seconds the grace is over. A next try that is taken
// completes the older outcome, since a 6 would then tell of the newer write.
test.each<[string, (answer: Subject<WriteOutcome>) => void, WriteOutcome[]]>([
  ['comes after it', answer => (answer.next('unanswered'), receive(5), receive(6)), ['unanswered', 'taken']],
  ['has come before it', answer => (receive(6), answer.next('unanswered')), ['taken']],
  ['comes after others', answer => (receive(5.1), answer.next('unanswered'), receive(5.2), receive(6)), ['unanswered', 'taken']],
  [
    'comes after a try without a line',
    answer => (answer.next('unanswered'), write(6, undefined, unsent()), receive(6)),
    ['unanswered', 'taken'],
  ],
  ['comes too late', answer => (answer.next('unanswered'), receive(5), vi.advanceTimersByTime(30_000), receive(6)), ['unanswered']],
  ['comes with the next try', answer => (answer.next('unanswered'), write(6), receive(6)), ['unanswered']],
])('a write whose answer was lost is taken when its value is there, which %s', (_, act, outcomes) => {
  const answer = new Subject<WriteOutcome>();
  const seen = write(6, undefined, answer);
  act(answer);
  expect(seen).toEqual(outcomes);
});

// With 6, 7 and 8 in doubt, a received 7 proves 6 and 7, because writes arrive in order, but not
// 8. A received 5 that equals the old value proves only a write of 5 itself.
test.each<[string, [value: number, index?: number][], number[], boolean[]]>([
  ['of those that were counted on', [[6], [7], [8]], [7], [true, true, false]],
  ['of an order, but not of the one that it took back', [[6], [5]], [5], [false, true]],
  ['of both, when they show one after the other', [[6], [5]], [5, 6, 5], [true, true]],
  [
    'of each bit',
    [
      [1, 1],
      [1, 3],
    ],
    [15],
    [true, true],
  ],
])('when the answers of several writes were lost, the value tells %s', (_, writes, values, areTaken) => {
  const seen = writes.map(([value, index]) => write(value, index, lost()));
  values.forEach(receive);
  // Counting instead of searching also catches a write that is reported as taken twice.
  expect(seen.map(outcomes => outcomes.filter(outcome => outcome === 'taken').length)).toEqual(areTaken.map(Number));
});

test('a machine with a name keeps what is on its way, whoever asks', () => {
  // Nobody subscribes to the result, yet the write counts, because the memory subscribes to the
  // answer itself.
  PendingWrites.to('press').send({ variableName, value: 6 }, 5, () => of('taken'));
  expect(PendingWrites.to('press').getExpectedValue(variableName)).toBe(6);
  expect(PendingWrites.to('oven').getExpectedValue(variableName)).toBeUndefined();
  // Without a name a new memory is made for the call, so nothing can be found in it.
  expect(PendingWrites.to(undefined).getExpectedValue(variableName)).toBeUndefined();
});
