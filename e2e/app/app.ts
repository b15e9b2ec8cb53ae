import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { startSandbox } from '../../sandbox/server/sandbox';
import { settings } from '../../sandbox/settings';
import { storedDomain, storedSignIn } from '../../scripts/stored';

type Platform = Awaited<ReturnType<typeof startSandbox>>;

/** The app on one phone. What stands in `storage` has been left there by an earlier run. */
export class App {
  readonly storage: Record<string, string> = {};

  constructor(
    readonly page: Page,
    private readonly platform: Platform,
  ) {}

  /** The phone of somebody who has agreed and named his tenant. */
  withDomain(): this {
    return this.with(storedDomain(this.platform));
  }

  async signedIn(userName?: string): Promise<this> {
    return this.with((await storedSignIn(this.platform, userName)).stored);
  }

  with(stored: Record<string, string>): this {
    Object.assign(this.storage, stored);
    return this;
  }

  /** Opens the app and waits until its start has led to a page. */
  async start(): Promise<void> {
    await this.open();
    await this.settled();
  }

  async open(): Promise<void> {
    // Once: what the app writes later must outlast its reloads.
    await this.page.addInitScript(stored => {
      if (sessionStorage.getItem('left')) return;
      sessionStorage.setItem('left', 'true');
      for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
    }, this.storage);
    await this.page.goto('/');
  }

  async settled(): Promise<void> {
    await this.page.locator('app-root[data-page-chosen]').waitFor({ state: 'attached' });
  }

  stored(key: string): Promise<string | null> {
    return this.page.evaluate(name => localStorage.getItem(name), key);
  }
}

/** The app on one more phone: `appOn(await browser.newPage(), platform)`. */
export async function appOn(page: Page, platform: Platform): Promise<App> {
  // The app is built with the address of one ticket service; only the platform's own knows who has signed in there.
  const built = `http://localhost:${settings.ticketPort}`;
  // Not by `page.route`: with it, a browser leaves its cache out, and what that holds up goes unseen.
  await page.addInitScript(
    ([from, to]) => {
      const { fetch } = window;
      window.fetch = (input, init) => fetch(typeof input === 'string' ? input.replace(from, to) : input, init);
    },
    [built, platform.ticketUrl],
  );
  return new App(page, platform);
}

/** Scrolls a list down to its end as a hand does, and gives what stood in the elements seen on the way. */
export async function readAll(list: Locator, elements: string): Promise<Set<string>> {
  const seen = new Set<string>();
  const read = async () => (await list.locator(elements).allInnerTexts()).forEach(text => seen.add(text));
  await expect(async () => {
    await read();
    await list.evaluate(element => element.scrollBy(0, element.clientHeight / 2));
    await expect(list.getByText('Loading finished')).toBeInViewport({ timeout: 50 });
  }).toPass({ intervals: [50] });
  await read();
  return seen;
}

/** Leaves the list held down. A page that has just come doesn't hear a pull yet. */
export async function pullDown(page: Page) {
  const active = page.locator('ion-refresher.refresher-active');
  await expect(active, 'the last pull has ended').toHaveCount(0);
  await expect(async () => {
    await page.mouse.up();
    // What a pull that wasn't heard has selected would be drawn along in place of the list.
    await page.evaluate(() => getSelection()?.empty());
    await page.mouse.move(200, 300);
    await page.mouse.down();
    await page.mouse.move(200, 400, { steps: 5 });
    await active.waitFor({ state: 'attached', timeout: 1000 });
  }).toPass();
  await page.mouse.move(200, 700, { steps: 5 });
}

/** Each worker has a platform for itself, so that one test's faults never meet another's requests. */
export const test = base.extend<{ app: App }, { platform: Platform }>({
  platform: [
    async ({}, use) => {
      const platform = await startSandbox();
      await use(platform);
      await platform.stop();
    },
    { scope: 'worker' },
  ],
  app: async ({ page, platform }, use) => {
    await use(await appOn(page, platform));
    platform.sandbox.reset();
  },
});

export { expect } from '@playwright/test';
