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

interface VariableKind {
  name: string;
  group: string;
  unit?: string;
  type: DataType;
  access: Access;
  /** The code of the data source that delivers it. */
  source: string;
  /** Its value when the world begins. */
  start: Value;
  /** How far a drifting value strays from `start`. */
  swing?: number;
  /** Seconds in which a drifting value comes round, or after which a switch changes over. */
  period?: number;
  digits?: number;
  isBound?: boolean;
  /** The quality of its values when it isn't good. */
  status?: number;
}

/**
 * One variable of a machine. Its values aren't stored: they follow from the time, so that a chart of last week and the live
 * value are one curve. What was written into it holds from then on.
 */
export class Variable {
  private readonly writes: { time: number; value: Value }[] = [];
  /** Set by a test; else it follows from the device. */
  forcedState?: VariableState;
  /** The quality of its values: 0 is good. */
  status: number;

  constructor(
    readonly kind: VariableKind,
    private readonly begin: number,
    private readonly drifts: boolean,
  ) {
    this.status = kind.status ?? 0;
  }

  get name() {
    return this.kind.name;
  }

  valueAt(time: number): Value {
    const written = this.writes.findLast(write => write.time <= time);
    if (written) return written.value;
    const { start, swing, period, digits = 1 } = this.kind;
    const seconds = (this.drifts ? time - this.begin : Math.min(time - this.begin, 0)) / 1000;
    if (typeof start === 'string' || !period) return start;
    if (!swing) return Math.abs(Math.floor(seconds / period) % 2) ? 1 - start : start;
    const turn = (2 * Math.PI * seconds) / period;
    return Number((start + swing * (0.8 * Math.sin(turn) + 0.2 * Math.sin(turn * 7.3))).toFixed(digits));
  }

  write(value: unknown, time: number) {
    this.writes.push({ time, value: this.kind.type === DataType.String ? String(value) : Number(value) });
  }
}

const controller = (
  name: string,
  group: string,
  kind: Omit<VariableKind, 'name' | 'group' | 'source' | 'access'> & { access?: Access },
) => ({
  access: Access.Read,
  source: '1',
  name,
  group,
  ...kind,
});

/** What every machine has. */
const common: VariableKind[] = [
  controller('pressure', 'Steam', { type: DataType.Float, access: Access.Both, unit: 'kPa', start: 21.5, swing: 3, period: 90 }),
  controller('pumpRun', 'Pumps', { type: DataType.Bool, access: Access.Both, start: 0, period: 45 }),
  controller('temperature', 'Steam', { type: DataType.Float, unit: '°C', start: 105.2, swing: 3, period: 600 }),
  controller('level', 'Steam', { type: DataType.Float, unit: '%', start: 63, swing: 8, period: 240, digits: 0 }),
  controller('setpoint', 'Steam', { type: DataType.Float, access: Access.Both, unit: '°C', start: 105 }),
  controller('speed', 'Pumps', { type: DataType.Int32, unit: 'rpm', start: 1480, swing: 25, period: 60, digits: 0 }),
  controller('mode', 'Operation', { type: DataType.Enum, access: Access.Both, start: 1 }),
  controller('recipe', 'Operation', { type: DataType.String, access: Access.Both, start: 'White bread' }),
  controller('order', 'Operation', { type: DataType.String, access: Access.Both, start: 'WO-2041 蒸汽' }),
  controller('doorOpen', 'Operation', { type: DataType.Bool, start: 0, period: 300 }),
  controller('statusWord', 'Operation', { type: DataType.Int32, access: Access.Both, start: 5 }),
];

/** The test bench drives every demo screen of the screen engine. */
const bench: VariableKind[] = [
  controller('T1', 'Bench', { type: DataType.Int32, access: Access.Both, start: 50, swing: 45, period: 40, digits: 0 }),
  controller('S1', 'Bench', { type: DataType.String, access: Access.Both, start: 'Ready 就绪' }),
  controller('B1', 'Bench', { type: DataType.Bool, access: Access.Both, start: 0 }),
  controller('angle', 'Bench', { type: DataType.Int32, access: Access.Both, unit: '°', start: 30 }),
  controller('status', 'Bench', { type: DataType.Int32, access: Access.Both, start: 5 }),
  // Tenths of a degree.
  controller('setpoint', 'Bench', { type: DataType.Int32, access: Access.Both, start: 215 }),
  // 0 to 4095 for 0 to 100 %.
  controller('valve', 'Bench', { type: DataType.Int32, access: Access.Both, start: 2048 }),
  controller('counter', 'Bench', { type: DataType.Int32, access: Access.Both, start: 3 }),
  controller('hold', 'Bench', { type: DataType.Bool, access: Access.Both, start: 0 }),
  controller('command', 'Bench', { type: DataType.Int32, access: Access.Write, start: 0 }),
  controller('secret', 'Bench', { type: DataType.String, access: Access.Both, start: '4711' }),
  controller('limitLow', 'Bench', { type: DataType.Int32, start: -50 }),
  controller('limitHigh', 'Bench', { type: DataType.Int32, start: 1500 }),
  controller('doubtful', 'Bench', { type: DataType.Int32, start: 7, status: 1 }),
  controller('lost', 'Bench', { type: DataType.Int32, start: 7, isBound: false }),
];

const zones: VariableKind[] = Array.from({ length: 30 }, (_, index) =>
  controller(`zone${String(index + 1).padStart(2, '0')}Temperature`, 'Zones 加热区', {
    type: DataType.Float,
    unit: '°C',
    start: 80 + index,
    swing: 4,
    period: 120 + index * 7,
  }),
);

const meter: VariableKind[] = Array.from({ length: 19 }, (_, index) => ({
  name: `energy.phase${(index % 3) + 1}.${['current', 'voltage', 'power', 'factor', 'demand', 'peak', 'total'][Math.floor(index / 3)]}`,
  group: `Phase ${(index % 3) + 1}`,
  unit: ['A', 'V', 'kW', '', 'kW', 'kW', 'kWh'][Math.floor(index / 3)],
  type: DataType.Float,
  access: Access.Read,
  source: '2',
  start: [12, 398, 7.5, 0.9, 7, 9, 81000][Math.floor(index / 3)],
  swing: [2, 4, 1, 0.05, 1, 0.5, 40][Math.floor(index / 3)],
  period: 50,
  digits: 2,
}));

const unbound = controller('spareInput', 'Operation', { type: DataType.Int32, start: 0, isBound: false });

export const position = { longitude: 'gps.longitude', latitude: 'gps.latitude' };

const drive: VariableKind[] = [
  controller(position.longitude, 'Position', { type: DataType.Float, unit: '°', start: 121.31, swing: 0.05, period: 900, digits: 6 }),
  controller(position.latitude, 'Position', { type: DataType.Float, unit: '°', start: 31.12, swing: 0.03, period: 700, digits: 6 }),
];

export type Equipment = 'common' | 'boiler' | 'bench' | 'vehicle';

export const equipment: Record<Equipment, VariableKind[]> = {
  common,
  boiler: [...common, ...zones, ...meter, unbound],
  bench: [...common, ...bench],
  vehicle: [...common, ...drive],
};
