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
  /** The variable that it shows or writes; curves can have two: "pressure, water flow". */
  of?: string;
  /** The ends of a scale, or of what may be written. */
  from?: number;
  to?: number;
  /** By how much a key changes a number. */
  step?: number;
  /** The words for the two states of a switch. */
  off?: string;
  on?: string;
  /** The condition under which it moves: "pump", "!pump", "pressure above 12" or "pressure below 6". */
  when?: string;
  /** What moves, by its name in the drawing, how far, and in how many seconds. */
  use?: string;
  by?: string;
  seconds?: number;
  /** The way of a pipe, and what it holds. */
  d?: string;
  holds?: 'steam' | 'water' | 'warm' | 'air' | 'brine';
  /** The place of the view that a button opens. */
  opens?: number;
}

/** Each tag written as the elements of the engine that do its job. */
export type Tags = Record<string, (tag: Tag, machine: Machine) => string>;

export const ink = '#152642';
export const blue = '#1d6fcc';

/** How the engine's settings name a variable that they watch or write, and one whose value they show. */
export const named = (variableName?: string) => ({ variableName, variableVersion: 1 });
export const read = (name?: string) => ({ readVariable: { name, variableVersion: 1 } });

/** A condition as the engine has it: on a switch, or on a number. */
export function condition(text = '') {
  const [, not, name, relation, limit] = /^(!?)(.*?)(?: (above|below) (\S+))?$/.exec(text)!;
  const variable = named(name);
  if (!relation) return { index: 0, conditionType: 0, relationType: 0, condition: { ...variable, bitConditionLogic: not ? 0 : 1 } };
  const baseVariableValue = { valueType: 0, constValue: Number(limit), operator: relation === 'above' ? 2 : 3 };
  return { index: 0, conditionType: 1, relationType: 0, condition: { ...variable, relationType: 0, baseVariableValue } };
}

const settings = (model: object) => `data-model='${JSON.stringify(model).replaceAll("'", '&#39;')}'`;

/** What a part needs to be there only under a condition. */
export const shownWhen = (text: string) =>
  settings({ category: 'Rectangle', version: 3, isAwaysDisplay: false, isDisplayControl: true, conditionItems: [condition(text)] });

export const element = ({ x = 0, y = 0 }: Tag, model: object, inner = '') =>
  `<g transform="translate(${x},${y})" ${settings(model)}>${inner}</g>`;
