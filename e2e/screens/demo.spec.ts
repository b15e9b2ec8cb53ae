/*
 * Walks through each entry of the screen chooser within one page, waiting for it to load, then
 * asks for a screen that is not released.
 */
import { expect, test } from './screen';

test('every demo screen opens without an error, one after the other', async ({ gui }) => {
  await gui.open('boiler');
  const { page } = gui;
  const chooser = page.getByLabel('Screen');
  const codes = await chooser.locator('option').evaluateAll(options => options.map(option => (option as HTMLOptionElement).value));
  for (const code of codes) {
    await chooser.selectOption(code);
    // Matching data-screen as well keeps the loaded status of the screen before from passing for
    // this one.
    await expect(page.locator(`main[data-screen="${code}"]`)).toHaveAttribute('data-status', 'loaded');
    // What elements put off until they can be measured may fail too.
    await page.waitForTimeout(200);
  }
});

test('a screen that is not released is told from one that fails', async ({ gui }) => {
  await gui.page.goto('/?still#unheard-of');
  await expect(gui.page.getByText('Load failed.')).toBeVisible();
  await expect(gui.page.locator('main')).toHaveAttribute('data-status', 'not released');
});
