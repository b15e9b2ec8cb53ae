import { defineConfig } from '@playwright/test';
import { chromiumPath } from './scripts/chromium';
import { execFileSync } from 'node:child_process';

// Ports that are not set are free ones, chosen once for all processes of a run.
for (const name of ['APP_PORT', 'PLATFORM_PORT', 'TICKET_PORT', 'SCREENS_PORT']) {
  process.env[name] ||= execFileSync(
    process.execPath,
    ['-p', 'const s = net.createServer().listen(0, () => s.close()); s.address().port'],
    {
      encoding: 'utf8',
    },
  ).trim();
}
const appUrl = `http://localhost:${process.env.APP_PORT}`;
const screensUrl = `http://localhost:${process.env.SCREENS_PORT}`;

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // Most of a test is waiting.
  workers: '150%',
  reporter: 'list',
  // Whoever tests a change before it lands may have a slow machine, or a busy one.
  ...(process.env.CI && { retries: 1, timeout: 90_000, expect: { timeout: 20_000 } }),
  use: {
    browserName: 'chromium',
    launchOptions: { executablePath: chromiumPath() },
    viewport: { width: 390, height: 844 },
    locale: 'en-US',
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
  projects: [
    { name: 'app', testDir: 'e2e/app', use: { baseURL: appUrl } },
    {
      name: 'screens',
      testDir: 'e2e/screens',
      // The engine hears touches only on what calls itself a phone.
      use: { baseURL: screensUrl, hasTouch: true, isMobile: true, userAgent: 'Mozilla/5.0 (Linux; Android 16) Chrome/140.0 Mobile' },
    },
  ],
  // One that runs already, on a port that was set, is used as it is.
  webServer: [
    { command: 'npx tsx e2e/serve.ts app', url: appUrl, reuseExistingServer: true },
    { command: 'npx tsx e2e/serve.ts screens', url: screensUrl, reuseExistingServer: true },
  ],
});
