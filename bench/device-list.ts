import type { Browser, Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, compare, grow, phonePage, scrollingFigures } from './tools';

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

  const opening = await compare(
    async () => {
      await ours.locator('ion-tab-button').last().dispatchEvent('click');
      await ours.locator('device-row').first().waitFor({ state: 'detached' });
      return open(ours, '#/main/device-center', 'device-row');
    },
    async () => {
      await plain.evaluate(() => (location.hash = '#/'));
      await plain.locator('.row').first().waitFor({ state: 'detached' });
      return open(plain, '#/devices', '.row');
    },
  );
  const scrolling = await scrollingFigures('scrolling', ours, plain);

  for (const page of [ours, plain]) await page.context().close();
  for (const server of [app, bare]) server.stop();
  await platform.stop();

  return [{ what: `opening with ${grown} rows`, ...opening, unit: 'ms', goal: 1.2 }, ...scrolling];
};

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

async function open(page: Page, address: string, row: string): Promise<number> {
  // The page that was left may still be at work.
  await page.waitForTimeout(500);
  return page.evaluate(
    async ([hash, selector]) => {
      const begin = performance.now();
      location.hash = hash;
      while (!document.querySelector(selector)) await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      return performance.now() - begin;
    },
    [address, row] as const,
  );
}
