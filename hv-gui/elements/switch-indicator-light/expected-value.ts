/** How long a written value may take to come back. */
const longestWay = 2000;

const screens = new WeakMap<object, Map<string, ExpectedValue>>();

/** What a variable, or one bit of it, will hold once the machine has taken the last writes: quick taps count from there. */
export class ExpectedValue {
  /** The value before the writes that may still be on their way, then theirs. */
  private values: unknown[] = [];
  private until = 0;

  /** The one that all switches of a screen share that write the same. */
  static of(screen: object, name: string): ExpectedValue {
    const known = screens.get(screen) ?? new Map<string, ExpectedValue>();
    const value = known.get(name) ?? new ExpectedValue();
    screens.set(screen, known.set(name, value));
    return value;
  }

  get(received: unknown): unknown {
    return this.isDue ? this.values.at(-1) : received;
  }

  send(received: unknown, value: number): void {
    this.values = [...(this.isDue ? this.values : [received]), value];
    this.until = Date.now() + longestWay;
  }

  /** Any other value than those says that somebody else has written, too. */
  receive(value: unknown): void {
    if (!this.values.some(known => isSame(known, value))) this.forget();
  }

  forget(): void {
    this.until = 0;
  }

  private get isDue(): boolean {
    return Date.now() < this.until;
  }
}

/** Many machines keep their numbers in single precision. */
function isSame(one: unknown, other: unknown): boolean {
  return Math.fround(Number(one)) === Math.fround(Number(other));
}
