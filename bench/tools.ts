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

/** A page on a middling phone: its size, and the processor slowed four times. */
export async function phonePage(browser: Browser, options: BrowserContextOptions = {}): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, ...options });
  const page = await context.newPage();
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

export function launch(): Promise<Browser> {
  return chromium.launch({
    executablePath: chromiumPath(),
    args: ['--enable-precise-memory-info', '--js-flags=--expose-gc'],
  });
}
