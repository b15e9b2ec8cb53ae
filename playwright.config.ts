import { defineConfig } from '@playwright/test';
import { availableParallelism } from 'node:os';
import { settings } from './sandbox/settings';
import { chromiumPath, chromiumSwitches } from './scripts/chromium';

const appUrl = `http://localhost:${settings.appPort}`;
const screensUrl = `http://localhost:${settings.screensPort}`;

/** One that runs already, such as `npm start`, is used as it is. */
const serve = (project: string, url: string) => ({
  command: `${process.env.BUILT ? '' : `npx tsx e2e/build.ts ${project} && `}npx tsx e2e/serve.ts ${project}`,
  url,
  reuseExistingServer: true,
  timeout: 5 * 60_000,
});

export default defineConfig({
  testDir: 'e2e',
  // Each run begins by emptying its folder, also while `npm test` still writes to its own.
  outputDir: `test-results/${process.env.BUILT ? 'all' : 'some'}`,
  fullyParallel: true,
  // Most of a test is waiting.
  workers: 2 * availableParallelism(),
  reporter: 'list',
  retries: process.env.CI ? 1 : 0,
  // Whoever tests a change before it lands may have a slow machine, or a busy one; whoever runs one test wants to hear soon.
  ...(process.env.BUILT && { timeout: 90_000, expect: { timeout: 20_000 } }),
  use: {
    browserName: 'chromium',
    launchOptions: { executablePath: chromiumPath(), args: chromiumSwitches },
    viewport: { width: 390, height: 844 },
    locale: 'en-US',
    // Each takes a tenth longer to record. For a test that fails there is `--trace on`.
    trace: { mode: 'on-first-retry', screenshots: false },
  },
  projects: [
    { name: 'app', testDir: 'e2e/app', use: { baseURL: appUrl }, webServer: serve('app', appUrl) },
    {
      name: 'screens',
      testDir: 'e2e/screens',
      // The engine hears touches only on what calls itself a phone.
      use: { baseURL: screensUrl, hasTouch: true, isMobile: true, userAgent: 'Mozilla/5.0 (Linux; Android 16) Chrome/140.0 Mobile' },
      webServer: serve('screens', screensUrl),
    },
  ],
});
