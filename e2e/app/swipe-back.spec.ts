/*
 * Draws fingers over the signed-in app and checks when that leads back a page. A swipe from the
 * left edge does, unless something on the page has a better claim to it: a bar scrolled sideways,
 * a field or a zoomed machine's screen. Each test walks to a page, sends the touches and reads the
 * address. Where nothing should happen, it waits half a second first, because an unchanged address
 * would pass at once.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { open } from './pages';

test.use({ hasTouch: true });

/** Draws a finger from one place to another. */
async function swipe(page: Page, from: [x: number, y: number], to: [x: number, y: number]) {
  // Touches go through the DevTools protocol, so that the browser handles them like real ones,
  // with scrolling and all. That ties this helper to Chromium.
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', { x: from[0], y: from[1] });
  // Five even moves, the last of them exactly on the target. From x = 5 to x = 300 they come at
  // 64, 123, 182, 241 and 300.
  for (let step = 1; step <= 5; step++) {
    await send('touchMove', { x: from[0] + ((to[0] - from[0]) * step) / 5, y: from[1] + ((to[1] - from[1]) * step) / 5 });
  }
  // Lifting the last finger is told by an end without any points.
  await send('touchEnd');
}

test('a swipe draws back what was scrolled sideways before it leaves the page', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await page.getByText('Boiler 1').click();
  const bar = page.getByRole('tablist');
  // A page that has just come doesn't hear a finger yet.
  await bar.getByRole('tab').first().click({ trial: true });
  // Scrolled by 60 pixels, the bar takes the first swipe for itself and returns to 0. With nothing
  // left to draw back, the second swipe leaves the page.
  await bar.evaluate(element => element.scrollTo({ left: 60 }));
  const { y, height } = (await bar.boundingBox())!;
  const swipeOnBar = () => swipe(page, [5, y + height / 2], [300, y + height / 2]);
  await swipeOnBar();
  await expect.poll(() => bar.evaluate(element => element.scrollLeft)).toBe(0);
  await expect(page).toHaveURL(/device-detail/);
  await swipeOnBar();
  await expect(page).toHaveURL(/device-center$/);
});

test('a swipe leads back also where the browser goes on with the same touch', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await page.getByText('Boiler 1').click();
  await page.locator('hv-gui').waitFor();
  await page.locator('page-device-detail').evaluate(element => {
    // One touch object serves all three events and is changed in between. Code that merely kept
    // the object from touchstart would see its start move along to 300 and measure a distance of
    // zero.
    const touch = { clientX: 5, clientY: 400 };
    const send = (type: string) => element.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches: [touch] }));
    send('touchstart');
    touch.clientX = 300;
    send('touchmove');
    send('touchend');
  });
  await expect(page).toHaveURL(/device-center$/);
});

test('a swipe from the edge does what the back button does', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await page.locator('ion-tab-button').last().click();
  await page.getByText('System').click();
  await page.getByText('Language').click();
  await expect(page).toHaveURL(/language-setting$/);
  // Two swipes that must not count: one begins in the middle of the screen, the other at the edge
  // but runs 300 pixels down and only 55 across.
  await swipe(page, [200, 400], [380, 400]);
  await swipe(page, [5, 400], [60, 700]);
  await expect(page).toHaveURL(/language-setting$/);

  await swipe(page, [5, 400], [300, 420]);
  await expect(page).toHaveURL(/system-setting$/);
  await swipe(page, [5, 400], [300, 420]);
  await expect(page).toHaveURL(/sign-out$/);
  // This is the page the tab opened with, so a swipe finds nothing to go back to and must leave it
  // standing.
  await swipe(page, [5, 400], [300, 420]);
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/sign-out$/);
  await expect(page.getByText('Log Out')).toBeVisible();
});

test('a swipe that begins on a field does not leave its form, one beside it does', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair?deviceId=1');
  const field = page.getByLabel('Fault Description');
  await field.fill('Steam leaks at the flange');
  // A page that has just come doesn't hear a finger yet.
  await field.click({ trial: true });
  const { y, height } = (await field.boundingBox())!;
  // Both swipes run at the same height and differ in where they begin: x = 20 lies on the field, x
  // = 5 in the margin beside it.
  await swipe(page, [20, y + height / 2], [300, y + height / 2]);
  await page.waitForTimeout(500);
  await expect(field).toHaveValue('Steam leaks at the flange');
  await swipe(page, [5, y + height / 2], [300, y + height / 2]);
  await expect(page.locator('repair-page')).toHaveCount(0);
});

test("a zoomed machine's screen moves with the finger, also from the edge", async ({ app, page }) => {
  await (await app.signedIn()).start();
  await page.getByText('Boiler 1', { exact: true }).click();
  const title = page.locator('hv-gui').getByText('Steam pressure', { exact: true });
  // A page that has just opened takes no touches yet.
  await title.click({ trial: true });
  const touch = await page.context().newCDPSession(page);
  // Two fingers spread from 30 to 120 pixels either side of y = 450. Their distance grows from 60
  // to 240, which zooms the screen.
  for (let step = 0; step <= 30; step++) {
    await touch.send('Input.dispatchTouchEvent', {
      type: step ? 'touchMove' : 'touchStart',
      touchPoints: [-1, 1].map(side => ({ x: 200, y: 450 + side * (30 + 3 * step) })),
    });
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  // Measured after the zoom, which moves the title as well. What is compared below is the swipe's
  // work alone.
  const before = (await title.boundingBox())!;
  await swipe(page, [5, 400], [300, 420]);
  expect((await title.boundingBox())!.x).toBeGreaterThan(before.x + 20);
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/device-detail/);
});
