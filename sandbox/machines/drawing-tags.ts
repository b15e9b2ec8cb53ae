/*
 * Turns the short tags of a drawing into SVG text that carries the engine's settings as JSON.
 * publish looks a tag up by its name and hands over its attributes and the machine; what comes
 * back takes the tag's place. Parts with settings of their own go through element, while turning
 * and moving leave plain "when" attributes in their text. publish must therefore expand the tags
 * first and the conditions after.
 */
import type { Machine } from '../data/life';
import { condition, element, ink, named, read, type Tag, type Tags } from './tag';

/** The colours of a pipe's channel and of the blocks that flow through it. */
const contents = {
  steam: ['#f4f7fa', '#a9bbcf'],
  water: ['#e3f0fd', '#3695ff'],
  warm: ['#fdeae0', '#ee7a3b'],
  air: ['#eef4f8', '#8fb4d6'],
  brine: ['#eefaf3', '#4fb27c'],
};

export function number(tag: Tag, { variables }: Machine, more = {}) {
  const { width = 150, size = 26, color = ink, align = 'left', of } = tag;
  // Unit and digits come from the machine's own variable. An unknown name leaves one digit and no
  // unit, as JSON.stringify drops undefined.
  const { unit, digits = 1 } = variables.find(({ name }) => name === of) ?? {};
  const font = { font: `bold ${size}px Arial`, fontSize: `${size}px`, stroke: color, textAlign: align };
  const value = { ...read(of), dataType: 2, enableDataParsed: true, fractionDigits: digits, unit, accessPermission: 4 };
  return element(tag, { category: 'NumericalDisplay', version: 6, size: { width, height: size + 16 }, ...font, ...value, ...more });
}

/** The words for how a switch stands. */
export function state(tag: Tag, align = 'right', more = {}) {
  const { width = 140, height = 36, of, off, on } = tag;
  // The index is both id and logic, so the order counts: off answers to 0, on to 1.
  const states = [off, on].map((content, id) => ({
    id,
    condition: { logic: id },
    text: { content, font: { fontFamily: 'Arial', fontSize: 17, color: ink, isBold: true, textAlign: align } },
  }));
  const light = { useIndicatorLight: true, indicatorLightSettings: { type: 0, settings: named(of) } };
  return element(tag, { category: 'SwitchIndicatorLight', version: 5, size: { width, height }, states, ...light, ...more });
}

const motion = (type: string, from: string, to: string, seconds: number) =>
  `<animateTransform attributeName="transform" type="${type}" from="${from}" to="${to}" dur="${seconds}s" repeatCount="indefinite"/>`;

/** What lives in a machine's drawing. */
export const drawingTags: Tags = {
  number,
  // Wrapped because tags are called with the machine second, which state would take for its align;
  // number expects the machine there.
  state: tag => state(tag),
  words: tag => {
    const font = { fontStyle: `bold ${tag.size ?? 15}px Arial`, fontSize: `${tag.size ?? 15}px`, color: ink, textAlign: 'left' };
    const model = { category: 'Character', version: 5, size: { width: 300, height: 32 }, ...read(tag.of), accessPermission: 4 };
    return element(tag, { ...model, label: { font } });
  },
  /** A vessel's glass, red beyond its ends. */
  level: ({ width = 0, height = 0, from, to, color = '#5fb0f7', ...tag }) => {
    // The bar runs from 0 to 100 whatever the tag says; from and to only set where it turns red.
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
    // Centres the 60 wide box on the dial: x 100 gives 70, so it reaches to 130. The hand is drawn
    // from the box's corner, but the dial from its middle.
    const location = { x: x - 30, y: y - 30 };
    const model = { category: 'Rectangle', version: 3, location, size: { width: 60, height: 60 }, fixedPositionType: 4 };
    const hand = element(location, { ...model, dynamicSetting: { isRotation: true, rotation } }, '<use href="#hand"/>');
    return `<use href="#dial" x="${x}" y="${y}"/>${hand}`;
  },
  /** Flows while its condition holds, from the beginning of its way to the end. */
  pipe: ({ d, holds = 'water', width = 14, when, ...tag }) => {
    // A tag's text isn't type-checked, so a word that contents lacks throws here.
    const [backGroundColor, blockColor] = contents[holds];
    const flow = { flowDirection: 0, isFlow: true, controlItems: [condition(when)] };
    const wall = { pipeDiameter: width, pipeWallSize: 2, pipeWallColor: '#66798f', blockWidth: 6 };
    const way = `<path d="${d}" fill="none" stroke-linejoin="round"/>`;
    return element(tag, { category: 'Pipe', version: 2, ...flow, ...wall, backGroundColor, blockColor }, way + way + way);
  },

  /** Turns about its middle while its condition holds. */
  turning: ({ x = 0, y = 0, use, when, seconds = 1 }) => {
    const part = `<use href="#${use}"/>`;
    // The animation replaces the transform of its parent, so it needs a group of its own within
    // the translated one. It turns about that group's origin, where the part's middle must lie.
    const turn = `<g>${part}${motion('rotate', '0', '360', seconds)}</g>`;
    return `<g transform="translate(${x},${y})">${part}<g when="${when}">${turn}</g></g>`;
  },
  /** Moves on while its condition holds, by as much as its parts lie apart. */
  moving: ({ use, when, by = '', seconds = 1 }) => {
    const part = `<use href="#${use}"/>`;
    // Two copies take turns: with when="running", the still one shows at 0 and the moving one at
    // 1. Each round jumps back to 0 0, which goes unseen only if "by" equals the spacing of the
    // parts.
    return `<g when="!${when}">${part}</g><g when="${when}"><g>${part}${motion('translate', '0 0', by, seconds)}</g></g>`;
  },
};
