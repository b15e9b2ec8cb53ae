/*
 * Follows notifications from the sandbox to the list, the tab's badge, the number on the app's
 * icon and the pages they lead to. Most of the care goes into order: answers are held back or made
 * to fail while the user moves on, and a late one must not undo what is newer. The sandbox starts
 * with 26 unread notifications, from which the expected counts are reckoned. The last tests check
 * the same kind of badge for tickets.
 */
import type { Page } from '@playwright/test';
import config from '../../capacitor.config';
import { NotificationType } from '../../sandbox/data/notifications';
import { expect, test } from './app';
import { tab } from './pages';
import { Phone } from './phone';

const list = 'Notification/GetMyNotifications';
const rows = (page: Page) => page.locator('notification-row');
const badge = (page: Page) => tab(page, 'Notification Center').locator('ion-badge');

/** Gives the request for the rows of that choice. */
async function choose(page: Page, filter: string, choice: string) {
  // The filter is found by the choice it shows at the moment, so callers pass the current choice
  // first and the new one second.
  await page.locator('ion-select', { hasText: filter }).click();
  // Listening starts before the click that causes the request. What is returned is the request,
  // not its response, so a choice can be made while its answer is held back.
  const request = page.waitForRequest(each => each.url().includes(list));
  await page.locator('ion-popover').getByText(choice, { exact: true }).click();
  return request;
}

/** Opens the first row of another kind. Before that has come, a click could still meet what was there. */
async function openFirst(page: Page, kindBefore: string, kind: string, text = '') {
  const request = await choose(page, kindBefore, kind);
  await request.response();
  await rows(page).filter({ hasText: text }).first().click();
}

test('what has been read loses its mark in the list, on the tab and on the app icon', async ({ app, page, platform: { sandbox } }) => {
  const phone = await Phone.around(page);
  // Earlier numbers stay in the phone's record, so the last one counts. Before the first has been
  // set this is undefined, and the poll goes on.
  const numberOnIcon = async () => (await phone.calls('JPush')).findLast(({ operation }) => operation === 'setBadgeNumber')?.options;
  const onIcon = (count: number) => expect.poll(numberOnIcon).toEqual({ badge: count });
  // 74 more on top of 26 make 100: the badge stops at '99+' while the icon gets the full number.
  // Reading one leaves 99, which both show as it is. The newest, Notice 73, stands first.
  for (let count = 0; count < 74; count++) {
    sandbox.world.notifications.add({ name: 'App.Notice', type: NotificationType.System, properties: { Message: `Notice ${count}` } });
  }
  await (await app.signedIn()).start();
  await expect(badge(page)).toHaveText('99+');
  await onIcon(100);

  await tab(page, 'Notification Center').click();
  await expect(rows(page).locator('.unread').first()).toBeVisible();
  await rows(page).first().click();
  await expect(page.locator('notification-detail')).toContainText('Notice 73');
  await expect(page.locator('ion-tab-bar')).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(badge(page)).toHaveText('99');
  await onIcon(99);
  await expect(rows(page).first()).toContainText('Notice 73');
  await expect(rows(page).first().locator('.unread')).toHaveCount(0);

  // Among all states Notice 73 stays in the list without its mark. Among the unread it is gone,
  // and Notice 72 moves up.
  await choose(page, 'All States', 'Unread');
  await expect(rows(page).first()).toContainText('Notice 72');
  await page.getByRole('button', { name: 'Set All Messages Read' }).click();
  await page.locator('notification-popover').getByText('Set All Messages Read').click();
  await expect(page.getByText('No Notification')).toBeVisible();
  await expect(badge(page)).toHaveCount(0);
  await onIcon(0);
});

test('marked read, they no longer count, wherever the user has gone meanwhile', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await expect(badge(page)).toHaveText('26');
  // What has come meanwhile counts as soon as the list shows it.
  sandbox.world.notifications.add({ name: 'App.Notice', type: NotificationType.System, properties: {} });
  await tab(page, 'Notification Center').click();
  await expect(badge(page)).toHaveText('27');
  const answer = sandbox.faults.hold({ path: 'Notification/SetAllNotificationsAsRead' });
  await page.getByRole('button', { name: 'Set All Messages Read' }).click();
  await page.locator('notification-popover').getByText('Set All Messages Read').click();
  // The user leaves the list while the answer is still held back. Success and the vanished badge
  // must reach him on another tab.
  await page.locator('ion-tab-button').last().click();
  answer();
  await expect(page.getByText('Operation Success')).toBeVisible();
  await expect(badge(page)).toHaveCount(0);
});

test('a count that failed is made up for once the line is there', async ({ app, page, platform: { sandbox } }) => {
  sandbox.hub.disturb({ refuse: true });
  sandbox.faults.add({ path: 'Device/GetUserNotificationsUnreadCount', status: 500 });
  await (await app.signedIn()).start();
  // Shows that the app is up, so that the missing badge below means a failed count and not a page
  // that is still empty.
  await expect(page.locator('device-row').first()).toBeVisible();
  await expect(badge(page)).toHaveCount(0);
  sandbox.hub.disturb({ refuse: false });
  await expect(badge(page)).toHaveText('26', { timeout: 20_000 });
});

test('a count that comes late does not replace a newer one', async ({ app, page, platform: { sandbox } }) => {
  // Holds back the first count, asked for at the start. Reading one notification brings a newer
  // count, 26 - 1 = 25, before the old answer is let go.
  const answer = sandbox.faults.hold({ path: 'Device/GetUserNotificationsUnreadCount' });
  await (await app.signedIn()).start();
  await tab(page, 'Notification Center').click();
  await rows(page).first().click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(badge(page)).toHaveText('25');
  answer();
  // The badge already says 25, so a check made at once would pass before the late answer could do
  // harm.
  await page.waitForTimeout(500);
  await expect(badge(page)).toHaveText('25');
});

test('a late answer to an old filter changes nothing', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await tab(page, 'Notification Center').click();
  await expect(rows(page).first()).toBeVisible();
  // Set after the first rows have come, so it catches the request for the repairs and not that of
  // the unfiltered list.
  const answer = sandbox.faults.hold({ path: list });
  await choose(page, 'All Types', 'Repair 报修');
  await choose(page, 'Repair 报修', 'Maintenance 保养');
  await expect(rows(page).first()).toContainText('Maintenance');
  answer();
  await page.waitForTimeout(500);
  await expect(rows(page).filter({ hasNotText: 'Maintenance' })).toHaveCount(0);
});

test('a kind that is no longer offered still stands above the rows that it narrows', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await tab(page, 'Notification Center').click();
  await choose(page, 'All Types', 'System 系统');
  await expect(rows(page)).toHaveCount(3);
  sandbox.faults.add({ path: 'Notification/GetNotificationTypes', result: [] });
  await rows(page).first().click();
  // The page asks for the kinds again when the user returns. Waiting starts before that, and the
  // filter is opened once the empty answer has come.
  const isAsked = page.waitForResponse(/GetNotificationTypes/);
  await page.getByRole('button', { name: 'Back' }).click();
  await isAsked;
  await page.locator('ion-select', { hasText: 'System 系统' }).click();
  // Two choices although no kind is offered any more: the chosen one stays beside the one for all.
  await expect(page.getByRole('radio')).toHaveCount(2);
});

test('a notification leads to what it names; its markup shows, but cannot run', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await tab(page, 'Notification Center').click();
  await openFirst(page, 'All Types', 'Repair 报修', '维修已完成');
  // The url at the end is the encoded path of the notifications' page, so that the page opened
  // knows where it was called from.
  await expect(page).toHaveURL(/\/main\/work-center\/repair\/repair-detail\?repairId=3&url=%2Fmain%2Fnotifaction$/);
  await page.goBack();
  await openFirst(page, 'Repair 报修', 'Alarm 报警');
  await expect(page).toHaveURL(/device-detail\?.*&name=[^&]+&virtualDeviceState=1&url=%2Fmain%2Fnotifaction$/);
  await page.goBack();
  await openFirst(page, 'Alarm 报警', 'Message 消息');
  // A table found by its role means that the markup became elements instead of plain text. The
  // title must still be the app's name after the message was shown.
  await expect(page.getByRole('table')).toContainText('二号车间');
  await expect(page).toHaveTitle(config.appName!);
});

// The badge is capped above 99: a total of 99 shows as it is, 100 as '99+'. A total of 7 without a
// single item shows no badge at all.
for (const { items, totalCount, shown } of [
  { items: [{}], totalCount: 99, shown: ['99'] },
  { items: [{}], totalCount: 100, shown: ['99+'] },
  { items: [], totalCount: 7, shown: [] },
]) {
  test(`${totalCount} tickets, ${items.length} of them given, show ${shown[0] ?? 'nothing'} on the tab`, async ({
    app,
    page,
    platform: { sandbox },
  }) => {
    sandbox.faults.add({ path: 'my/tickets', body: { items, totalCount } });
    // Without the answer having come, the case with no badge would pass before the app had
    // anything to show.
    const answered = page.waitForResponse(/my\/tickets/);
    await (await app.signedIn()).start();
    await answered;
    // Given a list, toHaveText also checks the number of elements, so an empty list demands that
    // there is no badge.
    await expect(tab(page, 'To-do list').locator('ion-badge')).toHaveText(shown);
  });
}
