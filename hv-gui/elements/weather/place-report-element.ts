/*
 * Fetches a report at set-up and again each hour, and shows either a filled card or a notice. Each
 * refresh drops the running request, empties the element and asks anew; the answer passes through
 * fillIn and createCard to showCard, which keeps the result and has it painted. Subclasses supply
 * the fetching, the card's size and contents, and the texts of three notices, while the notice for
 * a failed load is the same for all.
 */
import { defer, Subscription } from 'rxjs';
import { LocalizationTexts } from '../../localization';
import { ConditionalDisplayElement, ConditionalDisplayModel } from '../base/conditional-display-element';
import { cutText } from '../shared/letters';
import { untilHad } from '../shared/load-failure';
import { createSvg } from '../shared/svg';
import { cloudWithSun } from './icons';

interface PlaceReportModel extends ConditionalDisplayModel {
  fill?: string;
  stroke?: string;
}

interface PlaceReport {
  supported?: boolean;
  gettingAddress?: boolean;
  hasAddress?: boolean;
}

interface CardText {
  x: number;
  y: number;
  content?: unknown;
  size?: number;
  isCentred?: boolean;
  /** What doesn't fit gives way to dots. */
  room?: number;
  opacity?: number;
}

const hour = 3_600_000;

/** The width on which a notice is centred, whatever its card's. */
const noticeWidth = 268;

/** A card about the place where the device stands, or a notice why there is none. */
export abstract class PlaceReportElement<T extends PlaceReport> extends ConditionalDisplayElement<PlaceReportModel> {
  protected abstract readonly cardSize: { width: number; height: number };
  protected abstract readonly notices: Record<'notSupported' | 'gettingAddress' | 'noAddress', keyof LocalizationTexts>;
  private timer?: ReturnType<typeof setInterval>;
  private request?: Subscription;
  private card?: SVGSVGElement;

  /**
   * A null answer counts as not supported.
   */
  protected abstract fetch(): Promise<T | null>;
  /**
   * Gets a card that already holds its background, and is called only for a supported report with
   * an address. It may throw: fillIn then shows a notice instead of the half-filled card.
   */
  protected abstract fillCard(card: SVGSVGElement, report: T): void;

  override setUp(): void {
    super.setUp();
    this.refresh();
    this.timer = setInterval(() => this.refresh(), hour);
  }

  override dispose(): void {
    super.dispose();
    clearInterval(this.timer);
  }

  protected get fontColour(): string {
    // An empty stroke falls back to white as well, which ?? would let through.
    return this.model.stroke || '#FFFFFF';
  }

  /**
   * Null or undefined content gives an empty text, while 0 is shown as "0". Without a given room
   * the limit is infinite.
   */
  protected createText({ x, y, content, size = 12, isCentred, room = Infinity, opacity }: CardText): SVGTextElement {
    const font = { 'font-size': size, 'font-family': 'sans-serif', 'text-anchor': isCentred ? 'middle' : undefined };
    const text = createSvg('text', { x, y, opacity, fill: this.fontColour, ...font });
    text.textContent = cutText(String(content ?? ''), room, size);
    return text;
  }

  /** Empties the element until the answer comes. */
  private refresh(): void {
    // Comes first, so that a slow answer to an earlier request can't replace the card of a later
    // one.
    this.request?.unsubscribe();
    this.showCard(undefined);
    const fail = (error: unknown) => {
      this.context.logger.error(`[GUI]What the card of category ${this.model.category} shows could not be had.`, error);
      this.showCard(this.createNotice('loadFailed'));
    };
    // With defer each subscription calls fetch again, and an exception thrown by fetch itself
    // becomes an error of the stream.
    this.request = defer(() => this.fetch())
      .pipe(untilHad(this.context.variableCommunicator.connected, fail))
      .subscribe(report => this.showCard(this.fillIn(report)));
  }

  /**
   * Catches what fillCard throws, since an error that left the subscriber would leave the element
   * empty.
   */
  private fillIn(report: T | null): SVGSVGElement {
    try {
      return this.createCard(report);
    } catch (error) {
      this.context.logger.error(`[GUI]The card of category ${this.model.category} could not be filled.`, error);
      return this.createNotice(this.notices.notSupported);
    }
  }

  private showCard(card?: SVGSVGElement): void {
    this.card = card;
    this.paint(this.draw);
  }

  /**
   * Reads the card when it runs, so a late painting shows the newest one. Without a card,
   * replaceChildren gets no arguments and empties the element.
   */
  private readonly draw = () => this.element.replaceChildren(...(this.card ? [this.card] : []));

  private createCard(report: T | null): SVGSVGElement {
    // The order matters: a report still getting its address may have none yet, and must be
    // announced as waiting before the check for a missing address.
    if (!report?.supported) return this.createNotice(this.notices.notSupported);
    if (report.gettingAddress) return this.createNotice(this.notices.gettingAddress);
    if (!report.hasAddress) return this.createNotice(this.notices.noAddress);
    const card = this.createBackground(this.model.fill || '#86A7C5', 1);
    this.fillCard(card, report);
    return card;
  }

  private createNotice(key: keyof LocalizationTexts): SVGSVGElement {
    const content = this.context.localization[key];
    const { iconX, textX } = getNoticePlace(content.length);
    const card = this.createBackground('#081625', 0.5);
    const text = createSvg('text', { x: textX, y: 46, 'dominant-baseline': 'central', 'font-size': 14, fill: '#FFFFFF' });
    text.textContent = content;
    card.append(cloudWithSun({ x: iconX, y: 23, width: 42, height: 34 }), text);
    return card;
  }

  /**
   * The rectangle is the first child, so all that is appended later is painted over it.
   */
  private createBackground(fill: string, opacity: number): SVGSVGElement {
    const card = createSvg('svg');
    card.append(createSvg('rect', { x: 0, y: 0, ...this.cardSize, rx: 2, fill, 'fill-opacity': opacity }));
    return card;
  }
}

/** Short notices stand in one place, longer ones are centred together with their icon. */
export function getNoticePlace(characters: number): { iconX: number; textX: number } {
  const [iconWidth, gap] = [42, 8];
  if (characters <= 9) return { iconX: 44, textX: 94 };
  // Reckons 7 units a character: 22 characters leave 268 - 154 - 8 - 42 = 64, half of which puts
  // the icon at 32 and the text at 82.
  const iconX = (noticeWidth - 7 * characters - gap - iconWidth) / 2;
  return { iconX, textX: iconX + iconWidth + gap };
}
