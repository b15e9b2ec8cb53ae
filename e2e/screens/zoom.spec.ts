import { expect, test } from './screen';

test('two fingers zoom in, one moves what is too large, and a tap still hits', async ({ gui }) => {
  await gui.open('boiler');
  const { page } = gui;
  const value = page.getByText('21.5 kPa');
  await expect(value).toBeVisible();
  const small = (await value.boundingBox())!;
  const [x, y] = [195, 500];
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });

  await send('touchStart', { x: x - 20, y }, { x: x + 20, y });
  for (let step = 1; step <= 60; step++) await send('touchMove', { x: x - 20 - step, y }, { x: x + 20 + step, y });
  await send('touchEnd');
  const large = (await value.boundingBox())!;
  expect(large.width / small.width).toBeGreaterThan(1.4);

  // Another page covers this one for a while.
  const show = (display: string) => page.locator('main').evaluate((element, value) => (element.style.display = value), display);
  await show('none');
  await page.waitForTimeout(100);
  await show('');
  await expect.poll(async () => (await value.boundingBox())?.width).toBeCloseTo(large.width);

  await send('touchStart', { x, y });
  for (let step = 1; step <= 10; step++) await send('touchMove', { x: x + 5 * step, y });
  await send('touchEnd');
  const moved = (await value.boundingBox())!;
  expect(Math.round(moved.x - large.x)).toBe(50);

  await value.tap();
  await expect(gui.dialog).toBeVisible();
});
