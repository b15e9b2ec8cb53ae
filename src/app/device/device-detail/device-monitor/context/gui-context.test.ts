/*
 * Runs the context that the screen engine works with against a sandbox platform: live values and
 * writes, the requests it sends, the repeating of records, permissions, the lookup of variables
 * and the texts. The sandbox and the injector are shared by all tests, so state held in services
 * outlives a single screen. Most tests make a context with contextOf, act on it and then compare
 * what the sandbox's journal has noted. The last ones need no device and test a class by itself.
 */
import { runInInjectionContext } from '@angular/core';
import {
  ConsoleLoggerService,
  DefaultLocalization,
  GetAlarmsArgs,
  GetHistoryDataArgs,
  GetVariableNameArgs,
  LOGGER_SERVICE_TOKEN,
  OperationRecord,
} from '@marlune/hv-gui';
import { DateTime } from 'luxon';
import { defer, firstValueFrom, of } from 'rxjs';
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startSandbox } from '../../../../../../sandbox/server/sandbox';
import { controlOf, signIn } from '../../../../../../sandbox/server/testing';
import { StorageKeys } from '../../../../../abp/storage/storage-keys';
import english from '../../../../../assets/localization/en.json';
import { platformClients } from '../../../../../testing/platform-clients';
import { rootInjector } from '../../../../../testing/root-injector';
import { LocalizationService } from '../../../../core/localization/localization.service';
import { VirtualDeviceConfigureServiceProxy } from '../../../../core/service-proxies/platform/virtual-device-configure.service-proxy';
import { VirtualDeviceOperationHistoriesServiceProxy } from '../../../../core/service-proxies/platform/virtual-device-operation-histories.service-proxy';
import { AppConsts } from '../../../../share/app-consts';
import { VirtualDeviceSignalRService } from '../../../../share/virtual-device/virtual-device-signalr.service';
import { GuiLocalization } from './gui-localization';
import { DefaultRemoteGraphProtocol } from './remote-protocols';
import { VirtualDevicePermissionChecker } from './services';
import { VirtualDeviceVariableStore } from './stores';
import { GuiContextArgs, VirtualDeviceGuiContext } from './virtual-device-gui-context';

const boiler = 100_001;
const bench = 100_002;
/**
 * Nothing may change by itself here: the tests compare the whole sequence of values a screen has
 * seen.
 */
const platform = await startSandbox({ devices: 8, drift: false });
const { journal } = platform.sandbox;
afterAll(() => platform.stop());
// Spies and fake clocks would otherwise reach into the next test, as the services stay the same.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const services = platformClients(platform, {
  provide: LOGGER_SERVICE_TOKEN,
  useValue: Object.assign(new ConsoleLoggerService(), { isDebugEnabled: () => false }),
});

// The tokens have to be in storage and the addresses set before a client makes its first call.
beforeEach(async () => {
  const { accessToken, encryptedAccessToken } = await signIn(platform.platformUrl, 'demo');
  localStorage.setItem(StorageKeys.authToken, accessToken);
  localStorage.setItem(StorageKeys.encryptedAuthToken, encryptedAccessToken);
  AppConsts.communicationServiceBaseUrl = AppConsts.remoteServiceBaseUrl = platform.platformUrl;
});

async function contextOf(virtualDeviceId: number) {
  const info = (await firstValueFrom(services.get(VirtualDeviceConfigureServiceProxy).getReleasedConfigureInfo(virtualDeviceId)))!;
  // Cleared after the configuration has been fetched and before the context is made, so that the
  // journal holds only what the context itself asks for.
  journal.clear();
  const args = new GuiContextArgs(virtualDeviceId, info, info.releasedConfigure?.configurePermissions);
  return runInInjectionContext(services, () => new VirtualDeviceGuiContext(args));
}

test('of two screens each has the values, states and writes of its own device, until it ends', async () => {
  const hub = services.get(VirtualDeviceSignalRService);
  // Subscribed before init, so that the connection can't come up unnoticed.
  const up = firstValueFrom(hub.connected);
  hub.init();
  await up;
  const contexts = await Promise.all([boiler, bench].map(contextOf));
  const [ofBoiler, ofBench] = contexts.map(({ variableCommunicator }) => {
    const seen: unknown[] = [];
    variableCommunicator.openVariable('pressure', 'view').subscribe(({ value }) => seen.push(value));
    return seen;
  });
  // Both must have their first value before the write, or the sequences below could begin
  // differently.
  await vi.waitFor(() => expect([ofBoiler, ofBench]).toEqual([[21.5], [21.5]]));
  expect(await firstValueFrom(contexts[1].variableCommunicator.write('pressure', 30))).toBe('taken');
  await vi.waitFor(() => expect(ofBench).toEqual([21.5, 30]));
  contexts[1].dispose();
  // A second dispose must do no harm.
  contexts[1].dispose();
  // The ended screen's device is changed first, the other one second. Once the boiler has seen 22,
  // the 31 would have arrived too if the bench were still listening.
  for (const [deviceId, value] of [
    [2, 31],
    [1, 22],
  ])
    await controlOf(platform.platformUrl)('variable', { deviceId, name: 'pressure', value });
  await vi.waitFor(() => expect(ofBoiler).toEqual([21.5, 22]));
  expect(ofBench).toEqual([21.5, 30]);
  // One subscription for each screen, both with an empty appId.
  const apps = journal.hubCalls(/^SubscribeVariableValues$/).map(call => (call.arguments[0] as { appId: string }).appId);
  expect(apps).toEqual(['', '']);
});

test('what is on its way to a device is known to its next screen, and to no other', async () => {
  // Nobody subscribes to the write or waits for it; the 200 must be known all the same.
  (await contextOf(bench)).variableCommunicator.write('pressure', 200);
  // Makes new contexts for both devices, so the value can't come from the screen that wrote it.
  const expected = await Promise.all(
    [bench, boiler].map(async id => (await contextOf(id)).variableCommunicator.getExpectedValue('pressure')),
  );
  expect(expected).toEqual([200, undefined]);
});

const time = DateTime.fromISO('2026-05-04T03:02:01Z');
/**
 * The same moment as the platform receives it: in UTC and with milliseconds, whatever the local
 * zone.
 */
const written = '2026-05-04T03:02:01.000Z';
/**
 * Gives a function that still needs its context, so that the table below can be written before
 * there is one.
 */
const record = (args?: OperationRecord) => (context: VirtualDeviceGuiContext) => context.operationRecordService.record(args);

// Each row has an action and the one body or query it must send, undefined standing for no
// request. A new value of 0 must arrive as 0 and an unknown old one as an empty text. Numbers in a
// query come back as texts, so 10 is compared as '10'.
test.each<[string, (context: VirtualDeviceGuiContext) => unknown, unknown]>([
  ['nothing by itself', () => undefined, undefined],
  ['no record without an operation', record(), undefined],
  [
    'the record of a write, its old value unknown',
    record({ variableOptionModel: { variableName: 'pressure', newValue: 0 }, operationDescription: 'Off' }),
    { virtualDeviceId: boiler, variableName: 'pressure', variableOriginValue: '', variableNewValue: 0, operationDescription: 'Off' },
  ],
  ['the record of a change of view', record({ operationDescription: 'Open' }), { virtualDeviceId: boiler, operationDescription: 'Open' }],
  [
    'history with its signed limit and the ends of its range',
    ({ configStore }) =>
      firstValueFrom(configStore.historyDataStore.getHistoryData(new GetHistoryDataArgs(1, 'H1', ['level'], time, time, -500, 2))),
    {
      virtualDeviceId: boiler,
      dataSourceCode: '1',
      startTime: written,
      endTime: written,
      limit: -500,
      hdataItemName: 'H1',
      channelNames: ['level'],
      timeRange: 2,
    },
  ],
  [
    'current alarms whatever their time',
    ({ configStore }) => firstValueFrom(configStore.alarmsStore.getCurrentAlarms(new GetAlarmsArgs(['Hot'], time, time, 10, 20))),
    { VirtualDeviceId: String(boiler), AlarmNames: 'Hot', MaxResultCount: '10', SkipCount: '20' },
  ],
])('the platform is asked for %s', async (_, act, sent) => {
  const context = await contextOf(boiler);
  await act(context);
  // Gives an unwanted request time to arrive. Without this wait the rows that expect nothing would
  // pass at once.
  await new Promise(resolve => setTimeout(resolve, 20));
  await vi.waitFor(() => {
    // A request without a body is compared by its query.
    const requests = journal.requests().map(({ body, query }) => body ?? query);
    expect(requests).toEqual(sent ? [sent] : []);
  });
});

/**
 * An answer from a server that is closed, unlike a connection that is cut, which leaves open
 * whether the record arrived.
 */
const closed = { status: 503, body: 'Closed' };

test.each([
  ['once more when its server was closed', closed, 0, 2],
  ['once when the phone has slept since', closed, 600_000, 1],
  ['once when it may have arrived', { cut: true }, 0, 1],
])('a record is sent %s', async (_, fault, asleep, times) => {
  const context = await contextOf(boiler);
  // The context is made before this, in real time. setTimeout is left real, as the requests here
  // go to a running server.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  // Silences the error that is logged on giving up, and counts it.
  const givenUp = vi.spyOn(console, 'error').mockReturnValue();
  platform.sandbox.faults.add({ path: 'VirtualDeviceOperationHistories/Create', ...fault });
  record({ operationDescription: 'Open' })(context);
  // Moves the clock without running any interval, as when a phone sleeps: 600,000 ms are ten
  // minutes.
  vi.setSystemTime(Date.now() + asleep);
  await vi.waitFor(() => {
    vi.advanceTimersByTime(1000);
    // Every row ends at two: two requests, or one request and one error. Waiting for the sum makes
    // sure that the matter is settled before the requests are counted.
    expect(journal.requests().length + givenUp.mock.calls.length).toBe(2);
  });
  expect(journal.requests()).toHaveLength(times);
});

test('a record that comes while an earlier one waits goes out right after it, also from the next screen', async () => {
  const [screen, next] = [await contextOf(boiler), await contextOf(boiler)];
  // Everything can be faked here, because create is replaced and no request leaves.
  vi.useFakeTimers();
  const create = vi.spyOn(services.get(VirtualDeviceOperationHistoriesServiceProxy), 'create');
  // The first call fails, later ones succeed. With defer the rejected promise is made only when it
  // is subscribed to, so it is never left without a handler.
  create.mockReturnValue(of(null)).mockReturnValueOnce(defer(() => Promise.reject(closed)));
  record({ operationDescription: 'Start' })(screen);
  await vi.advanceTimersByTimeAsync(1000);
  record({ operationDescription: 'Stop' })(next);
  // No more time passes: only what is already due runs, so Stop may not wait for a turn of its
  // own.
  await vi.advanceTimersByTimeAsync(0);
  expect(create.mock.calls.map(([{ operationDescription }]) => operationDescription)).toEqual(['Start', 'Start', 'Stop']);
});

// Upper and lower case differ, asking for nothing is not granted, and without a list nothing is
// held.
test.each([
  [['A', 'B'], ['B'], true],
  [['A'], ['a'], false],
  [['A'], [], false],
  [undefined, ['A'], false],
])('who holds %j passes for %j: %s', (owned, asked, granted) =>
  expect(new VirtualDevicePermissionChecker(owned).isGranted(asked)).toBe(granted),
);

test('a variable is found by source, group and name as they stand, the first of equals', () => {
  const variable = (variableName: string, ostrelGroupName?: string) =>
    ({ variableName, ostrelVariableName: 'Level', ostrelGroupName, dataSourceCode: '1' }) as never;
  // The first and the third are alike in source, group and name, so 'a' has to win over 'c'.
  const store = new VirtualDeviceVariableStore([variable('a', 'Tank'), variable('b'), variable('c', 'Tank')]);
  const find = (group?: string, code: string | number = '1') => store.getVariableName(new GetVariableNameArgs('Level', group, code));
  // A missing group finds only the variable without one, and an empty text is not the same as
  // missing. The number 1 doesn't match the code '1'.
  expect([find('Tank'), find(), find('Tank', 1), find('')]).toEqual(['a', 'b', undefined, undefined]);
});

// The colour is already encoded: encoding it again would turn %23 into %2523.
test('the address of a coloured picture takes its colours as they come', () => {
  const protocol = runInInjectionContext(services, () => new DefaultRemoteGraphProtocol({ releasedConfigureId: 7 } as never));
  expect(protocol.getGraphStateUrl(12, 3, '%23ff0000', 'none')).toBe(
    `${platform.platformUrl}/Gallary/GetRleasedGraphState?releasedConfigureId=7&graphId=12&stateIndex=3&fill=%23ff0000&stroke=none`,
  );
});

test('every text of the engine is there', () => {
  // Walks the English texts part by part along the dots and, like a lookup that fails, gives back
  // the key where a part is missing.
  const getString = (key: string) =>
    key.split('.').reduce<unknown>((part, name) => (part as Record<string, unknown>)?.[name], english) ?? key;
  const injector = rootInjector({ provide: LocalizationService, useValue: { getString } });
  const texts = runInInjectionContext(injector, () => new GuiLocalization()) as unknown as Record<string, string>;
  // A text that still begins with "Configure." is a key that was not found; an empty one counts as
  // missing too. The list names the culprits when the test fails.
  expect(Object.keys(DefaultLocalization).filter(name => /^Configure\.|^$/.test(texts[name]))).toEqual([]);
  expect(texts['submitting']).toBe(english.Submitting);
});
