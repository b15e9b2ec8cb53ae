/*
 * Describes a device as the service request lookup returns it, with a code for its connection
 * state.
 */
import { date } from '../kit/date';
import { code, id, list, text, value } from '../kit/field';
import { record } from '../kit/record';

/** 1 connected, 3 disconnected, 4 alarming, 5 unbound. */
export enum RequestDeviceDtoDeviceCommunicateState {
  _1 = 1,
  /**
   * Numbered by hand because 2 is not in use: counting on from 1 would give this member 2 and
   * shift those after it.
   */
  _3 = 3,
  _4 = 4,
  _5 = 5,
}

export class RequestDeviceDto extends record({
  name: text,
  configureId: id,
  serialNumber: text,
  orderNumber: value,
  remark: text,
  deviceModel: value,
  address: text,
  communicationDeviceSns: list(text),
  virtualDeviceId: id,
  groupName: text,
  devicePattern: text,
  deviceProductionDate: date,
  deviceDeliveryDate: date,
  devicePicture: text,
  deviceCommunicateState: code<RequestDeviceDtoDeviceCommunicateState>(),
  creatorName: text,
  creationTime: date,
  id,
}) {}
