/*
 * Checks the grouped view of the devices, a tree whose groups open and close, against the sandbox
 * server. Its main concern is what stays open when a new answer replaces the tree: after a way
 * back, a reload, a failure or a search. Tests therefore hold or fail the request for the grouped
 * devices, change the tree meanwhile, and look at it again once the answer has come. The watch for
 * a response is set before the step that lets it come, as a quick answer would otherwise be
 * missed.
 */
import type { Page } from '@playwright/test';
import { expect, pullDown, test } from './app';

const grouped = 'Device/GetGroupedDevices';
const group = (page: Page, name: string) => page.locator('device-tree-group .group', { hasText: name });
const device = (page: Page, name: string) => page.locator('device-tree-group device-row', { hasText: name });

test.beforeEach(async ({ app }) => {
  // The stored path makes the app open the tree instead of the list. This only starts the app;
  // tests that disturb a later request first wait for a group to show.
  await (await app.signedIn()).with({ lastViewPath: '/main/device-center/group' }).start();
});

test('the tree comes back from a device as it was left', async ({ page }) => {
  for (const name of ['华东大区', 'Shanghai Plant', '一号车间']) await group(page, name).click();
  const area = page.locator('cdk-virtual-scroll-viewport');
  await area.evaluate(element => element.scrollTo({ top: 300 }));
  await device(page, 'Lathe 013').click();
  await expect(page).toHaveURL(/device-detail\?deviceId=13&virtualDeviceId=100013/);
  // Without waiting for this answer, the checks below could pass on the tree as it was before the
  // reload had a chance to fold it or to move it.
  const answered = page.waitForResponse(reply => reply.url().includes(grouped));
  await page.goBack();
  await answered;
  await expect(device(page, 'Lathe 013')).toBeInViewport();
  expect(await area.evaluate(element => element.scrollTop)).toBe(300);
});

test('a group opened while the tree is on its way again stays open', async ({ page, platform: { sandbox } }) => {
  await group(page, 'Europe').waitFor();
  const answered = page.waitForResponse(reply => reply.url().includes(grouped));
  const answer = sandbox.faults.hold({ path: grouped });
  await page.locator('ion-searchbar input').press('Enter');
  // Opened while the answer is held, so a state remembered when the request went out would be out
  // of date. The group must keep what it is when the answer comes.
  await group(page, 'Europe').click();
  await expect(group(page, 'Europe')).toHaveAttribute('aria-expanded', 'true');
  answer();
  await answered;
  // The group is open already, so the check would pass at once. The pause lets the answer be drawn
  // first.
  await page.waitForTimeout(100);
  await expect(group(page, 'Europe')).toHaveAttribute('aria-expanded', 'true');
});

test('a tree that could not be had anew is renewed once the line is back, as open as it is by then', async ({
  page,
  platform: { sandbox },
}) => {
  await group(page, 'Europe').waitFor();
  sandbox.faults.add({ path: grouped, status: 503, message: 'Closed for lunch' });
  await page.locator('ion-searchbar input').press('Enter');
  await page.locator('ion-toast').waitFor();
  await group(page, 'Europe').click();
  const { id: groupId } = sandbox.world.devices.groups.find(({ name }) => name === 'Europe')!;
  // The same id comes back under another name: the new name proves that the answer has been
  // applied, and the open state shows that groups are recognised by id.
  sandbox.faults.add({ path: grouped, result: [{ groupId, groupName: 'Europe and Asia' }] });
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(group(page, 'Europe and Asia')).toHaveAttribute('aria-expanded', 'true');
});

test('a search opens what it finds; its late answer leaves the full tree alone', async ({ page, platform: { sandbox } }) => {
  const field = page.locator('ion-searchbar input');
  await field.fill('login pump');
  await field.press('Enter');
  await expect(device(page, 'login pump')).toBeVisible();
  // Holds the second search only. The field is cleared before its answer is let go, so the answer
  // belongs to a search that nobody wants any more.
  const answer = sandbox.faults.hold({ path: grouped });
  await field.fill('Chiller 2');
  await field.press('Enter');
  await page.locator('.searchbar-clear-button').click();
  await expect(group(page, 'Europe')).toBeVisible();
  answer();
  await page.waitForTimeout(300);
  // Five closed groups are the full tree. Had the late answer been taken, the groups would be
  // fewer or Chiller 2 would show as a row.
  await expect(page.locator('device-tree-group .group')).toHaveCount(5);
  await expect(page.locator('device-tree-group device-row')).toHaveCount(0);
});

test('pulled down, a search opens what it found at last, and leaves closed what was closed since', async ({
  page,
  platform: { sandbox },
}) => {
  sandbox.faults.add({ path: grouped, status: 503, message: 'Closed for lunch' });
  await page.locator('ion-searchbar input').fill('login pump');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Closed for lunch')).toBeVisible();
  await pullDown(page);
  await page.mouse.up();
  await expect(device(page, 'login pump')).toBeVisible();
  // The first successful answer to the search has opened this group. Closing it now lets the
  // second pull show that the same search doesn't open it again.
  await group(page, '华东大区').click();
  await pullDown(page);
  const answered = page.waitForResponse(reply => reply.url().includes(grouped));
  await page.mouse.up();
  await answered;
  await page.waitForTimeout(100);
  await expect(group(page, '华东大区')).toHaveAttribute('aria-expanded', 'false');
});

test('the way to another mode forgets the filter and opens that one from now on', async ({ app, page }) => {
  await page.locator('.filter').click();
  await page.getByRole('button', { name: 'Offline' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  // Confirming doesn't say when the condition has been saved, so storage is polled. Without this
  // the later null could mean that nothing had ever been stored.
  await expect.poll(() => app.stored('deviceFilterCondition')).toContain('"deviceStates":[3]');
  await page.locator('.mode').click();
  await page.getByRole('radio', { name: 'ListMode' }).click();
  await expect(page.locator('page-device-center device-row').first()).toContainText('Boiler 1');
  expect([await app.stored('deviceFilterCondition'), await app.stored('lastViewPath')]).toEqual([null, '/main/device-center']);
  await page.locator('.filter').click();
  await expect(page.getByRole('button', { name: 'Offline', exact: true })).toBeVisible();
});
