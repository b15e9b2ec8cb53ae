import { expect, Screen, test } from './screen';

const panel = (gui: Screen) => gui.page.getByText('Move me');
const button = (gui: Screen, name: string) => gui.page.getByRole('button', { name, exact: true });

test.beforeEach(({ page }) => page.route('**/*.m3u8', route => route.fulfill({ body: '#EXTM3U' })));

test('a pop-up follows the finger, stays within reach and closes', async ({ gui }) => {
  await gui.open('views');
  await button(gui, 'Panel').tap();
  await expect(panel(gui)).toBeVisible();
  const before = (await panel(gui).boundingBox())!;
  const finger = await gui.press(panel(gui));
  for (const step of [1, 2, 3, 4, 5]) await finger.move(10 * step, 4 * step);
  await finger.lift();
  const after = (await panel(gui).boundingBox())!;
  expect([after.x - before.x, after.y - before.y].map(Math.round)).toEqual([50, 20]);

  // Lost beyond the edge, it could never be closed.
  const pull = await gui.press(panel(gui));
  await pull.move(0, 600);
  await pull.lift();
  const again = await gui.press(panel(gui));
  await again.move(0, -600);
  await again.lift();
  await button(gui, 'Close').last().tap();
  await expect(panel(gui)).toHaveCount(0);
  expect(await gui.records()).toEqual([{ operationDescription: 'Open panel' }]);
});

test('a double tap opens one pop-up', async ({ gui }) => {
  await gui.open('views');
  await gui.tapTwice(button(gui, 'Panel'));
  await expect(panel(gui)).toHaveCount(1);
});

test('videos make room for a pop-up, and come back when none has opened', async ({ gui }) => {
  await gui.open('views');
  const video = gui.page.locator('video');
  await expect(video).toBeVisible();
  await button(gui, 'Panel').tap();
  await expect(panel(gui)).toBeVisible();
  await expect(video).toBeHidden();
  await button(gui, 'Close').last().tap();
  await expect(video).toBeVisible();
  await button(gui, 'No panel').tap();
  await expect(video).toBeHidden();
  await expect(video).toBeVisible();
});
