/*
 * Follows what becomes of a screen when the next one fails, comes late or is overtaken. Each test
 * draws its own contents in place of the demo screens, taps a part that opens another one, and
 * then reads the text on the page and the number of variables that the machine says are followed.
 * That number tells whether a screen that was given up has left anything running. Where the order
 * of answers matters, the first is held back before the tap that asks for it.
 */
import { draw, expect, node, Screen, test } from './screen';

const shows = (name: string) =>
  node({
    category: 'NumericalDisplay',
    size: { width: 200, height: 50 },
    fontSize: '20px',
    font: '20px Arial',
    dataType: 1,
    readVariable: { name, variableVersion: 1 },
  });
const opens = (viewIndex: number) =>
  node(
    { category: 'ViewOperation', operationType: null, viewIndex, size: { width: 200, height: 50 }, label: {} },
    '<text y="90">Next</text>',
  );

const followed = (gui: Screen) => gui.machine(machine => machine.followedCount);
const next = (gui: Screen) => gui.page.getByText('Next').tap();

const meterWithoutHand = node({ category: 'Meter', readVariable: { name: 'pressure', variableVersion: 1 } });
const pressureIsHigh = {
  index: 0,
  conditionType: 0,
  relationType: 0,
  condition: { variableName: 'pressure', variableVersion: 1, bitConditionLogic: 1 },
};
const conditional = node({ category: 'Rectangle', isAwaysDisplay: false, conditionItems: [pressureIsHigh] });

test('a next screen that cannot be built leaves this one live', async ({ gui }) => {
  await draw(gui.page, 'boiler', shows('level'), opens(4));
  await draw(gui.page, 'conditions', conditional, meterWithoutHand);
  await gui.open('boiler');
  await expect(gui.page.getByText('40')).toBeVisible();
  const before = await followed(gui);
  await next(gui);
  // Splicing takes the expected error out of the list, which has to be empty when the test ends.
  await expect.poll(() => gui.errors.splice(0).join()).toContain('missing meter hand.');
  await gui.machine(machine => machine.set('level', 55));
  await expect(gui.page.getByText('55')).toBeVisible();
  expect(await followed(gui)).toBe(before);
});

test('a screen that fails to open leaves nothing running', async ({ gui }) => {
  await draw(gui.page, 'boiler', conditional, meterWithoutHand);
  // Not by way of gui.open, which waits for a screen that has loaded and would never return here.
  await gui.page.goto('/?still#boiler');
  await expect(gui.page.locator('main')).toHaveAttribute('data-status', 'failed');
  await expect.poll(() => followed(gui)).toBe(0);
});

test('the next screen comes to nothing when the user has left meanwhile', async ({ gui }) => {
  await draw(gui.page, 'boiler', opens(4));
  await draw(gui.page, 'conditions', shows('level'));
  await draw(gui.page, 'movements', '<text y="90">Elsewhere</text>');
  await gui.open('boiler');
  const answer = await gui.holdAnswer();
  await next(gui);
  await gui.page.getByLabel('Screen').selectOption('movements');
  await expect(gui.page.getByText('Elsewhere')).toBeVisible();
  await answer();
  // A late screen gets half a second to show up; without the wait, a count of 0 could simply be
  // too early.
  await gui.page.waitForTimeout(500);
  expect(await followed(gui)).toBe(0);
});

test('of two screens asked for, the later one is shown, whichever comes first', async ({ gui }) => {
  const { page } = gui;
  // The second part is renamed so that a tap by text finds just one of them.
  await draw(page, 'boiler', opens(4), `<g transform="translate(0 150)">${opens(5).replace('Next', 'Other')}</g>`);
  await draw(page, 'conditions', '<text y="90">Slow</text>');
  await draw(page, 'movements', '<text y="90">Quick</text>');
  await gui.open('boiler');
  const answer = await gui.holdAnswer();
  await next(gui);
  await page.getByText('Other').tap();
  await expect(page.getByText('Quick')).toBeVisible();
  await answer();
  await page.waitForTimeout(500);
  await expect(page.getByText('Quick')).toBeVisible();
});
