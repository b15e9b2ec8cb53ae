import type { Browser } from '@playwright/test';
import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { chromiumPath } from '../scripts/chromium';
import { storedDomain } from '../scripts/stored';
import { type Bench, median, phonePage } from './tools';

/** What the first page costs: the sign-in page of somebody who has named his tenant, against a bare page of the toolkit. */
export const startUp: Bench = async browser => {
  const platform = await startSandbox({ drift: false });
  const stored = storedDomain(platform);
  const app = await serveFolder(withReport(buildApp(platform), stored));
  const bare = await serveFolder(withReport(build('bare')));
  // In turns, so that whatever else the machine does meets both.
  const loads = { ours: [] as Load[], bare: [] as Load[] };
  for (let round = 0; round < 9; round++) {
    loads.ours.push(await load(browser, app.url, stored));
    loads.bare.push(await load(browser, bare.url));
  }
  const [ours, others] = await timesToType([app.url, bare.url], 50);
  for (const server of [app, bare]) server.stop();
  await platform.stop();

  const of = (key: keyof Load) => ({ ours: median(loads.ours.map(each => each[key])), bare: median(loads.bare.map(each => each[key])) });
  return [
    { what: 'bytes to the first page', ...of('kilobytes'), unit: 'kB', goal: 1.35 },
    { what: 'first paint', ...of('paint'), unit: 'ms', goal: 1.25 },
    { what: 'first page to type in', ours: median(ours), bare: median(others), unit: 'ms', goal: 1.1 },
    { what: 'script memory', ...of('memory'), unit: 'MB' },
  ];
};

interface Load {
  kilobytes: number;
  paint: number;
  memory: number;
}

async function load(browser: Browser, url: string, stored: Record<string, string> = {}): Promise<Load> {
  const page = await phonePage(browser, { stored });
  await page.goto(url, { waitUntil: 'networkidle' });
  // On a busy machine the network may be idle before the page is there.
  await page.locator('.ion-page:not(.ion-page-invisible) input').first().waitFor();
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
      memory: timing.memory.usedJSHeapSize / 1e6,
    };
  }, url);
  await page.context().close();
  return measured;
}

/** Has a page go on to a port, with the time, when there is a field to type in. */
function withReport(folder: string, stored: Record<string, string> = {}): string {
  const report = (port: string) =>
    new MutationObserver((_, observer) => {
      if (!document.querySelector('.ion-page:not(.ion-page-invisible) input')) return;
      observer.disconnect();
      requestAnimationFrame(() => location.replace(`http://localhost:${port}/${performance.now()}`));
    }).observe(document, { attributes: true, childList: true, subtree: true });
  const script = `for (const [key, value] of Object.entries(${JSON.stringify(stored)})) localStorage.setItem(key, value); (${report})(location.search.slice(1));`;
  const page = readFileSync(join(folder, 'index.html'), 'utf8').replace('<head>', `<head><script>${script}</script>`);
  writeFileSync(join(folder, 'reporting.html'), page);
  return folder;
}

/**
 * Milliseconds to the first field of each page, so many times in turn, in a browser that nobody observes: an observed one reads the whole
 * script again for each error and request that is made while it starts. One browser serves them all, since it is busy with itself when
 * it has just been started; each load has a site of its own, so that it finds nothing of the last one.
 */
async function timesToType(urls: string[], rounds: number): Promise<number[][]> {
  const times: number[][] = urls.map(() => []);
  const server = createServer();
  await new Promise<void>(listening => server.listen(0, 'localhost', listening));
  const { port } = server.address() as AddressInfo;
  let loads = 0;
  const measured = new Promise<void>(resolve => {
    server.on('request', ({ url: path }, response) => {
      const time = Number(path?.slice(1));
      if (time) times[loads++ % urls.length].push(time);
      if (loads === rounds * urls.length) resolve();
      const next = `${urls[loads % urls.length].replace('localhost', `load-${loads}.localhost`)}/reporting.html?${port}`;
      response.setHeader('Content-Type', 'text/html').end(`<script>setTimeout(() => location.replace('${next}'), 300)</script>`);
    });
  });
  const profile = mkdtempSync(join(tmpdir(), 'start-up-'));
  const browser = spawn(
    chromiumPath(),
    [
      '--headless',
      '--disable-gpu',
      '--no-first-run',
      '--disable-background-networking',
      '--disable-component-update',
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      `--user-data-dir=${profile}`,
      `http://localhost:${port}`,
    ],
    // A group of its own: the command may be a script that starts the browser.
    { stdio: 'ignore', detached: true },
  );
  const ended = new Promise(resolve => browser.once('exit', resolve));
  await measured;
  process.kill(-browser.pid!);
  await ended;
  server.close();
  rmSync(profile, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 });
  return times;
}
