import { expect, test } from './screen';

test('a video lies over its place, fills the phone with a tap, and goes with its screen', async ({ gui }) => {
  const { page } = gui;
  await gui.open('all-elements');
  const video = page.locator('video');
  const place = (await page.locator('[data-model*=cam1]').boundingBox())!;
  /** How far the video is from a place, in pixels. */
  const getDistance = async ({ x, y, width, height }: typeof place) => {
    const box = (await video.boundingBox())!;
    return Math.max(...[box.x - x, box.y - y, box.width - width, box.height - height].map(Math.abs));
  };
  await expect.poll(() => getDistance(place)).toBeLessThan(1);

  // By then the player has taken the video over.
  await page.waitForTimeout(1100);
  await video.tap();
  expect(await getDistance({ x: 0, y: 0, width: 390, height: 844 })).toBe(0);
  await video.tap();
  expect(await getDistance(place)).toBeLessThan(1);

  await page.getByText('Pop up').tap();
  await expect(page.getByText('Close')).toBeVisible();
  await expect(video).toBeHidden();
  await page.getByText('Close').tap();
  await expect(video).toBeVisible();

  await video.tap();
  await page.getByLabel('Screen').selectOption('boiler');
  await expect(video).toHaveCount(0);
});

test('a link opens its address with a tap', async ({ gui }) => {
  await gui.page.context().route('http://example.com/', route => route.fulfill({ body: 'there' }));
  await gui.open('all-elements');
  const opened = gui.page.waitForEvent('popup');
  await gui.page.getByText('Link').tap();
  expect((await opened).url()).toBe('http://example.com/');
});
