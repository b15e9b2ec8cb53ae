/*
 * Compares what pushed values cost in a page that receives them through the app's hub service and
 * in one that reads a plain socket. Both ways are functions of the same built page, chosen by
 * name. A fresh page is opened for each measurement, warmed with one batch of values and measured
 * over a second. The medians of 25 runs a way are the result.
 */
import type { Browser } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { signIn } from '../sandbox/server/testing';
import { build, serveFolder } from '../scripts/built';
import { StorageKeys } from '../src/abp/storage/storage-keys';
import { type Bench, median, phonePage, processorTime, slowDown } from './tools';

const pushes = 5000;

/** The way of a pushed value from the socket to whoever follows it, against a plain socket that parses the same messages. */
export const hub: Bench = async browser => {
  const platform = await startSandbox({ devices: 8, drift: false });
  const { encryptedAccessToken } = await signIn(platform.platformUrl, 'demo');
  const page = await serveFolder(build('hub', { PLATFORM_PORT: platform.platformPort, TICKET_PORT: platform.ticketPort }, 'local'));
  const { devices, feed } = platform.sandbox.world;
  const device = devices.byId(1)!;
  const variable = device.variables.get('pressure')!;
  // Runs on through all rounds, so that no push repeats the value before it.
  let value = 0;
  const push = () => {
    // A machine reports only what has changed.
    variable.write(value++, Date.now());
    feed.tell('value', { device, variable });
  };

  const costs = { ours: [] as number[], bare: [] as number[] };
  for (let round = 0; round < 25; round++) {
    for (const way of ['ours', 'bare'] as const) {
      costs[way].push(await measure(browser, { url: page.url, platformUrl: platform.platformUrl, token: encryptedAccessToken, way, push }));
    }
  }
  page.stop();
  await platform.stop();
  return [{ what: `${pushes} pushed values`, ours: median(costs.ours), bare: median(costs.bare), unit: 'ms', goal: 1.3 }];
};

interface Way {
  url: string;
  platformUrl: string;
  token: string;
  way: 'ours' | 'bare';
  push: () => void;
}

async function measure(browser: Browser, { url, platformUrl, token, way, push }: Way): Promise<number> {
  const page = await phonePage(browser, { stored: { [StorageKeys.encryptedAuthToken]: token } });
  await page.goto(url);
  // The global is set at the end of the page's script, so its presence means that both ways can be
  // called.
  await page.waitForFunction('globalThis.ways');
  await page.evaluate(([name, address]) => (globalThis as never as Ways).ways[name](address), [way, platformUrl] as const);
  await slowDown(page, 1);
  // Asks ten times a second instead of in each frame, to add little to the cost being measured.
  const arrived = (count: number) =>
    page.waitForFunction(least => (globalThis as never as Ways).received() >= least, count, { polling: 100 });
  // A first value proves that the subscription stands; values pushed earlier could be missed.
  await arrived(1);
  // The first messages meet code that isn't warm yet; a phone that is in use is past that.
  for (let sent = 0; sent < pushes; sent++) push();
  await arrived(pushes);
  const cost = await processorTime(page, async () => {
    for (let sent = 0; sent < pushes; sent++) push();
    // The page's count isn't set back after the warming batch, so 5000 more means 10,000 in all.
    await arrived(2 * pushes);
  });
  await page.context().close();
  return cost;
}

interface Ways {
  ways: Record<'ours' | 'bare', (platformUrl: string) => Promise<void>>;
  received: () => number;
}
