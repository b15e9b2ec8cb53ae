import type { Page } from '@playwright/test';
import { join } from 'node:path';
import { startSandbox } from '../sandbox/server/sandbox';
import { buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, median, phonePage } from './tools';

const deviceCount = 5000;
const pushes = 1000;

/** The map page with thousands of devices, against bare code that hands the same devices and states to the same map service. */
export const map: Bench = async browser => {
  const platform = await startSandbox({ devices: deviceCount, drift: false });
  const { platformUrl } = platform;
  const { accessToken, encryptedAccessToken, stored } = await storedSignIn(platform);
  const app = await serveFolder(buildApp(platform));
  const { devices, feed } = platform.sandbox.world;
  // A dozen stand apart in the middle of the map, so that each has a marker to be seen.
  const seen = devices.all.filter(({ data }) => data.isBound && !data.custom).slice(-12);
  for (const [index, { data }] of seen.entries()) {
    Object.assign(data, { longitude: 112 + 4 * (index % 3), latitude: 38 + 3 * Math.floor(index / 3) });
  }
  const push = () => {
    for (let sent = 0; sent < pushes; sent++) {
      const device = seen[sent % seen.length];
      device.data.isOnline = !device.data.isOnline;
      feed.tell('connection', device);
    }
  };
  const ways = {
    async ours(page: Page) {
      await page.goto(app.url);
      await page.locator('device-row').first().waitFor();
      return () => page.evaluate(() => void (location.hash = '#/main/device-center/map'));
    },
    bare: (page: Page) => openBare(page, true),
    /** The bare page that hears the states and leaves the map alone. */
    listening: (page: Page) => openBare(page, false),
  };
  async function openBare(page: Page, isFollowing: boolean) {
    // Any file will do for an empty page beside the map's pictures.
    await page.goto(`${app.url}/assets/config/config.json`);
    await page.addScriptTag({ path: join(import.meta.dirname, 'map/bare.js') });
    const options = { platformUrl, accessToken, encryptedAccessToken, isFollowing };
    return () => page.evaluate(given => (globalThis as never as BareMap).openMap(given), options);
  }

  const costs = { ours: [] as Cost[], bare: [] as Cost[], listening: [] as Cost[] };
  for (let round = 0; round < 5; round++) {
    for (const way of ['ours', 'bare', 'listening'] as const)
      costs[way].push(await measure(await phonePage(browser, { stored }), ways[way], push));
  }
  app.stop();
  await platform.stop();
  const cost = (way: keyof typeof costs, key: keyof Cost) => median(costs[way].map(each => each[key]));
  const mapsWork = cost('bare', 'pushing') - cost('listening', 'pushing');
  return [
    { what: `${deviceCount} devices, to the last marker`, ours: cost('ours', 'opening'), bare: cost('bare', 'opening'), unit: 'ms' },
    // Here "bare" is the map's own work, and "ours" what the app adds to it.
    { what: `${pushes} pushed states`, ours: cost('ours', 'pushing') - cost('bare', 'pushing'), bare: mapsWork, unit: 'ms', goal: 1 },
  ];
};

interface Cost {
  opening: number;
  pushing: number;
}

interface BareMap {
  openMap: (options: object) => Promise<void>;
}

type Way = (page: Page) => Promise<() => Promise<unknown>>;

async function measure(page: Page, prepare: Way, push: () => void): Promise<Cost> {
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
  const pushAll = async () => {
    received = 0;
    push();
    while (received < pushes) await page.waitForTimeout(50);
    await page.waitForTimeout(300);
  };
  // The first pushes meet code that isn't warm yet.
  await pushAll();
  const before = await busy();
  await pushAll();
  const pushing = (await busy()) - before;
  await page.context().close();
  return { opening, pushing };
}
