import { chromium, type Browser, type BrowserContextOptions, type Page } from '@playwright/test';
import { chromiumPath } from '../scripts/chromium';

/** One line of the report: what was measured, and the same done by bare code in the same run. */
export interface Figure {
  what: string;
  ours: number;
  bare?: number;
  unit: string;
  /** The most that `ours` may be, as a multiple of `bare`. */
  goal?: number;
  /** The most that `ours` may be by itself. */
  most?: number;
}

export type Bench = (browser: Browser) => Promise<Figure[]>;

interface PhoneOptions extends BrowserContextOptions {
  /** What an earlier run has left there. */
  stored?: Record<string, string>;
}

/** A page on a middling phone: its size, and the processor slowed four times. */
export async function phonePage(browser: Browser, { stored = {}, ...options }: PhoneOptions = {}): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, ...options });
  const page = await context.newPage();
  await page.addInitScript(values => Object.entries(values).forEach(([key, value]) => localStorage.setItem(key, value)), stored);
  await slowDown(page, 4);
  return page;
}

export async function slowDown(page: Page, rate: number): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate });
}

export function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];
}

export function mean(values: number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length;
}

export function launch(): Promise<Browser> {
  return chromium.launch({
    executablePath: chromiumPath(),
    args: ['--enable-precise-memory-info', '--js-flags=--expose-gc'],
  });
}

/** How long the page's thread is busy with something, in milliseconds. */
export async function processorTime(page: Page, act: () => Promise<unknown>): Promise<number> {
  // The browser slows a page down by keeping its thread busy, so the thread's own time is only true at full speed.
  await slowDown(page, 1);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const busy = async () =>
    (await devTools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
  const before = await busy();
  await act();
  const cost = (await busy()) - before;
  await slowDown(page, 4);
  return cost;
}

/** Measures two pages in turn, so that what else the machine does meets both. */
export async function compare(ours: () => Promise<number>, bare: () => Promise<number>) {
  const costs = { ours: [] as number[], bare: [] as number[] };
  // The first of each meets code that isn't warm yet.
  for (let round = 0; round <= 7; round++) {
    costs.ours.push(await ours());
    costs.bare.push(await bare());
  }
  return { ours: median(costs.ours.slice(1)), bare: median(costs.bare.slice(1)) };
}

/** What it costs to scroll a list from its top, and how long its frames take at a middling phone's speed. */
export async function scrollingFigures(what: string, ours: Page, bare: Page, area?: string): Promise<Figure[]> {
  const cost = await compare(
    () => processorTime(ours, () => scroll(ours, area)),
    () => processorTime(bare, () => scroll(bare)),
  );
  const frames = [...(await scroll(ours, area)), ...(await scroll(ours, area)), ...(await scroll(ours, area))].sort((a, b) => a - b);
  return [
    { what: `${what}, processor time`, ...cost, unit: 'ms', goal: 1.2 },
    { what: `${what}, 95 of 100 frames within`, ours: frames[Math.floor(frames.length * 0.95)], unit: 'ms', most: 20 },
  ];
}

/** Scrolls down a list that loads as it is scrolled, until it holds so many rows. */
export async function grow(page: Page, count: number, row: string, area = 'cdk-virtual-scroll-viewport'): Promise<void> {
  await page
    .locator(area)
    .filter({ has: page.locator(row) })
    .evaluate(
      async (element, [rows, selector]) => {
        const height = element.querySelector(selector)!.clientHeight;
        while (element.scrollHeight < rows * height) {
          element.scrollTo({ top: element.scrollHeight });
          await new Promise(requestAnimationFrame);
        }
      },
      [count, row] as const,
    );
}

/** Scrolls down from the top, and tells how long each frame took. */
export async function scroll(page: Page, selector = 'cdk-virtual-scroll-viewport'): Promise<number[]> {
  const area = page.locator(selector);
  await area.evaluate(element => element.scrollTo({ top: 0 }));
  await page.waitForTimeout(500);
  return area.evaluate(async element => {
    const times: number[] = [];
    for (let last = performance.now(); times.length < 200;) {
      element.scrollBy({ top: 40 });
      const now = await new Promise<number>(requestAnimationFrame);
      times.push(now - last);
      last = now;
    }
    return times;
  });
}
