import type { Browser } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { StorageKeys } from '../src/abp/storage/storage-keys';
import { type Bench, median, phonePage } from './tools';

/** What the first page costs: the sign-in page of somebody who has named his tenant, against a bare page of the toolkit. */
export const startUp: Bench = async browser => {
  const platform = await startSandbox({ drift: false });
  const { platformUrl, domain } = platform;
  const stored = {
    [StorageKeys.privacyAgreed]: 'true',
    [StorageKeys.domain]: domain,
    [StorageKeys.serviceUrl]: platformUrl,
    [StorageKeys.appUrl]: platformUrl,
    [StorageKeys.hubUrl]: platformUrl,
  };
  const app = await serveFolder(buildApp(platform));
  const bare = await serveFolder(build('bare'));
  // In turns, so that whatever else the machine does meets both.
  const loads = { ours: [] as Load[], bare: [] as Load[] };
  for (let round = 0; round < 7; round++) {
    loads.ours.push(await load(browser, app.url, stored));
    loads.bare.push(await load(browser, bare.url));
  }
  for (const server of [app, bare]) server.stop();
  await platform.stop();

  const of = (key: keyof Load) => ({ ours: median(loads.ours.map(each => each[key])), bare: median(loads.bare.map(each => each[key])) });
  return [
    { what: 'bytes to the first page', ...of('kilobytes'), unit: 'kB', goal: 1.35 },
    { what: 'first paint', ...of('paint'), unit: 'ms', goal: 1.25 },
    { what: 'first page to type in', ...of('page'), unit: 'ms', goal: 1.1 },
    { what: 'script memory', ...of('memory'), unit: 'MB' },
  ];
};

interface Load {
  kilobytes: number;
  paint: number;
  page: number;
  memory: number;
}

async function load(browser: Browser, url: string, stored: Record<string, string> = {}): Promise<Load> {
  const page = await phonePage(browser);
  await page.addInitScript(values => Object.entries(values).forEach(([key, value]) => localStorage.setItem(key, value)), stored);
  // An observed browser notes which line asks for a file, for which it reads a script that is still starting all over again.
  // Nobody's phone does that, so both pages ask once their script has run.
  await page.addInitScript(() => {
    const { fetch } = window;
    window.fetch = async (...request) => {
      await undefined;
      return fetch(...request);
    };
  });
  // The frame that shows a field to type in: the app paints its mark before.
  await page.addInitScript(() =>
    new MutationObserver((_, observer) => {
      if (!document.querySelector('.ion-page:not(.ion-page-invisible) input')) return;
      observer.disconnect();
      requestAnimationFrame(() => performance.mark('first page'));
    }).observe(document, { attributes: true, childList: true, subtree: true }),
  );
  await page.goto(url, { waitUntil: 'networkidle' });
  // On a busy machine the network may be idle before the page is there.
  await page.waitForFunction(() => performance.getEntriesByName('first page').length);
  const measured = await page.evaluate(origin => {
    const files = [
      ...performance.getEntriesByType('navigation'),
      ...performance.getEntriesByType('resource'),
    ] as PerformanceResourceTiming[];
    const { gc, performance: timing } = globalThis as unknown as { gc: () => void; performance: { memory: { usedJSHeapSize: number } } };
    gc();
    return {
      kilobytes: files.filter(({ name }) => name.startsWith(origin)).reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1000,
      paint: performance.getEntriesByName('first-contentful-paint')[0].startTime,
      page: performance.getEntriesByName('first page')[0].startTime,
      memory: timing.memory.usedJSHeapSize / 1e6,
    };
  }, url);
  await page.context().close();
  return measured;
}
