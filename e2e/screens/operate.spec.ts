/*
 * Drives operator screens by taps and typed keys, then compares what the user was asked with what
 * reached the machine. A test opens a screen through `gui.open`, answers `gui.dialog`, and ends by
 * looking at `gui.writes()`, `gui.records()` or the page itself. Several change the machine
 * through `gui.machine` between a tap and its confirmation, so there the order of the steps is the
 * very thing under test. Elements that a test makes up itself go through `draw` before the screen
 * 'boiler' is shown.
 */
import type { Locator } from '@playwright/test';
import { draw, expect, node, Screen, test } from './screen';

/**
 * Options for `getByRole`. Playwright compares such a name as a substring and regardless of case.
 */
const [yes, cancel] = [{ name: 'Yes' }, { name: 'Cancel' }];

test('a switch asks for the confirmation, then for the password, and only then writes', async ({ gui }) => {
  await gui.open('operations');
  const { page, dialog } = gui;
  // A locator is looked up anew at each use, so the same one serves for the second tap, after the
  // dialog has come and gone.
  const pump = page.getByText('Pump off');
  await pump.tap();
  await dialog.getByRole('button', cancel).tap();
  await expect(dialog).toBeHidden();

  await pump.tap();
  await dialog.getByRole('button', yes).tap();
  // No field is named here: the keys go to whatever has the focus, so the dialog must have taken
  // it by itself.
  await page.keyboard.type('0000');
  await page.keyboard.press('Enter');
  await expect(dialog.getByText('Password error, please re-enter')).toBeVisible();
  // Looked at only once the error shows. Before that, an empty list could also mean that the write
  // was still to come.
  expect(await gui.writes()).toEqual([]);

  // `fill` replaces what the field holds, so nothing of the wrong password can mix with the right
  // one.
  await dialog.getByLabel('Password').fill('1234');
  await dialog.getByRole('button', { name: 'Submit' }).tap();
  await expect(page.getByText('Pump on')).toBeVisible();
  await expect(dialog).toBeHidden();
  // The whole list is compared, so neither the cancelled round nor the one with the wrong password
  // may have left a write.
  expect(await gui.writes()).toEqual([{ name: 'pumpRun', value: 1 }]);
  const variableOptionModel = { variableName: 'pumpRun', originValue: 0, newValue: 1 };
  expect(await gui.records()).toEqual([{ operationDescription: 'Switch pumpRun', variableOptionModel }]);
});

test('a password on its way says so, and can be submitted again when it has got lost', async ({ gui }) => {
  await gui.open('operations');
  const { page, dialog } = gui;
  const pump = page.getByText('Pump off');
  // Goes from the switch to the sent password and returns without waiting for the outcome. It
  // needs the pump still shown as off and no dialog in the way.
  const submit = async () => {
    await pump.tap();
    await dialog.getByRole('button', yes).tap();
    await page.keyboard.type('1234');
    await page.keyboard.press('Enter');
  };
  // Has to come before the password is sent, or the answer could arrive before the button is seen
  // in its waiting state.
  await gui.holdAnswer();
  await submit();
  await expect(dialog.getByRole('button', { name: 'Submitting' })).toBeDisabled();
  // Cancel must still work while the answer is pending. It also clears the way for the second
  // round, which starts again from the switch.
  await dialog.getByRole('button', cancel).tap();

  await gui.machine(machine => machine.cutLine());
  await submit();
  await expect(dialog.getByText('Load failed')).toBeVisible();
  await gui.machine(machine => machine.restoreLine());
  // The password isn't typed again, so the dialog must have kept it through the failed attempt.
  await dialog.getByRole('button', { name: 'Submit' }).tap();
  await expect(page.getByText('Pump on')).toBeVisible();
});

/** Moves the whole screen, so that something on it lies under a dialog's button. */
async function moveUnder(gui: Screen, button: Locator, target: Locator) {
  // A box is null for an element that isn't visible, so both must be showing when this is called.
  const [from, to] = [(await target.boundingBox())!, (await button.boundingBox())!];
  // With the target at 50, 100 and the button at 200, 400 the screen moves by "150px 300px". That
  // fits only as long as the button itself stays put. The shift replaces an earlier one instead of
  // adding to it, so a second call on a moved screen would miss.
  await gui.page.locator('hv-gui').evaluate((screen, by) => (screen.style.translate = by), `${to.x - from.x}px ${to.y - from.y}px`);
}

test('the second tap of a double tap does not answer the dialog that the first has opened', async ({ gui }) => {
  await gui.open('operations');
  const pump = gui.page.getByText('Pump off');
  // This first dialog is opened only to measure where its Yes button lies. It is cancelled again
  // before the double tap that counts.
  await pump.tap();
  await moveUnder(gui, gui.dialog.getByRole('button', yes), pump);
  await gui.dialog.getByRole('button', cancel).tap();
  await gui.tapTwice(pump);
  // Had the second tap hit Yes, the dialog would have gone on to the password, as in the first
  // test, and this button would be gone.
  await expect(gui.dialog.getByRole('button', yes)).toBeVisible();
});

test('the second tap of a double tap does not reach the switch under the dialog that the first has closed', async ({ gui }) => {
  await gui.open('operations');
  await gui.page.getByText('Pump off').tap();
  const button = gui.dialog.getByRole('button', cancel);
  // '+2' is the right thing to put under the button because it writes without asking: one stray
  // tap would show up as a write.
  await moveUnder(gui, button, gui.page.getByText('+2'));
  // A trial run waits until the button could be tapped, but doesn't tap it. The double tap thus
  // meets a button that has come to rest.
  await button.tap({ trial: true });
  await gui.tapTwice(button);
  await expect(gui.dialog).toBeHidden();
  expect(await gui.writes()).toEqual([]);
});

test('a switch says when the line has not taken its write, and records nothing', async ({ gui }) => {
  await gui.open('operations');
  // Seeing the value proves that the screen has heard the machine before the line is cut. `exact`
  // keeps other texts with a 3 in them out.
  await expect(gui.page.getByText('3', { exact: true })).toBeVisible();
  await gui.machine(machine => machine.cutLine());
  await gui.page.getByText('+2').tap();
  await expect(gui.dialog.getByText('write value error: timeout')).toBeVisible();
  expect(await gui.records()).toEqual([]);
});

test('who may not operate is told why, also when the conditions change during the typing', async ({ gui }) => {
  await gui.open('conditions');
  const { page, dialog } = gui;
  const whileRunning = page.getByText('3', { exact: true });
  // Found by its model, as an attribute selector can match any part of the JSON in `data-model`.
  await page.locator('[role=button][data-model*=service]').tap();
  await expect(dialog.getByText('You have no permission to operate.')).toBeVisible();
  // Without a name the locator must match exactly one element, so a refusal that offered a second
  // button would fail here.
  await dialog.getByRole('button').tap();

  await whileRunning.tap();
  await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
  await dialog.getByRole('button').tap();

  await gui.machine(machine => machine.set('pumpRun', 1));
  // Waits until the screen has taken the new value. A tap before that would still be judged by the
  // old condition and be refused.
  await expect(page.locator('#StateImage[href*=disabled]')).toHaveCount(1);
  await whileRunning.tap();
  await page.keyboard.type('5');
  // The dialog was opened while the condition held. Only a second check, when the value is
  // submitted, can catch this change.
  await gui.machine(machine => machine.set('pumpRun', 0));
  await page.keyboard.press('Enter');
  await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
  expect(await gui.writes()).toEqual([]);
});

test('an interlock that is not known yet, or not any more, lets nobody switch, and shows nothing as disabled', async ({ gui }) => {
  const { page, dialog } = gui;
  // The index doubles as `relationType`, so the place in `enableItems` matters: 'mode' gets 0 and
  // 'door' gets 1.
  const isOn = (index: number, variableName: string) => ({
    index,
    conditionType: 0,
    relationType: index,
    condition: { variableName, variableVersion: 1, bitConditionLogic: 1 },
  });
  // Builds the same switch for two model versions, since both must refuse alike. Both states carry
  // the version in their caption, so the switch is found by the same text whatever its state.
  const start = (version: number) =>
    node({
      category: 'SwitchIndicatorLight',
      version,
      size: { width: 140, height: 60 },
      useSwitch: true,
      states: [0, 1].map(id => ({ id, text: { content: `Start ${version}`, font: { fontSize: 20 } } })),
      switchSettings: { type: 0, settings: { variableName: 'command', variableVersion: 1, isWriteOnly: true, operation: 0 } },
      isAwaysEnable: false,
      isEnableControl: true,
      isEnablePermission: false,
      enableItems: [isOn(0, 'mode'), isOn(1, 'door')],
    });
  await draw(page, 'boiler', start(2), `<g transform="translate(0 100)">${start(6)}</g>`);
  await gui.open('conditions');
  // The line is cut while another screen is open, so 'boiler' starts without being able to ask for
  // the variables of its interlock.
  await gui.machine(machine => {
    machine.set('door', 1);
    machine.cutLine();
  });
  await page.getByLabel('Screen').selectOption('boiler');
  const isRefused = async (name: string) => {
    await page.getByText(name).tap();
    await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
    await dialog.getByRole('button').tap();
    // Waits until the dialog has left the page, so that the next refusal can't be mistaken for
    // this one.
    await expect(dialog).toHaveCount(0);
  };
  await isRefused('Start 6');
  await isRefused('Start 2');
  // An unknown interlock refuses a tap but must not be drawn as a disabled switch.
  await expect(page.locator('#StateImage')).toHaveCount(0);

  await gui.machine(machine => machine.restoreLine());
  // The values have to arrive before the tap. With the line merely restored, the interlock would
  // still be unknown and the tap refused.
  await gui.heard();
  await page.getByText('Start 6').tap();
  expect(await gui.writes()).toHaveLength(1);

  // Back again, the machine hasn't told yet that its door has been closed.
  await gui.machine(machine => {
    // The order counts: the door changes while the line is down, and the delay is in place before
    // the line returns. The screen is then connected but has only its old value of 'door', which
    // would still allow the tap.
    machine.cutLine();
    machine.set('door', 0);
    machine.latency = 1e6;
    machine.restoreLine();
  });
  await isRefused('Start 6');
  // Still the one write from before the line was cut.
  expect(await gui.writes()).toHaveLength(1);
});

test('a switch whose variable fails while it asks for a confirmation says that nothing was written', async ({ gui }) => {
  const settings = { variableName: 'mode', variableVersion: 1, operation: 0 };
  // The index becomes the id of the state, so 'Start' is state 0 and 'Started' is state 1.
  const states = ['Start', 'Started'].map((content, id) => ({ id, text: { content, font: { fontSize: 20 } } }));
  const model = { category: 'SwitchIndicatorLight', size: { width: 300, height: 100 }, states, useSwitch: true, useSecurity: true };
  await draw(gui.page, 'boiler', node({ ...model, switchSettings: { type: 0, settings } }));
  await gui.open('boiler');
  await gui.page.getByText('Start').tap();
  await expect(gui.dialog.getByRole('button', yes)).toBeVisible();
  // The failure falls between the tap and the Yes, so the variable must be judged again when the
  // user confirms.
  await gui.machine(machine => {
    machine.variables.get('mode')!.isAbnormal = true;
    machine.set('mode', 1);
  });
  await gui.dialog.getByRole('button', yes).tap();
  await expect(gui.dialog.getByText('variable abnorma')).toBeVisible();
  expect(await gui.writes()).toEqual([]);
});

/** A toggle of the pump that asks for a confirmation. */
const askingToggle = node({
  category: 'SwitchIndicatorLight',
  size: { width: 300, height: 100 },
  states: ['Pump off', 'Pump on'].map((content, id) => ({ id, text: { content, font: { fontSize: 20 } }, condition: { logic: id } })),
  useSwitch: true,
  useSecurity: true,
  switchSettings: { type: 0, settings: { variableName: 'pumpRun', variableVersion: 1, operation: 2 } },
  useIndicatorLight: true,
  indicatorLightSettings: { type: 0, settings: { variableName: 'pumpRun', variableVersion: 1 } },
});

test('a toggle that was tapped to stop a machine does so, though that has stopped by itself and is gone when the user confirms it', async ({
  gui,
}) => {
  await draw(gui.page, 'boiler', askingToggle);
  await gui.open('boiler');
  await gui.machine(machine => machine.set('pumpRun', 1));
  // The toggle has to show the running pump before it is tapped, as the tap takes its meaning from
  // what is shown.
  await gui.settle();
  await gui.page.getByText('Pump on').tap();
  // The pump stops and its machine goes offline while the dialog is open. Neither may turn the
  // request to stop into something else.
  await gui.machine(machine => {
    machine.set('pumpRun', 0);
    machine.setState('pumpRun', 1);
  });
  await gui.dialog.getByRole('button', yes).tap();
  // The value is settled at the tap: 1 was shown, so 0 is written. Toggling the value at the time
  // of the Yes would turn 0 into 1 and start the pump. Being offline doesn't hold back a stop,
  // whereas a start is refused in the test of the offline machine.
  expect(await gui.writes()).toEqual([{ name: 'pumpRun', value: 0 }]);
});

test('a toggle whose first good value comes under the finger does what that value asks for, whatever comes before the user confirms it', async ({
  gui,
}) => {
  const { page } = gui;
  await draw(page, 'boiler', askingToggle);
  await gui.open('movements');
  // Sets the flag before the value, in one call. Number and flag travel in one array, whose
  // elements TypeScript types as either of the two, hence the conversions inside.
  const say = (value: number, isAbnormal: boolean) =>
    gui.machine(
      (machine, [value, isAbnormal]) => {
        machine.find('pumpRun').isAbnormal = !!isAbnormal;
        machine.set('pumpRun', Number(value));
      },
      [value, isAbnormal],
    );
  // The bad value is in place before 'boiler' is chosen, so the toggle has had no good one when
  // the finger goes down.
  await say(1, true);
  await page.getByLabel('Screen').selectOption('boiler');
  await gui.heard();
  const finger = await gui.press(page.locator('[data-model*=pumpRun]'));
  // The first good value arrives between press and lift. It is 1, so the tap now means 0, and the
  // 0 that follows during the question must not turn that round.
  await say(1, false);
  await finger.lift();
  await expect(gui.dialog.getByRole('button', yes)).toBeVisible();
  await say(0, false);
  await gui.settle();
  await gui.settle();
  await gui.dialog.getByRole('button', yes).tap();
  expect(await gui.writes()).toEqual([{ name: 'pumpRun', value: 0 }]);
});

test('a toggle that is tapped as the machine has just stopped does not start it again, though the user confirms it', async ({ gui }) => {
  const { page, dialog } = gui;
  // Installed before the screen opens, so that its timers run on the clock that the test controls.
  await page.clock.install();
  await draw(page, 'boiler', askingToggle);
  await gui.open('boiler');
  await gui.holdEchoes();
  await gui.machine(machine => machine.set('pumpRun', 1));
  // The clock can only be moved forward, so the pause is set a minute ahead of the present to be
  // surely in its future.
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.getByText('Pump on').tap();
  await dialog.getByRole('button', yes).tap();
  await gui.echo();
  // Just 350 ms of the page's time pass between the news that the pump is off and the next tap,
  // however slow the test itself runs.
  await page.clock.runFor(350);
  await page.getByText('Pump off').tap();
  await dialog.getByRole('button', yes).tap();
  await expect.poll(() => gui.writes()).toHaveLength(2);
  // 'Pump off' was already shown at the second tap, so a plain toggle would have written 1. So
  // soon after the change, the tap still counts as the stop that the user was aiming for.
  expect((await gui.writes()).map(({ value }) => value)).toEqual([0, 0]);
});

test('a toggle of an offline machine starts nothing and says so, also when the machine has gone while it asked', async ({ gui }) => {
  const { page, dialog } = gui;
  // Renaming the variable in the finished markup changes both the switch and its light. The copy
  // lies 150 lower, clear of the first, which is 100 high.
  await draw(page, 'boiler', askingToggle, `<g transform="translate(0 150)">${askingToggle.replaceAll('pumpRun', 'lost')}</g>`);
  await gui.open('boiler');
  const isRefused = async () => {
    await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
    await dialog.getByRole('button').tap();
    await expect(dialog).toHaveCount(0);
  };
  // Both captions read the same, so they are told apart by their order in the drawing. The one
  // without any value also shows 'Pump off'.
  const [pump, neverHeard] = [page.getByText('Pump off').first(), page.getByText('Pump off').last()];
  await neverHeard.tap();
  await isRefused();
  await pump.tap();
  // The machine goes offline after the question was put, so the refusal must come after the Yes.
  // The next tap finds it offline already and is refused at once.
  await gui.machine(machine => machine.setState('pumpRun', 1));
  await dialog.getByRole('button', yes).tap();
  await isRefused();
  await pump.tap();
  await isRefused();
  expect(await gui.writes()).toEqual([]);

  // A machine that is back has nothing new to say.
  await gui.machine(machine => machine.setState('pumpRun', 0));
  await pump.tap();
  await dialog.getByRole('button', yes).tap();
  // A single write: the start that was confirmed while the machine was offline has not been kept
  // and sent later.
  expect(await gui.writes()).toEqual([{ name: 'pumpRun', value: 1 }]);
});

test('a switch that has vanished from under the finger, or while it asked, writes nothing and says why', async ({ gui }) => {
  const { page, dialog } = gui;
  // Used as the condition for being displayed: the switches show while 'mode' is 1 and vanish when
  // it becomes 0.
  const isManual = {
    index: 0,
    conditionType: 0,
    relationType: 0,
    condition: { variableName: 'mode', variableVersion: 1, bitConditionLogic: 1 },
  };
  const states = ['Start', 'Started'].map((content, id) => ({ id, text: { content, font: { fontSize: 20 } } }));
  // `more` is spread before the display settings, so a caller can add to the switch but can't undo
  // its condition.
  const switchOf = (more: object) =>
    node({
      category: 'SwitchIndicatorLight',
      size: { width: 300, height: 100 },
      states,
      useSwitch: true,
      ...more,
      isAwaysDisplay: false,
      isDisplayControl: true,
      conditionItems: [isManual],
      switchSettings: { type: 0, settings: { variableName: 'pumpRun', variableVersion: 1, operation: 0 } },
    });
  await draw(page, 'boiler', switchOf({}), `<g transform="translate(0 150)">${switchOf({ useSecurity: true })}</g>`);
  await gui.open('boiler');
  const [start, asking] = [page.getByText('Start').first(), page.getByText('Start').last()];
  const setMode = (mode: number) => gui.machine((machine, value) => machine.set('mode', value), mode);

  await expect(start).toBeVisible();
  // Press and lift are separate so that the switch can vanish in between. Its tap must end in a
  // refusal, not in silence.
  const finger = await gui.press(start);
  await setMode(0);
  await expect(start).toBeHidden();
  await finger.lift();
  await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
  await dialog.getByRole('button').tap();

  await setMode(1);
  await asking.tap();
  await setMode(0);
  await expect(asking).toBeHidden();
  await dialog.getByRole('button', yes).tap();
  await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
  expect(await gui.writes()).toEqual([]);
});

test('a text is never taken as markup, and a secret one never shown or recorded', async ({ gui }) => {
  await gui.open('operations');
  const { page } = gui;
  const write = async (from: string, to: string) => {
    await page.getByText(from).tap();
    await page.keyboard.type(to);
    await page.keyboard.press('Enter');
  };
  await write('White bread', '<b>Rye</b>');
  // The tags can be found as text only if they were never parsed. As markup, the text would be
  // just 'Rye'.
  await expect(page.getByText('<b>Rye</b>')).toBeVisible();
  await write('****', 'new');
  // One star for each letter of 'new'. `exact` is needed because the old '****' contains three
  // stars too.
  await expect(page.getByText('***', { exact: true })).toBeVisible();
  // The machine gets the real text, while the record below has stars for both the old and the new
  // value.
  expect((await gui.writes()).at(-1)).toEqual({ name: 'secret', value: 'new' });
  expect((await gui.records()).at(-1)?.variableOptionModel).toEqual({ variableName: 'secret', originValue: '****', newValue: '***' });
});

test('a hexadecimal value is written as it stands, whatever operation its variable once had', async ({ gui }) => {
  await gui.open('operations');
  const { page, dialog } = gui;
  await page.getByText('5', { exact: true }).tap();
  await expect(dialog.getByText('0~ffffffff')).toBeVisible();
  await page.keyboard.type('1f');
  await page.keyboard.press('Enter');
  await expect(page.getByText('1F', { exact: true })).toBeVisible();
  await expect(dialog).toBeHidden();
  // 1f is 1 × 16 + 15 = 31. Adding it to the old 5 would have given 36, so the entry replaces the
  // value.
  expect(await gui.writes()).toEqual([{ name: 'status', value: 31 }]);
});

test('the old value can be written back while a new one is on its way', async ({ gui }) => {
  const { page, dialog } = gui;
  await gui.open('boiler');
  // While echoes are held the screen goes on showing 21.5, which is why `write` can find the same
  // text twice.
  await gui.holdEchoes();
  const write = async (value: string) => {
    await page.getByText('21.5 kPa').tap();
    await page.keyboard.type(value);
    await page.keyboard.press('Enter');
  };
  await write('15');
  // The dialog is still open, as the machine hasn't confirmed the first write, and has to be
  // closed by hand.
  await dialog.getByRole('button', { name: '×' }).tap();
  await write('21.5');
  await gui.echo();
  await expect(page.getByText('15.0 kPa')).toBeVisible();
  await gui.echo();
  await expect(page.getByText('21.5 kPa')).toBeVisible();
  await expect(dialog).toBeHidden();
  // 21.5 equals the value on show but must be sent all the same, or the 15 under way would be the
  // last word.
  expect((await gui.writes()).map(({ value }) => value)).toEqual(['15', '21.5']);
});
