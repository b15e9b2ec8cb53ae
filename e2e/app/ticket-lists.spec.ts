/*
 * Checks the lists of tickets: what the work center shows of them, what each search, order and
 * state asks the server for, and how a list behaves while other people work on the same tickets.
 * Some tests read the query of the next request, others change the sandbox's tickets directly and
 * look at the rows. The sandbox hands out its live objects, so a change to a step counts from the
 * next request on. The lists load 25 tickets at a time and draw the rows in a virtual scroll area,
 * so rows far down must be scrolled to before they can be found.
 */
import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server/sandbox';
import { expect, readAll, test } from './app';
import { shown, tab } from './pages';

/**
 * Ionic keeps pages that were left in the DOM, so the rows are looked for within what shown()
 * gives.
 */
const rows = (page: Page) => shown(page).locator('ticket-row');

const area = (page: Page) => shown(page).locator('cdk-virtual-scroll-viewport');

/** Has all tickets wait for the user, as if nobody else were there, and gives them. */
function allWaiting({ world }: Sandbox) {
  // Changes the last step of each ticket in place, so it has to run before the list is loaded. The
  // array returned is the sandbox's own, and later changes to it reach the server's answers too.
  for (const { steps } of world.tickets.all) Object.assign(steps.at(-1)!, { state: 'Unprocessed', waitsFor: ['1'] });
  return world.tickets.all;
}

/** What the next list of tickets is asked with, beyond the page's size and place. */
async function question(page: Page, press: () => Promise<unknown>) {
  // The tab's count asks the same server, but for fewer.
  const [request] = await Promise.all([page.waitForRequest(/tickets\?.*MaxResultCount=25/), press()]);
  // Size and place are taken out and checked on their own. Callers can then compare the rest
  // exactly, so that a stray parameter fails the test.
  const { SkipCount, MaxResultCount, ...asked } = Object.fromEntries(new URL(request.url()).searchParams);
  expect([SkipCount, MaxResultCount]).toEqual(['0', '25']);
  return asked;
}

test('the work center shows what waits, also when it could not be had at first, and leads to all of it', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  // The tab's own count asks the same.
  await expect(tab(page, 'To-do list').locator('ion-badge')).toHaveText('30');
  // An error shows the server's own message, and the heading stays without a number, since no
  // count is known.
  sandbox.faults.add({ path: 'my/tickets', status: 500, message: 'Closed for the night' });
  await tab(page, 'Work center').click();
  await expect(page.getByText('Closed for the night')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'To-do list' })).toHaveText('To-do list');
  sandbox.faults.add({ path: 'my/tickets', body: '' });
  // A tap on the chosen tab asks anew.
  await tab(page, 'Work center').click();
  await expect(page.getByText('暂无待办')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'To-do list' })).toHaveText('To-do list');
  await tab(page, 'Device Center').click();
  await tab(page, 'Work center').click();
  await expect(page.getByRole('heading', { name: 'To-do list' })).toHaveText('To-do list 30');
  // Only three of the thirty are listed here. Each begins with who made it, or with the Chinese
  // words for "made automatically".
  await expect(page.locator('.to-do button')).toHaveText([
    'Mara Holt创建的Quarterly inspection',
    '自动创建的Commissioning of a new machine at the customer site',
    'Jonas Reed创建的设备点检',
  ]);
  // What has come meanwhile counts on the tab, too.
  await tab(page, 'Device Center').click();
  // An answer with gaps: null is left out and the empty object still gets a button, hence one
  // button beside a count of 31.
  sandbox.faults.add({ path: 'my/tickets', body: { items: [null, {}], totalCount: 31 }, times: 2 });
  await tab(page, 'Work center').click();
  await expect(page.getByRole('heading', { name: 'To-do list' })).toHaveText('To-do list 31');
  await expect(page.locator('.to-do button')).toHaveCount(1);
  await expect(tab(page, 'To-do list').locator('ion-badge')).toHaveText('31');
  await page.getByRole('button', { name: 'To-do list' }).click();
  await expect(rows(page).first()).toContainText('GD202600001');
});

test('waiting tickets are searched by what was typed, and in their own order again after each return', async ({ app, page }) => {
  await (await app.signedIn()).start();
  const enter = () => tab(page, 'To-do list').click();
  expect(await question(page, enter)).toEqual({ State: 'Unprocessed' });
  const search = page.getByPlaceholder('Please enter');
  await search.fill('spare');
  const sort = page.locator('.sort');
  // The typed text goes along with the tap on the order, though Enter was not pressed.
  expect(await question(page, () => sort.click())).toEqual({
    Keywords: 'spare',
    State: 'Unprocessed',
    Sorting: 'lastModificationTime DESC',
  });
  await expect(sort).toHaveText('Time goes from far to near');
  expect(await question(page, () => sort.click())).toMatchObject({ Sorting: 'lastModificationTime ASC' });
  await expect(rows(page).filter({ hasNotText: 'Replace spare part' })).toHaveCount(0);
  await search.fill('');
  // Enter on an emptied field sends empty keywords, whereas the clear button further down drops
  // the parameter altogether.
  expect(await question(page, () => search.press('Enter'))).toMatchObject({ Keywords: '' });
  await search.fill('x');
  expect(await question(page, () => page.locator('.searchbar-clear-button').click())).not.toHaveProperty('Keywords');

  await rows(page).first().click();
  await expect(page).toHaveURL(/work-order-issue-detail\?.*isIonRouter=true/);
  // Coming back from a ticket asks with the state alone: neither the text nor the order chosen
  // before is carried over.
  expect(await question(page, () => page.goBack())).toEqual({ State: 'Unprocessed' });
  await expect(sort).toHaveText('Time goes from near to far');
});

test('all tickets are counted by state for the text searched, whatever state is chosen', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await tab(page, 'Work center').click();
  await page.getByRole('button', { name: 'All work orders' }).click();
  const chip = (name: string) => page.locator('choice-chips button', { hasText: name });
  await expect(chip('Completed')).toHaveText('Completed(30)');
  await chip('In progress').click();
  // The state goes over the wire in just this spelling. Correcting it here or in the app alone
  // would break the filter.
  expect(await question(page, () => chip('Completed').click())).toEqual({ State: 'Finshed' });
  await expect(rows(page).first()).toContainText('Completed');
  await expect(rows(page).filter({ hasText: 'In progress' })).toHaveCount(0);
  await expect(chip('Completed')).toHaveText('Completed(30)');

  const search = page.getByPlaceholder('Please enter');
  await search.fill('nothing at all');
  await search.press('Enter');
  await expect(page.getByText('No Data')).toBeVisible();
  // A count of zero is written without the brackets that other counts have.
  await expect(chip('Completed')).toHaveText('Completed 0');
  expect(await question(page, () => page.locator('.searchbar-clear-button').click())).toEqual({});
  expect(await question(page, () => chip('Completed').click())).toEqual({ State: 'Finshed' });
  // A second tap on the chosen state takes the filter off again.
  expect(await question(page, () => chip('Completed').click())).toEqual({});
});

test('of tickets that somebody else does while one scrolls, no other is left out', async ({ app, page, platform: { sandbox } }) => {
  const tickets = allWaiting(sandbox);
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await expect(rows(page).first()).toContainText('GD202600001');
  const done = tickets.slice(5, 15);
  // Ten of the 25 tickets already loaded leave the list, so the rest move up by ten. Asking on
  // from place 25 would then begin at the former place 35 and leave out ten that nobody has seen.
  for (const { steps } of done) steps.at(-1)!.waitsFor = ['2'];
  const seen = [...(await readAll(area(page), 'ticket-row'))].join();
  // None may be missing, not even the ten that were done, as they were loaded before they left.
  expect(tickets.filter(({ code }) => !seen.includes(code)).map(({ code }) => code)).toEqual([]);
});

test('a ticket far down the list leads back to the same place, and to the top where another order had been chosen', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const tickets = allWaiting(sandbox);
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  const openFarDown = async (code: string) => {
    const row = rows(page).filter({ hasText: code });
    await expect(async () => {
      // Counts on rows 76 pixels high: 81 of them end at 6156, so scrolling to 5956 puts the 82nd
      // row 200 pixels below the top. It is repeated because the list may not yet reach that far.
      await area(page).evaluate(element => element.scrollTo(0, 81 * 76 - 200));
      await expect(row).toBeInViewport({ timeout: 200 });
    }).toPass();
    const { y } = (await row.boundingBox())!;
    await row.click();
    await expect(page).toHaveURL(/work-order-issue-detail/);
    return { row, y };
  };
  const { row, y } = await openFarDown('GD202600082');
  // Somebody else does some of those above meanwhile.
  for (const { steps } of tickets.slice(5, 15)) steps.at(-1)!.waitsFor = ['2'];
  await page.goBack();
  // Ten rows above are gone, and still the ticket has to stand at the same height on the screen.
  // The question mark covers the time in which its row is not drawn yet.
  await expect.poll(async () => (await row.boundingBox())?.y).toBe(y);

  await page.locator('.sort').click();
  // The order has been changed since the list was opened, so the place no longer means anything
  // and the return begins at the top.
  await openFarDown('GD202600082');
  await page.goBack();
  await expect(rows(page).first()).toContainText('GD202600001');
  await expect(rows(page).first()).toBeInViewport();
});

test('with large text, the codes that tell work apart are still there as a whole', async ({ app, page }) => {
  await (await app.signedIn()).start();
  for (const [path, code] of [
    ['work-order-all', 'GD202600001'],
    ['', 'WO202600006'],
  ]) {
    // Changing the hash moves within the running app, without a new load. The empty path opens the
    // other list.
    await page.evaluate(to => (location.hash = `#/main/work-center/work-order/${to}`), path);
    await page.addStyleTag({ content: 'html { font-size: 32px !important; }' });
    const text = page.getByText(code);
    await expect(text).toBeVisible();
    // Text wider than its box is cut off. One pixel is allowed, as both widths are rounded.
    expect(await text.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBeLessThanOrEqual(1);
  }
});
