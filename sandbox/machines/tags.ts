import type { Machine } from '../data/life';

/** What a short tag can say. Lengths are in units of the screen; one made for phones is 390 wide. */
export interface Tag {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  size?: number;
  color?: string;
  align?: string;
  name?: string;
  /** The variable that it shows or writes; curves can have two. */
  of?: string;
  /** The ends of a scale, or of what may be written. */
  from?: number;
  to?: number;
  /** By how much a key changes a number. */
  step?: number;
  /** The words for the two states of a switch. */
  off?: string;
  on?: string;
  /** The condition under which it moves. */
  when?: string;
  /** What moves, by its name in the drawing, how far, and in how many seconds. */
  use?: string;
  by?: string;
  seconds?: number;
  /** The way of a pipe, and what it holds. */
  d?: string;
  holds?: keyof typeof contents;
  /** The place of the view that a button opens. */
  opens?: number;
}

const ink = '#152642';
const blue = '#1d6fcc';
const red = '#c92a2a';

/** The colours of a pipe's channel and of the blocks that flow through it. */
const contents = {
  steam: ['#f4f7fa', '#a9bbcf'],
  water: ['#e3f0fd', '#3695ff'],
  warm: ['#fdeae0', '#ee7a3b'],
  air: ['#eef4f8', '#8fb4d6'],
  brine: ['#eefaf3', '#4fb27c'],
};

/** Of what only those may press who may operate machines. */
const guarded = { isAwaysEnable: false, isEnablePermission: true, enablePermissionCodes: ['operate'] };

const named = (variableName?: string) => ({ variableName, variableVersion: 1 });
const read = (name?: string) => ({ readVariable: { name, variableVersion: 1 } });

/** Reads "pumpRun", "!pumpRun", "pressure above 12" or "pressure below 6". */
function condition(text = '') {
  const [name, relation, value] = text.split(' ');
  const variable = named(name.replace('!', ''));
  if (!relation)
    return { index: 0, conditionType: 0, relationType: 0, condition: { ...variable, bitConditionLogic: text.startsWith('!') ? 0 : 1 } };
  const baseVariableValue = { valueType: 0, constValue: Number(value), operator: relation === 'above' ? 2 : 3 };
  return { index: 0, conditionType: 1, relationType: 0, condition: { ...variable, relationType: 0, baseVariableValue } };
}

const settings = (model: object) => `data-model='${JSON.stringify(model).replaceAll("'", '&#39;')}'`;

/** What a part needs to be there only under a condition. */
export const shownWhen = (text: string) =>
  settings({ category: 'Rectangle', version: 3, isAwaysDisplay: false, isDisplayControl: true, conditionItems: [condition(text)] });

const element = ({ x = 0, y = 0 }: Tag, model: object, inner = '') => `<g transform="translate(${x},${y})" ${settings(model)}>${inner}</g>`;

const card = ({ x = 0, y = 0, width = 173, height = 80, name = '' }: Tag) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="14" fill="#f1f5f9"/><text class="label" x="${x + 14}" y="${y + 26}">${name}</text>`;

function number(tag: Tag, { variables }: Machine, more = {}) {
  const { width = 150, size = 26, color = ink, align = 'left', of } = tag;
  const { unit, digits = 1 } = variables.find(({ name }) => name === of) ?? {};
  const font = { font: `bold ${size}px Arial`, fontSize: `${size}px`, stroke: color, textAlign: align };
  const value = { ...read(of), dataType: 2, enableDataParsed: true, fractionDigits: digits, unit, accessPermission: 4 };
  return element(tag, { category: 'NumericalDisplay', version: 6, size: { width, height: size + 16 }, ...font, ...value, ...more });
}

/** The words for how a switch stands. */
function state(tag: Tag, align = 'right', more = {}) {
  const { width = 140, height = 36, of, off, on } = tag;
  const states = [off, on].map((content, id) => ({
    ...{ id, condition: { logic: id } },
    text: { content, font: { fontFamily: 'Arial', fontSize: 17, color: ink, isBold: true, textAlign: align } },
  }));
  const light = { useIndicatorLight: true, indicatorLightSettings: { type: 0, settings: named(of) } };
  return element(tag, { category: 'SwitchIndicatorLight', version: 5, size: { width, height }, states, ...light, ...more });
}

/** A round key that makes a number larger or smaller. */
function key(place: Tag, look: string, operation: object) {
  const states = [0, 1].map(id => ({ id, text: { content: '' } }));
  const model = { category: 'SwitchIndicatorLight', version: 5, size: { width: 48, height: 48 }, states, useSwitch: true, ...guarded };
  return `<use href="#${look}" x="${place.x}" y="${place.y}"/>${element(place, { ...model, switchSettings: { type: 1, settings: operation } })}`;
}

const motion = (type: string, from: string, to: string, seconds: number) =>
  `<animateTransform attributeName="transform" type="${type}" from="${from}" to="${to}" dur="${seconds}s" repeatCount="indefinite"/>`;

/** The short tags of the machines' screens, each written as the elements of the engine that do its job. */
export const tags: Record<string, (tag: Tag, machine: Machine) => string> = {
  number,
  state: tag => state(tag),
  words: tag => {
    const font = { fontStyle: `bold ${tag.size ?? 15}px Arial`, fontSize: `${tag.size ?? 15}px`, color: ink, textAlign: 'left' };
    const model = { category: 'Character', version: 5, size: { width: 300, height: 32 }, ...read(tag.of), accessPermission: 4 };
    return element(tag, { ...model, label: { font } });
  },
  /** A vessel's glass, red beyond its ends. */
  level: ({ width = 0, height = 0, from, to, color = '#5fb0f7', ...tag }) => {
    const bar = { min: 0, max: 100, direction: 0, barColor: color, backgroundColor: '#f4f8fc' };
    const limits = { useAlarmLimit: true, lowerLimit: from, upperLimit: to, lowerLimitColor: '#e2554f', upperLimitColor: '#e2554f' };
    const model = { category: 'BarGraph', version: 2, ...read(tag.of), ...bar, ...limits };
    const text = `<text id="text" x="${width / 2 - 18}" y="${height / 2 + 6}"/>`;
    const font = { fontSize: '17px', color: ink, isBold: true };
    return element(tag, { ...model, percentageFont: font }, `<path d="M0 0H${width}V${height}H0z" fill="#f4f8fc"/><rect/>${text}`);
  },
  /** A gauge, whose hand makes three quarters of a turn. */
  dial: ({ x = 0, y = 0, of, from, to }) => {
    const scale = { isProportion: true, minProportionScale: from, maxProportionScale: to };
    const rotation = { ...named(of), ...scale, rotationDirection: 0, minAngle: -135, maxAngle: 135 };
    const location = { x: x - 30, y: y - 30 };
    const model = { category: 'Rectangle', version: 3, location, size: { width: 60, height: 60 }, fixedPositionType: 4 };
    const hand = element(location, { ...model, dynamicSetting: { isRotation: true, rotation } }, '<use href="#hand"/>');
    return `<use href="#dial" x="${x}" y="${y}"/>${hand}`;
  },
  /** Flows while its condition holds, from the beginning of its way to the end. */
  pipe: ({ d, holds = 'water', width = 14, when, ...tag }) => {
    const [backGroundColor, blockColor] = contents[holds];
    const flow = { flowDirection: 0, isFlow: true, controlItems: [condition(when)] };
    const wall = { pipeDiameter: width, pipeWallSize: 2, pipeWallColor: '#66798f', blockWidth: 6 };
    const way = `<path d="${d}" fill="none" stroke-linejoin="round"/>`;
    return element(tag, { category: 'Pipe', version: 2, ...flow, ...wall, backGroundColor, blockColor }, way + way + way);
  },

  /** Turns about its middle while its condition holds. */
  turning: ({ x = 0, y = 0, use, when, seconds = 1 }) => {
    const part = `<use href="#${use}"/>`;
    const turn = `<g>${part}${motion('rotate', '0', '360', seconds)}</g>`;
    return `<g transform="translate(${x},${y})">${part}<g when="${when}">${turn}</g></g>`;
  },
  /** Moves on while its condition holds, by as much as its parts lie apart. */
  moving: ({ use, when, by = '', seconds = 1 }) => {
    const part = `<use href="#${use}"/>`;
    return `<g when="!${when}">${part}</g><g when="${when}"><g>${part}${motion('translate', '0 0', by, seconds)}</g></g>`;
  },

  /** What is wrong, as the machine's limits have it. */
  alarms: ({ x = 16, y = 316, width = 358 }, { limits = [] }) =>
    limits
      .map(({ name, variableName, above, below }) => {
        const ground = `<rect width="${width}" height="34" rx="10" fill="${red}"/><use href="#warning"/>`;
        const text = `<text x="44" y="23" font-size="16" font-weight="bold" fill="#fff">${name}</text>`;
        const limit = above === undefined ? `below ${below}` : `above ${above}`;
        return `<g when="${variableName} ${limit}"><g transform="translate(${x},${y})">${ground}${text}</g></g>`;
      })
      .join(''),
  /** A number to write, by its keys or typed. */
  setpoint: ({ x = 16, y = 362, width = 358, height = 80, name, of, from, to, step }, machine) => {
    const row = y + height - 64;
    const change = { ...named(of), operand: step, dataType: 2 };
    const limits = { numericalLowerLimit: from, numericalUpperLimit: to, accessPermission: 6, operationDescription: name, ...guarded };
    return [
      card({ x, y, width, height, name }),
      number({ x: x + 14, y: row + 14, width: width - 140, size: 28, color: blue, of }, machine, limits),
      key({ x: x + width - 122, y: row }, 'less', { ...change, operation: 1, minValue: from }),
      key({ x: x + width - 62, y: row }, 'more', { ...change, operation: 0, maxValue: to }),
    ].join('');
  },
  toggle: ({ x = 16, y = 454, height = 60, of, ...words }) => {
    const place = `x="${x + 113}" y="${y + height / 2 - 14}"`;
    const switching = { useSwitch: true, switchSettings: { type: 0, settings: { ...named(of), operation: 2 } }, ...guarded };
    const asking = { useSecurity: true, operationDescription: words.name };
    return [
      card({ x, y, height }),
      `<use href="#off" ${place}/><g when="${of}"><use href="#on" ${place}/></g>`,
      state({ x: x + 14, y, width: 159, height, of, ...words }, 'left', { ...switching, ...asking }),
    ].join('');
  },
  value: ({ x = 16, y = 526, name, of }, machine) => card({ x, y, name }) + number({ x: x + 14, y: y + 34, of }, machine),
  curves: ({ x = 16, y = 618, width = 358, height = 244, name, of = '', from, to }) => {
    const colours = { axisColor: '#a9b6c5', xAxisTickColor: '#e3e9f1', yAxisTickColor: '#e3e9f1' };
    const range = { yAxisRangeType: to === undefined ? 0 : 1, yAxisMin: from, yAxisMax: to };
    const axis = { showAxis: true, axisSetting: { ...range, ...colours, showAxisLabel: true, axisLabelFont: { fontSize: '12px' } } };
    const size = { width: width - 16, height: height - 42 };
    const displaySetting = { displayTimePeriod: 6, refreshInterval: 30, size, curveType: 0, ...axis };
    const channels = of.split(' ').map((name, index) => ({ name, connectorColor: [blue, '#d9622b'][index] }));
    const model = { category: 'HistoricalCurve', displaySetting, dataSetting: { dataSourceCode: '1', dataName: 'H1', channels } };
    return card({ x, y, width, height, name }) + element({ x: x + 8, y: y + 34 }, model);
  },
  /** Opens a view, or closes the pop-up that it stands in. */
  button: ({ x = 16, y = 874, width = 173, height = 56, name, opens }) => {
    const action = opens ? { operationType: 1, viewIndex: opens } : { operationType: 2 };
    const font = { fontStyle: `bold ${width < 100 ? 15 : 17}px Arial` };
    const model = { category: 'ViewOperation', version: 5, size: { width, height }, ...action, label: { font } };
    const text = `<text x="${width / 2}" y="${height / 2 + 6}" text-anchor="middle" fill="${ink}">${name}</text>`;
    return element({ x, y }, model, `<rect width="${width}" height="${height}" rx="14" fill="#dce7f4"/>${text}`);
  },
};
