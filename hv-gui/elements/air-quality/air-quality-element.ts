/*
 * Draws a card with the air quality index in the middle, the city to its left, a coloured badge
 * with the category to its right and the pollutants in a row below. `fetch` gets the report and
 * `fillCard` lays it out by fixed coordinates, except that the width of the index decides the room
 * beside it.
 */
import { AirQualityInfo } from '../../gui/gui-context';
import { getPlainWidth } from '../shared/letters';
import { createSvg } from '../shared/svg';
import { mapPin } from '../weather/icons';
import { PlaceReportElement } from '../weather/place-report-element';

/** Where each pollutant stands on the card. */
const pollutants = [
  { key: 'pm25', label: 'PM2.5', x: 30 },
  { key: 'pm10', label: 'PM10', x: 80 },
  { key: 'no2', label: 'NO2', x: 130 },
  { key: 'so2', label: 'SO2', x: 175 },
  { key: 'co', label: 'CO', x: 215 },
  { key: 'o3', label: 'O3', x: 250 },
] as const;

/** The height of the index' letters, which stands in the middle of the card. */
const indexSize = 53;

const levels = [
  { from: 0, to: 50, colour: '#50DF56' },
  { from: 51, to: 100, colour: '#FBCD1C' },
  { from: 101, to: 150, colour: '#FF9900' },
  { from: 151, to: 200, colour: '#FF3232' },
  { from: 201, to: 300, colour: '#F403B5' },
  { from: 300, to: Infinity, colour: '#A10E0E' },
];

/** The air where the device stands. */
export class AirQualityElement extends PlaceReportElement<AirQualityInfo> {
  protected readonly cardSize = { width: 280, height: 105 };
  protected readonly notices = {
    notSupported: 'airQualityNotSupport',
    gettingAddress: 'airQualityNotAvailable',
    noAddress: 'airQualityNotAddress',
  } as const;

  protected fetch(): Promise<AirQualityInfo | null> {
    return this.context.weatherService.getAirQualityInfo();
  }

  protected fillCard(card: SVGSVGElement, { airQuality }: AirQualityInfo): void {
    if (!airQuality) throw new Error('The report holds no values.');
    const { city, aqi, category, level } = airQuality;
    // The index is centred at 130 and grows both ways, so its neighbours give way. At a width of
    // 90 it spans 85 to 175: the city gets 51, from 30 to 81, and the category 80, from 180 to
    // 260.
    const indexWidth = getPlainWidth(String(aqi ?? ''), indexSize);
    const categoryText = this.createText({ x: 220, y: 49, content: category, isCentred: true, room: 170 - indexWidth });
    // Measured on the text as created, so that comes first, yet it is appended after the badge,
    // which would otherwise cover it. A text 60 wide makes a badge of 68.
    const badgeWidth = Math.max(50, getPlainWidth(categoryText.textContent, 12) + 8);
    card.append(
      mapPin({ x: 14, y: 10, width: 11, height: 15 }, this.fontColour),
      this.createText({ x: 30, y: 22, content: city, room: 96 - indexWidth / 2 }),
      this.createText({ x: 130, y: 55, content: aqi, size: indexSize, isCentred: true }),
      // The card carries this caption in every language.
      this.createText({ x: 220, y: 28, content: '空气质量', isCentred: true }),
      createSvg('rect', {
        x: 220 - badgeWidth / 2,
        y: 35,
        width: badgeWidth,
        height: 20,
        rx: 5,
        fill: getLevelColour(level),
        'fill-opacity': 1,
      }),
      categoryText,
    );
    for (const { key, label, x } of pollutants) {
      card.append(
        this.createText({ x, y: 75, content: label, isCentred: true, opacity: 0.8 }),
        this.createText({ x, y: 95, content: airQuality[key], size: 15, isCentred: true }),
      );
    }
  }
}

/** None for a level outside the table: the badge is black then. */
export function getLevelColour(level: unknown): string | undefined {
  const value = parseFloat(String(level));
  // The first match counts, so 300 takes the colour of the row that ends there. Text without a
  // leading number gives NaN, which fits no row.
  return levels.find(({ from, to }) => value >= from && value <= to)?.colour;
}
