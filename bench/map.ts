import type { Browser, Page } from '@playwright/test';
import { join } from 'node:path';
import type { Device } from '../sandbox/data/devices';
import { startSandbox } from '../sandbox/server/sandbox';
import { signIn } from '../sandbox/server/testing';
import { StorageKeys } from '../src/abp/storage/storage-keys';
import { type Bench, build, median, phonePage, serveFolder } from './tools';

const deviceCount = 5000;
const pushes = 1000;

/** The map page with thousands of devices, against bare code that hands the same devices and states to the same map service. */
export const map: Bench = async browser => {
  const platform = await startSandbox({ devices: deviceCount, drift: false });
  const { platformUrl, platformPort, ticketPort, domain } = platform;
  const { accessToken, encryptedAccessToken } = await signIn(platformUrl, 'demo');
  const app = await serveFolder(build('app', { PLATFORM_PORT: platformPort, TICKET_PORT: ticketPort }, 'production', 'local'));
  const { devices, feed } = platform.sandbox.world;
  const placed = devices.all.filter(({ data }) => data.longitude);
  const change = (device: Device) => {
    device.data.isOnline = !device.data.isOnline;
    feed.tell('connection', device);
  };
  const stored = {
    [StorageKeys.privacyAgreed]: 'true',
    [StorageKeys.domain]: domain,
    [StorageKeys.serviceUrl]: platformUrl,
    [StorageKeys.appUrl]: platformUrl,
    [StorageKeys.hubUrl]: platformUrl,
    [StorageKeys.authToken]: accessToken,
    [StorageKeys.encryptedAuthToken]: encryptedAccessToken,
  };
  const ways = {
    async ours(page: Page) {
      await page.addInitScript(values => Object.entries(values).forEach(([key, value]) => localStorage.setItem(key, value)), stored);
      await page.goto(app.url);
      await page.locator('device-row').first().waitFor();
      return () => page.evaluate(() => void (location.hash = '#/main/device-center/map'));
    },
    async bare(page: Page) {
      // Any file will do for an empty page beside the map's pictures.
      await page.goto(`${app.url}/assets/config/config.json`);
      await page.addScriptTag({ path: join(import.meta.dirname, 'map/bare.js') });
      return () =>
        page.evaluate(tokens => (globalThis as never as BareMap).openMap(tokens), { platformUrl, accessToken, encryptedAccessToken });
    },
  };

  const costs = { ours: [] as Cost[], bare: [] as Cost[] };
  for (let round = 0; round < 5; round++) {
    for (const way of ['ours', 'bare'] as const) costs[way].push(await measure(browser, ways[way], placed, change));
  }
  app.stop();
  await platform.stop();
  const of = (key: keyof Cost) => ({ ours: median(costs.ours.map(each => each[key])), bare: median(costs.bare.map(each => each[key])) });
  return [
    { what: `${deviceCount} devices, to the last marker`, ...of('opening'), unit: 'ms' },
    // The map's work and as much again.
    { what: `${pushes} pushed states`, ...of('pushing'), unit: 'ms', goal: 2 },
  ];
};

interface Cost {
  opening: number;
  pushing: number;
}

interface BareMap {
  openMap: (platform: Record<string, string>) => Promise<void>;
}

type Way = (page: Page) => Promise<() => Promise<unknown>>;

async function measure(browser: Browser, prepare: Way, placed: Device[], change: (device: Device) => void): Promise<Cost> {
  const page = await phonePage(browser);
  let received = 0;
  page.on('websocket', socket =>
    socket.on('framereceived', ({ payload }) => (received += String(payload).split('virtualDeviceMapStatesChanged').length - 1)),
  );
  const open = await prepare(page);
  const begin = await page.evaluate(() => performance.now());
  await open();
  // All markers come with one drawing.
  const end = await page.waitForFunction(() => document.querySelector('.cluster-disc') && performance.now());
  const opening = Number(await end.jsonValue()) - begin;

  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');
  const busy = async () =>
    (await devTools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
  const push = async () => {
    received = 0;
    for (const device of placed.slice(0, pushes)) change(device);
    while (received < pushes) await page.waitForTimeout(50);
    await page.waitForTimeout(300);
  };
  // The first pushes meet code that isn't warm yet.
  await push();
  const before = await busy();
  await push();
  const pushing = (await busy()) - before;
  await page.context().close();
  return { opening, pushing };
}
