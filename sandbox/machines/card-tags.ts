/*
 * Turns short tags into SVG for the cards below a drawing, with the models of the screen elements
 * embedded in it. Each entry takes a tag's attributes, fills in a default place and size, and
 * returns a string; some also read the machine, such as its limits. The parts are joined in
 * painting order, so the card's ground has to come before what stands on it. Controls that write a
 * value carry the shared guard settings.
 */
import { number, state } from './drawing-tags';
import { blue, element, ink, named, type Tag, type Tags } from './tag';

/** Of what only those may press who may operate machines. */
const guarded = { isAwaysEnable: false, isEnablePermission: true, enablePermissionCodes: ['operate'] };

const card = ({ x = 0, y = 0, width = 173, height = 80, name = '' }: Tag) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="14" fill="#f1f5f9"/><text class="label" x="${x + 14}" y="${y + 26}">${name}</text>`;

/** A round key that makes a number larger or smaller. */
function key(place: Tag, look: string, operation: object) {
  // Both states have an empty caption; the look of the key comes from the symbol that is drawn
  // before the element.
  const states = [0, 1].map(id => ({ id, text: { content: '' } }));
  const model = { category: 'SwitchIndicatorLight', version: 5, size: { width: 48, height: 48 }, states, useSwitch: true, ...guarded };
  return `<use href="#${look}" x="${place.x}" y="${place.y}"/>${element(place, { ...model, switchSettings: { type: 1, settings: operation } })}`;
}

/** The cards below a drawing. On a screen for phones each kind knows its place; the right one of two says its `x`. */
export const cardTags: Tags = {
  /** What is wrong, as the machine's limits have it. */
  alarms: ({ x = 16, y = 316, width = 358 }, { limits = [] }) =>
    limits
      .map(({ name, variableName, above, below }) => {
        const ground = `<rect width="${width}" height="34" rx="10" fill="#c92a2a"/><use href="#warning"/>`;
        const text = `<text x="44" y="23" font-size="16" font-weight="bold" fill="#fff">${name}</text>`;
        // Tested against undefined, so that a limit above 0 still counts as one. The boiler's
        // water limit becomes "below 40", and with its variable name the condition reads "level
        // below 40".
        const limit = above === undefined ? `below ${below}` : `above ${above}`;
        // All banners share one place. When several conditions hold, the one later in the
        // machine's list covers the earlier ones.
        return `<g when="${variableName} ${limit}"><g transform="translate(${x},${y})">${ground}${text}</g></g>`;
      })
      .join(''),
  /** A number to write, by its keys or typed. */
  setpoint: ({ x = 16, y = 362, width = 358, height = 80, name, of, from, to, step }, machine) => {
    // Places the keys by the card's lower edge: with the defaults the row is at 362 + 80 - 64 =
    // 378, and a key of 48 ends 16 above the edge. Across, the keys start at 252 and 312, and the
    // number ends at 248, just before the first.
    const row = y + height - 64;
    // Both keys share the target and the step; they differ in the operation and in the bound that
    // each must not pass.
    const change = { ...named(of), operand: step, dataType: 2 };
    // The same bounds again for a typed number, since the keys' own bounds apply to the keys
    // alone.
    const limits = { numericalLowerLimit: from, numericalUpperLimit: to, accessPermission: 6, operationDescription: name, ...guarded };
    return [
      card({ x, y, width, height, name }),
      number({ x: x + 14, y: row + 14, width: width - 140, size: 28, color: blue, of }, machine, limits),
      key({ x: x + width - 122, y: row }, 'less', { ...change, operation: 1, minValue: from }),
      key({ x: x + width - 62, y: row }, 'more', { ...change, operation: 0, maxValue: to }),
    ].join('');
  },
  toggle: ({ x = 16, y = 454, height = 60, of, ...words }) => {
    // The symbols for off and on share this place, so the second covers the first while the
    // variable is set. With the defaults it is x 127 and y 454 + 30 - 14 = 470.
    const place = `x="${x + 111}" y="${y + height / 2 - 14}"`;
    const switching = { useSwitch: true, switchSettings: { type: 0, settings: { ...named(of), operation: 2 } }, ...guarded };
    const asking = { useSecurity: true, operationDescription: words.name };
    return [
      card({ x, y, height }),
      `<use href="#off" ${place}/><g when="${of}"><use href="#on" ${place}/></g>`,
      state({ x: x + 14, y: y + 4, width: 145, height: height - 8, of, ...words }, 'left', { ...switching, ...asking }),
    ].join('');
  },
  value: ({ x = 16, y = 526, name, of }, machine) => card({ x, y, name }) + number({ x: x + 14, y: y + 34, width: 145, of }, machine),
  curves: ({ x = 16, y = 618, width = 358, height = 244, name, of = '', from, to }) => {
    const colours = { axisColor: '#a9b6c5', xAxisTickColor: '#e3e9f1', yAxisTickColor: '#e3e9f1' };
    // Without an upper end the range type is 0; giving `to` switches to type 1 with `from` and
    // `to` as the ends of the axis.
    const range = { yAxisRangeType: to === undefined ? 0 : 1, yAxisMin: from, yAxisMax: to };
    const axis = { showAxis: true, axisSetting: { ...range, ...colours, showAxisLabel: true, axisLabelFont: { fontSize: '12px' } } };
    // Leaves 8 at either side and, below the heading of 34, another 8 at the bottom: a card of 358
    // by 244 holds curves of 342 by 202.
    const size = { width: width - 16, height: height - 42 };
    const displaySetting = { displayTimePeriod: 6, refreshInterval: 30, size, curveType: 0, ...axis };
    // Names are separated by a comma and one space, as in "pressure, temperature". There are two
    // colours, so a third name would get none.
    const channels = of.split(', ').map((name, index) => ({ name, connectorColor: [blue, '#d9622b'][index] }));
    const model = { category: 'HistoricalCurve', displaySetting, dataSetting: { dataSourceCode: '1', dataName: 'H1', channels } };
    return card({ x, y, width, height, name }) + element({ x: x + 8, y: y + 34 }, model);
  },
  /** Opens a view, or closes the pop-up that it stands in. */
  button: ({ x = 16, y = 874, width = 173, height = 56, name, opens }) => {
    // Any view index given must be other than 0, because 0 counts as absent here and would close
    // the pop-up.
    const action = opens ? { operationType: 1, viewIndex: opens } : { operationType: 2 };
    const font = { fontStyle: `bold ${width < 100 ? 15 : 17}px Arial` };
    const model = { category: 'ViewOperation', version: 5, size: { width, height }, ...action, label: { font } };
    const text = `<text x="${width / 2}" y="${height / 2 + 6}" text-anchor="middle" fill="${ink}">${name}</text>`;
    return element({ x, y }, model, `<rect width="${width}" height="${height}" rx="14" fill="#dce7f4"/>${text}`);
  },
};
