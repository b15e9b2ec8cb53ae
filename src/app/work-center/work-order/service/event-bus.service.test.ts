/*
 * Pins down how the event bus delivers, ends and survives its listeners. Each test gets a new bus
 * from setUp, whose listeners write to one shared array, so that their order can be compared too.
 * The console spy and the RxJS error hook outlive a test and are reset around each.
 */
import { config } from 'rxjs';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EventBusService } from './event-bus.service';

const log = vi.spyOn(console, 'log').mockImplementation(() => undefined);
beforeEach(() => log.mockClear());
afterEach(() => (config.onUnhandledError = null));

function setUp() {
  const bus = new EventBusService();
  const heard: unknown[] = [];
  const listen = (as: string) => bus.on('assignEvent', ({ name, data }) => heard.push([as, name, data]));
  return { bus, heard, listen };
}

test('brings an event to those who listen for it, at once and in their order', () => {
  const { bus, heard, listen } = setUp();
  // The bus keeps nothing for later listeners, so this event is lost.
  bus.emit('assignEvent', 'too early');
  listen('first');
  listen('second');
  bus.emit('assignevent', 'another name');
  bus.emit('assignEvent', ['Mara']);
  expect(heard).toEqual([
    ['first', 'assignEvent', ['Mara']],
    ['second', 'assignEvent', ['Mara']],
  ]);
});

test('ends the last listener only, until the service itself ends', () => {
  const { bus, heard, listen } = setUp();
  bus.off('assignEvent');
  expect(log).not.toHaveBeenCalled();
  listen('first');
  listen('second');
  bus.off('assignEvent');
  // The ended subscription stays in the map, so this call finds it again and logs a second time,
  // while "first" goes on listening.
  bus.off('assignEvent');
  expect(log.mock.calls).toEqual(Array(2).fill(['Unsubscribed from last event with name: assignEvent']));
  bus.emit('assignEvent', 1);
  bus.ngOnDestroy();
  bus.emit('assignEvent', 2);
  expect(heard).toEqual([['first', 'assignEvent', 1]]);
});

test('a listener that fails holds up nobody', async () => {
  const { bus, heard, listen } = setUp();
  // RxJS reports a listener's error in a later task, so the hook is set before the event and
  // awaited at the end.
  const reported = new Promise(resolve => (config.onUnhandledError = resolve));
  bus.on('assignEvent', () => {
    throw new Error('broken');
  });
  listen('second');
  bus.emit('assignEvent', 1);
  expect(heard).toEqual([['second', 'assignEvent', 1]]);
  await expect(reported).resolves.toEqual(new Error('broken'));
});
