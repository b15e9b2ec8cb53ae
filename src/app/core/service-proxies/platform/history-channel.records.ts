/*
 * Declares the shape of a data channel and of the tags and the transform inside it, and makes no
 * calls. `HdataChannel` is the outermost record and reaches `DeviceTagMapper` twice, directly as
 * `deviceTag` and again through `addressTag`. The enums are only type arguments to `code`, so they
 * can stand below the records, and `code` gets nothing at run time to check a number against.
 */
import { boolean, code, id, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class DeviceTagMapper extends record({ index: value, deviceId: id, regId: id, ioWidth: code<DeviceTagMapperIoWidth>(), stationNo: value, name: text }) {}
export class AddressTagDto extends record({
  uid: id,
  name: text,
  devAlias: text,
  stationNo: value,
  addrTagDataType: code<AddressTagDtoAddrTagDataType>(),
  regName: text,
  mainAddr: value,
  subAddr: value,
  subIndex: value,
  deviceTagName: text,
  deviceTagMapper: one(() => DeviceTagMapper),
  addrDesc: text,
  addrHelper: text,
}) {}
/**
 * Holds two ranges as well as a gain and an offset; the calculation itself isn't done here.
 */
export class DmonValueTransform extends record({ type: code<DmonValueTransformType>(), maxValue: number, minValue: number, scaleMaxValue: number, scaleMinValue: number, gain: number, offset: number }) {}
export class HdataChannel extends record({
  uid: id,
  hasSubAddress: boolean,
  hasSubIndex: boolean,
  tagName: text,
  deviceTag: one(() => DeviceTagMapper),
  addressTag: one(() => AddressTagDto),
  valueTransform: one(() => DmonValueTransform),
  executeOnEdge: boolean,
  name: text,
  unit: text,
  desc: text,
  intDigits: number,
  fracDigits: number,
  encoding: code<HdataChannelEncoding>(),
  stringByteOrder: code<HdataChannelStringByteOrder>(),
  charCount: number,
  devAlias: text,
  station: value,
  dataType: code<HdataChannelDataType>(),
  regId: id,
  ioWidth: code<HdataChannelIoWidth>(),
  regName: text,
  addr: value,
  subAddr: value,
  addrBlk: value,
  bitIndexEnabled: boolean,
  bitIndex: value,
  addrDesc: text,
}) {}

export enum HdataChannelEncoding {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
}

export enum HdataChannelStringByteOrder {
  _0 = 0,
  _1 = 1,
}

/** 0 a bit. Of 16, 32 and 64 bits (from 1, 11 and 21): unsigned, signed, BCD, hexadecimal, binary, floating point. 30 text. */
export enum HdataChannelDataType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
  _5 = 5,
  /**
   * The last digit gives the format and the tens give the size: 2, 12 and 22 are signed numbers of
   * 16, 32 and 64 bits, and 16 is a 32-bit floating point.
   */
  _11 = 11,
  _12 = 12,
  _13 = 13,
  _14 = 14,
  _15 = 15,
  _16 = 16,
  _21 = 21,
  _22 = 22,
  _23 = 23,
  _24 = 24,
  _25 = 25,
  _26 = 26,
  _30 = 30,
}

export enum HdataChannelIoWidth {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
}

export enum DeviceTagMapperIoWidth {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
}

export enum AddressTagDtoAddrTagDataType {
  _0 = 0,
  _1 = 1,
}

export enum DmonValueTransformType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}
