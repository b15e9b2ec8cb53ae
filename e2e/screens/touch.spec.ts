/*
 * Plays fingers and a mouse on a long screen and checks which of their movements work a part and
 * which only move the page. The touches go to the browser as raw events, because a ready-made tap
 * can neither linger, stray nor be joined by a second finger. Most tests open the same screen of
 * five parts, act on the place where a part lies at that moment, and then read what the machine
 * was told to write and how far the page has scrolled.
 */
import { expect, node, type Screen, test } from './screen';

interface Point {
  x: number;
  y: number;
  /** Of the finger; else they are counted. */
  id?: number;
}

const size = { width: 350, height: 80 };
const isOn = { type: 0, settings: { variableName: 'pumpRun', variableVersion: 1 } };
const states = ['Stopped', 'Running'].map((content, id) => ({ id, condition: { logic: id }, text: { content, font: { fontSize: 20 } } }));
/**
 * Without further settings the text follows the press alone. Only the pump gets a light, which
 * lets it follow the variable as well.
 */
const switchOf = (variableName: string, operation: number, more = {}) =>
  node({
    category: 'SwitchIndicatorLight',
    size,
    states,
    useSwitch: true,
    ...more,
    switchSettings: { type: 0, settings: { variableName, variableVersion: 1, operation } },
  });
const parts = {
  pump: switchOf('pumpRun', 2, { useIndicatorLight: true, indicatorLightSettings: isOn }),
  hold: switchOf('hold', 3),
  number: node({
    category: 'NumericalDisplay',
    size,
    font: '20px Arial',
    fontSize: '20px',
    dataType: 1,
    accessPermission: 6,
    readVariable: { name: 'level', variableVersion: 1 },
  }),
  button: node({ category: 'ViewOperation', operationType: 1, viewIndex: 13, size, label: {} }, '<text y="40">Panel</text>'),
  handle: node({ category: 'ViewOperation', operationType: 3, size, label: {} }, '<text y="40">Handle</text>'),
};

/** Opens a screen three times as long as a phone, and tells where its parts lie. */
async function open(gui: Screen) {
  // The parts lie 100 units apart, from pump at 200 down to handle at 600, each 80 high, so that
  // no two overlap.
  const drawn = Object.entries(parts).map(
    ([id, part], place) => `<g id="${id}" transform="translate(20 ${200 + 100 * place})">${part}</g>`,
  );
  const body = `<svg width="390" height="2400" viewBox="0 0 390 2400">${drawn.join('')}</svg>`;
  await gui.page.route('**/phone.svg', route => route.fulfill({ body }));
  await gui.open('phone');
  await expect(gui.page.getByText('40', { exact: true })).toBeVisible();
}

const scrolled = ({ page }: Screen) => page.locator('hv-gui > div').evaluate(display => display.scrollTop);
const nothingDone = async (gui: Screen) => {
  expect(await gui.writes()).toEqual([]);
  await expect(gui.dialog).toHaveCount(0);
  await expect(gui.page.getByText('Move me')).toHaveCount(0);
};

/**
 * The place is that in the window, not in the drawing: once the page has scrolled, it has to be
 * asked for again.
 */
async function middleOf(gui: Screen, part: string): Promise<Point> {
  const { x, y, width, height } = (await gui.page.locator(part).boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

/** Moves the fingers to where they are said to be. What a `touchEnd` names is lifted; without a name all are. */
async function touchOf(gui: Screen) {
  const session = await gui.page.context().newCDPSession(gui.page);
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
}

/** A flick of 64 ms after which the page glides on, however slow the machine is that runs the test. */
async function flick(gui: Screen, part: string) {
  const { x, y } = await middleOf(gui, part);
  const session = await gui.page.context().newCDPSession(gui.page);
  // The events carry times of their own, in seconds and 8 ms apart, whatever time it takes to send
  // them. With 15 pixels a step, the finger has gone 120 pixels up by step 8, and step 9 lifts it
  // there.
  const start = Date.now();
  for (let step = 0; step <= 9; step++) {
    await session.send('Input.dispatchTouchEvent', {
      type: step === 0 ? 'touchStart' : step === 9 ? 'touchEnd' : 'touchMove',
      touchPoints: step === 9 ? [] : [{ x, y: y - 15 * step }],
      timestamp: (start + 8 * step) / 1000,
    });
  }
}

for (const part of Object.keys(parts)) {
  test(`a swipe that begins on a part to press moves the page and does nothing else: ${part}`, async ({ gui }) => {
    await open(gui);
    await flick(gui, `#${part}`);
    const lifted = await scrolled(gui);
    expect(lifted).toBeGreaterThan(50);
    // The finger is off by now, so any further way is the page's own gliding.
    await expect.poll(() => scrolled(gui)).toBeGreaterThan(lifted);
    // Time for the glide to end and for anything that a part does late to show itself.
    await gui.page.waitForTimeout(1200);
    await nothingDone(gui);
  });
}

test('a finger that stops a gliding page works nothing that has come under it, and the next one does', async ({ gui }) => {
  await open(gui);
  await flick(gui, '#button');
  // Where the pump is while the page may still glide: the tap is to land on whatever place it has
  // then, with no waiting for it to come to rest.
  const { x, y } = await middleOf(gui, '#pump');
  await gui.page.touchscreen.tap(x, y);
  // The page hears a little late how far it has glided.
  await gui.page.waitForTimeout(250);
  const stopped = await scrolled(gui);
  await gui.page.waitForTimeout(400);
  // A precision of -1 allows a difference of less than 5 pixels.
  expect(await scrolled(gui)).toBeCloseTo(stopped, -1);
  await nothingDone(gui);
  await gui.page.locator('#pump').tap();
  await expect.poll(() => gui.writes()).toHaveLength(1);
});

test('what a finger presses acts as it lifts, however long that takes, unless it has strayed or another one has joined it', async ({
  gui,
}) => {
  await open(gui);
  const touch = await touchOf(gui);
  const place = await middleOf(gui, '#pump');
  const aside = { ...place, x: place.x + 100 };

  // Three ways to spoil a press: the finger strays 100 pixels and comes back before it lifts, a
  // second finger joins the first, and two come down together. Each ends with all fingers lifted,
  // so that the next starts afresh.
  await touch('touchStart', place);
  await touch('touchMove', aside);
  await touch('touchMove', place);
  await touch('touchEnd');
  await touch('touchStart', place);
  await touch('touchStart', place, aside);
  await touch('touchEnd');
  await touch('touchStart', place, aside);
  await touch('touchEnd');
  await nothingDone(gui);

  await touch('touchStart', place);
  // Even a long press writes nothing before the finger lifts.
  await gui.page.waitForTimeout(900);
  expect(await gui.writes()).toEqual([]);
  await touch('touchEnd');
  expect(await gui.writes()).toEqual([{ name: 'pumpRun', value: 1 }]);
});

test('a switch that is held keeps the page still, and leaves the others to the other hand', async ({ gui }) => {
  await open(gui);
  const touch = await touchOf(gui);
  const [held, pump] = [await middleOf(gui, '#hold'), await middleOf(gui, '#pump')];
  await touch('touchStart', held);
  await expect.poll(() => gui.writes()).toEqual([{ name: 'hold', value: 1 }]);
  await touch('touchStart', held, pump);
  // The pump's finger was the second in the list and counts as 1, the held one being 0. Naming it
  // lifts it alone, and the pump acts while the other switch stays held.
  await touch('touchEnd', { ...pump, id: 1 });
  const moved = { ...held, y: held.y - 160 };
  for (const y of [held.y - 80, moved.y]) await touch('touchMove', { ...held, y });
  const writes = [
    { name: 'hold', value: 1 },
    { name: 'pumpRun', value: 1 },
  ];
  expect(await gui.writes()).toEqual(writes);
  // Only now does the held switch write its 0: 160 pixels of movement have neither let it go nor
  // scrolled the page.
  await touch('touchEnd');
  expect(await gui.writes()).toEqual([...writes, { name: 'hold', value: 0 }]);
  expect(await scrolled(gui)).toBe(0);
});

test('on a larger screen a switch looks pressed until the finger turns out to move the page, and a mouse works it as it comes down', async ({
  gui,
}) => {
  const { page } = gui;
  // The number tells when the machine has been heard.
  const body = `<svg width="390" height="600" viewBox="0 0 390 600">${switchOf('pumpRun', 0)}<g transform="translate(0 200)">${parts.number}</g></svg>`;
  await page.route('**/boiler.svg', route => route.fulfill({ body }));
  // The address asks for another display than gui.open does, so the wait for the machine has to be
  // made here, by the number.
  await page.goto('/?still&display=Web#boiler');
  await page.getByText(/^\d+$/).waitFor();
  const finger = await gui.press(page.getByText('Stopped'));
  await expect(page.getByText('Running')).toBeVisible();
  await finger.move(0, 60);
  await expect(page.getByText('Stopped')).toBeVisible();
  await finger.lift();
  expect(await gui.writes()).toEqual([]);

  await page.getByText('Stopped').hover();
  await page.mouse.down();
  await expect(page.getByText('Running')).toBeVisible();
  // With a mouse the value is written while the button is still down, where the finger above had
  // changed only the look.
  expect(await gui.writes()).toEqual([{ name: 'pumpRun', value: 1 }]);
  await page.mouse.up();
  await expect(page.getByText('Stopped')).toBeVisible();
});
