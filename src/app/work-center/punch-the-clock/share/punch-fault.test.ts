/*
 * Runs faultOf through a table of circumstances, each row with the fault that must come out.
 * Together the rows pin the order of the checks: the position first, then whether the rule needs a
 * device, the device, its address, and the distance last.
 */
import { expect, test } from 'vitest';
import { EnumWorkAttendanceErrorType, faultOf } from './punch-fault';

const { None, NotInDeviceRange, NotDeviceLocation, NotSelectDevice, PositioningFailed } = EnumWorkAttendanceErrorType;
const position = { longitude: 121.5, latitude: 31.2 };
const device = { haveAddress: true };
/**
 * Both parts count: bindDevice asks for a device, and a radius other than 0 makes the distance
 * matter. So without isInRange this rule gives undefined, and with radius 0 it gives None.
 */
const bound = { bindDevice: true, radius: 200 };

test.each([
  ['no rule', { position }, None],
  ['no rule, but a device', { position, device }, None],
  ['a radius, but no need of a device', { position, device, rule: { bindDevice: false, radius: 200 } }, None],
  ['a device needed, none chosen', { position, rule: bound }, NotSelectDevice],
  ['a device without a position', { position, rule: bound, device: { haveAddress: false } }, NotDeviceLocation],
  ['a device needed, however far', { position, device, rule: { bindDevice: true, radius: 0 } }, None],
  ['a distance not known yet', { position, device, rule: bound }, undefined],
  ['the device near', { position, device, rule: bound, isInRange: true }, None],
  ['the device far', { position, device, rule: bound, isInRange: false }, NotInDeviceRange],
  ['a lost phone, whatever the rule', { device, rule: bound, isInRange: true }, PositioningFailed],
  ['a lost phone without a rule', {}, PositioningFailed],
])('a punch with %s', (_, circumstances, fault) => expect(faultOf(circumstances)).toBe(fault));
