/*
 * Checks how measured values are turned into bars, hands, rings and flowing pipes. Before each
 * test the 'scales' screen is opened and T1 set to 25, and the expected figures are worked out
 * from that. `below` finds an element by its caption and `bar` reads the geometry of its fill. The
 * tests then change values or limits through `gui.machine` and let the expectations wait for the
 * screen to follow.
 */
import type { Locator } from '@playwright/test';
import { draw, expect, node, Screen, test } from './screen';

/** The element under a caption of the demo screen. */
function below({ page }: Screen, caption: string): Locator {
  // Takes the element directly after the caption, so the order of the elements on the screen
  // matters.
  return page.locator(`text=${caption} >> xpath=following-sibling::*[1]`);
}

/** How high the fill of a bar is, and how far from the track's start. */
function bar(element: Locator) {
  // Reads the first `rect`, which has to be the fill. If the transform doesn't end in
  // `translate(0,…)` the offset is NaN, which equals none of the expected numbers.
  return element
    .locator('rect')
    .first()
    .evaluate(rect => ({
      height: Number(rect.getAttribute('height')),
      offset: Number(/translate\(0,([\d.]+)\)$/.exec(rect.getAttribute('transform') ?? '')?.[1]),
      fill: rect.getAttribute('fill'),
    }));
}

test.beforeEach(async ({ gui }) => {
  await gui.open('scales');
  await gui.machine(machine => machine.set('T1', 25));
});

test('bars fill their track by the share of the value, in the colour of its limits', async ({ gui }) => {
  const fixed = below(gui, 'Fixed range');
  await expect(fixed).toContainText('25%');
  // The track is 200 long: a quarter of it is 50, and the remaining 150 lie before the fill.
  expect(await bar(fixed)).toEqual({ height: 50, offset: 150, fill: '#6fd149' });
  expect(await bar(below(gui, 'Lying'))).toEqual({ height: 50, offset: 150, fill: '#26a69a' });

  await gui.machine(machine => machine.set('T1', 120));
  await expect(fixed).toContainText('100%');
  // 120 is beyond the range, so the share is held at 100% and the fill stays within the 200 of its
  // track.
  expect(await bar(fixed)).toEqual({ height: 200, offset: 0, fill: '#ff4448' });
  // With both limits the same, the span is zero and a plain division would give no usable share.
  await expect(below(gui, 'Equal limits')).toContainText('100%');
});

test('a scale follows its limits, and so does what it shows', async ({ gui }) => {
  const bars = below(gui, 'Limits of machine');
  // Five labels divide the span of 1550 into steps of 387.5, and are rounded: 337.5 becomes 338
  // and 1112.5 becomes 1113.
  await expect(bars.locator('g text')).toHaveText(['-50', '338', '725', '1113', '1500']);
  await gui.machine(machine => machine.setAll({ limitLow: -100, limitHigh: 100 }));
  await expect(bars.locator('g text')).toHaveText(['-100', '-50', '0', '50', '100']);
  // From -100 to 100, the value 25 lies at 125 / 200 = 62.5%. The text rounds that to 63%, while
  // the fill keeps the precise 125.
  await expect(bars).toContainText('63%');
  expect(await bar(bars)).toMatchObject({ height: 125, offset: 0 });
});

test('longer labels keep to the room that the first ones got', async ({ gui }) => {
  const labels = below(gui, 'Limits of machine').locator('g text');
  const left = () => labels.evaluateAll(labels => Math.min(...labels.map(label => label.getBoundingClientRect().left)));
  await expect(labels.last()).toHaveText('1500');
  // Measured with the first labels in place, so that the longer one can be compared with the room
  // they took.
  const edge = await left();
  await gui.machine(machine => machine.set('limitHigh', 12345678));
  await expect(labels.last()).toHaveText('12345678');
  expect(await left()).toBeGreaterThan(edge - 1);
});

test('without a value no share shows, whatever zero would be', async ({ gui }) => {
  // The limits are -50 and 100, so zero lies at 50 / 150 = 33%. A missing value or a text that was
  // treated as zero would show that share instead of a dash.
  for (const [value, text] of [
    [0, /33%/],
    [null, /-$/],
    ['n/a', /-$/],
  ] as const) {
    await gui.machine((machine, value) => machine.setAll({ limitHigh: 100, T1: value as string }), value);
    const limits = below(gui, 'Limits of machine');
    await expect(limits).toHaveText(text);
    if (value !== 0) expect(await bar(limits)).toMatchObject({ height: 0 });
  }
});

test('a hand points along its arc, and stops at its ends', async ({ gui }) => {
  const angle = () =>
    below(gui, 'Meter')
      .locator('[data-id=hand]')
      .evaluate(hand => Math.round(Number(/rotate\(([\d.]+)/.exec(hand.getAttribute('transform') ?? '')?.[1])));
  // 50 points midway along an arc from 135 to 45 degrees, which is 270 degrees long: 135 + 135 =
  // 270. The other two values lie outside the scale and must stop at its ends.
  for (const [value, degrees] of [
    [50, 270],
    [-20, 135],
    [500, 45],
  ]) {
    await gui.machine((machine, value) => machine.set('T1', value), value);
    // The arc's box is not quite as high as its circle, which moves the centre by which the hand is turned.
    await expect.poll(async () => Math.abs((await angle()) - degrees)).toBeLessThan(8);
  }
});

test('an element that was hidden while the screen was built is drawn right once it shows', async ({ gui }) => {
  const hidden = below(gui, 'While pump runs');
  await expect(hidden).toBeHidden();
  await gui.machine(machine => machine.set('pumpRun', 1));
  await expect(hidden).toContainText('25%');
  // The same figures as for the fixed range, so having had no visible box when it was built leaves
  // no trace.
  expect(await bar(hidden)).toMatchObject({ height: 50, offset: 150 });
});

test('a ring stays turned as it is drawn, and is in its own colour again after an alarm', async ({ gui }) => {
  const settings = { category: 'RingGraph', size: { width: 100 }, arc: { startAngle: 0, endAngle: 0 }, scale: 80, direction: 0 };
  const variableId = { variableName: { name: 'level', variableVersion: 1 } };
  // Only the lower alarm has a colour. Above 80 there is none, nor a `barFill`, so the path's own
  // teal has to remain.
  const alarms = { enableAlarmRange: true, alarmRange: { upper: 80, upperFill: null, lower: 20, lowerFill: 'blue' }, barFill: null };
  const ring = node({ ...settings, variableId, ...alarms }, '<path data-id="barArc" fill="teal"/>');
  // With a string as pattern, `replace` changes the first match only, which puts the rotation on
  // the outermost group.
  await draw(gui.page, 'boiler', ring.replace('<g', '<g transform="translate(150,50) rotate(90)"'));
  await gui.open('boiler');
  const band = gui.page.locator('[data-id=barArc]');
  // Blue stands in the middle, so that the last step shows the original colour being restored
  // after an alarm.
  for (const [level, fill] of [
    [50, 'teal'],
    [5, 'blue'],
    [90, 'teal'],
  ]) {
    await gui.machine((machine, value) => machine.set('level', value), level);
    await expect(band).toHaveAttribute('fill', String(fill));
  }
  // A quarter turn has cosine 0 and sine 1, followed by the shift of 150 and 50: the transform is
  // as drawn.
  await expect(gui.page.locator('g[data-model]')).toHaveCSS('transform', 'matrix(0, 1, -1, 0, 150, 50)');
});

test('a pipe flows while its condition holds', async ({ gui }) => {
  const flow = gui.page.locator('[data-model*=\'"isFlow":true\'] animate');
  // The animation exists only during the flow, so its absence is what marks a pipe at rest.
  await expect(flow).toHaveCount(0);
  await gui.machine(machine => machine.set('pumpRun', 1));
  await expect(flow).toHaveAttribute('from', '18');
  await expect(flow).toHaveAttribute('to', '0');
  await gui.machine(machine => machine.set('pumpRun', 0));
  await expect(flow).toHaveCount(0);
});
