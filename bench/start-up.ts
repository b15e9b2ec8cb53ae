import type { Browser } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { StorageKeys } from '../src/abp/storage/storage-keys';
import { type Bench, build, median, phonePage, serveFolder } from './tools';

/** What the first page costs: the sign-in page of somebody who has named his tenant, against a bare page of the toolkit. */
export const startUp: Bench = async browser => {
  const platform = await startSandbox({ drift: false });
  const { platformPort, ticketPort, platformUrl, domain } = platform;
  const stored = {
    [StorageKeys.privacyAgreed]: 'true',
    [StorageKeys.domain]: domain,
    [StorageKeys.serviceUrl]: platformUrl,
    [StorageKeys.appUrl]: platformUrl,
    [StorageKeys.hubUrl]: platformUrl,
  };
  const app = await serveFolder(build('app', { PLATFORM_PORT: platformPort, TICKET_PORT: ticketPort }, 'production', 'local'));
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
    { what: 'bytes to the first page', ...of('kilobytes'), unit: 'kB', goal: 1.6 },
    { what: 'first paint', ...of('paint'), unit: 'ms', goal: 1.25 },
    { what: 'first page shown', ...of('page'), unit: 'ms' },
    { what: 'script memory', ...of('memory'), unit: 'MB' },
  ];
};

interface Load {
  kilobytes: number;
  paint: number;
  /** The app shows its mark before its first page. */
  page: number;
  memory: number;
}

async function load(browser: Browser, url: string, stored: Record<string, string> = {}): Promise<Load> {
  const page = await phonePage(browser);
  await page.addInitScript(values => Object.entries(values).forEach(([key, value]) => localStorage.setItem(key, value)), stored);
  await page.goto(url, { waitUntil: 'networkidle' });
  // On a busy machine the network may be idle before anything is painted.
  await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint').length);
  const measured = await page.evaluate(async origin => {
    const files = [
      ...performance.getEntriesByType('navigation'),
      ...performance.getEntriesByType('resource'),
    ] as PerformanceResourceTiming[];
    const { gc, performance: timing } = globalThis as unknown as { gc: () => void; performance: { memory: { usedJSHeapSize: number } } };
    const largestPaint = await new Promise<number>(resolve =>
      new PerformanceObserver(list => resolve(list.getEntries().at(-1)!.startTime)).observe({
        type: 'largest-contentful-paint',
        buffered: true,
      }),
    );
    gc();
    return {
      kilobytes: files.filter(({ name }) => name.startsWith(origin)).reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1000,
      paint: performance.getEntriesByName('first-contentful-paint')[0].startTime,
      page: largestPaint,
      memory: timing.memory.usedJSHeapSize / 1e6,
    };
  }, url);
  await page.context().close();
  return measured;
}
