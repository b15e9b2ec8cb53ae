import type { Life } from './life';

export enum DataType {
  Int32 = 1,
  Float = 2,
  Bool = 4,
  String = 8,
  Enum = 16,
}

export enum Access {
  Write = 2,
  Read = 4,
  Both = 6,
}

/** What a subscriber is told about a variable apart from its value. */
export enum VariableState {
  Normal = 0,
  Offline = 1,
  Unbind = 3,
}

export type Value = number | string;

export interface VariableKind {
  name: string;
  group: string;
  unit?: string;
  type: DataType;
  access: Access;
  /** The code of the data source that delivers it. */
  source: string;
  /** Its value when a machine stands still. */
  start: Value;
  /** What it tends to, as the machine's other variables are. */
  follows?: (now: Record<string, number>) => number;
  /** The seconds in which it gets two thirds of the way there. Without them it is there at once. */
  lag?: number;
  /** By how much it grows in a second, as the machine's other variables are: a counter. */
  grows?: (now: Record<string, number>) => number;
  /** How far its readings stray from the value, near `start`. */
  swing?: number;
  /** The seconds in which they come round. */
  period?: number;
  digits?: number;
  /** Whether the platform stores its history. What a gateway logs is another matter. */
  isStored?: boolean;
  isBound?: boolean;
  /** The quality of its values when it isn't good. */
  status?: number;
}

/** One variable of a machine: what is read of it, and what is written into it. */
export class Variable {
  /** Set by a test; else it follows from the device. */
  forcedState?: VariableState;
  /** The quality of its values: 0 is good. */
  status: number;

  constructor(
    readonly kind: VariableKind,
    private readonly life: Life,
  ) {
    this.status = kind.status ?? 0;
  }

  get name() {
    return this.kind.name;
  }

  valueAt(time: number): Value {
    const value = this.life.at(time)[this.name];
    const { digits = 1, swing, follows, grows } = this.kind;
    if (typeof value === 'string' || this.life.isStill(time) || !(swing || follows || grows)) return value;
    return Number((value * this.waver(time)).toFixed(digits));
  }

  /** Right after it, what was written is what is read. */
  write(value: unknown, time: number) {
    // A controller's numbers have seven digits.
    const written = this.kind.type === DataType.String ? String(value) : Number(Number(value).toPrecision(7)) / this.waver(time);
    this.life.write(this.name, written, time);
  }

  /** No sensor reads the same twice. It follows from the time, so that a chart of last week shows it alike each time. */
  private waver(time: number) {
    const { start, swing, period = 100 } = this.kind;
    if (!swing || this.life.isStill(time)) return 1;
    const turn = (2 * Math.PI * time) / 1000 / period;
    return 1 + (swing / Number(start)) * (0.8 * Math.sin(turn) + 0.2 * Math.sin(turn * 7.3));
  }
}
