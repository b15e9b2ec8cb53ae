import type { Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, median, phonePage } from './tools';

const deviceCount = 5000;
const pushes = 3000;

/** The map page with thousands of devices, against a bare page that hands the same devices and states to the same map service. */
export const map: Bench = async browser => {
  const platform = await startSandbox({ devices: deviceCount, drift: false });
  const { platformUrl } = platform;
  const { accessToken: token, encryptedAccessToken: hubToken, stored } = await storedSignIn(platform);
  const app = await serveFolder(buildApp(platform));
  const bare = await serveFolder(build('map'));
  const { devices, feed, users } = platform.sandbox.world;
  // A dozen stand apart in the middle of the user's map, so that each has a marker to be seen.
  Object.assign(users.byName('demo')!, { mapView: { zoomLevel: 5, longitude: '116', latitude: '48.5' } });
  const seen = devices.all.filter(({ data }) => data.isBound && !data.custom).slice(-12);
  for (const [index, { data }] of seen.entries()) {
    Object.assign(data, { longitude: 112 + 4 * (index % 3), latitude: 44 + 3 * Math.floor(index / 3) });
  }
  const push = () => {
    for (let sent = 0; sent < pushes; sent++) {
      const device = seen[sent % seen.length];
      device.data.isOnline = !device.data.isOnline;
      feed.tell('connection', device);
    }
  };

  const ways = {
    ours: { url: app.url, stored, home: '#/main/device-center', map: '#/main/device-center/map' },
    bare: { url: bare.url, stored: { platformUrl, token, hubToken }, home: '#/', map: '#/map' },
  };
  const opening = { ours: [] as number[], bare: [] as number[] };
  const pushing = { ours: [] as number[], bare: [] as number[], deaf: [] as number[] };
  // The browser is quicker in one page than in the next, with the same script.
  for (let pair = 0; pair < 5; pair++) {
    for (const name of ['ours', 'bare'] as const) {
      const page = await phonePage(browser, { stored: ways[name].stored });
      const pushAll = followPushes(page, push);
      await page.goto(ways[name].url);
      await page.locator('ion-title').first().waitFor();
      // The first brings the page's code.
      for (let round = 0; round < 6; round++) {
        const time = await open(page, ways[name]);
        if (round) opening[name].push(time);
      }
      pushing[name].push(await busyTime(page, pushAll));
      if (name === 'bare') {
        // It goes on hearing the states, and leaves the map alone.
        await page.evaluate(() => Object.assign(globalThis, { isDeaf: true }));
        pushing.deaf.push(await busyTime(page, pushAll));
      }
      await page.context().close();
    }
  }
  for (const server of [app, bare]) server.stop();
  await platform.stop();
  const mapsWork = median(pushing.bare) - median(pushing.deaf);
  return [
    { what: `${deviceCount} devices, to the last marker`, ours: median(opening.ours), bare: median(opening.bare), unit: 'ms', goal: 1.3 },
    // Here "bare" is the map's own work, and "ours" what the app adds to it.
    { what: `${pushes} pushed states`, ours: median(pushing.ours) - median(pushing.bare), bare: mapsWork, unit: 'ms', goal: 1 },
  ];
};

/** From the tap to the frame that has all markers: they come with one drawing. */
async function open(page: Page, { home, map }: { home: string; map: string }): Promise<number> {
  await page.evaluate(address => void (location.hash = address), home);
  await page.locator('.cluster-disc').first().waitFor({ state: 'detached' });
  // The page that was left may still be at work.
  await page.waitForTimeout(1000);
  return page.evaluate(async address => {
    const begin = performance.now();
    location.hash = address;
    while (!document.querySelector('.cluster-disc')) await new Promise(requestAnimationFrame);
    return performance.now() - begin;
  }, map);
}

/** Pushes the states and waits until the page has taken them. */
function followPushes(page: Page, push: () => void): () => Promise<void> {
  let received = 0;
  page.on('websocket', socket =>
    socket.on('framereceived', ({ payload }) => (received += String(payload).split('virtualDeviceMapStatesChanged').length - 1)),
  );
  return async () => {
    received = 0;
    push();
    while (received < pushes) await page.waitForTimeout(50);
    await page.waitForTimeout(300);
  };
}

async function busyTime(page: Page, act: () => Promise<void>): Promise<number> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');
  const busy = async () =>
    (await devTools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
  // The first pushes meet code that isn't warm yet.
  await act();
  const before = await busy();
  await act();
  return (await busy()) - before;
}
