/*
 * Reads the weather and the air quality at a virtual device. Both replies begin with the same
 * three flags, which tell about the address and the support, so that a caller can explain why
 * readings are absent.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { boolean, Id, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class WeatherInfoDto extends record({ hasAddress: boolean, gettingAddress: boolean, supported: boolean, temperature: value, humidity: value, weatherPhenomenon: text, weatherIcon: text, wind: text, location: text }) {}
export class AirQuality extends record({ city: text, aqi: value, level: number, category: text, pm10: value, pm25: value, no2: value, so2: value, co: value, o3: value, reportTime: date, pubTime: date }) {}
/**
 * The readings are nested here, whereas `WeatherInfoDto` keeps them on the same level as the
 * flags.
 */
export class AirQualityDto extends record({ hasAddress: boolean, gettingAddress: boolean, supported: boolean, airQuality: one(() => AirQuality) }) {}

/** The ids asked for are those of virtual devices. */
@Injectable({ providedIn: 'root' })
export class VirtualDeviceWeatherServiceProxy extends PlatformClient {
  getWeatherInfo(id?: Id) {
    return this.get('VirtualDeviceWeather/GetWeatherInfo', { Id: id }, WeatherInfoDto);
  }

  getAirQuality(id?: Id) {
    return this.get('VirtualDeviceWeather/GetAirQuality', { Id: id }, AirQualityDto);
  }
}
