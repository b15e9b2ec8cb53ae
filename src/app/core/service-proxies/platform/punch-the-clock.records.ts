/*
 * Describes a device and its coordinates as one record, without any calls.
 */
import { boolean, number, text } from '../kit/field';
import { record } from '../kit/record';

export class DeviceForPunchTheClockDto extends record({ id: number, name: text, serialNumber: text, haveAddress: boolean, longitude: number, latitude: number }) {}
