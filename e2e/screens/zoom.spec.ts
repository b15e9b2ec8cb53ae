/*
 * Zooming and scrolling of screens is tried here with real multi-touch input. `slide` sends touch
 * events for any number of fingers, `zoomIn` builds a spread of two fingers on it, and the tests
 * compare bounding boxes from before and after. Each step of `zoomIn` moves both fingers one pixel
 * apart, and the tests expect a factor of 1.008 for it, so the number of steps sets the expected
 * scale. Boxes must be read before the gesture that they are compared with, as zooming changes
 * them.
 */
import { draw, expect, node, type Screen, test } from './screen';

interface Point {
  x: number;
  y: number;
}

/** Moves fingers evenly from where they come down to where they are lifted. */
async function slide(gui: Screen, steps: number, ...ways: [from: Point, to: Point][]) {
  // The DevTools protocol takes several touch points in one event, which Playwright's own tap
  // can't do. Such sessions exist in Chromium only.
  const touch = await gui.page.context().newCDPSession(gui.page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send(
    'touchStart',
    ways.map(([from]) => from),
  );
  // Starts at 1, as `touchStart` has already set the fingers down; the last step lands exactly on
  // `to`. From 450 to 100 in 10 steps, the first move goes to 415.
  for (let step = 1; step <= steps; step++) {
    const along = (from: number, to: number) => from + ((to - from) * step) / steps;
    await send(
      'touchMove',
      ways.map(([from, to]) => ({ x: along(from.x, to.x), y: along(from.y, to.y) })),
    );
  }
  // The protocol wants no points at the end: an empty list lifts all fingers at once.
  await send('touchEnd', []);
}

/** Spreads two fingers, one above the other. */
const zoomIn = (gui: Screen, { x, y }: Point, steps = 60) =>
  slide(
    gui,
    steps,
    [
      { x, y: y - 20 },
      { x, y: y - 20 - steps },
    ],
    [
      { x, y: y + 20 },
      { x, y: y + 20 + steps },
    ],
  );

/**
 * Where several drawings match, the last in the document counts. The locator looks it up anew at
 * each use, so it also fits after a change of screens.
 */
const drawing = (gui: Screen) => gui.page.locator('.svg-content > svg').last();

test('two fingers zoom in, one moves what is too large, and a tap still hits', async ({ gui }) => {
  await gui.open('boiler');
  const { page } = gui;
  const value = page.getByText('21.5 kPa');
  await expect(value).toBeVisible();
  const small = (await value.boundingBox())!;
  const middle = { x: 195, y: 500 };
  await zoomIn(gui, middle);
  const large = (await value.boundingBox())!;
  // 1.008 ** 60 is about 1.61; one digit of precision lets the ratio differ by less than 0.05.
  expect(large.width / small.width).toBeCloseTo(1.008 ** 60, 1);

  // Another page covers this one for a while.
  const show = (display: string) => page.locator('main').evaluate((element, value) => (element.style.display = value), display);
  await show('none');
  // Lets the page notice that it is hidden; shown again at once, the change could pass without any
  // effect to test.
  await page.waitForTimeout(100);
  await show('');
  await expect.poll(async () => (await value.boundingBox())?.width).toBeCloseTo(large.width);

  await slide(gui, 10, [middle, { ...middle, x: middle.x + 50 }]);
  const moved = (await value.boundingBox())!;
  expect(Math.round(moved.x - large.x)).toBe(50);

  await value.tap();
  await expect(gui.dialog).toBeVisible();
});

test('fingers beside the drawing and on different shapes zoom as fast as any', async ({ gui }) => {
  await draw(gui.page, 'boiler', '<rect id="above" width="300" height="150"/>', '<rect y="150" width="300" height="150"/>');
  await gui.open('boiler');
  const shape = gui.page.locator('#above');
  const { y, height } = (await shape.boundingBox())!;
  const scale = async () => (await shape.boundingBox())!.height / height;
  // The centre is the border of the two shapes, so the fingers come down 20 pixels above and below
  // it, one on each.
  await zoomIn(gui, { x: 195, y: y + height }, 30);
  expect(await scale()).toBeCloseTo(1.008 ** 30, 2);
  // One finger stays above the drawing, the other comes nearer.
  const beside = { x: 195, y: y - 60 };
  await slide(
    gui,
    10,
    [beside, beside],
    [
      { x: 195, y: y + 200 },
      { x: 195, y: y + 100 },
    ],
  );
  // The second finger came 10 pixels nearer per move, yet each move counts as 0.992: about 1.27 *
  // 0.92 = 1.17.
  expect(await scale()).toBeCloseTo(1.008 ** 30 * 0.992 ** 10, 2);
});

test('a long screen stays under the fingers, and all of it can be reached', async ({ gui }) => {
  await gui.open('phone');
  const { page } = gui;
  const title = page.getByText('Boiler house');
  const pull = (by: number) =>
    slide(gui, 10, [
      { x: 20, y: 450 },
      { x: 20, y: 450 + by },
    ]);
  const area = (await page.locator('main').boundingBox())!;
  const before = (await title.boundingBox())!;
  await zoomIn(gui, { x: 195, y: 400 }, 20);
  // Scaled about the middle of the whole screen instead, it would go twice as far.
  expect(before.y - (await title.boundingBox())!.y).toBeLessThan(70);
  // Three pulls ask for 1050 pixels, and the drawing's lower edge must then lie on that of the
  // area, not above it. The four pulls back ask for 1400, so that the top is surely reached and
  // must hold likewise.
  for (let pulls = 0; pulls < 3; pulls++) await pull(-350);
  const end = (await drawing(gui).boundingBox())!;
  expect(end.y + end.height).toBeCloseTo(area.y + area.height, 0);
  for (let pulls = 0; pulls < 4; pulls++) await pull(350);
  expect((await drawing(gui).boundingBox())!.y).toBeCloseTo(area.y, 0);
});

test('after a turn, or when another screen has come, all of it shows', async ({ gui }) => {
  const { page } = gui;
  const leadsTo = (viewIndex: number, name: string) =>
    node(
      { category: 'ViewOperation', operationType: 0, viewIndex, size: { width: 300, height: 90 } },
      `<text x="130" y="60">${name}</text>`,
    );
  await draw(page, 'boiler', leadsTo(4, 'Alike'));
  await draw(page, 'conditions', leadsTo(8, 'Longer'));
  await gui.open('boiler');
  const area = page.locator('main');
  for (const size of [
    { width: 844, height: 390 },
    { width: 360, height: 640 },
  ]) {
    await zoomIn(gui, { x: 180, y: 200 });
    await page.setViewportSize(size);
    // The page follows a new size only after a while, so both boxes are read again in each try.
    await expect(async () => {
      const [{ x, height }, place] = [(await drawing(gui).boundingBox())!, (await area.boundingBox())!];
      expect(x).toBeGreaterThanOrEqual(0);
      expect(height).toBeLessThanOrEqual(place.height);
    }).toPass();
  }
  // Zoomed in before each change of screens, as a scale or scroll position carried over would make
  // the next drawing too wide or shift its top.
  await zoomIn(gui, { x: 180, y: 200 });
  await page.getByText('Alike').tap();
  await expect(page.getByText('Longer')).toBeVisible();
  expect((await drawing(gui).boundingBox())!.width).toBeLessThanOrEqual((await area.boundingBox())!.width);
  await zoomIn(gui, { x: 180, y: 200 });
  await page.getByText('Longer').tap();
  await expect(page.getByText('Boiler house')).toBeInViewport();
  expect((await drawing(gui).boundingBox())!.y).toBeCloseTo((await area.boundingBox())!.y, 0);
});

test('a pop-up that is too large for a zoomed display shows as a whole', async ({ gui }) => {
  const { page } = gui;
  const opens = { category: 'ViewOperation', operationType: 1, viewIndex: 4, size: { width: 300, height: 300 }, label: {} };
  await draw(page, 'boiler', node(opens, '<text x="130" y="150">Open</text>'));
  const popup = '<rect id="popup" width="200" height="250"/>';
  await page.route('**/conditions.svg', route =>
    route.fulfill({ body: `<svg width="200" height="250" viewBox="0 0 200 250" data-model='{"popup":{}}'>${popup}</svg>` }),
  );
  await gui.open('boiler');
  await zoomIn(gui, { x: 195, y: 430 }, 130);
  await page.getByText('Open', { exact: true }).tap();
  const display = (await page.locator('hv-gui').boundingBox())!;
  const { x, y, width, height } = (await page.locator('#popup').boundingBox())!;
  // The gaps to the left, top, right and bottom of the display; up to a pixel beyond an edge is
  // put down to rounding.
  expect([x, y - display.y, display.width - x - width, display.y + display.height - y - height].every(gap => gap > -1)).toBe(true);
  // No smaller than it must be.
  expect(width).toBeCloseTo(390, 0);
});
