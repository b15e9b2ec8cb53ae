import type { Browser, Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, grow, median, phonePage, scrollingCost, type ScrollingCost } from './tools';

const grown = 2000;

/** The device list grown long, against a virtual list of plain rows within the same bars: opened with all its rows, then scrolled. */
export const deviceList: Bench = async browser => {
  const platform = await startSandbox({ devices: 10_000, drift: false });
  const { accessToken, stored } = await storedSignIn(platform);
  const app = await serveFolder(buildApp(platform));
  const bare = await serveFolder(build('list'));

  const ours = await openPage(browser, app.url, stored);
  await growAndReturn(ours);
  const plain = await openPage(browser, bare.url, { platformUrl: platform.platformUrl, token: accessToken });

  const costs = { ours: [] as Cost[], bare: [] as Cost[] };
  for (let round = 0; round < 9; round++) {
    await ours.locator('ion-tab-button').last().dispatchEvent('click');
    await ours.locator('device-row').first().waitFor({ state: 'detached' });
    costs.ours.push(await measure(ours, '#/main/device-center', 'device-row'));
    costs.bare.push(await measure(plain, '#/devices', '.row'));
    await plain.goBack();
    await plain.locator('.row').first().waitFor({ state: 'detached' });
  }
  for (const page of [ours, plain]) await page.context().close();
  for (const server of [app, bare]) server.stop();
  await platform.stop();

  const of = (key: keyof Cost) => ({ ours: median(costs.ours.map(each => each[key])), bare: median(costs.bare.map(each => each[key])) });
  return [
    { what: `opening with ${grown} rows`, ...of('opening'), unit: 'ms', goal: 1.2 },
    { what: 'scrolling, processor time', ...of('scrolling'), unit: 'ms', goal: 1.2 },
    { what: 'scrolling, 95 of 100 frames within', ...of('frame'), unit: 'ms', most: 20 },
  ];
};

interface Cost extends ScrollingCost {
  opening: number;
}

async function openPage(browser: Browser, url: string, stored: Record<string, string>): Promise<Page> {
  const page = await phonePage(browser, { stored });
  await page.goto(url);
  return page;
}

/** Loads page after page, then opens a device from the top: so the list remembers how long it was. */
async function growAndReturn(page: Page): Promise<void> {
  await grow(page, grown, 'device-row');
  await page.locator('cdk-virtual-scroll-viewport').evaluate(area => area.scrollTo({ top: 0 }));
  // Not by a mouse: a phone has none, and the browser would look in every frame what lies under it.
  await page.getByText('Boiler 1', { exact: true }).dispatchEvent('click');
  await page.waitForURL(/device-detail/);
  await page.goBack();
  await page.locator('device-row').first().waitFor();
}

async function measure(page: Page, address: string, row: string): Promise<Cost> {
  // The page that was left may still be at work.
  await page.waitForTimeout(500);
  const opening = await page.evaluate(
    async ([hash, selector]) => {
      const begin = performance.now();
      location.hash = hash;
      while (!document.querySelector(selector)) await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      return performance.now() - begin;
    },
    [address, row] as const,
  );
  return { opening, ...(await scrollingCost(page)) };
}
