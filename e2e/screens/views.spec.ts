/*
 * Checks how pop-ups and screens open, move, close and share the display with videos. The tests
 * find things by their text, often through `panel` and `button`, and measure boxes in the page
 * rather than ask the program for its state. Where the moment between a request and its answer
 * matters, `gui.holdAnswer` is called before the request is made, and the function it returns lets
 * the answer through. Drawings that a test replaces are routed before the first screen is opened
 * that leads to them.
 */
import { draw, expect, node, Screen, test } from './screen';

const panel = (gui: Screen) => gui.page.getByText('Move me');
/**
 * Without `exact`, the name Panel would also match "Lost panel" and "No panel".
 */
const button = (gui: Screen, name: string) => gui.page.getByRole('button', { name, exact: true });

test('a pop-up follows the finger, stays within reach and closes', async ({ gui }) => {
  await gui.open('views');
  await button(gui, 'Panel').tap();
  await expect(panel(gui)).toBeVisible();
  const before = (await panel(gui).boundingBox())!;
  const finger = await gui.press(panel(gui));
  // Moves are counted from where the finger was put down, not from the last step, so the pop-up
  // ends 5 * 10 = 50 to the right and 5 * 4 = 20 down.
  for (const step of [1, 2, 3, 4, 5]) await finger.move(10 * step, 4 * step);
  await finger.lift();
  const after = (await panel(gui).boundingBox())!;
  expect([after.x - before.x, after.y - before.y].map(Math.round)).toEqual([50, 20]);

  // Lost beyond the edge, it could never be closed.
  const pull = await gui.press(panel(gui));
  // However far it is pulled, enough must stay in sight for the next press to get hold of it, and
  // pulling back by the same 600 must bring Close within reach.
  await pull.move(0, 600);
  await pull.lift();
  const again = await gui.press(panel(gui));
  await again.move(0, -600);
  await again.lift();
  await button(gui, 'Close').last().tap();
  await expect(panel(gui)).toHaveCount(0);
  // Opening leaves one record. Neither the dragging nor the closing adds another.
  expect(await gui.records()).toEqual([{ operationDescription: 'Open panel' }]);
});

test('a pop-up follows the finger that holds it, also while another one rests on the screen', async ({ gui }) => {
  const { page } = gui;
  await gui.open('views');
  await button(gui, 'Panel').tap();
  const before = (await panel(gui).boundingBox())!;
  // Playwright's own touchscreen can just tap, so several fingers at once are sent through
  // Chromium's DevTools protocol.
  const touch = await page.context().newCDPSession(page);
  const resting = { x: 380, y: 700 };
  const holding = { x: before.x + 9, y: before.y + 5 };
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [resting] });
  // The resting finger comes first in the list, so code that simply took the first touch would
  // follow the one that never moves.
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [resting, holding] });
  for (const step of [1, 2, 3]) {
    // An event lists the fingers that are down, including the one at rest. The last step has moved
    // the holding finger by 30 and 15, and the pop-up is measured before it is lifted.
    const touchPoints = [resting, { x: holding.x + 10 * step, y: holding.y + 5 * step }];
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  const after = (await panel(gui).boundingBox())!;
  expect([after.x - before.x, after.y - before.y].map(Math.round)).toEqual([30, 15]);
});

test('a double tap opens one pop-up', async ({ gui }) => {
  await gui.open('views');
  await gui.tapTwice(button(gui, 'Panel'));
  await expect(panel(gui)).toHaveCount(1);
});

test('a pop-up opens in sight, on a screen without a view box and on a long one', async ({ gui }) => {
  const { page } = gui;
  const settings = { category: 'ViewOperation', operationType: 1, viewIndex: 2, size: { width: 200, height: 60 } };
  // The drawing has a width and a height but no view box, so the program has to work out the scale
  // without one.
  const body = `<svg width="1500" height="3000">${node(settings, '<text y="30" font-size="40">Details</text>')}</svg>`;
  // Shown whole, and as wide as the phone.
  for (const code of ['boiler', 'phone']) {
    await page.route(`**/${code}.svg`, route => route.fulfill({ body }));
    await gui.open(code);
    await page.getByText('Details').tap();
    const close = button(gui, 'Close');
    // A ratio of 1 asks for the whole button, where a visible edge would otherwise do.
    await expect(close).toBeInViewport({ ratio: 1 });
    // The pop-up has to stay in sight through a turn, too. The viewport is not turned back, so the
    // second code is opened in landscape.
    await page.setViewportSize({ width: 844, height: 390 });
    await expect(close).toBeInViewport({ ratio: 1 });
    await close.tap();
    await expect(close).toHaveCount(0);
  }
});

test('a long screen is where it was once its pop-up has closed, unless it has been moved since', async ({ gui }) => {
  const { page } = gui;
  const settings = { category: 'ViewOperation', operationType: 1, viewIndex: 2, size: { width: 200, height: 60 } };
  const body = `<svg width="390" height="3000">${node(settings, '<text y="30" font-size="40">Details</text>')}</svg>`;
  await page.route('**/phone.svg', route => route.fulfill({ body }));
  await gui.open('phone');
  // The div right under `hv-gui` is what scrolls, not the page.
  const scrolled = () => page.locator('hv-gui > div').evaluate(display => display.scrollTop);
  for (const moved of [0, 40]) {
    await page.getByText('Details').tap();
    // The tap brings the display down to the element, 3000 being far more than the phone shows,
    // and its new position is the base for what follows.
    await expect.poll(scrolled).toBeGreaterThan(500);
    const opened = await scrolled();
    await page.locator('hv-gui > div').evaluate((display, by) => display.scrollBy(0, by), moved);
    await button(gui, 'Close').tap();
    await expect(button(gui, 'Close')).toHaveCount(0);
    // With 0 the screen must be back at the top, where it was before the tap. With 40 it must stay
    // where the user left it: opened at 1100, it would be at 1140.
    expect(await scrolled()).toBe(moved && opened + moved);
  }
});

test('pop-ups open wholly on the display, whatever their size and place, one from another, also after a turn', async ({ gui }) => {
  const { page } = gui;
  const size = { width: 160, height: 50 };
  const opens = (viewIndex: number, name: string) =>
    node({ category: 'ViewOperation', operationType: 1, viewIndex, size, label: {} }, `<text y="30">${name}</text>`);
  const screen = (width: number, height: number, settings: object, drawing: string) =>
    `<svg width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" data-model='${JSON.stringify(settings)}'>
      <rect class="all" width="${width}" height="${height}" fill="white"/>${drawing}</svg>`;
  const at = (x: number, y: number) => ({ popup: { locationType: 1, location: { x, y }, backdropType: 1 } });
  // Small opens `conditions` and Large opens `movements`. The presses below therefore stack
  // `conditions` twice, then `movements`, then `conditions` once more: four pop-ups of two
  // different sizes.
  const screens = {
    boiler: screen(1000, 600, {}, opens(4, 'Small')),
    phone: screen(390, 1600, {}, `<g transform="translate(0 900)">${opens(4, 'Small')}</g>`),
    // Lies beyond whatever opens it.
    conditions: screen(300, 200, at(700, 500), `${opens(4, 'Small')}<g transform="translate(0 100)">${opens(5, 'Large')}</g>`),
    movements: screen(1500, 2500, at(-300, 100), opens(4, 'Small')),
  };
  for (const [code, body] of Object.entries(screens)) await page.route(`**/${code}.svg`, route => route.fulfill({ body }));

  // A pop-up is an svg directly inside another one, which leaves out the rectangle of the first
  // screen. The rectangle covers its whole drawing, so its box is that of the pop-up.
  const popups = page.locator('svg > svg .all');
  // Waits for the count first, so that `last` is the pop-up just opened and not the one before it.
  const isWhole = async (count: number) => {
    await expect(popups).toHaveCount(count);
    await expect
      .poll(() =>
        popups.last().evaluate(popup => {
          // Takes the farthest any side sticks out of the display. A pop-up from 10 to 310 on a
          // display from 0 to 390 gives -10 and -80 across, and less than 1 forgives fractions of
          // a pixel.
          const [{ left, top, right, bottom }, display] = [popup, popup.closest('hv-gui')!].map(element => element.getBoundingClientRect());
          return Math.max(display.left - left, display.top - top, right - display.right, bottom - display.bottom) < 1;
        }),
      )
      .toBe(true);
  };
  // The same words also stand in the screens below, and the last match belongs to the pop-up on
  // top.
  const press = (name: string) => page.getByText(name, { exact: true }).last().tap();
  for (const code of ['boiler', 'phone']) {
    await gui.open(code);
    await press('Small');
    await isWhole(1);
    await press('Small');
    await isWhole(2);
    await press('Large');
    await isWhole(3);
    // Turned with three pop-ups open, so the newest has to be fitted again, and the fourth then
    // opens in landscape.
    await page.setViewportSize({ width: 844, height: 390 });
    await isWhole(3);
    await press('Small');
    await isWhole(4);
    // As large as if the first screen had opened it, not as the one scaled down below it.
    expect(await popups.evaluateAll(all => new Set(all.map(popup => Math.round(popup.getBoundingClientRect().width))).size)).toBe(2);
    await page.setViewportSize({ width: 390, height: 844 });
    await isWhole(4);
  }
});

test('a pop-up has its own size and colours, whatever the screen under it holds', async ({ gui }) => {
  const { page } = gui;
  const size = { width: 200, height: 60 };
  const opensPanel = node({ category: 'ViewOperation', operationType: 1, viewIndex: 4, size }, '<text y="30">Details</text>');
  // Both drawings use the id `shade`. In one page a reference finds the first element with an id,
  // so the pop-up would turn red unless its ids were kept apart.
  const shade = (colour: string) => `<linearGradient id="shade"><stop stop-color="${colour}"/></linearGradient>`;
  const popup = `${shade('blue')}<rect id="tank" width="200" height="100" fill="url(#shade)"/>`;
  await draw(page, 'boiler', shade('red'), opensPanel);
  await page.route('**/conditions.svg', route =>
    route.fulfill({ body: `<svg viewBox="0 0 200 100" data-model='{"popup":{}}'>${popup}</svg>` }),
  );
  await gui.open('boiler');
  await page.getByText('Details').tap();
  const tank = page.locator('#tank');
  // Centred on a phone 390 wide: 65 + 260 + 65. The drawing names no size, just a view box of 200
  // by 100.
  expect(await tank.boundingBox()).toMatchObject({ x: 65, width: 260 });
  const colour = await tank.evaluate(({ attributes }) => {
    // Cuts `url(` and `)` off the fill and leaves the `#` and the id, a selector for whatever
    // gradient the tank refers to by now.
    const name = attributes.getNamedItem('fill')!.value.slice(4, -1);
    return document.querySelector(`${name} stop`)?.getAttribute('stop-color');
  });
  expect(colour).toBe('blue');
});

test('a screen that cannot be opened is told, and one that takes long says so until it is there or the user has left', async ({ gui }) => {
  const { page } = gui;
  await gui.open('views');
  await button(gui, 'Lost panel').tap();
  await expect(gui.dialog).toContainText('Load failed.');
  // `splice` empties the list while reading it, so the expected error does not stay behind in it.
  expect(gui.errors.splice(0).join()).toContain('PopView(99) failed.');
  await gui.dialog.getByRole('button').tap();
  await expect(gui.dialog).toHaveCount(0);

  const answer = await gui.holdAnswer();
  const sign = page.getByRole('status');
  await button(gui, 'Panel').tap();
  await expect(sign).toHaveText('Loading');
  await answer();
  await expect(panel(gui)).toBeVisible();
  await expect(sign).toHaveCount(0);
  await button(gui, 'Close').last().tap();
  // This answer is never let through. The sign has to go because the user leaves, not because the
  // screen arrives.
  await gui.holdAnswer();
  await button(gui, 'No panel').tap();
  await expect(sign).toBeVisible();
  await page.getByLabel('Screen').selectOption('conditions');
  await expect(sign).toHaveCount(0);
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
  const answer = await gui.holdAnswer();
  await button(gui, 'No panel').tap();
  // The video makes room from the tap on, while the answer is still held. Once it arrives and no
  // pop-up opens, the video has to return.
  await expect(video).toBeHidden();
  await answer();
  await expect(video).toBeVisible();
});

test('the videos of a pop-up come back when another one over it closes, and those below wait on', async ({ gui }) => {
  const { page } = gui;
  const size = { width: 200, height: 120 };
  const video = node({ category: 'Video', videoTag: 'inside', size, location: { x: 0, y: 0 } });
  const opensPanel = node({ category: 'ViewOperation', operationType: 1, viewIndex: 13, size }, '<text y="150">More</text>');
  const body = `<svg width="300" height="160" viewBox="0 0 300 160" data-model='{"popup":{}}'>${video}${opensPanel}</svg>`;
  await page.route('**/boiler.svg', route => route.fulfill({ body }));
  await gui.open('views');
  // The replaced `boiler` drawing carries `popup` settings, so this button does open a pop-up
  // here, in contrast to the test above.
  await button(gui, 'No panel').tap();
  const [inside, below] = [page.locator('video[src*=inside]'), page.locator('video[src*=cam1]')];
  await expect(inside).toBeVisible();
  await page.getByText('More').tap();
  await expect(panel(gui)).toBeVisible();
  await expect(inside).toBeHidden();
  await button(gui, 'Close').last().tap();
  await expect(inside).toBeVisible();
  // Closing the upper pop-up must not bring back every video: the first screen is still covered by
  // the lower one.
  await expect(below).toBeHidden();
});

test('a video whose address comes late lies under the pop-up that has opened meanwhile', async ({ gui }) => {
  await gui.open('boiler');
  // Answers are held in the order they are asked for: first the screen, then the address of its
  // video.
  const [showScreen, showVideo] = [await gui.holdAnswer(), await gui.holdAnswer()];
  await gui.page.getByLabel('Screen').selectOption('views');
  await showScreen();
  await expect(button(gui, 'Panel')).toBeVisible();
  await button(gui, 'Panel').tap();
  await expect(panel(gui)).toBeVisible();
  const video = gui.page.locator('video');
  await expect(video).toHaveCount(0);
  await showVideo();
  await expect(video).toHaveCount(1);
  // The element is made while the pop-up is already open, so it has to start out hidden; there is
  // no later opening that would hide it.
  await expect(video).toBeHidden();
  await button(gui, 'Close').last().tap();
  await expect(video).toBeVisible();
});
