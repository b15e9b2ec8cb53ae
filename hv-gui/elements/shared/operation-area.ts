import { LocalizationTexts } from '../../localization';
import { undoEnlargement } from './letters';
import { createSvg } from './svg';
import { timePeriods } from './time-periods';

interface PeriodChoice {
  texts: LocalizationTexts;
  chosenKey?: number;
  choose: (key: number) => void;
  marginLeft: number;
  /** In pixels, as long as the choice then fits beside the buttons. */
  fontSize: number;
  /** The colour of the entries, which browsers show apart from the field. */
  entryFill?: string;
}

interface PageButton {
  picture: string;
  load: () => void;
}

interface OperationAreaOptions {
  top: number;
  width: number;
  height: number;
  fill?: string;
  /** Left out where there is no period to choose. */
  period?: PeriodChoice;
  buttons: PageButton[];
  buttonSize: { width: number; height: number; margin: number };
}

/** What a selector needs beside its text, the arrow most of all. */
const selectorFrame = 26;

/** Where the words don't fit in letters of this size, they are cut. */
const smallestSize = 10;

/** The row under a chart or a table, in which the user chooses the period and turns the pages. */
export function createOperationArea({ top, width, height, fill, period, buttons, buttonSize }: OperationAreaOptions): SVGGElement {
  const box = document.createElement('div');
  box.style.cssText = `display: flex; justify-content: flex-end; height: ${height - 4}px; margin-top: 4px; overflow: hidden`;
  const room = width - buttons.length * (buttonSize.width + buttonSize.margin);
  if (period) box.append(createPeriodSelector(period, room, fill));
  box.append(...buttons.map(button => createPageButton(button, buttonSize, fill)));
  (box.lastElementChild as HTMLElement).style.marginRight = '0';

  const block = createSvg('foreignObject', { width, height, fill: 'none' });
  block.append(box);
  const group = createSvg('g', { transform: `translate(0,${top})` });
  group.append(block);
  return group;
}

function createPeriodSelector(choice: PeriodChoice, room: number, fill = 'inherit') {
  const { texts, chosenKey, choose, entryFill } = choice;
  const selector = document.createElement('select');
  const longest = Math.max(...timePeriods.map(({ text }) => estimateWidth(texts[text])));
  const fontSize = Math.min(choice.fontSize, Math.max((room - selectorFrame) / longest, smallestSize));
  const marginLeft = Math.max(0, Math.min(choice.marginLeft, room - selectorFrame - fontSize * longest));
  selector.style.cssText = `min-width: 0; text-overflow: ellipsis; margin: 0 auto 0 ${marginLeft}px; font-size: ${fontSize}px`;
  undoEnlargement(selector.style);
  selector.style.backgroundColor = fill;
  selector.style.border = '1px solid #a9b6c5';
  selector.style.borderRadius = '6px';
  // By themselves iPhones write it in blue.
  selector.style.color = 'inherit';
  for (const { key, text } of timePeriods) {
    const entry = new Option(texts[text], String(key), key === chosenKey, key === chosenKey);
    if (entryFill) entry.style.backgroundColor = entryFill;
    selector.add(entry);
  }
  // Without a known period none is chosen.
  if (!timePeriods.some(({ key }) => key === chosenKey)) selector.selectedIndex = -1;
  selector.addEventListener('change', () => choose(Number(selector.value)));
  return selector;
}

/** In font sizes, about: a Chinese character takes a whole one. */
function estimateWidth(text: string): number {
  return [...text].reduce((width, character) => width + (character > '\u2e80' ? 1 : 0.55), 0);
}

function createPageButton({ picture, load }: PageButton, { width, height, margin }: OperationAreaOptions['buttonSize'], fill = 'inherit') {
  const button = document.createElement('button');
  button.type = 'button';
  button.style.cssText = `flex: none; width: ${width}px; height: ${height}px; margin: 0 ${margin}px 0 0; padding: 0; border: 0`;
  button.style.background = `center / cover no-repeat url("${picture}")`;
  button.style.backgroundColor = fill;
  button.addEventListener('click', load);
  return button;
}
