import { ReplaySubject } from 'rxjs';
import { VariableValue } from '../../../communication/variable/variable-records';
import { WriteOutcome } from '../../../communication/variable/write-outcome';
import { writeBit } from '../../../elements/shared/read-bit';
import { withoutPadding } from '../../../utils/without-padding';

type Value = VariableValue['value'];

export interface Write {
  variableName: string;
  value: number | string;
  /** The one bit that is written; absent for the whole variable. */
  index?: number;
}

/** How long the machine may take to show what it has been given, in milliseconds. */
const longestWay = 5000;

/** A write that the machine may still be about to show. */
export class PendingWrite {
  readonly outcome = new ReplaySubject<WriteOutcome>(1);
  /** The line went before the answer came. */
  isUnanswered = false;
  private isShown = false;
  /** When it is given up, by a clock that can't be set. */
  private end = Infinity;

  constructor(private readonly write: Write) {}

  get index(): number | undefined {
    return this.write.index;
  }

  get isDue(): boolean {
    return performance.now() < this.end;
  }

  /** What becomes of the variable's value when it arrives. */
  change(value: Value): Value {
    const { index, value: written } = this.write;
    return index === undefined ? written : writeBit(value, index, Number(written));
  }

  settle(outcome: WriteOutcome): void {
    this.isUnanswered = outcome === 'unanswered' && !this.isShown;
    if (outcome === 'taken') this.giveTime();
    else if (!this.isUnanswered) this.end = 0;
    this.outcome.next(outcome === 'unanswered' && this.isShown ? 'taken' : outcome);
  }

  /** The machine has shown its value. */
  show(): void {
    this.isShown = true;
    if (this.isUnanswered) this.settle('unanswered');
  }

  /** Leaves the machine a few seconds from the first call on. */
  giveTime(): void {
    this.end = Math.min(this.end, performance.now() + longestWay);
  }
}

/** Many machines keep their numbers in single precision, fill up their texts, and say `true` for 1. */
export function isSameValue(expected: unknown, received: unknown): boolean {
  const texts = [expected, received].map(value =>
    withoutPadding(String(typeof value === 'boolean' ? Number(value) : (value ?? ''))).trim(),
  );
  const [one, other] = texts.map(text => (text ? Number(text) : NaN));
  if (Number.isNaN(one) || Number.isNaN(other)) return texts[0] === texts[1];
  return one === other || Math.fround(one) === other;
}
