/*
 * Drives PositionWriteBack with a fake hub, a fake device service and fake time. Values pushed
 * into one subject arrive as the hub's; each write stays open until its test completes or fails
 * it. The calls list records what was opened, stopped and disconnected, in order.
 */
import { finalize, map, Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { DeviceListForMapDto } from '../../core/service-proxies/platform/device-map.service-proxy';
import { UpdateDeviceAddressDto } from '../../core/service-proxies/platform/device.service-proxy';
import { VariableStateEnum, VariableValuesChangedModel } from '../../share/virtual-device/hub-records';
import { PositionWriteBack } from './position-write-back';

const period = 20_000;
const row = new DeviceListForMapDto({
  id: 4,
  virtualDeviceId: 40,
  locationAcquisitionMode: 1,
  locationModel: 1,
  longitudeVariableName: 'lng',
  latitudeVariableName: 'lat',
});
const changed = (change: Partial<DeviceListForMapDto>) => new DeviceListForMapDto({ ...row, ...change });

let writes: { body: unknown; answer: Subject<void> }[];
let calls: unknown[];
let values: Subject<VariableValuesChangedModel>;
let writeBack: PositionWriteBack;

function push(variableName: string, value: number | string, state = VariableStateEnum.DataNormal) {
  values.next({ virtualDeviceId: 40, values: [{ variableName, value, state, timeStamp: '2026-05-01T08:30:00' }] });
}

beforeEach(() => {
  vi.useFakeTimers();
  [writes, calls, values] = [[], [], new Subject()];
  const hub = {
    followVariables(...args: unknown[]) {
      calls.push(['open', ...args]);
      // Ending the subscription runs finalize, so a stop is logged without the class calling
      // anything on the hub.
      return values.pipe(
        map(change => change.values),
        finalize(() => calls.push(['stop', ...args])),
      );
    },
    appDisconnect: async (appId: string) => void calls.push(['disconnect', appId]),
  };
  const devices = {
    updateDeviceAddress(input: UpdateDeviceAddressDto) {
      const answer = new Subject<void>();
      writes.push({ body: input.toJSON(), answer });
      return answer;
    },
  };
  writeBack = new PositionWriteBack(hub as never, devices as never, 'visit', () => period);
  // Vitest runs a function returned from beforeEach as the clean-up after the test.
  return () => vi.useRealTimers();
});

test('a position goes out once it is whole, one at a time and at most once a period', () => {
  writeBack.subscribeLocationVariable(row);
  push('lng', 121.5);
  // A string isn't taken for a coordinate, so the pair is still incomplete here.
  push('lat', '31.2');
  expect(writes).toEqual([]);
  push('lat', 31.2);
  // The first write is unanswered, so 31.3 is only remembered.
  push('lat', 31.3);
  expect(writes.map(({ body }) => body)).toEqual([{ longitude: 121.5, latitude: 31.2, publishTime: '2026-05-01T08:30:00.000Z', id: 4 }]);
  writes[0].answer.complete();
  // No time has passed since the write was taken, which is less than the 20,000 ms period.
  push('lat', 31.4);
  expect(writes).toHaveLength(1);
  // Setting back the wall clock must not lengthen the wait, which is measured with
  // performance.now().
  vi.setSystemTime(0);
  vi.advanceTimersByTime(period);
  push('lat', 31.5);
  expect(writes).toHaveLength(2);
});

test('a receiver that does not know where it is moves no machine, and one west of Greenwich does', () => {
  writeBack.subscribeLocationVariable(row);
  push('lng', 0);
  push('lat', 31.2);
  expect(writes).toEqual([]);
  // The latitude of 31.2 was kept while the zero longitude held it back, so this value alone makes
  // the pair whole.
  push('lng', -0.1);
  writes[0].answer.complete();
  vi.advanceTimersByTime(period);
  // Abnormal values are dropped before they are stored. Otherwise these zeros would replace -0.1
  // and 31.2, and the next latitude would find no usable longitude.
  push('lng', 0, VariableStateEnum.Abnormal);
  push('lat', 0, VariableStateEnum.Abnormal);
  expect(writes).toHaveLength(1);
  push('lat', 31.3);
  expect(writes.map(({ body }) => body)).toMatchObject([
    { longitude: -0.1, latitude: 31.2 },
    { longitude: -0.1, latitude: 31.3 },
  ]);
});

test.each([
  ['failed', () => writes[0].answer.error(new Error())],
  ['was never answered', () => vi.advanceTimersByTime(period)],
])('a write that %s is tried again with the next value', (_, end) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  writeBack.subscribeLocationVariable(row);
  push('lng', 121.5);
  push('lat', 31.2);
  end();
  // Only a completed write starts the period. After an error or a timeout the next value is due at
  // once.
  push('lat', 31.3);
  expect(writes[1].body).toMatchObject({ latitude: 31.3 });
});

test.each([
  ['an unchanged device is left alone', row, []],
  [
    'renamed variables are opened anew',
    changed({ latitudeVariableName: 'lat2' }),
    [
      ['stop', 40, ['lng', 'lat'], 'visit'],
      ['open', 40, ['lng', 'lat2'], 'visit'],
    ],
  ],
  ['a device located by a base station is let go', changed({ locationModel: 0 }), [['stop', 40, ['lng', 'lat'], 'visit']]],
])('at the next list, %s', (_, next, expected) => {
  writeBack.subscribeLocationVariable(row);
  // Emptied in place, so that only what the second row causes is compared.
  calls.length = 0;
  writeBack.subscribeLocationVariable(next);
  expect(calls).toEqual(expected);
});

test('after the visit nothing is followed', () => {
  writeBack.subscribeLocationVariable(row);
  push('lng', 121.5);
  writeBack.cleanVariableSubscription();
  // Nobody listens any more, so the latitude that would complete the pair is lost.
  push('lat', 31.2);
  expect(writes).toEqual([]);
  expect(calls.slice(1)).toEqual([
    ['stop', 40, ['lng', 'lat'], 'visit'],
    ['disconnect', 'visit'],
  ]);
});
