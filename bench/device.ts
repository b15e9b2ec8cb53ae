import type { Browser, Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, grow, mean, phonePage, scrollingFigures } from './tools';

const grown = 2000;
const rows = 'history-data-list cdk-virtual-scroll-viewport';

/** A device's page, from the tap to the first live value, against the engine in a bare page that asks the same; and its logged rows. */
export const device: Bench = async browser => {
  const platform = await startSandbox({ devices: 20, drift: false });
  const { stored } = await storedSignIn(platform);
  const ports = { PLATFORM_PORT: platform.platformPort, TICKET_PORT: platform.ticketPort };
  const servers = [await serveFolder(buildApp(platform)), await serveFolder(build('device', ports, 'local'))];
  const opening = { ours: [] as number[], bare: [] as number[] };
  const openPages = async () => {
    const pages = await Promise.all(servers.map(({ url }) => start(browser, url, stored)));
    await pages[0].getByText('Boiler 1', { exact: true }).waitFor();
    // Until the hub's line is up.
    await pages[0].waitForTimeout(2000);
    return pages;
  };
  const close = (pages: Page[]) => Promise.all(pages.map(page => page.context().close()));
  // The browser is quicker in one page than in the next, with the same script.
  for (let pair = 0; pair < 5; pair++) {
    const [ours, bare] = await openPages();
    for (let round = 0; round < 10; round++) {
      const times = [
        await open(ours, () => document.querySelector<HTMLElement>('device-row')!.click()),
        await open(bare, () => (location.hash = 'screen')),
      ];
      // The first times the browser still loads and compiles.
      if (round < 2) continue;
      opening.ours.push(times[0]);
      opening.bare.push(times[1]);
    }
    await close([ours, bare]);
  }

  const [ours, bare] = await openPages();
  await ours.locator('device-row').first().dispatchEvent('click');
  // Not by a mouse: a phone has none, and the browser would look in every frame what lies under it.
  await ours.getByRole('tab', { name: 'History Data' }).dispatchEvent('click');
  await ours.locator('query-tools').getByText('H1').waitFor({ state: 'attached' });
  await ours.locator('query-tools ion-button').first().dispatchEvent('click');
  await grow(ours, grown, '.row', rows);
  await bare.evaluate(() => (location.hash = 'rows'));
  await bare.locator('cdk-virtual-scroll-viewport').waitFor();
  const scrolling = await scrollingFigures(`scrolling ${grown} logged rows`, ours, bare, rows);

  await close([ours, bare]);
  for (const server of servers) server.stop();
  await platform.stop();
  return [
    { what: 'from the tap to the first live value', ours: mean(opening.ours), bare: mean(opening.bare), unit: 'ms', goal: 1.25 },
    ...scrolling,
  ];
};

async function start(browser: Browser, url: string, stored: Record<string, string>): Promise<Page> {
  const page = await phonePage(browser, { stored });
  await page.goto(url);
  // What the engine tells developers costs far more while the console is read from outside.
  await page.evaluate(() => (console.debug = () => undefined));
  return page;
}

async function open(page: Page, tap: () => unknown): Promise<number> {
  const time = await page.evaluate(async act => {
    const begin = performance.now();
    (0, eval)(`(${act})()`);
    // Looking in each frame would have the browser draw frames that nobody needs.
    await new Promise<void>(resolve => {
      const watching = new MutationObserver(() => {
        if (!document.querySelector('hv-gui')?.textContent?.includes('21.5')) return;
        watching.disconnect();
        resolve();
      });
      watching.observe(document.body, { subtree: true, childList: true, characterData: true });
    });
    await new Promise(requestAnimationFrame);
    return performance.now() - begin;
  }, String(tap));
  await page.goBack();
  await page.locator('hv-gui').waitFor({ state: 'detached' });
  // The page that was left may still be at work.
  await page.waitForTimeout(200);
  return time;
}
