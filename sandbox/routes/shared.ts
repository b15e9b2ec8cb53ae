/*
 * Helpers for the route handlers: times become ISO texts in UTC, and a device lookup either gives
 * a device or throws a Refusal, so callers need no check of their own.
 */
import { Refusal } from '../answer';
import type { World } from '../data/world';

/**
 * Takes milliseconds since 1970; `toISOString` throws a RangeError for NaN.
 */
export function isoTime(time: number) {
  return new Date(time).toISOString();
}

export function deviceOf({ devices }: World, id: number | string | undefined) {
  const device = devices.byId(id);
  if (!device) throw new Refusal('There is no such device.');
  return device;
}

/** The device under the id that its live data goes by. */
export function virtualDevice({ devices }: World, id: number | string | undefined) {
  const device = devices.byVirtual(id);
  if (!device) throw new Refusal('There is no such device.');
  return device;
}
