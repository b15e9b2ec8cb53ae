/*
 * Tests how machines fare over time, and the alarms and screens that depend on it. Some tests
 * share one living world and its first device, the boiler, and leave their writes and alarms in
 * it; others make a Life or World of their own, or look only at usual days and drawings.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { machines } from '../machines';
import { models, screenOf } from './devices';
import { isBeyond, Life, usualDay } from './life';
import { configurations, drawing } from './screens';
import { World } from './world';

// History is kept by the minute.
const now = Math.floor(Date.now() / 60_000) * 60_000;
const world = new World({ devices: 8, drift: true });
afterAll(() => world.end());
const [boiler] = world.devices.all;

/** Lets a machine go on for some seconds, and gives the time then. */
function pass(life: Life, from: number, seconds: number) {
  // Steps of one second, because goOn applies each rule once per call, however long the stretch.
  for (let second = 1; second <= seconds; second++) life.goOn(from + (second - 1) * 1000, from + second * 1000);
  return from + seconds * 1000;
}

test('a pump that is stopped lets the level fall to its alarm, and by itself it comes back', () => {
  const life = new Life(machines.boiler, now, true);
  const lowWater = machines.boiler.limits!.find(({ below }) => below)!;
  const before = Number(life.at(now - 1)['level']);
  // The day begins at `now`, so this compares the last stride of a usual day with the first.
  expect(life.at(now)['level']).toBeCloseTo(before);
  // This makes the first record; without one, goOn would leave the machine on its usual day.
  life.write('pump', 0, now);
  const low = pass(life, now, 180);
  expect(isBeyond(lowWater, life.at(low))).toBe(true);
  const high = pass(life, low, 300);
  expect(life.at(high)).toMatchObject({ pump: 1 });
  expect(isBeyond(lowWater, life.at(high))).toBe(false);
  // What was, stays as it was.
  expect(life.at(now - 1)['level']).toBe(before);
  // The record of `low` gave way to later ones of its minute, so this reads the one a second
  // earlier.
  expect(life.at(low)['level']).toBeLessThan(40);
});

test('a machine runs on while its line is down, and raises nothing', () => {
  // Comes before the world is made, so that its clock and timers are the ones moved on below.
  vi.useFakeTimers();
  const cutOff = new World({ devices: 1, drift: true });
  const { all } = cutOff.alarms;
  const [device] = cutOff.devices.all;
  const known = all.length;
  device.data.isOnline = false;
  device.life.write('pump', 0, Date.now());
  vi.advanceTimersByTime(180_000);
  expect(device.life.at(Date.now())['level']).toBeLessThan(40);
  expect(all).toHaveLength(known);
  cutOff.end();
  vi.useRealTimers();
});

test('a written value is read as it was written, also where sensors waver', () => {
  const pressure = boiler.variables.get('pressure')!;
  // Written as text, but read back as a number.
  pressure.write('30.5', now);
  expect(pressure.valueAt(now)).toBe(30.5);
});

test('an alarm comes at its limit, once, and goes again; one raised by hand stays', () => {
  const { alarms } = world;
  alarms.trigger(boiler, { name: 'Door open' });
  const standing = () => alarms.of(boiler).flatMap(({ name, recoveryTime }) => (recoveryTime ? [] : name));
  boiler.life.write('level', 35, now);
  expect(alarms.watch(boiler, now)).toHaveLength(1);
  expect(alarms.watch(boiler, now)).toEqual([]);
  expect(standing()).toEqual(['Low water level', 'Door open']);
  // Both writes bear the same time; the one recorded last counts, so the level is 45 and not 35.
  boiler.life.write('level', 45, now);
  alarms.watch(boiler, now);
  expect(standing()).toEqual(['Door open']);
});

test('past alarms stand where the curves pass their limits', () => {
  // An alarm without a limit has no curve to be held against.
  const past = world.alarms.of(boiler).filter(({ limit, recoveryTime = now }) => limit && recoveryTime < world.begin);
  expect(past.length).toBeGreaterThan(7);
  for (const { limit, triggeredTime, recoveryTime } of past) {
    // A usual day is known in strides of 30 seconds, so a minute to either side is clear of the
    // edge.
    expect(
      [triggeredTime - 60_000, triggeredTime + 60_000, recoveryTime! + 60_000].map(time => isBeyond(limit!, boiler.life.at(time))),
    ).toEqual([false, true, false]);
  }
});

test.each(Object.entries(machines))('the rules of %s name variables that it has', (_, machine) => {
  // One stride in 60 is a look every half hour. A rule that reads a missing variable reckons with
  // undefined, which gives NaN.
  for (const values of usualDay(machine).filter((_values, index) => index % 60 === 0)) expect(Object.values(values)).not.toContain(NaN);
});

test.each(models)('the screens of $machine show variables that it has', async ({ id, equipment }) => {
  const told = vi.spyOn(console, 'warn').mockReturnValue();
  for (const view of configurations[screenOf(id)].views) await drawing(view, machines[equipment]);
  expect(told.mock.calls).toEqual([]);
  told.mockRestore();
});

test('a drawing that names what its machine has not is told', async () => {
  const told = vi.spyOn(console, 'warn').mockReturnValue();
  // The filter makes a new list, so the softener that other tests use keeps its brine.
  await drawing('machines/softener', { variables: machines.softener.variables.filter(({ name }) => name !== 'brine') });
  expect(told.mock.calls).toEqual([['softener.svg names "brine", which its machine hasn\'t got.']]);
  told.mockRestore();
});

test('a softener has one vessel, and delivers nothing while brine runs through it', () => {
  const rinsed = usualDay(machines.softener).filter(({ rinsing }) => rinsing);
  // Without any rinsing strides, the next check would pass on an empty list.
  expect(rinsed.length).toBeGreaterThan(0);
  expect(rinsed.filter(values => values['water flow'])).toEqual([]);
});
