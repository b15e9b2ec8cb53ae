/*
 * Checks that the screen follows the machine while values change, and recovers when a device goes
 * offline or the line is cut. The tests change the machine from inside the page and then wait for
 * the text or picture an operator would see. Timing is measured either within the page or on a
 * stopped clock, so that the speed of the test itself does not count.
 */
import { expect, test } from './screen';

test('the screen shows the latest value, within 150 ms of its arrival', async ({ gui }) => {
  await gui.open('boiler');
  await expect(gui.page.getByText('21.5 kPa')).toBeVisible();
  // Runs wholly inside the page, so the way between test and page is not part of the time.
  const measure = () =>
    gui.machine(async machine => {
      const shows = async (text: RegExp) => {
        // Looks once per frame, so the measured time ends at the first frame that finds the text.
        while (!text.test(document.querySelector('main')!.textContent)) await new Promise(requestAnimationFrame);
      };
      // Brings the screen back to a known value first. In a repeated measurement it still shows
      // 99.0, and the wait for that would end at once.
      machine.set('pressure', 5);
      await shows(/5.0\skPa/);
      // A burst of 100 values of which only the last, 99, is waited for; a page that worked them
      // off slowly one by one would be late.
      for (let value = 0; value < 100; value++) machine.set('pressure', value);
      const start = performance.now();
      await shows(/99.0\skPa/);
      return performance.now() - start;
    });
  // A busy machine may be late, but not each time.
  await expect.poll(measure, { intervals: [100] }).toBeLessThan(150);
});

test('a machine that is lost says so, and shows its value again when it is back', async ({ gui }) => {
  await gui.open('boiler');
  const value = gui.page.getByText('21.5 kPa');
  await expect(value).toBeVisible();
  await gui.machine(machine => machine.setState('pressure', 1));
  await expect(value).toBeHidden();
  await expect(gui.page.locator('#StateImage')).toHaveAttribute('href', /offline/);
  await gui.machine(machine => machine.setState('pressure', 0));
  await expect(value).toBeVisible();
  await expect(gui.page.locator('#StateImage')).toHaveCount(0);
});

test('an element says that it is loading only once that takes long', async ({ gui }) => {
  const { page } = gui;
  await page.clock.install();
  await gui.open('boiler');
  // Without a line the elements of the next screens cannot get their values and stay loading.
  await gui.machine(machine => machine.cutLine());
  await page.clock.pauseAt(Date.now() + 60_000);
  const tips = page.locator('#StateImage');
  for (const [code, title] of [
    ['scales', 'Fixed range'],
    ['old-versions', 'Screens of old versions'],
  ]) {
    await page.getByLabel('Screen').selectOption(code);
    const shown = page.getByText(title);
    // The clock stands still, so the screen advances only by these 10 ms steps until its title
    // appears. From then on, nothing may be shown after 200 ms, but something must be after 400.
    await expect.poll(() => page.clock.runFor(10).then(() => shown.count())).toBe(1);
    await page.clock.runFor(200);
    await expect(tips).toHaveCount(0);
    await page.clock.runFor(200);
    await expect(tips).not.toHaveCount(0);
  }
});

test('values move again by themselves after the line was cut', async ({ gui }) => {
  await gui.open('boiler');
  await expect(gui.page.getByText('21.5 kPa')).toBeVisible();
  await gui.machine(machine => machine.cutLine());
  // Set during the cut, so the page has to fetch the value afterwards instead of waiting for the
  // next change.
  await gui.machine(machine => machine.set('pressure', 50));
  await gui.machine(machine => machine.restoreLine());
  await expect(gui.page.getByText('50.0 kPa')).toBeVisible();
});

test('a screen opened without a line comes to life with it', async ({ gui }) => {
  await gui.open('conditions');
  await gui.machine(machine => machine.cutLine());
  await gui.page.getByLabel('Screen').selectOption('boiler');
  // The drawing appears without a line; only the value has to wait for it.
  await expect(gui.page.getByText('Boiler 1')).toBeVisible();
  await gui.machine(machine => machine.restoreLine());
  await expect(gui.page.getByText('21.5 kPa')).toBeVisible();
});

test('opening and closing screens leaves nothing running', async ({ gui }) => {
  // Waits until the screen is loaded, so each round opens it fully before leaving it.
  const choose = async (code: string) => {
    await gui.page.getByLabel('Screen').selectOption(code);
    await expect(gui.page.locator('main')).toHaveAttribute('data-status', 'loaded');
  };
  await gui.open('boiler');
  await expect.poll(() => gui.machine(machine => machine.followedCount)).toBeGreaterThan(0);
  // The measure for the end: a single variable left followed per round would make it ten higher.
  const followed = await gui.machine(machine => machine.followedCount);
  for (let round = 0; round < 10; round++) {
    await choose('operations');
    await choose('boiler');
  }
  await expect.poll(() => gui.machine(machine => machine.followedCount)).toBe(followed);
});
