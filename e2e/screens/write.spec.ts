/*
 * Follows a value from the tap on its display through the dialog to a simulated machine, and back
 * to the screen and the records. `gui.machine` runs a function on that machine to change values,
 * cut the line or make a variable deaf. `gui.writes` tells what the machine was sent and
 * `gui.records` what was noted down, and the tests compare both, because a write that fails, comes
 * late or is not followed must not be recorded as done. Tests on `boiler` find the pressure by its
 * first text, 21.5 kPa.
 */
import { draw, expect, node, test } from './screen';

const submit = { name: 'Submit' };

test('a written value goes its whole way: sent, shown by the machine, recorded once', async ({ gui }) => {
  await gui.open('boiler');
  const { page, dialog } = gui;
  await page.getByText('21.5 kPa').tap();
  await expect(dialog.getByText('0.0~100.0 (Decimal)')).toBeVisible();
  await expect(dialog.getByRole('button', submit)).toBeDisabled();
  // Typed without a tap on the box, so the dialog must have put the focus there itself. 150 lies
  // above the limit of 100.
  await page.keyboard.type('150');
  await expect(dialog.getByText('Numerical value is out of range')).toBeVisible();
  // `fill` replaces the 150, where typing would add to it.
  await dialog.getByRole('textbox').fill('15');
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('button', { name: 'Submitting' })).toBeDisabled();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('15.0 kPa')).toBeVisible();
  // The machine gets the bare number as typed, while the record holds both values as they were
  // shown, with decimal and unit.
  expect(await gui.writes()).toEqual([{ name: 'pressure', value: '15' }]);
  const record = {
    operationDescription: 'Set pressure',
    variableOptionModel: { variableName: 'pressure', originValue: '21.5 kPa', newValue: '15.0 kPa' },
  };
  expect(await gui.records()).toEqual([record]);

  // The next dialog has nothing to do with what was written before.
  await page.getByText('15.0 kPa').tap();
  // The machine reports the very value written before. If the old write were still waited for,
  // this would close the new dialog or add a second record.
  await gui.machine(machine => machine.set('pressure', 15));
  await page.keyboard.type('7');
  await expect(dialog.getByRole('button', submit)).toBeEnabled();
  expect(await gui.records()).toHaveLength(1);
});

test('a machine that does not follow is reported after half a minute, and recorded when it does', async ({ gui }) => {
  const { page, dialog } = gui;
  // Installed before the screen opens, so that the page's timers run on this clock.
  await page.clock.install();
  await gui.open('boiler');
  await gui.machine(machine => void machine.deafVariables.add('pressure'));
  await page.getByText('21.5 kPa').tap();
  await page.keyboard.type('15');
  // Jumps a minute ahead and stops the clock there. From here on time passes for the page through
  // `runFor` alone, and the half minute starts exactly with Enter.
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.keyboard.press('Enter');
  await page.clock.runFor(29_000);
  await expect(dialog.getByRole('button', { name: 'Submitting' })).toBeVisible();
  // 29 + 1.5 = 30.5 seconds, just past the limit.
  await page.clock.runFor(1_500);
  await expect(dialog.getByText('write value error: timeout')).toBeVisible();
  expect(await gui.records()).toEqual([]);

  // The clock runs by itself again, as the second try needs timers that go on.
  await page.clock.resume();
  await dialog.getByRole('button', submit).tap();
  // Both tries reached the machine, though it followed neither. The value is then set by hand, and
  // that is what closes the dialog and makes the one record.
  await expect.poll(() => gui.writes()).toHaveLength(2);
  await gui.machine(machine => machine.set('pressure', 15));
  await expect(dialog).toBeHidden();
  expect(await gui.records()).toHaveLength(1);
});

test('without a line nothing is written, nothing recorded, and the dialog says so at once', async ({ gui }) => {
  await gui.open('boiler');
  const { page, dialog } = gui;
  await page.getByText('21.5 kPa').tap();
  await page.keyboard.type('15');
  // Cut after the value has been typed, so that the sending fails and not the opening of the
  // dialog.
  await gui.machine(machine => machine.cutLine());
  await page.keyboard.press('Enter');
  await expect(dialog.getByText('write value error: timeout')).toBeVisible();
  await gui.machine(machine => machine.restoreLine());

  await dialog.getByRole('textbox').fill('16');
  await dialog.getByRole('button', submit).tap();
  await expect(page.getByText('16.0 kPa')).toBeVisible();
  await expect(dialog).toBeHidden();
  // The one write is the 16. The 15 was dropped when it failed, not kept to be sent once the line
  // was back.
  expect(await gui.writes()).toHaveLength(1);
  expect(await gui.records()).toHaveLength(1);
});

test('a value that was held up on its way does not undo the one typed after it', async ({ gui }) => {
  await gui.open('boiler');
  const { page, dialog } = gui;
  // Finds the display by its old text, which also works the second time because the held value
  // never arrived.
  const type = async (value: string) => {
    await page.getByText('21.5 kPa').tap();
    await page.keyboard.type(value);
  };
  await type('15');
  // Held after the dialog has opened, so that it catches the request that Enter makes.
  const answer = await gui.holdAnswer();
  await page.keyboard.press('Enter');
  await dialog.getByRole('button', { name: '×' }).tap();
  await type('16');
  await page.keyboard.press('Enter');
  await expect(page.getByText('16.0 kPa')).toBeVisible();
  await answer();
  // Gives the 15 time to be sent after all, since the check below looks just once.
  await page.waitForTimeout(500);
  expect(await gui.writes()).toEqual([{ name: 'pressure', value: '16' }]);
});

test('a variable that the platform knows no more is not written, and can be tried again', async ({ gui }) => {
  await gui.open('boiler');
  const { page, dialog } = gui;
  await page.getByText('21.5 kPa').tap();
  await page.keyboard.type('15');
  // Removed while the dialog is open, so that the loss shows on submitting.
  await gui.machine(machine => machine.variables.delete('pressure'));
  await page.keyboard.press('Enter');
  await expect(dialog.getByText('Load failed.')).toBeVisible();
  expect(await gui.writes()).toEqual([]);

  // Put back under the same name, and the second try is made from the same dialog, without opening
  // it anew.
  await gui.machine(machine => machine.variables.set('pressure', { value: 21.5 }));
  await dialog.getByRole('textbox').fill('16');
  await page.keyboard.press('Enter');
  await expect(page.getByText('16.0 kPa')).toBeVisible();
});

test.describe('where people write decimals behind a comma, and number keyboards have no point', () => {
  test.use({ locale: 'de-DE' });

  test('they can be typed all the same', async ({ gui }) => {
    await gui.open('boiler');
    const { page, dialog } = gui;
    await page.getByText('21.5 kPa').tap();
    await page.keyboard.type('25');
    // Puts the caret between 2 and 5. The comma has to become a point right there; added at the
    // end, it would give "25." instead.
    await page.keyboard.press('ArrowLeft');
    await page.keyboard.type(',');
    await expect(dialog.getByRole('textbox')).toHaveValue('2.5');
    await page.keyboard.press('Enter');
    await expect(page.getByText('2.5 kPa', { exact: true })).toBeVisible();
    expect(await gui.writes()).toEqual([{ name: 'pressure', value: '2.5' }]);
  });
});

test('elsewhere, a thousand typed with a comma is never taken for one', async ({ gui }) => {
  await gui.open('boiler');
  await gui.page.getByText('21.5 kPa').tap();
  await gui.page.keyboard.type('1,000');
  await gui.page.keyboard.press('Enter');
  await expect(gui.dialog.getByRole('textbox')).toHaveValue('1,000');
  // Read as a decimal comma, the text would be 1, which lies within the range and would be
  // written.
  expect(await gui.writes()).toEqual([]);
});

test('a value that is shown as it comes is written as it was typed', async ({ gui }) => {
  // With this gain, 215 would be shown as 21.5. It is shown as 215 here, so undoing the gain on
  // the way back would wrongly write 2160 for 216.
  const tenth = { enableNumericalOperation: true, numericalOperationSetting: { type: 4, settings: { gain: 0.1, offset: 0 } } };
  const readVariable = { name: 'setpoint', variableVersion: 1 };
  await draw(gui.page, 'boiler', node({ category: 'NumericalDisplay', readVariable, dataType: 1, accessPermission: 6, ...tenth }));
  await gui.open('boiler');
  await gui.page.getByText('215').tap();
  await gui.page.keyboard.type('216');
  await gui.page.keyboard.press('Enter');
  await expect(gui.dialog).toBeHidden();
  expect(await gui.writes()).toEqual([{ name: 'setpoint', value: '216' }]);
  expect(await gui.records()).toMatchObject([{ variableOptionModel: { originValue: '215', newValue: '216' } }]);
});

test('with a mouse the dialog can be moved off what it covers, and the Escape key writes nothing', async ({ browser, baseURL }) => {
  // A page of its own, without touch and with a wide window, in place of the phone that `gui`
  // stands for.
  const page = await browser.newPage({ baseURL, viewport: { width: 1200, height: 800 }, isMobile: false, hasTouch: false, userAgent: '' });
  await page.goto('/?still&display=Web#boiler');
  await page.getByText('21.5 kPa').click();
  const dialog = page.locator('dialog');
  await page.keyboard.type('15');
  await dialog.getByRole('button', submit).hover();
  const title = dialog.getByText('Setting pressure');
  const before = (await title.boundingBox())!;
  await page.mouse.move(before.x + 5, before.y + 5);
  await page.mouse.down();
  // From 5, 5 inside the title to 205, 105 is a way of 200 and 100. The steps send moves in
  // between, as a real mouse does.
  await page.mouse.move(before.x + 205, before.y + 105, { steps: 5 });
  await page.mouse.up();
  const after = (await title.boundingBox())!;
  expect([after.x - before.x, after.y - before.y]).toEqual([200, 100]);
  // Pressing on the title must not take the focus from the box, or typing could not go on after
  // the move.
  await expect(dialog.getByRole('textbox')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  // There is no `gui` for this page, so the writes are read from the machine in its window.
  expect(await page.evaluate(() => window.machine.writes)).toEqual([]);
  await page.close();
});

test('the dialogs speak the language that the page has bound', async ({ gui }) => {
  await gui.open('boiler');
  await gui.page.getByRole('button', { name: '中文' }).tap();
  await gui.page.getByText('21.5 kPa').tap();
  await expect(gui.dialog).toContainText('写值范围');
  // Also what a service adds to them.
  await expect(gui.dialog).toContainText('十进制');
});
