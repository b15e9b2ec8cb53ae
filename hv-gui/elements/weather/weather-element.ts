/*
 * Fetches the weather and lays it out in two rows: temperature, humidity and picture above, place,
 * wind and phenomenon below. Nothing is measured: what follows the temperature or the place is
 * positioned by their number of characters, and the remaining room limits the texts. The base
 * class decides when the card is filled and turns an error thrown here into a notice.
 */
import { WeatherInfo } from '../../gui/gui-context';
import { createSvg } from '../shared/svg';
import { mapPin, waterDrop, windStrokes } from './icons';
import { PlaceReportElement } from './place-report-element';

const temperatureSize = 50;

/** The width of a character, about. */
const temperatureWidth = temperatureSize * 0.75;
const placeWidth = 12;

/** Where the sky itself begins in its picture. */
const pictureX = 170;
const phenomenonX = 201;

/** The weather where the device stands. */
export class WeatherElement extends PlaceReportElement<WeatherInfo> {
  protected readonly cardSize = { width: 268, height: 92 };
  protected readonly notices = {
    notSupported: 'weatherNotSupport',
    gettingAddress: 'weatherNotAvailable',
    noAddress: 'weatherNotAddress',
  } as const;

  protected fetch(): Promise<WeatherInfo | null> {
    return this.context.weatherService.getWeatherInfo();
  }

  protected fillCard(card: SVGSVGElement, info: WeatherInfo): void {
    const { location, humidity, wind, weatherIcon, weatherPhenomenon } = info;
    // Only null and undefined are refused, so a temperature of 0 passes. The base class logs the
    // error and shows the notSupported notice.
    if (info.temperature == null || location == null) throw new Error('The weather has no temperature or no place.');
    const temperature = String(info.temperature);
    const place = shortenPlace(location);
    // For "25" this is 16 + 37.5 * 2 = 91; the humidity then starts at 105 and has 170 - 91 - 14 =
    // 65 units before the picture.
    const humidityX = 16 + temperatureWidth * temperature.length;
    // A place of 6 characters gives 38 + 72 = 110; the wind text starts at 126 and has 71 units,
    // ending 4 before the phenomenon.
    const windX = 38 + placeWidth * place.length;
    const colour = this.fontColour;
    card.append(
      this.createTemperature(temperature),
      waterDrop({ x: humidityX, y: 46, width: 11, height: 11 }, colour),
      this.createText({ x: humidityX + 14, y: 57, content: humidity, room: pictureX - humidityX - 14 }),
      createSvg('image', {
        x: 151,
        y: 2,
        width: 110,
        height: 66,
        preserveAspectRatio: 'none',
        href: weatherIcon && `assets/img/weather/${weatherIcon}.png`,
      }),
      mapPin({ x: 14, y: 70, width: 11, height: 11 }, colour),
      this.createText({ x: 28, y: 80, content: place }),
      windStrokes({ x: windX, y: 69, width: 13, height: 13 }, colour),
      this.createText({ x: windX + 16, y: 80, content: wind, room: phenomenonX - windX - 20 }),
      this.createText({ x: phenomenonX, y: 80, content: weatherPhenomenon, room: this.cardSize.width - phenomenonX - 4 }),
    );
  }

  /**
   * The shifts of the tspans add up: the unit rises by 27 and the slash comes down by 25, so it
   * stands 2 above the baseline of the number.
   */
  private createTemperature(temperature: string): SVGTextElement {
    const text = this.createText({ x: 14, y: 57, content: temperature, size: temperatureSize });
    text.setAttribute('font-weight', 'lighter');
    const unit = createSvg('tspan', { dy: -27, 'font-size': 20 });
    unit.textContent = '°C';
    const slash = createSvg('tspan', { dx: -8, dy: 25, 'font-size': 22 });
    slash.textContent = '/';
    text.append(unit, slash);
    return text;
  }
}

/**
 * Four characters stay whole, longer names keep three and the dots. The result thus has at most 6
 * characters, which bounds how far right the wind can begin.
 */
export function shortenPlace(location: string): string {
  return location.length > 4 ? `${location.slice(0, 3)}...` : location;
}
