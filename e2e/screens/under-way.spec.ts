/*
 * Follows values from the moment they are typed or tapped until the machine shows them, refuses
 * them or loses them. The tests draw small screens of displays and switches, hold back the
 * machine's echoes or answers, cut and restore its line, and let things go on one by one. Three
 * things are then compared: what was written, what was recorded, and what the page and its dialog
 * show. An echo must be held before the write that it belongs to, and it is let go in the order of
 * the writes.
 */
import { whileStill } from '../still';
import { draw, expect, node, Screen, test } from './screen';

const size = { width: 140, height: 40 };
const look = { size, fontSize: '20px', font: '20px Arial' };
/**
 * One text serves both states if there is no second. The place in the list is both the id and the
 * value that the state stands for: 0 for off, 1 for on.
 */
const states = (off: string, on = off) =>
  [off, on].map((content, id) => ({ id, text: { content, font: { fontSize: '20px' } }, condition: { logic: id } }));

/**
 * The settings come last and so win over those above them: fractionDigits of 1 replaces the 0.
 */
const display = (name: string, settings = {}) =>
  node({
    category: 'NumericalDisplay',
    ...look,
    dataType: 1,
    fractionDigits: 0,
    accessPermission: 6,
    readVariable: { name, variableVersion: 1 },
    ...settings,
  });

/** A switch, with a light of the same variable where it has a text for either state. */
const tapping = (variableName: string, type: number, settings: object, ...texts: [string, string?]) => {
  const variable = { variableName, variableVersion: 1 };
  return node({
    category: 'SwitchIndicatorLight',
    size,
    states: states(...texts),
    isAwaysEnable: true,
    useSwitch: true,
    switchSettings: { type, settings: { ...variable, ...settings } },
    ...(texts[1] && { useIndicatorLight: true, indicatorLightSettings: { type: 0, settings: variable } }),
  });
};
/**
 * The same operation number differs between the two kinds. Operation 0 writes 1 to a bit but adds
 * the operand to a word, so that 40 becomes 41; operation 2 turns a bit over but sets a word to
 * the operand.
 */
const bit = 0;
const word = 1;

const at = (y: number, drawing: string) => `<g transform="translate(0,${y})">${drawing}</g>`;

/**
 * Names are left out and values made numbers, so that a text such as 45 compares equal to the
 * number. The order is that of the writes.
 */
const written = async (gui: Screen) => (await gui.writes()).map(({ value }) => Number(value));

/**
 * The text must match exactly, or 40 would also find a longer text that contains it. The keys go
 * to whatever has the focus after the tap, and Enter submits.
 */
async function type(gui: Screen, shown: string, value: string) {
  await gui.page.getByText(shown, { exact: true }).tap();
  await gui.page.keyboard.type(value);
  await gui.page.keyboard.press('Enter');
}

test('a tap counts from the value that was typed and is on its way', async ({ gui }) => {
  // With a gain of 0.1 the machine holds ten times what is shown: 50 is written as 500, and a plus
  // of 1 makes it 501, shown as 50.1. Had the tap counted from the 21.5 last heard, it would have
  // written 216.
  const tenth = { enableNumericalOperation: true, numericalOperationSetting: { type: 4, settings: { gain: 0.1, offset: 0 } } };
  await draw(
    gui.page,
    'boiler',
    display('setpoint', { ...tenth, enableDataParsed: true, fractionDigits: 1 }),
    at(60, tapping('setpoint', word, { operation: 0, operand: 1 }, '+1')),
  );
  await gui.open('boiler');
  await gui.holdEchoes();
  await type(gui, '21.5', '50');
  await expect(gui.dialog).toBeHidden();
  await gui.page.getByText('+1').tap();
  // One echo for each of the two writes; the second brings the value that stays.
  await gui.echo();
  await gui.echo();
  await expect(gui.page.getByText('50.1')).toBeVisible();
  expect(await written(gui)).toEqual([500, 501]);
});

test('the value that is shown is written while another one is on its way', async ({ gui }) => {
  await draw(gui.page, 'boiler', display('level'), at(60, tapping('level', word, { operation: 2, operand: 60 }, 'Set 60')));
  await gui.open('boiler');
  await gui.holdEchoes();
  await gui.page.getByText('40', { exact: true }).waitFor();
  await gui.page.getByText('Set 60').tap();
  // The display still shows 40 while 60 is under way. Typing 40 is no idle repetition then: if it
  // were dropped, the 60 would win.
  await type(gui, '40', '40');
  await expect.poll(() => written(gui)).toEqual([60, 40]);
  await gui.echo();
  await gui.echo();
  await expect(gui.dialog).toBeHidden();
  await expect(gui.page.getByText('40', { exact: true })).toBeVisible();

  // Now nothing is on its way and the machine has 40 already, so the same typing closes the dialog
  // and adds no write.
  await type(gui, '40', '40');
  await expect(gui.dialog).toBeHidden();
  expect(await written(gui)).toEqual([60, 40]);
});

test('an inverse goes by what the machine has last said, however often it is tapped and whatever the phone takes for the time', async ({
  gui,
}) => {
  await draw(gui.page, 'boiler', tapping('pumpRun', bit, { operation: 2 }, 'Pump off', 'Pump on'));
  await gui.open('boiler');
  await gui.holdEchoes();
  await gui.page.getByText('Pump off').tap();
  await gui.page.getByText('Pump off').tap();
  // Both taps find the machine at 0 and ask for 1. Had the second counted from the first, it would
  // have written 0 and undone it.
  expect(await written(gui)).toEqual([1, 1]);
  await gui.echo();
  await gui.echo();
  // A toggle tapped right after a change still means what it meant before, so the next tap has to
  // wait until the new value has stood for a while.
  await gui.settle();
  await gui.page.getByText('Pump on').tap();
  await gui.echo();
  await expect(gui.page.getByText('Pump off')).toBeVisible();

  // Sets the page's clock back by ten minutes. A value that comes afterwards must still count as
  // the latest, or the last tap would go by an old one and write 1 instead of 0.
  await gui.page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() - 600_000;
  });
  await gui.machine(machine => machine.set('pumpRun', 1));
  await gui.settle();
  await gui.page.getByText('Pump on').tap();
  expect(await written(gui)).toEqual([1, 1, 0, 0]);
});

test('the second tap of a double tap on a toggle means what the first meant, though the machine has followed between them', async ({
  gui,
}) => {
  const { page } = gui;
  await page.clock.install();
  await draw(page, 'boiler', tapping('pumpRun', bit, { operation: 2 }, 'Pump off', 'Pump on'));
  await gui.open('boiler');
  await page.getByText('Pump off').waitFor();
  await gui.holdEchoes();
  await page.clock.pauseAt(Date.now() + 60_000);
  // Found by its variable and not by its text, which changes between the taps.
  const toggle = page.locator('[data-model*=pumpRun]');
  const tap = async () => (await gui.press(toggle)).lift();
  await tap();
  await gui.echo();
  // The machine says 1 by now, but only 280 ms have passed: the second tap repeats the 1 instead
  // of turning it back to 0.
  await page.clock.runFor(280);
  await tap();
  expect(await written(gui)).toEqual([1, 1]);
  await gui.echo();
  await page.clock.runFor(400);
  // A busy page hears late of one that was as quick.
  await page.evaluate(() => {
    // The event claims to be 400 ms old, which puts it at the time of the tap before, although the
    // clock has moved on. The listener captures on the window, so that it changes the event before
    // a handler further down reads it, and it serves for one tap only; the next has its true time
    // and writes 0.
    const delay = (event: Event) => Object.defineProperty(event, 'timeStamp', { value: performance.now() - 400 });
    addEventListener('pointerdown', delay, { capture: true, once: true });
  });
  await tap();
  expect(await written(gui)).toEqual([1, 1, 1]);
  await tap();
  expect(await written(gui)).toEqual([1, 1, 1, 0]);
});

test('a plus counts on once the new line has brought a value, also on a screen that has come meanwhile', async ({ gui }) => {
  const { page, dialog } = gui;
  const opens = node({ category: 'ViewOperation', operationType: 1, viewIndex: 2, size, label: {} }, '<text y="30">Open</text>');
  const add = (text: string) => tapping('level', word, { operation: 0, operand: 1 }, text);
  await draw(page, 'boiler', display('level'), at(60, add('+1')), at(120, opens));
  const popup = `<svg width="300" height="100" data-model='{"popup":{}}'>${add('+1 more')}</svg>`;
  await page.route('**/boiler-details.svg', route => route.fulfill({ contentType: 'image/svg+xml', body: popup }));
  await gui.open('boiler');
  // The machine goes on to 30 while the line is cut, and the page still has the old 40. Restoring
  // the line with the opening of variables put out of action leaves the page connected but without
  // a fresh value, from which a plus would wrongly make 41.
  await gui.machine(machine => {
    machine.cutLine();
    machine.find('level').value = 30;
    machine.latency = 0;
    // The line is back, but nothing comes over it yet.
    machine.tryOpenVariables = () => undefined;
    machine.restoreLine();
  });
  // The second round taps the same kind of switch in a pop-up that was opened after the line came
  // back.
  for (const plus of ['+1', '+1 more']) {
    if (plus === '+1 more') await page.getByText('Open', { exact: true }).tap();
    await page.getByText(plus, { exact: true }).tap();
    await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
    await dialog.getByRole('button').tap();
  }
  expect(await written(gui)).toEqual([]);
  await gui.machine(machine => {
    Reflect.deleteProperty(machine, 'tryOpenVariables');
    machine.restoreLine();
  });
  await expect(page.getByText('30', { exact: true })).toBeVisible();
  // 30 and 1 make 31, and the pop-up that was opened before the value came counts from it, too.
  await page.getByText('+1 more').tap();
  expect(await written(gui)).toEqual([31]);
});

test('what is on its way is known to the pop-up over a screen, and to the screen that is opened anew', async ({ gui }) => {
  const add = (text: string) => tapping('level', word, { operation: 0, operand: 1 }, text);
  const opens = node({ category: 'ViewOperation', operationType: 1, viewIndex: 2, size, label: {} }, '<text y="30">Open</text>');
  await draw(gui.page, 'boiler', display('level'), at(60, add('+1')), at(120, opens));
  const popup = `<svg width="300" height="100" data-model='{"popup":{}}'>${add('+1 more')}</svg>`;
  await gui.page.route('**/boiler-details.svg', route => route.fulfill({ contentType: 'image/svg+xml', body: popup }));
  await gui.open('boiler');
  await gui.holdEchoes();
  await gui.page.getByText('40', { exact: true }).waitFor();
  await gui.page.getByText('+1', { exact: true }).tap();
  await gui.page.getByText('Open', { exact: true }).tap();
  await gui.page.getByText('+1 more').tap();
  // Leaving for another screen and coming back builds the first one anew. It shows 40, as no echo
  // has come, yet its plus has to count from the 42 under way and write 43.
  await gui.page.getByLabel('Screen').selectOption('conditions');
  await gui.page.getByLabel('Screen').selectOption('boiler');
  await expect(gui.page.getByText('40', { exact: true })).toBeVisible();
  await gui.page.getByText('+1', { exact: true }).tap();
  expect(await written(gui)).toEqual([41, 42, 43]);
});

const timeout = 'write value error: timeout';

// The same course for a number, a number with a scale and a text. The scale has no gain or offset
// set, and the test expects 45 to be written as it was typed.
for (const [what, drawing] of Object.entries({
  'a value': display('level'),
  'a scaled value': display('level', { enableNumericalOperation: true, enableDataParsed: true, numericalOperationSetting: { type: 4 } }),
  'a text': node({
    category: 'Character',
    ...look,
    accessPermission: 6,
    label: { content: '', font: { fontSize: '20px' } },
    readVariable: { name: 'level', variableVersion: 1 },
    writeVariable: { name: 'level', variableVersion: 1 },
  }),
})) {
  test(`${what} whose answer got lost is recorded once the machine shows it`, async ({ gui }) => {
    await draw(gui.page, 'boiler', drawing);
    await gui.open('boiler');
    await gui.holdEchoes();
    // An answer after a minute is one that the test never sees. Cutting the line is what ends the
    // wait and makes the write fail.
    await gui.machine(machine => void (machine.answerDelay = 60_000));
    await type(gui, '40', '45');
    await expect.poll(() => written(gui)).toEqual([45]);
    await gui.machine(machine => machine.cutLine());
    await expect(gui.dialog.getByText(timeout)).toBeVisible();
    expect(await gui.records()).toEqual([]);
    // The value arrives in the machine while the line is cut, so the page learns of it only when
    // the line is back. That closes the dialog and makes the record that was missing until then.
    await gui.echo();
    await gui.machine(machine => machine.restoreLine());
    await expect(gui.page.getByText('45')).toBeVisible();
    await expect(gui.dialog).toHaveCount(0);
    expect((await gui.records()).map(({ variableOptionModel }) => variableOptionModel?.newValue)).toEqual(['45']);
  });
}

test('a value that got lost is not recorded when another display has brought the same', async ({ gui }) => {
  // Two displays of one variable: the upper puts a decimal point into the number and shows 40 as
  // 4.0, the lower shows it as it is. A 5 typed above and a 50 typed below therefore write the
  // same 50.
  await draw(gui.page, 'boiler', display('level', { fractionDigits: 1, enableDataParsed: true }), at(60, display('level')));
  await gui.open('boiler');
  const { page, dialog } = gui;
  await gui.machine(machine => {
    machine.answerDelay = 60_000;
    // A deaf variable has its writes listed but does not take them on, so the first 50 is lost for
    // good.
    machine.deafVariables.add('level');
  });
  await type(gui, '4.0', '5');
  await expect.poll(() => written(gui)).toEqual([50]);
  await gui.machine(machine => machine.cutLine());
  await dialog.getByText(timeout).waitFor();
  await page.keyboard.press('Escape');
  await page.waitForTimeout(400);
  await gui.machine(machine => {
    machine.answerDelay = 0;
    machine.deafVariables.clear();
    machine.restoreLine();
  });
  await type(gui, '40', '50');
  await expect(page.getByText('5.0')).toBeVisible();
  // The upper display shows 5.0 in the end, but by the other's doing. Only the second entry is
  // recorded, as 50, the way it was typed.
  expect((await gui.records()).map(({ variableOptionModel }) => variableOptionModel?.newValue)).toEqual(['50']);
});

test('an order says that it is under way, still takes taps, and is told and recorded by what became of it', async ({ gui }) => {
  await draw(gui.page, 'boiler', tapping('pumpRun', bit, { operation: 1 }, 'Stop', 'Stop now'));
  await gui.open('boiler');
  const { page, dialog } = gui;
  const sign = page.getByRole('status', { name: 'Submitting' });
  const stop = page.getByText('Stop now');
  await gui.holdEchoes();
  await gui.machine(machine => {
    // The light has to show the running state first, as the test looks for the switch by the text
    // Stop now.
    machine.set('pumpRun', 1);
    machine.answerDelay = 60_000;
  });
  await stop.tap();
  // The sign is not there at once but comes after a while: this line has to run right after the
  // tap, before the next one waits for it.
  await expect(sign).toHaveCount(0);
  await expect(sign).toBeVisible();
  await stop.tap();
  expect(await written(gui)).toEqual([0, 0]);

  await gui.machine(machine => machine.cutLine());
  await expect(sign).toHaveCount(0);
  // Two orders have failed, yet the message stands there once.
  await expect(dialog.getByText(timeout)).toHaveCount(1);
  await gui.machine(machine => machine.restoreLine());
  await expect(dialog.getByText(timeout)).toBeVisible();
  expect(await gui.records()).toEqual([]);
  // A single echo settles both orders, since both asked for 0: the message goes, and each of them
  // gets its record.
  await gui.echo();
  await expect(dialog).toHaveCount(0);
  expect(await gui.records()).toHaveLength(2);
});

test('what is typed after a failure stays when the failed value turns up', async ({ gui }) => {
  await draw(gui.page, 'boiler', display('level'));
  await gui.open('boiler');
  await gui.holdEchoes();
  await gui.machine(machine => void (machine.answerDelay = 60_000));
  await type(gui, '40', '45');
  await expect.poll(() => written(gui)).toEqual([45]);
  await gui.machine(machine => machine.cutLine());
  await gui.dialog.getByText(timeout).waitFor();
  await gui.machine(machine => machine.restoreLine());
  // The new text is typed into the dialog that still tells of the failure. When 45 turns up after
  // all, it is recorded, but the dialog must not close over the 46.
  await gui.dialog.getByRole('textbox').fill('46');
  await gui.echo();
  await expect(gui.page.getByText('45')).toBeVisible();
  expect(await gui.records()).toHaveLength(1);
  await expect(gui.dialog.getByRole('textbox')).toHaveValue('46');
});

test('what is typed while a value is on its way stays, too', async ({ gui }) => {
  await draw(gui.page, 'boiler', display('level'));
  await gui.open('boiler');
  await gui.holdEchoes();
  await type(gui, '40', '45');
  // The dialog stays open while 45 is on its way, and its text can be changed. The echo of 45
  // would otherwise close it; here it has to stay until 46 has been submitted and has come back.
  await gui.dialog.getByRole('textbox').fill('46');
  await gui.echo();
  await expect(gui.page.getByText('45')).toBeVisible();
  await gui.dialog.getByRole('button', { name: 'Submit' }).tap();
  await expect.poll(() => written(gui)).toEqual([45, 46]);
  await gui.echo();
  await expect(gui.dialog).toHaveCount(0);
});

test('each typed value is recorded once, though its dialog was closed, another one typed and the screen left', async ({ gui }) => {
  await draw(gui.page, 'boiler', display('level'));
  await gui.open('boiler');
  await gui.holdEchoes();
  for (const value of ['45', '46']) {
    // Both are typed over a shown 40, as no echo has come yet. Closing the dialog does not call
    // the value back: it has been written and is still waited for.
    await type(gui, '40', value);
    await expect.poll(() => written(gui)).toContain(Number(value));
    await gui.dialog.getByRole('button', { name: '×' }).tap();
  }
  await gui.page.getByLabel('Screen').selectOption('conditions');
  // Both echoes come after the screen has gone, so the records cannot depend on the display that
  // sent the values.
  await gui.echo();
  await gui.echo();
  const recorded = async () => (await gui.records()).map(({ variableOptionModel }) => variableOptionModel?.newValue);
  await expect.poll(recorded).toEqual(['45', '46']);
});

const precise = { dataType: 2, fractionDigits: 2, enableDataParsed: true };

// In the first case the plus sign makes another text of the same number, and the machine has
// nothing new to say. In the second it answers 30.46 with 30.5, which has to do as the answer
// although it is not what was typed.
for (const [what, typed, answer, shown] of [
  ['the machine already had', '+21.5', undefined, '21.50'],
  ['the machine rounds', '30.46', 30.5, '30.50'],
] as const) {
  test(`a value that ${what} is done at once`, async ({ gui }) => {
    await draw(gui.page, 'boiler', display('pressure', precise));
    await gui.open('boiler');
    // Deaf, the variable brings no echo of what is written. What ends the wait is the value it
    // already had or the one set below.
    await gui.machine(machine => void machine.deafVariables.add('pressure'));
    await type(gui, '21.50', typed);
    await expect.poll(() => written(gui)).toEqual([Number(typed)]);
    if (answer) await gui.machine((machine, value) => machine.set('pressure', value), answer);
    await expect(gui.dialog).toHaveCount(0);
    await expect(gui.page.getByText(shown)).toBeVisible();
    expect(await gui.records()).toHaveLength(1);
  });
}

test('a value that takes back one on its way is done soon, though the machine shows neither', async ({ gui }) => {
  const { page, dialog } = gui;
  await page.clock.install();
  await draw(page, 'boiler', display('level'), at(60, tapping('level', word, { operation: 2, operand: 60 }, 'Set 60')));
  await gui.open('boiler');
  await gui.machine(machine => void machine.deafVariables.add('level'));
  await page.getByText('40', { exact: true }).waitFor();
  await page.getByText('Set 60').tap();
  await type(gui, '40', '40');
  await expect.poll(() => written(gui)).toEqual([60, 40]);
  // The machine stays at 40 throughout and says nothing, so no echo can end the wait. Six seconds
  // of the page's time must be enough to close the dialog and record both the 60 and the 40.
  await page.clock.runFor(6000);
  await expect(dialog).toHaveCount(0);
  expect(await gui.records()).toHaveLength(2);
});

test('a value that is refused has failed, though somebody else has just set the same', async ({ gui }) => {
  await draw(gui.page, 'boiler', display('level'));
  await gui.open('boiler');
  await gui.machine(machine => {
    machine.answerDelay = 1000;
    machine.refusedVariables.add('level');
    // Bound to the machine, because the method is called below without it.
    const write = machine.writeVariable.bind(machine);
    machine.writeVariable = (name, value) => {
      // The 45 comes from elsewhere after 300 ms, well before the refusal, which takes 1000.
      // Seeing the right value is thus no proof that one's own write went through: the refusal
      // still counts, and nothing is recorded.
      setTimeout(() => machine.set('level', 45), 300);
      return write(name, value);
    };
  });
  await type(gui, '40', '45');
  await expect(gui.dialog.getByText(timeout)).toBeVisible();
  expect(await gui.records()).toEqual([]);
});

test('a finger on its way to a dialog that closes by itself reaches nothing under it', async ({ gui }) => {
  await draw(gui.page, 'boiler', display('level'), at(60, tapping('pumpRun', bit, { operation: 0 }, 'Start')));
  await gui.open('boiler');
  const { page, dialog } = gui;
  await gui.holdEchoes();
  await type(gui, '40', '45');
  const button = (await dialog.getByRole('button', { name: 'Submitting' }).boundingBox())!;
  const start = (await page.getByText('Start').boundingBox())!;
  // Moves the whole screen so that Start lies right under the dialog's button. With the button at
  // 200 and Start at 20, for instance, the shift is 180 pixels.
  await page.locator('hv-gui').evaluate((screen, by) => (screen.style.translate = by), `${button.x - start.x}px ${button.y - start.y}px`);
  // A tap on a bare place, which lands on whatever is there, be it the dialog or the switch.
  const tap = () => page.touchscreen.tap(button.x + 10, button.y + 10);
  await whileStill(page, async () => {
    await gui.echo();
    await expect(dialog).toHaveCount(0);
    await tap();
  });
  expect(await written(gui)).toEqual([45]);
  // Start takes taps again after a while, so the tap is repeated until one gets through. An
  // earlier one that got through as well would leave a second 1 in the list.
  await expect(async () => {
    await tap();
    expect(await written(gui)).toEqual([45, 1]);
  }).toPass();
});

test('an order whose screen has been left is still recorded, and bothers nobody on the next one', async ({ gui }) => {
  await draw(gui.page, 'boiler', tapping('pumpRun', bit, { operation: 0 }, 'Start', 'Runs'));
  await gui.open('boiler');
  await gui.holdEchoes();
  await gui.machine(machine => void (machine.answerDelay = 60_000));
  await gui.page.getByText('Start').tap();
  await gui.page.getByLabel('Screen').selectOption('conditions');
  await gui.machine(machine => machine.cutLine());
  // The order fails while another screen is shown, and no message may appear there.
  await expect(gui.dialog).toHaveCount(0);
  await gui.page.getByLabel('Screen').selectOption('boiler');
  await gui.machine(machine => machine.restoreLine());
  await gui.echo();
  await expect(gui.page.getByText('Runs')).toBeVisible();
  // The echo comes to a screen built anew, and the order given on the old one is still recorded,
  // once.
  expect(await gui.records()).toHaveLength(1);
});

test('a value that was refused or never sent can be submitted again at once', async ({ gui }) => {
  await gui.open('boiler');
  const { page, dialog } = gui;
  const submit = dialog.getByRole('button', { name: 'Submit' });
  await gui.machine(machine => void machine.refusedVariables.add('pressure'));
  await type(gui, '21.5 kPa', '15');
  await expect(dialog.getByText(timeout)).toBeVisible();
  // The refusal is lifted and the line cut in one step, so that the next attempt fails for another
  // reason: it is never sent.
  await gui.machine(machine => {
    machine.refusedVariables.clear();
    machine.cutLine();
  });
  await submit.tap();
  await page.waitForTimeout(300);
  // The name Submit would also find a button that reads Submitting, so the whole text is compared:
  // the button must be ready for another attempt.
  await expect(submit).toHaveText('Submit');
  await gui.machine(machine => machine.restoreLine());
  await submit.tap();
  await expect(page.getByText('15.0 kPa')).toBeVisible();
  await expect(dialog).toHaveCount(0);
  // Of three attempts only the last is listed as a write, and only it is recorded.
  expect(await written(gui)).toEqual([15]);
  expect(await gui.records()).toHaveLength(1);
});
