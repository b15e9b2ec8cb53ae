/*
 * Checks that a press-and-hold writes its 1 and, however it ends, the 0 that belongs to it. A test
 * presses a finger on a switch, ends the hold or disturbs line, machine or guard, and compares the
 * whole ordered list of writes. The rule behind them is that a 1 which may have reached the
 * machine is followed by a 0, if need be later and from another screen, while a 1 that never left
 * is followed by none. Where the length of a press matters, the page's clock is installed before
 * the screen opens and is moved by hand.
 */
import { draw, expect, node, Screen, test } from './screen';

/**
 * The two writes of a full hold, in the form in which gui.writes() lists them.
 */
const [on, off] = [
  { name: 'hold', value: 1 },
  { name: 'hold', value: 0 },
];

/** Opens a press-and-hold switch and holds it until the machine has its 1. */
async function hold(gui: Screen) {
  await gui.open('operations');
  const finger = await gui.press(gui.page.getByText('Hold me', { exact: true }));
  // The pushed value replaces the text under the finger.
  await expect(gui.page.getByText('Held', { exact: true })).toBeVisible();
  expect(await gui.writes()).toEqual([on]);
  return finger;
}

/** One that shows nothing of its variable. */
const jog = (settings: object, model: object = {}) =>
  node({
    category: 'SwitchIndicatorLight',
    size: { width: 140, height: 60 },
    states: [0, 1].map(id => ({ id, text: { content: 'Jog', font: { fontSize: 20 } } })),
    useSwitch: true,
    switchSettings: { type: 0, settings: { variableName: 'hold', variableVersion: 1, operation: 3, ...settings } },
    ...model,
  });

/**
 * What gui.press resolves to, taken from its signature so that the two cannot drift apart.
 */
type Finger = Awaited<ReturnType<Screen['press']>>;

// Each entry becomes a test of its own: the key completes the title, the function ends the hold.
// Another way of ending needs only another entry.
for (const [how, end] of Object.entries<(finger: Finger, gui: Screen) => Promise<unknown>>({
  'the finger lifts': finger => finger.lift(),
  'the finger lifts elsewhere': async finger => {
    // Moves off the switch before lifting, so the release happens where the switch is not.
    await finger.move(100, 400);
    await finger.lift();
  },
  'the system takes the touch away': finger => finger.cancel(),
  'another app comes to the front': (_, { page }) => page.evaluate(() => void dispatchEvent(new Event('blur'))),
  'another screen opens': (_, { page }) => page.getByLabel('Screen').selectOption('boiler'),
  'the finger lifts from what is no longer there': async (finger, { page }) => {
    // With its node gone, the switch can no longer receive the lift itself; the end has to be
    // noticed without it.
    await page.locator('[data-model*=Held]').evaluate(node => node.remove());
    await finger.lift();
  },
})) {
  test(`a press-and-hold ends when ${how}`, async ({ gui }) => {
    const finger = await hold(gui);
    await end(finger, gui);
    // The 0 follows the end with some delay, so it is polled for. The records must then hold both
    // writes, not only the 1.
    await expect.poll(() => gui.writes()).toEqual([on, off]);
    expect(await gui.records()).toHaveLength(2);
  });
}

test('a press-and-hold that ends without a line ends in the machine as soon as the line is back, though its screen is gone', async ({
  gui,
}) => {
  const finger = await hold(gui);
  await gui.machine(machine => machine.cutLine());
  await finger.lift();
  // The switch is gone before the line returns, so the 0 still owed must not depend on its screen.
  await gui.page.getByLabel('Screen').selectOption('boiler');
  expect(await gui.writes()).toEqual([on]);
  expect(await gui.records()).toHaveLength(1);
  await gui.machine(machine => machine.restoreLine());
  // Read without polling: the 0 has to be in the machine by the time the line is restored.
  expect(await gui.writes()).toEqual([on, off]);
  expect(await gui.records()).toHaveLength(2);
});

test('a press-and-hold that ends while the machine is offline says so, and ends in it once it is back, though its screen is gone', async ({
  gui,
}) => {
  await draw(gui.page, 'boiler', jog({ isWriteOnly: true }));
  await gui.open('boiler');
  const finger = await gui.press(gui.page.getByText('Jog'));
  // This switch does not show its variable, so there is no 'Held' to wait for and the machine
  // itself is asked.
  await expect.poll(() => gui.machine(machine => machine.find('hold').value)).toBe(1);
  await gui.machine(machine => machine.setState('hold', 1));
  await finger.lift();
  await expect(gui.dialog.getByText('write value error: timeout')).toBeVisible();
  // The 0 was sent but timed out. It is listed as a write, yet the records stay at one until a
  // repeated 0 succeeds.
  expect(await gui.writes()).toEqual([on, off]);
  await gui.page.getByLabel('Screen').selectOption('movements');
  await gui.heard();
  expect(await gui.records()).toHaveLength(1);
  await gui.machine(machine => machine.setState('hold', 0));
  // The third write is the repeated 0, sent although the switch's screen has been left.
  await expect.poll(() => gui.writes()).toEqual([on, off, off]);
  expect(await gui.records()).toHaveLength(2);
});

test('a press-and-hold that has ended in the machine stops nobody else, though its screen was left at once and the line cut', async ({
  gui,
}) => {
  // Must come before the page opens, so that its timers can be run forward at the end.
  await gui.page.clock.install();
  const finger = await hold(gui);
  // Without the echo, the page has not yet heard that its 0 arrived when the screen is left.
  await gui.holdEchoes();
  await finger.lift();
  await gui.page.getByLabel('Screen').selectOption('boiler');
  await expect.poll(() => gui.writes()).toEqual([on, off]);
  // All three steps run in one call, so nothing comes between them. The echo is let go while the
  // line is cut and is thus lost to the page.
  await gui.machine(machine => {
    machine.cutLine();
    machine.heldEchoes!.shift()!();
    machine.restoreLine();
  });
  await gui.heard();
  // Somebody else now holds the variable. A 0 repeated within the next eleven seconds would stop
  // them and would show up as a third write.
  await gui.machine(machine => machine.set('hold', 1));
  await gui.page.clock.runFor(11_000);
  expect(await gui.writes()).toEqual([on, off]);
});

test('a press-and-hold of a machine that is offline, or has gone since the finger came down, writes nothing and says why', async ({
  gui,
}) => {
  await draw(gui.page, 'boiler', jog({ isWriteOnly: true }));
  await gui.open('boiler');
  // Closes the words and waits until they are gone, so that the second refusal cannot be mistaken
  // for the first.
  const isRefused = async () => {
    await expect(gui.dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
    await gui.dialog.getByRole('button').tap();
    await expect(gui.dialog).toHaveCount(0);
  };
  const finger = await gui.press(gui.page.getByText('Jog'));
  // The machine goes offline with the finger already down but before the 1 is written. The tap
  // further down covers a machine that was offline beforehand.
  await gui.machine(machine => machine.setState('hold', 1));
  await isRefused();
  await finger.lift();
  await gui.page.getByText('Jog').tap();
  await isRefused();
  expect(await gui.writes()).toEqual([]);
});

test('a 1 whose answer got lost may have arrived, and is followed by its 0', async ({ gui }) => {
  await gui.open('operations');
  // Delays of a minute keep both answer and echo away until the line is cut: the machine has the
  // 1, but the page cannot know.
  await gui.machine(machine => void Object.assign(machine, { answerDelay: 60_000, echoDelay: 60_000 }));
  const finger = await gui.press(gui.page.getByText('Hold me', { exact: true }));
  await expect.poll(() => gui.writes()).toEqual([on]);
  await gui.machine(machine => machine.cutLine());
  await expect(gui.dialog.getByText('write value error: timeout')).toBeVisible();
  await finger.lift();
  expect(await gui.writes()).toEqual([on]);
  await gui.machine(machine => {
    // Lifted before the line returns, so that the 0 is not kept waiting for its answer as the 1
    // was.
    machine.answerDelay = 0;
    machine.restoreLine();
  });
  expect(await gui.writes()).toEqual([on, off]);
});

test('a 1 that never left is followed by no 0, which would undo what somebody else has done since', async ({ gui }) => {
  await gui.open('operations');
  // The switch must be on the screen before the cut, so that only the write fails and not the
  // loading.
  await expect(gui.page.getByText('Hold me', { exact: true })).toBeVisible();
  await gui.machine(machine => machine.cutLine());
  const finger = await gui.press(gui.page.getByText('Hold me', { exact: true }));
  await expect(gui.dialog.getByText('write value error: timeout')).toBeVisible();
  await finger.lift();
  await gui.machine(machine => {
    // A change made in the machine by somebody else, which does not count among the writes. The
    // page must show it as 'Held' and leave it alone.
    machine.set('hold', 1);
    machine.restoreLine();
  });
  await expect(gui.page.getByText('Held', { exact: true })).toBeVisible();
  expect(await gui.writes()).toEqual([]);
});

test('a tap on a press-and-hold writes nothing', async ({ gui }) => {
  await gui.page.clock.install();
  await gui.open('operations');
  // The clock jumps ahead and stands still, so the press lasts exactly 900 ms however slow the
  // test runs. A press of 1000 ms does write, as the test with the guard shows.
  await gui.page.clock.pauseAt(Date.now() + 60_000);
  const finger = await gui.press(gui.page.getByText('Hold me', { exact: true }));
  await gui.page.clock.runFor(900);
  await finger.lift();
  // Gives a write that is merely late the time to appear.
  await gui.page.clock.runFor(5000);
  expect(await gui.writes()).toEqual([]);
});

test('a press-and-hold whose guard opens ends at once, and begins again with a new press only', async ({ gui }) => {
  const { page, dialog } = gui;
  // Met while mode is 1: setting it to 0 opens the guard, and 1 closes it again.
  const isClosed = { variableName: 'mode', variableVersion: 1, bitConditionLogic: 1 };
  const guarded = {
    isAwaysEnable: false,
    isEnableControl: true,
    isEnablePermission: false,
    enableItems: [{ index: 0, conditionType: 0, relationType: 0, condition: isClosed }],
  };
  await draw(page, 'boiler', jog({}, guarded));
  await page.clock.install();
  await gui.open('boiler');
  await page.clock.pauseAt(Date.now() + 60_000);
  // Several positions are set in one call, so moveGuard(0, 1) opens and closes the guard with no
  // time between. The switch has to notice even that.
  const moveGuard = (...positions: number[]) =>
    gui.machine((machine, modes) => modes!.forEach(mode => machine.set('mode', mode)), positions);
  const closeWords = async () => {
    await expect(dialog.getByText('Unsatisfied operating conditions')).toBeVisible();
    await dialog.getByRole('button').tap();
  };

  const early = await gui.press(page.getByText('Jog'));
  await page.clock.runFor(500);
  await moveGuard(0, 1);
  // The finger is still down and the guard is closed again, yet the interrupted press must not go
  // on to write its 1.
  await page.clock.runFor(5000);
  expect(await gui.writes()).toEqual([]);
  await early.lift();
  await closeWords();

  const finger = await gui.press(page.getByText('Jog'));
  await page.clock.runFor(1000);
  expect(await gui.writes()).toEqual([on]);
  await moveGuard(0);
  // Not polled: the 0 has to be there as soon as the guard is open.
  expect(await gui.writes()).toEqual([on, off]);
  await moveGuard(1);
  // Five seconds with the guard closed and the same finger down would be enough for a new 1, but
  // only a new press may begin one.
  await page.clock.runFor(5000);
  await finger.lift();
  await closeWords();
  expect(await gui.writes()).toEqual([on, off]);
});

test('a press-and-hold with a password is held after it, once', async ({ gui }) => {
  await gui.open('operations');
  const { page, dialog } = gui;
  const target = page.getByText('Unlock and hold');
  const askForPassword = async () => {
    // A short press only asks for the password. Entering it writes nothing either; the hold needs
    // a second press.
    await (await gui.press(target)).lift();
    await expect(dialog.getByLabel('Password')).toBeVisible();
  };
  await askForPassword();
  await page.keyboard.type('1234');
  await page.keyboard.press('Enter');
  await expect(dialog).toBeHidden();
  expect(await gui.writes()).toEqual([]);

  const finger = await gui.press(target);
  await expect.poll(() => gui.writes()).toEqual([on]);
  await finger.lift();
  await expect.poll(() => gui.writes()).toEqual([on, off]);
  await expect(target).toBeVisible();
  // One password is good for one hold, so the next press asks again.
  await askForPassword();
});
