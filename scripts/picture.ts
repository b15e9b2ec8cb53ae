// Makes the README's picture of the app anew: four of its pages side by side, as they ship.
import { chromium } from '@playwright/test';
import sharp from 'sharp';
import { startSandbox } from '../sandbox/server/sandbox';
import { buildApp, serveFolder } from './built';
import { chromiumPath } from './chromium';
import { storedSignIn } from './stored';

const phone = { width: 360, height: 720 };
/** The README shows it half as wide as it is, which is sharp on a good display. */
const scale = 7 / 6;
const [width, height, gap] = [phone.width * scale, phone.height * scale, 24];

const platform = await startSandbox({ drift: true });
const app = await serveFolder(buildApp(platform));
const browser = await chromium.launch({ executablePath: chromiumPath() });
const page = await browser.newPage({ viewport: phone, deviceScaleFactor: scale, locale: 'en-US' });
const pages: Buffer[] = [];

/** Takes the page once all that belongs to it has come and stands still. */
async function take(sign: string) {
  await page.locator(sign).first().waitFor({ state: 'attached' });
  await page.waitForTimeout(3000);
  pages.push(await page.screenshot());
}

const { stored } = await storedSignIn(platform);
await page.addInitScript(values => Object.assign(localStorage, values), stored);
await page.goto(app.url);
await take('device-row');
await page.getByText('Boiler 1', { exact: true }).click();
await take('hv-gui svg');
await page.getByRole('tab', { name: 'Dashboard' }).click();
await page.getByRole('button', { name: 'History Charts' }).click();
await take('hv-history-chart svg path');
await page.goBack();
await page.locator('ion-tab-button', { hasText: 'To-do list' }).click();
await page.getByText('Quarterly inspection').first().click();
await take('shown-steps');

await browser.close();
app.stop();
await platform.stop();

const corners = Buffer.from(`<svg width="${width}" height="${height}"><rect width="100%" height="100%" rx="28"/></svg>`);
const frame = Buffer.from(
  `<svg width="${width}" height="${height}"><rect x="1" y="1" width="${width - 2}" height="${height - 2}" rx="27" fill="none" stroke="#c5c8cf" stroke-width="2"/></svg>`,
);
const phones = pages.map(each =>
  sharp(each)
    .composite([{ input: corners, blend: 'dest-in' }, { input: frame }])
    .png()
    .toBuffer(),
);
const strip = { width: pages.length * (width + gap) - gap, height, channels: 4, background: '#0000' } as const;
await sharp({ create: strip })
  .composite((await Promise.all(phones)).map((input, index) => ({ input, left: index * (width + gap), top: 0 })))
  .webp({ quality: 85 })
  .toFile('README.webp');
