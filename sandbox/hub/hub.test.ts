/*
 * Drives the sandbox's hub with the real SignalR client, over the network. One platform serves all
 * the tests: each connects a client that collects its pushes, subscribes by calling hub methods,
 * causes changes through `control`, and compares what arrived. After each test the clients are
 * stopped and the platform is reset, so the tests don't see each other's changes.
 */
import { HubConnectionBuilder, LogLevel, type HubConnection } from '@microsoft/signalr';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { startSandbox } from '../server/sandbox';
import { controlOf, signIn } from '../server/testing';

let platform: Awaited<ReturnType<typeof startSandbox>>;
let address: string;
let control: ReturnType<typeof controlOf>;
const lines: HubConnection[] = [];

/**
 * The hub's number for the device that `control` calls 1; the tests change it under one number and
 * expect pushes under the other.
 */
const boiler = 100_001;
const appId = 'panel';

beforeAll(async () => {
  // Without drift the machines stand still, so exact values such as 21.5 can be expected and no
  // push comes that a test didn't cause.
  platform = await startSandbox({ devices: 8, drift: false });
  control = controlOf(platform.platformUrl);
  const { encryptedAccessToken } = await signIn(platform.platformUrl, 'demo');
  // The token may hold '+', '/' and '='. Unencoded, a '+' in a query would be read as a space and
  // the token wouldn't be recognised.
  address = `${platform.platformUrl}/signalr-hub?enc_auth_token=${encodeURIComponent(encryptedAccessToken)}&m=1&v=2.8.5`;
});
afterEach(async () => {
  // `splice(0)` hands over the clients and empties the list in one go, so the next test starts
  // without them.
  await Promise.all(lines.splice(0).map(line => line.stop()));
  await control('reset');
});
afterAll(() => platform.stop());

/** A connected client, and the arguments of each push that it received. */
async function connect() {
  const line = new HubConnectionBuilder().withUrl(address).configureLogging(LogLevel.None).build();
  const pushes: Record<string, unknown[][]> = {};
  for (const event of [
    'virtualDeviceMapStatesChanged',
    'virtualDeviceVariablesChanged',
    'variableStatesChanged',
    'virtualDeviceAlarmsChanged',
    'dataSourceBindChanged',
    'historyalarmChanged',
    'historyeventChanged',
  ]) {
    pushes[event] = [];
    // Listening begins before the line starts, so that no early push is lost. An event outside the
    // list above has no entry in `pushes`.
    line.on(event, (...args) => pushes[event].push(args));
  }
  // Noted before the start, so that a client whose start fails is stopped too.
  lines.push(line);
  await line.start();
  return { line, pushes };
}

/**
 * Digits, dashes, colons and dots around the T, up to the end: a closing 'Z' or '+08:00' doesn't
 * match.
 */
const timeWithoutZone = expect.stringMatching(/^[\d-]+T[\d:.]+$/);

test('states and values come at once after subscribing, and a write comes back as the new value', async () => {
  const { line, pushes } = await connect();
  const names = { virtualDeviceId: boiler, variables: ['pressure', 'spare input'], appId };
  await line.invoke('SubscribeVariableStates', names);
  await line.invoke('SubscribeVariableValues', names);
  // The states were asked for first, so they are in by the time the first value has arrived.
  await vi.waitFor(() => expect(pushes['virtualDeviceVariablesChanged']).toHaveLength(1));
  expect(pushes['variableStatesChanged']).toEqual([
    [
      [
        { virtualDeviceId: boiler, variableName: 'pressure', state: 0 },
        { virtualDeviceId: boiler, variableName: 'spare input', state: 3 },
      ],
      appId,
    ],
  ]);
  // States come together in one push, values in a push for each variable. The spare input is
  // unbound, state 3, and gets no value.
  expect(pushes['virtualDeviceVariablesChanged']).toEqual([
    [boiler, { halvaneVariableName: 'pressure', status: 0, value: 21.5, timeStamp: timeWithoutZone }],
  ]);

  await line.invoke('WriteVariable', { virtualDeviceId: boiler, variableName: 'pressure', value: '30' });
  // Until the second push is there, `?.` gives undefined, which fails the match and makes
  // `waitFor` try again. The text '30' comes back as a number.
  await vi.waitFor(() => expect(pushes['virtualDeviceVariablesChanged'][1]?.[1]).toMatchObject({ value: 30 }));

  // A change of quality alone is pushed too, with the value as it was.
  await control('variable', { deviceId: 1, name: 'pressure', status: 1 });
  await vi.waitFor(() => expect(pushes['virtualDeviceVariablesChanged'][2]?.[1]).toMatchObject({ value: 30, status: 1 }));

  await line.invoke('SignalRConnectionAppDisconnect', { appId });
  await control('variable', { deviceId: 1, name: 'pressure', value: 31 });
  // Waits for an answer on the same line. A push caused by the change to 31 would have arrived
  // before it, so the count of three (21.5, 30 and the new status) shows that none was sent.
  await line.invoke('RequestUserLocation', { appId: '' });
  expect(pushes['virtualDeviceVariablesChanged']).toHaveLength(3);
});

test('a bit is written into its word', async () => {
  const { line, pushes } = await connect();
  await line.invoke('SubscribeVariableValues', { virtualDeviceId: boiler, variables: ['status word'], appId: '' });
  // The word starts as 5, binary 101. Bits count from 0, so clearing bit 2 takes away 4 and leaves
  // 1.
  await line.invoke('WriteVariableWordByBit', { virtualDeviceId: boiler, variableName: 'status word', value: 0, index: 2 });
  await vi.waitFor(() =>
    expect(pushes['virtualDeviceVariablesChanged'].map(([, push]) => push)).toMatchObject([{ value: 5 }, { value: 1 }]),
  );
});

test('alarms, events and lost devices reach those who follow them', async () => {
  const { line, pushes } = await connect();
  const input = { virtualDeviceId: boiler, appId, subscribe: true };
  await line.invoke('SubscribeVirtualDeviceAlarms', input);
  await line.invoke('SubscribeSingleDeviceHistoryAlarms', input);
  await line.invoke('SubscribeSingleDeviceEvents', input);
  await line.invoke('RequestVirtualDeviceMapStates');
  await control('alarm', { deviceId: 1, name: 'Test', message: 'Too hot', level: 2 });
  await control('alarm', { deviceId: 1, recover: true });
  await control('event', { deviceId: 1, name: 'Batch ended' });
  await control('device', { deviceId: 1, isOnline: false });
  await control('device', { deviceId: 1, source: '2', isBound: false });

  // Only the last `control` call leads to this push, so what the earlier calls caused has arrived
  // by then.
  await vi.waitFor(() => expect(pushes['dataSourceBindChanged']).toHaveLength(1));
  expect(pushes['dataSourceBindChanged']).toEqual([[{ virtualDeviceId: boiler, dataSourceCode: '2', isBind: false }]]);
  expect(pushes['virtualDeviceAlarmsChanged']).toMatchObject([
    [[{ n: 'Test', m: 'Too hot', s: 1, t: timeWithoutZone, d: boiler, c: '1' }], appId],
    [[{ n: 'Test', s: 2 }], appId],
  ]);
  // The same alarm in another shape: its end is state 0 here, but 2 in the push above.
  expect(pushes['historyalarmChanged']).toMatchObject([
    [{ name: 'Test', state: 1, alarmLevel: 2 }, appId],
    [{ name: 'Test', state: 0 }, appId],
  ]);
  expect(pushes['historyeventChanged']).toMatchObject([[{ eventName: 'Batch ended' }, appId]]);
  const states = pushes['virtualDeviceMapStatesChanged'] as { virtualDeviceId: number; state: number }[][][];
  expect(states[0][0]).toHaveLength(8);
  // The first push lists all eight devices, the later ones just the device that changed. Five
  // `control` calls lead to only three of these.
  expect(states.slice(1)).toEqual([4, 1, 3].map(state => [[{ virtualDeviceId: boiler, state }]]));
});

test('the line can be cut and refused, and an unknown method or token is told so', async () => {
  const { line } = await connect();
  await expect(line.invoke('Nonsense')).rejects.toThrow("The hub has no method 'Nonsense'.");

  // Set up before the cut, or the closing could be missed. The client has no automatic reconnect,
  // so a lost line closes for good until `start` is called again.
  const closed = new Promise(resolve => line.onclose(resolve));
  // Both in one call, so that the hub already refuses when the client tries again.
  await control('hub', { cut: true, refuse: true });
  await closed;
  await expect(line.start()).rejects.toThrow();
  await control('hub', { refuse: false });
  await line.start();

  // Not added to `lines`, as it is expected never to connect and so needs no stopping.
  const stranger = new HubConnectionBuilder()
    .withUrl(`${platform.platformUrl}/signalr-hub?enc_auth_token=x`)
    .configureLogging(LogLevel.None)
    .build();
  await expect(stranger.start()).rejects.toThrow('401');
});
