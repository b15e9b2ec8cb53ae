/*
 * Runs the hub service and `HubLine` over real connections, most of the time against one sandbox
 * server that is started for the whole file. Tests cause alarms and faults through `control`, then
 * compare the server's journal of hub calls, or what listeners were told, with what is expected.
 * The server's address and the token are set before each test, and the sandbox is told to reset
 * after it. The last two tests drive `HubLine` directly, with short waiting times, and the very
 * last brings a server of its own.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { firstValueFrom, Observable, Subscription } from 'rxjs';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startSandbox } from '../../../../sandbox/server/sandbox';
import { controlOf, signIn } from '../../../../sandbox/server/testing';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { AppConsts } from '../app-consts';
import { HubLine } from './hub-line';
import { VirtualDeviceSignalRService } from './virtual-device-signalr.service';

/**
 * The id under which the hub knows the device that `control('alarm', ...)` calls 1.
 */
const boiler = 100_001;
let platform: Awaited<ReturnType<typeof startSandbox>>;
let control: ReturnType<typeof controlOf>;
let token: string;

beforeAll(async () => {
  platform = await startSandbox({ devices: 8, drift: false });
  control = controlOf(platform.platformUrl);
  token = (await signIn(platform.platformUrl, 'demo')).encryptedAccessToken;
});
beforeEach(() => {
  AppConsts.communicationServiceBaseUrl = platform.platformUrl;
  localStorage.setItem(StorageKeys.encryptedAuthToken, token);
});
afterEach(() => control('reset'));
afterAll(() => platform.stop());

async function connect() {
  const hub = rootInjector().get(VirtualDeviceSignalRService);
  // Subscribed ahead of `init()`, so that the news can't come before anyone listens; `HubLine`,
  // for one, doesn't repeat it to late subscribers.
  const up = firstValueFrom(hub.connected);
  hub.init();
  await up;
  return hub;
}

/** The hub calls that the platform has received, each with its arguments. */
const calls = () => platform.sandbox.journal.hubCalls().map(call => [call.method, ...call.arguments]);

test('long lists go out in slices of 50, and an empty one not at all', async () => {
  const hub = await connect();
  const names = Array.from({ length: 120 }, (_, index) => `v${index}`);
  hub.openVariables(boiler, names);
  expect(hub.tryStopVariables(boiler, [])).toBe(true);
  hub.requestVirtualDeviceState(0);
  // The only call here that is awaited. Those before it went out on the same connection, so the
  // journal is read once this one has been answered. The 120 names appear there as 50, 50 and 20;
  // the empty list and the device id 0 leave no entry.
  await hub.appDisconnect('panel');
  expect(calls()).toEqual([
    ...[names.slice(0, 50), names.slice(50, 100), names.slice(100)].map(variables => [
      'SubscribeVariableValues',
      { virtualDeviceId: boiler, variables, appId: '' },
    ]),
    ['SignalRConnectionAppDisconnect', { appId: 'panel' }],
  ]);
});

test('pushes arrive as their listeners read them', async () => {
  const hub = await connect();
  const next = <T>(stream: Observable<T>) => firstValueFrom(stream);
  // All four listen before the first request is made, as an answer may be pushed at once.
  const pushed = Promise.all([
    next(hub.variableStatesChanged),
    next(hub.variableValuesChanged),
    next(hub.virtualDeviceAlarmsChanged),
    next(hub.historyAlarmChanged),
  ]);
  hub.subscribeVariableStates(boiler, ['spare input']);
  hub.openVariables(boiler, ['pressure']);
  hub.subscribeVirtualDeviceAlarms(boiler);
  await hub.subscribeDeviceAlarms(boiler, 'panel');
  await control('alarm', { deviceId: 1, name: 'Test', message: 'Too hot', level: 2 });
  // State 9 is `DataNormal`, which `valueOf` makes of status 0, and 3 is `Unbind`. Fields not
  // named here are not compared.
  expect(await pushed).toMatchObject([
    { virtualDeviceId: boiler, states: [{ variableName: 'spare input', state: 3 }] },
    { virtualDeviceId: boiler, values: [{ variableName: 'pressure', state: 9, value: 21.5 }] },
    [{ virtualDeviceId: boiler, name: 'Test', message: 'Too hot' }],
    { appId: 'panel', alarm: { name: 'Test', alarmLevel: 2 } },
  ]);
});

// After the name come the steps to take, the calls expected at the hub and what the listener is
// told. Through a cut, for instance, the hub is asked to subscribe twice, and the listener hears
// `reload` once the line is back, as alarms may have been missed, then the new alarm's name.
test.each([
  ['while the line is up', 'connect listen alarm leave', 'subscribe end disconnect', 'Test'],
  ['from before the line is up', 'listen connect alarm', 'subscribe', 'reload Test'],
  ['through a cut', 'connect listen cut connect alarm', 'subscribe subscribe', 'reload Test'],
  ['through a cut while subscribing', 'connect mute listen cut connect alarm', 'subscribe subscribe', 'reload Test'],
  ['until before the line is up', 'listen leave connect alarm', '', ''],
  ['until before the line is back', 'connect listen cut leave connect alarm', 'subscribe', ''],
  ['though the hub refuses', 'refuse connect listen cut connect alarm leave', 'subscribe subscribe end disconnect', 'reload'],
])('a live value is followed %s', async (_, steps, asked, heard) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  const hub = rootInjector().get(VirtualDeviceSignalRService);
  const told: string[] = [];
  let device = boiler;
  let listening = new Subscription();
  const take = {
    connect: async () => {
      const up = firstValueFrom(hub.connected);
      hub.init();
      await up;
    },
    cut: async () => {
      await control('hub', { cut: true });
      // The client has to notice the cut first, or the next step could still run as if the line
      // were up.
      await vi.waitFor(() => expect(hub.isConnected).toBe(false));
    },
    mute: () => control('hub', { mute: true }),
    // Changes only the id that `listen` will use, so it has to come before that step.
    refuse: () => (device = 1),
    // Reloads and alarm names go into one list, so that their order is checked, too.
    listen: () => (listening = hub.followDeviceAlarms(device, () => told.push('reload')).subscribe(({ name }) => told.push(name))),
    leave: () => listening.unsubscribe(),
    alarm: async () => {
      await hub.appDisconnect('');
      await control('alarm', { deviceId: 1, name: 'Test' });
    },
  };
  for (const step of steps.split(' ')) await take[step as keyof typeof take]();
  await hub.appDisconnect('');
  const apps = new Set<string>();
  const received = calls().flatMap(([method, input]) => {
    const { appId, subscribe } = input as { appId: string; subscribe?: boolean };
    if (!appId) return [];
    apps.add(appId);
    return method === 'SignalRConnectionAppDisconnect' ? 'disconnect' : subscribe ? 'subscribe' : 'end';
  });
  expect(received.join(' ')).toBe(asked);
  // One id for all calls: subscribing again after a cut and ending both use the id of the first
  // subscription.
  expect(apps.size).toBe(asked ? 1 : 0);
  expect(told.join(' ')).toBe(heard);
});

test('a write says what has become of it', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const hub = rootInjector().get(VirtualDeviceSignalRService);
  expect(await hub.writeVariable(boiler, 'pressure', 30)).toBe('unsent');
  const up = firstValueFrom(hub.connected);
  hub.init();
  await up;
  expect(await hub.writeVariable(boiler, 'pressure', 30)).toBe('taken');
  expect(await hub.writeVariableWordByBit(boiler, 'status word', 2, 0)).toBe('taken');
  expect(await hub.writeVariable(boiler, 'no such variable', 30)).toBe('refused');
  // A muted hub leaves the next write without an answer. It must have arrived before the cut,
  // hence the wait for the journal. Refusing new connections as well keeps the line down, so that
  // the last write is `unsent`.
  await control('hub', { mute: true });
  const lost = hub.writeVariable(boiler, 'pressure', 31);
  await vi.waitFor(() =>
    expect(calls().at(-1)).toEqual(['WriteVariable', { virtualDeviceId: boiler, variableName: 'pressure', value: 31 }]),
  );
  await control('hub', { cut: true, refuse: true });
  expect(await lost).toBe('unanswered');
  expect(await hub.writeVariable(boiler, 'pressure', 32)).toBe('unsent');
});

// The number is how often the line has come up before the fault is over. A muted link isn't closed
// by anyone, so only the silence limit, here 2 seconds, gives it away.
test.each([
  ['a first start that fails', 0, { refuse: true }, undefined],
  ['a cut', 1, { cut: true, refuse: true }, undefined],
  ['a link gone dead without a word', 1, { mute: true, refuse: true }, 2000],
])('the line comes back after %s', async (_, upsBefore, fault, silence = 30_000) => {
  const address = `${platform.platformUrl}/signalr-hub?enc_auth_token=${encodeURIComponent(token)}&m=1&v=1`;
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const patience = { retry: 50, start: 15_000, silence };
  const line = new HubLine(
    () => address,
    hub => hub.on('virtualDeviceMapStatesChanged', () => undefined),
    patience,
  );
  const ups = vi.fn();
  line.connected.subscribe(ups);
  if (upsBefore) {
    line.open();
    await vi.waitFor(() => expect(line.isConnected).toBe(true));
    await control('hub', fault);
    await vi.waitFor(() => expect(line.isConnected).toBe(false));
    // `HubLine` keeps this very object and reads it at each attempt, so the next connection gets
    // the long limit again and isn't given up after 2 seconds of silence.
    patience.silence = 30_000;
  } else {
    await control('hub', fault);
    line.open();
    // Leaves time for several attempts, which follow a failure after 50 milliseconds; none of them
    // may count as up.
    await new Promise(resolve => setTimeout(resolve, 200));
  }
  expect(ups).toHaveBeenCalledTimes(upsBefore);
  await control('hub', { refuse: false });
  await vi.waitFor(() => expect(ups).toHaveBeenCalledTimes(upsBefore + 1));
  // Shows that the new connection carries calls, not just that it was announced.
  await line.invoke('RequestVirtualDeviceMapStates');
  expect(calls().at(-1)).toEqual(['RequestVirtualDeviceMapStates']);
});

test('a start that hangs is broken off before the next one', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  /** How many had ended when each began. */
  const endedBefore: number[] = [];
  let ended = 0;
  const silent = createServer((_, response) => {
    endedBefore.push(ended);
    response.on('close', () => ended++);
  });
  await new Promise<void>(resolve => silent.listen(0, resolve));
  const { port } = silent.address() as AddressInfo;
  const line = new HubLine(
    () => `http://localhost:${port}`,
    () => undefined,
    { retry: 50, start: 100, silence: 500 },
  );
  line.open();
  // The server never answers, so each start is given up after 100 milliseconds and the next
  // follows 50 later. The second request finds one ended and the third two; starts that piled up
  // would give 0, 0, 0.
  await vi.waitFor(() => expect(endedBefore.slice(0, 3)).toEqual([0, 1, 2]));
  // `HubLine` has no way to be closed and goes on trying; the server at least no longer keeps the
  // process alive.
  silent.unref();
});
