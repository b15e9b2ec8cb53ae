import type { Value, VariableKind } from './variables';

export type Values = Record<string, Value>;

/** An alarm that is up as long as a variable is beyond its limit. */
export interface Limit {
  name: string;
  message: string;
  /** 0 warning, 1 minor, 2 major, 3 critical. */
  level: 0 | 1 | 2 | 3;
  variableName: string;
  above?: number;
  below?: number;
}

/** What its people do with a machine on a usual day. */
export interface Deed {
  /** Hours since the day began. */
  hour: number;
  name: string;
  content: string;
  writes: Values;
}

/** All that makes a kind of machine. */
export interface Machine {
  variables: VariableKind[];
  limits?: Limit[];
  day?: Deed[];
}

const second = 1000;
const hour = 3600 * second;
export const day = 24 * hour;

/** How finely a usual day is known. */
const stride = 30 * second;

const usualDays = new Map<Machine, Values[]>();

/** A machine's day as it goes when nobody else interferes, in strides. Worked out once for all machines of the kind. */
export function usualDay(machine: Machine): Values[] {
  const known = usualDays.get(machine);
  if (known) return known;
  let values = startOf(machine);
  // The day before only leads up to it, so that one day ends as the next begins.
  for (let time = 0; time < day; time += 10 * stride) values = next(machine, values, time, 10 * stride);
  const strides = Array.from({ length: day / stride }, (_, index) => (values = next(machine, values, index * stride, stride)));
  usualDays.set(machine, strides);
  return strides;
}

interface Span {
  start: number;
  end: number;
  /** What the variable stood at. */
  value: number;
}

const spans = new Map<Limit, Span[]>();

/** When in a usual day a limit is passed, in milliseconds since the day began. */
export function spansBeyond(machine: Machine, limit: Limit): Span[] {
  const known = spans.get(limit);
  if (known) return known;
  const found: Span[] = [];
  usualDay(machine).forEach((values, index) => {
    if (!isBeyond(limit, values)) return;
    const last = found.at(-1);
    if (last?.end === index * stride) last.end += stride;
    else found.push({ start: index * stride, end: (index + 1) * stride, value: Number(values[limit.variableName]) });
  });
  spans.set(limit, found);
  return found;
}

export function isBeyond({ variableName, above = Infinity, below = -Infinity }: Limit, values: Values) {
  const value = Number(values[variableName]);
  return value > above || value < below;
}

function startOf({ variables }: Machine): Values {
  return Object.fromEntries(variables.map(({ name, start }) => [name, start]));
}

/** What people have done in a stretch of a machine's day that ends at `time`. */
function deedsIn({ day: deeds = [] }: Machine, time: number, length: number) {
  return deeds.filter(deed => {
    const since = time - Math.round(deed.hour * hour);
    return since >= 0 && since < length;
  });
}

/** The values after some time. `time` is that of the machine's day. */
function next(machine: Machine, last: Values, time: number, length: number): Values {
  const now = { ...last } as Record<string, number>;
  for (const { writes } of deedsIn(machine, time, length)) Object.assign(now, writes);
  for (const { name, follows, lag, grows } of machine.variables) {
    if (grows) now[name] += grows(now) * (length / second);
    if (!follows) continue;
    const target = follows(now);
    now[name] = lag ? target + (now[name] - target) * Math.exp(-length / second / lag) : target;
  }
  return now;
}

/**
 * How one machine fares. Its past, and its present until somebody looks or writes, is its usual day, over and over: nothing has to be
 * kept for that. From then on it goes its own way by the same rules, and its values are recorded.
 */
export class Life {
  /** Oldest first. The last one is now, those before it are the last of their minutes. */
  private readonly records: { time: number; values: Values }[] = [];

  constructor(
    readonly machine: Machine,
    private readonly begin: number,
    private readonly isLiving: boolean,
    /** How far into its usual day the machine is when the world begins. */
    private readonly hour = 0,
  ) {
    if (!isLiving) this.records.push({ time: begin, values: startOf(machine) });
  }

  /** In a world that doesn't live, machines have a past and nothing more. */
  isStill(time: number) {
    return !this.isLiving && time >= this.begin;
  }

  at(time: number): Values {
    const record = this.records.findLast(record => record.time <= time);
    if (record) return record.values;
    const strides = usualDay(this.machine);
    return strides[Math.floor(this.timeOfDay(time) / stride)];
  }

  /** Somebody looks: from now on it is worked out to the second. */
  wake(time: number) {
    if (!this.records.length) this.records.push({ time, values: this.at(time) });
  }

  write(name: string, value: Value, time: number) {
    this.records.push({ time, values: { ...this.at(time), [name]: value } });
  }

  /** Gives what people have done with the machine since `from`. */
  goOn(from: number, time: number): Deed[] {
    const last = this.records.at(-1);
    if (last) this.record(last, time);
    return deedsIn(this.machine, this.timeOfDay(time), time - from);
  }

  private record(last: { time: number; values: Values }, time: number) {
    const values = next(this.machine, last.values, this.timeOfDay(time), time - last.time);
    if (Math.floor(last.time / 60_000) === Math.floor(time / 60_000)) this.records.pop();
    this.records.push({ time, values });
  }

  /** Milliseconds since the machine's day began. */
  timeOfDay(time: number) {
    const since = time - this.begin + this.hour * hour;
    return ((since % day) + day) % day;
  }
}
