import { LocalizationTexts } from '../../localization';
import { State } from '../../model/state';
import { createSvg } from './svg';

interface StateTip {
  picture: string;
  colour: string;
  text: string;
}

interface TipStyle {
  picture: string;
  title: keyof LocalizationTexts;
  colour: string;
}

/** Any other state but `Normal`, which shows nothing, looks as if it were loading. */
const loading: TipStyle = { picture: 'assets/img/loading.svg', title: 'loading', colour: '#226abc' };

const tips: Partial<Record<State, TipStyle>> = {
  [State.Offline]: { picture: 'assets/img/offline.svg', title: 'offline', colour: '#999999' },
  [State.Unbind]: { picture: 'assets/img/unbind.svg', title: 'unbind', colour: '#586e7c' },
  [State.Abnormal]: { picture: 'assets/img/abnormal.svg', title: 'abnormal', colour: '#f6a520' },
  [State.Disable]: { picture: 'assets/img/disabled.svg', title: 'disable', colour: '#ff4444' },
};

/** The tip of a state, with a text of its own or the one that the engine has for it. */
export function getStateTip(state: State, texts: LocalizationTexts, text?: string): StateTip | undefined {
  if (state === State.Normal) return undefined;
  const { picture, colour, title } = tips[state] ?? loading;
  return { picture, colour, text: text || texts[title] };
}

/** The frame that carries the tip about an element's state. Being as large as the element, it also catches what is meant for it. */
export function createStateFrame(attributes: Record<string, string | number | undefined>): SVGRectElement {
  return createSvg('rect', { id: 'StateFrame', fill: 'transparent', ...attributes });
}

/** Marks an element's state frame with a tip, or takes the last one away. Without a frame nothing shows. */
export function showStateTip(element: Element, tip?: StateTip): void {
  const frame = findStateFrame(element);
  if (!frame) return;
  frame.removeAttribute('stroke');
  findById(element, 'image', 'StateImage')?.remove();
  if (!tip) return;

  frame.setAttribute('stroke', tip.colour);
  frame.setAttribute('stroke-opacity', '0.5');
  const x = Number(frame.getAttribute('width')) - 20 + Number(frame.getAttribute('x'));
  const image = createSvg('image', { href: tip.picture, id: 'StateImage', x, y: 0, height: '20px', width: '20px' });
  const title = createSvg('title');
  title.textContent = tip.text;
  image.append(title);
  element.append(image);
}

export function findStateFrame(element: Element): SVGRectElement | undefined {
  return findById(element, 'rect', 'StateFrame');
}

/** All elements of a screen use the same ids. By a selector the browser would look through all of them each time. */
function findById<K extends 'rect' | 'image'>(element: Element, name: K, id: string): SVGElementTagNameMap[K] | undefined {
  return [...element.getElementsByTagName(name)].find(node => node.id === id);
}
