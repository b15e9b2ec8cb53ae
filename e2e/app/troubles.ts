import { expect, type Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server/sandbox';

interface Trouble {
  when: string;
  make(page: Page, sandbox: Sandbox): unknown;
}

export const slowLine: Trouble = {
  when: 'each answer takes five seconds',
  make: page =>
    page.route(/\/(UserConfiguration|api)\//, async route => {
      // By the page's own clock. A page that has gone waits for nothing.
      await page.evaluate(() => new Promise(resolve => setTimeout(resolve, 5000))).catch(() => undefined);
      await route.continue().catch(() => undefined);
    }),
};

/** What nobody who may come in should be kept out by. The page's clock must be installed. */
export const troubles: Trouble[] = [
  slowLine,
  {
    when: 'the platform fails once',
    make: (_, { faults }) => faults.add({ path: 'UserConfiguration/GetAll', status: 502, body: '<html>' }),
  },
  {
    when: 'the session cannot be had once',
    make: (_, { faults }) => faults.add({ path: 'Session/GetCurrentLoginInformations', status: 502, body: '<html>' }),
  },
  {
    when: 'the host of the connectivity picture cannot be reached',
    make: page => page.route('**/check-connection.svg*', route => route.abort()),
  },
];

/** Lets the page's time go by quickly until that holds. */
export async function passTime(page: Page, until: () => Promise<unknown>): Promise<void> {
  await expect(async () => {
    await page.clock.runFor(1000);
    await until();
  }).toPass({ intervals: [100] });
}

export const isAt = (page: Page, path: RegExp) => () => expect(page).toHaveURL(path, { timeout: 100 });
