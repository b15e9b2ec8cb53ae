/*
 * Builds the HTML table for one page of alarms: a header row, then exactly `pageSize` body rows,
 * blank where the alarms run out. `createAlarmTable` sets colours and fonts on the header row and
 * on the body, and passes each row's contents to `addCells`, which sizes the cells and draws the
 * split lines. Texts become height-limited blocks through `createText`, while the level arrives as
 * a finished element from `createBadge`. No state is kept between calls, so other alarms need a
 * new table.
 */
import { DateTime } from 'luxon';
import { AlarmRow } from '../../config/alarm';
import { undoEnlargement } from '../shared/letters';
import { TextFont, toLength } from '../shared/text-block';

export interface AlarmTableModel {
  size?: { width: number; height: number };
  /** The heights of the header and of each row. */
  heights?: number[];
  widths?: number[];
  columLabels?: string[];
  /** What the levels from 0 to 3 are called. */
  levelText?: string[];
  generalSetting?: {
    pageSize?: number;
    stroke?: string;
    headerFillColor?: string;
    headerFont?: TextFont;
    tableFillColor?: string;
    fontStyle?: string;
    fontSize?: TextFont['fontSize'];
    fontColor?: string;
    textAlign?: string;
    isUnderline?: boolean;
    splitLine?: string;
    isHiddenColumnSplitLine?: boolean;
  };
}

const levelColours = ['#3695FF', '#FFE900', '#FFA800', '#E84F4F'];

/**
 * Must match the badge's place in the contents of a body row, as `createBadge` takes its minimum
 * width from this column.
 */
const levelColumn = 2;

/** A table of as many rows as a page has, filled with the alarms of one. */
export function createAlarmTable(model: AlarmTableModel, height: number, pageSize: number, alarms: AlarmRow[]): HTMLTableElement {
  const { heights = [], columLabels = [], generalSetting: setting = {} } = model;
  const { headerFont = {} } = setting;
  const table = document.createElement('table');
  // Assigning `cssText` replaces the whole inline style, so it has to come before the single
  // properties, here and in the functions below.
  table.style.cssText = `box-sizing: border-box; width: 100%; height: ${height}px; border: 2px solid; table-layout: fixed; border-spacing: 0`;
  table.style.borderColor = setting.stroke ?? '';

  const header = table.createTHead().insertRow();
  header.style.backgroundColor = setting.headerFillColor ?? '';
  header.style.color = headerFont.color ?? '';
  // The font shorthand is only valid in this order: style and weight, then size, then family.
  header.style.font = `${headerFont.isItalic ? 'italic ' : ''}${headerFont.isBold ? 'bold ' : ''}${toLength(headerFont.fontSize)} ${headerFont.fontFamily ?? 'sans-serif'}`;
  undoEnlargement(header.style);
  header.style.textAlign = headerFont.textAlign ?? '';
  // Body rows have four cells, so further labels are dropped.
  addCells(header, model, heights[0], headerFont, columLabels.slice(0, 4));

  const body = table.createTBody();
  body.style.backgroundColor = setting.tableFillColor ?? '';
  body.style.color = setting.fontColor ?? '';
  body.style.font = setting.fontStyle ?? '';
  undoEnlargement(body.style);
  body.style.textAlign = setting.textAlign ?? '';
  for (let index = 0; index < pageSize; index++) {
    // `heights[0]` belongs to the header, so the first alarm takes `heights[1]`.
    const rowHeight = heights[index + 1];
    // Past the last alarm all four fields are undefined, which gives empty texts and a badge
    // without colour.
    const { name, message, alarmLevel, triggeredTime } = alarms[index] ?? {};
    const badge = createBadge(model, rowHeight, alarmLevel);
    addCells(body.insertRow(), model, rowHeight, setting, [name, message, badge, formatTime(triggeredTime)]);
  }
  return table;
}

function addCells(
  row: HTMLTableRowElement,
  { size, widths = [], generalSetting = {} }: AlarmTableModel,
  height = 0,
  { fontSize = '', isUnderline }: TextFont,
  contents: (string | HTMLElement | undefined)[],
): void {
  const line = generalSetting.isHiddenColumnSplitLine ? '0' : '1px solid';
  // Works because `insertRow` has already put the row into its section.
  const isHeader = row.parentElement?.localName === 'thead';
  contents.forEach((content, index) => {
    const cell = row.insertCell();
    cell.style.cssText = `box-sizing: border-box; height: ${height}px; padding: 0; vertical-align: middle`;
    // Model widths become shares of the table: 150 of 600 gives 25%. The fallback of 1 avoids a
    // division by zero.
    cell.style.width = `${((widths[index] ?? 0) / (size?.width || 1)) * 100}%`;
    cell.style.borderLeft = index ? line : '0';
    cell.style.borderTop = isHeader ? '0' : line;
    // Must follow the two border shorthands, which reset the colour.
    cell.style.borderColor = generalSetting.splitLine ?? '';
    cell.append(content instanceof HTMLElement ? content : createText(content, height, parseInt(String(fontSize), 10), isUnderline));
  });
}

/** A row keeps its height, however long its texts are: they show as many whole lines as fit, or two close together. */
function createText(content = '', height: number, fontSize: number, isUnderline?: boolean): HTMLElement {
  // With a height of 30 and a font of 14, one line fits at 1.2 spacing, but two fit closely, since
  // 29 / 14 is above 2; the result is 2. An unreadable font size gives NaN, which falls back to
  // one line.
  const lines = Math.max(Math.floor(height / (fontSize * 1.2)), Math.min(Math.floor((height - 1) / fontSize), 2)) || 1;
  const text = document.createElement('div');
  text.style.cssText = `display: -webkit-box; -webkit-box-orient: vertical; -webkit-line-clamp: ${lines}; overflow: hidden`;
  // In that example the spacing is 29 / 2 / 14, about 1.04, so both lines fit with one pixel to
  // spare.
  if (lines > 1) text.style.lineHeight = String(Math.min(1.2, (height - 1) / lines / fontSize));
  // Broken at a blank, a single line would end there.
  else text.style.wordBreak = 'break-all';
  // Letters reach a little out of lines that stand close.
  text.style.padding = '1px 4px';
  // Cancels the vertical padding, so the room for the letters adds nothing to the row's height.
  text.style.margin = '-1px 0';
  text.style.overflowWrap = 'anywhere';
  if (isUnderline) text.style.textDecoration = 'underline';
  text.textContent = content;
  // The tooltip gives the full text even where lines are cut off.
  text.title = text.textContent;
  return text;
}

/** The level's name on its colour; an empty row keeps the place free. */
function createBadge(
  { widths = [], levelText = [], generalSetting = {} }: AlarmTableModel,
  rowHeight = Infinity,
  level: number | undefined,
): HTMLElement {
  const { fontSize = '', textAlign, isUnderline } = generalSetting;
  const size = parseInt(String(fontSize), 10) || 0;
  // A font of 14 gives 29 pixels, but a row of 25 limits the badge to 25. A row without a height
  // sets no limit.
  const height = Math.min(size + 15, rowHeight);
  // `text-align` doesn't move a block, so the automatic margins place the badge; anything but left
  // or right centres it.
  const margins = { left: '0 auto 0 0', right: '0 0 0 auto' }[textAlign ?? ''] ?? '0 auto';
  const badge = document.createElement('div');
  badge.style.cssText = `box-sizing: border-box; width: fit-content; max-width: 100%; min-width: ${Math.max((widths[levelColumn] ?? 0) - 30, 0)}px; height: ${height}px; margin: ${margins}; padding: 0 4px; border-radius: 5px`;
  badge.style.whiteSpace = 'nowrap';
  badge.style.overflow = 'hidden';
  badge.style.textOverflow = 'ellipsis';
  // A line as high as the badge centres the text vertically. Given as a ratio, it follows the font
  // size actually in effect.
  badge.style.lineHeight = size ? String(height / size) : `${height}px`;
  badge.style.textAlign = 'center';
  badge.style.color = '#ffffff';
  if (isUnderline) badge.style.textDecoration = 'underline';
  // The size is already set here, so an empty row's badge takes up the same height.
  if (level === undefined) return badge;
  badge.style.backgroundColor = levelColours[level] ?? '';
  badge.textContent = levelText[level] ?? '';
  return badge;
}

/** In the phone's own time. */
function formatTime(time?: DateTime): string {
  return time?.isValid ? time.setZone('system').toFormat('yyyy-MM-dd HH:mm:ss') : '';
}
