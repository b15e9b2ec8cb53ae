/*
 * Follows tickets through the app: made from a template, handed to people, filled in, sent,
 * refused, lost on the way and opened again. The tests work the pages as a user does, and
 * meanwhile hold, refuse or cut the sandbox's answers to see that nothing is sent twice and
 * nothing typed is lost. Results are read from both sides, from the page and from the sandbox's
 * world, whose arrays are live and list the newest ticket first. Faults have to be set before the
 * tap that sends the request they are meant for.
 */
import type { Page, Route } from '@playwright/test';
import { discPicture } from '../../sandbox/data/picture';
import { password } from '../../sandbox/data/users';
import { settings } from '../../sandbox/settings';
import { expect, test } from './app';
import { open, pressTwice, shown, tab } from './pages';
import { Phone } from './phone';

/**
 * The name has to match exactly, so that an action isn't mixed up with another whose name contains
 * it.
 */
const action = (page: Page, name: string) => shown(page).locator('footer').getByRole('button', { name, exact: true });
/** The one before may still be on its way out. */
const toast = (page: Page) => page.locator('ion-toast').last();
const back = (page: Page) => shown(page).getByRole('button', { name: 'Back' });

/**
 * The picture comes as base64 text and is turned into bytes for the file chooser. Tests further
 * down know it again by its natural width of 120.
 */
const photo = { name: 'gauge.png', mimeType: 'image/png', buffer: Buffer.from(discPicture(54, 149, 255, 240), 'base64') };

/** How often the ticket service was asked for a change. */
function countOrders(page: Page, path: RegExp) {
  // The array goes on filling after it has been returned, so a test can ask for its length at any
  // later point. Reads are left out, since they may share the path with a change.
  const orders: unknown[] = [];
  page.on('request', request => {
    if (request.method() !== 'GET' && path.test(request.url())) orders.push(request.postDataJSON());
  });
  return orders;
}

/**
 * Begins at the work center's tab, so it works from whichever page shows the tabs. Part of a
 * template's title is enough to find it.
 */
async function openTemplate(page: Page, name: string) {
  await tab(page, 'Work center').click();
  await page.getByRole('button', { name: 'Create a work order' }).click();
  await shown(page).locator('.template', { hasText: name }).click();
}

/**
 * Opens the organizations from the outermost inwards, as an inner one can be pressed only once its
 * parent is open. Then it ticks the person and confirms, which sends the step.
 */
async function choosePerson(page: Page, name: string, ...organizations: string[]) {
  for (const organization of organizations) await shown(page).locator('.row button', { hasText: organization }).click();
  await shown(page).getByRole('checkbox', { name }).check();
  await shown(page).getByRole('button', { name: 'Yes' }).click();
}

test.beforeEach(async ({ page, platform }) => {
  // Pictures and uploads don't go by `fetch`, which else finds the test's own ticket service.
  const built = `http://localhost:${settings.ticketPort}`;
  // Only the address in front is exchanged; path and query stay. Setting it before each test means
  // that it is in place when the app starts.
  await page.route(`${built}/**`, route => route.continue({ url: route.request().url().replace(built, platform.ticketUrl) }));
});

test('a ticket is made once, for the person chosen, whatever is tapped and however late the answer', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  // The dollar sign limits the count to new tickets. Requests for one ticket or for its steps go
  // on after this path.
  const orders = countOrders(page, /app\/ticket$/);
  await openTemplate(page, 'Quarterly inspection');
  await expect(action(page, 'Repair')).toBeDisabled();
  await shown(page).getByLabel('Fault').fill('The feed pump leaks');

  // The first time nobody is chosen. Going back must send nothing and leave the text in the form.
  await action(page, 'Repair').click();
  await expect(shown(page).getByText('Assign')).toBeVisible();
  await back(page).click();
  await expect(shown(page).getByLabel('Fault')).toHaveValue('The feed pump leaks');
  expect(orders).toHaveLength(0);

  sandbox.faults.add({ path: 'app/ticket', status: 500, message: 'Out of paper' });
  // Two quick presses may open the choice of people only once, or the form would not be the page
  // that appears after the person is confirmed.
  await pressTwice(action(page, 'Repair'));
  await choosePerson(page, 'Priya Nair', 'Service');
  await expect(toast(page)).toContainText('Out of paper');
  await expect(shown(page).getByLabel('Fault')).toHaveValue('The feed pump leaks');

  const answer = sandbox.faults.hold({ path: 'app/ticket' });
  await action(page, 'Repair').click();
  await choosePerson(page, 'Priya Nair', 'Service');
  await expect(action(page, 'Submit')).toBeDisabled();
  // The page that has just come back takes no taps yet.
  await expect(async () => {
    // The button is disabled while the ticket is being sent, and an ordinary click would wait for
    // it. The forced one goes through, and must bring nothing but the word that it is being
    // submitted.
    await action(page, 'Submit').click({ force: true });
    await expect(page.getByText('Submitting')).toBeVisible({ timeout: 500 });
  }).toPass();
  // What would be typed now could not go with it.
  await expect(shown(page).locator('[inert]')).toContainText('Fault');
  answer();
  await expect(shown(page).getByText('Every three months')).toBeVisible();
  // One order was refused and one carried out. None of the extra taps has added a third.
  expect(orders).toHaveLength(2);
  const [ticket] = sandbox.world.tickets.all;
  // Both attempts bear the same code, so the second is the same ticket sent again and not a new
  // one.
  expect(orders).toEqual([expect.objectContaining({ code: ticket.code }), expect.objectContaining({ code: ticket.code })]);
  // The report is the user's own step, and the repair waits for the person chosen, whose id is
  // 105.
  expect(ticket.steps.map(({ template, waitsFor }) => [template.id, waitsFor])).toEqual([
    ['report', ['1']],
    ['repair', ['105']],
  ]);
  await back(page).click();
  await expect(page.getByRole('heading', { name: 'To-do list' })).toBeVisible();
});

// The same text sent again has to end in one ticket, a changed text in two.
for (const { what, typed, made } of [
  { what: 'sent again as it was, is made once', typed: 'The feed pump is loud', made: 1 },
  { what: 'changed since, is another one', typed: 'The feed pump stands still', made: 2 },
]) {
  test(`a new ticket that nobody knows of when the app ends, ${what}`, async ({ app, page, platform: { sandbox } }) => {
    const { all } = sandbox.world.tickets;
    // The number is taken down now, because the array itself grows with each ticket made.
    const before = all.length;
    await (await app.signedIn()).start();
    await openTemplate(page, 'Quarterly inspection');
    await shown(page).getByLabel('Fault').fill('The feed pump is loud');
    // The cut takes away the answer and not the order: the sandbox makes the ticket, but the app
    // doesn't hear of it. That is why a changed text ends in two tickets.
    sandbox.faults.add({ path: 'app/ticket', cut: true });
    // The list fails as well, so the app can't learn from it that the ticket exists.
    sandbox.faults.add({ path: 'my/tickets', status: 500, times: 2 });
    await action(page, 'Submit').click();
    await expect(toast(page)).toContainText('It may have been carried out all the same');
    const code = shown(page).locator('ion-title small');
    const first = await code.innerText();

    await page.evaluate(() => {
      // A phone hides an app before it ends it. Since document.hidden can only be read, it is
      // covered by a property of its own before the event is sent.
      Object.defineProperty(document, 'hidden', { value: true });
      document.dispatchEvent(new Event('visibilitychange'));
    });
    await page.reload();
    await app.settled();
    await openTemplate(page, 'Quarterly inspection');
    // The form has to come back with the code it had. By that code, a ticket sent again can be
    // told from a new one.
    await expect(code).toHaveText(first);
    await expect(shown(page).getByLabel('Fault')).toHaveValue('The feed pump is loud');
    await shown(page).getByLabel('Fault').fill(typed);
    await action(page, 'Submit').click();
    await expect(toast(page)).toContainText('Successfully Created');
    expect(all).toHaveLength(before + made);
    // The newest ticket holds the text typed last, in both cases.
    expect(all[0].steps[0].values['fault']).toBe(typed);
  });
}

test('each ticket opens its own page and leads back to where it was opened', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  const orders = countOrders(page, /step\//);
  // Within this test, open means a tap on a row of the list and hides the imported helper of the
  // same name.
  const open = (code: string) => shown(page).locator('ticket-row', { hasText: code }).click();
  await open('GD202600007');
  await expect(shown(page).locator('ion-title')).toContainText('GD202600007');
  await shown(page).getByLabel('Result').fill('Only for this one');
  // Two presses on Back may leave one page only. The list has to be there afterwards, as the next
  // ticket is opened from it.
  await pressTwice(back(page));
  await open('GD202600010');
  await expect(shown(page).locator('ion-title')).toContainText('GD202600010');
  // What was typed for the first ticket must not turn up in the form of the second.
  await expect(shown(page).getByLabel('Result')).toHaveValue('');

  await shown(page).getByLabel('Result').fill('Called back');
  await pressTwice(action(page, 'Done 完成'));
  await expect(toast(page)).toContainText('Successfully Processed');
  await expect(shown(page).locator('ticket-row', { hasText: 'GD202600010' })).toHaveCount(0);
  await expect(tab(page, 'To-do list').locator('ion-badge')).toHaveText('29');
  // Pressed twice, sent once. The badge goes from 30 to 29 for the same reason.
  expect(orders).toHaveLength(1);
  expect(sandbox.world.tickets.all.find(({ code }) => code === 'GD202600010')?.steps[1].values).toEqual({ result: 'Called back' });
  await tab(page, 'Work center').click();
  await expect(page.getByRole('heading', { name: 'To-do list' })).toHaveText('To-do list 29');
});

test('what comes up over a page goes with it, even when both happen at once', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await shown(page).locator('ticket-row').first().click();
  // Both happen within one task of the page, so the ticket is left before the modal has had time
  // to open. Two separate clicks from the test would come too far apart for that.
  await page.locator('work-order-process-log button').evaluate((button: HTMLElement) => {
    button.click();
    history.back();
  });
  await expect(page).toHaveURL(/work-todo$/);
  // A modal that opens late would come only after the page has changed, so the check waits for it.
  await page.waitForTimeout(500);
  await expect(page.locator('ion-modal')).toBeHidden();

  await tab(page, 'Device Center').click();
  await shown(page).locator('device-row').first().click();
  await page.getByText('More', { exact: true }).click();
  await expect(page.locator('ion-popover')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/device-center$/);
  await expect(page.locator('ion-popover')).toBeHidden();
});

test('a step that is left while it is being sent goes on, and a refusal is told all the same', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  // The step's id is part of the request's path, so a fault bound to it meets this step and no
  // other.
  const step = sandbox.world.tickets.all.find(({ code }) => code === 'GD202600007')!.steps[1].id;
  // The first round is refused and the second goes through. The second also shows that the refused
  // text was kept for the next visit.
  for (const [refusal, told] of [
    [{ status: 500, message: 'Out of paper' }, 'GD202600007 Out of paper'],
    [{}, 'GD202600007 Successfully Processed'],
  ] as const) {
    await shown(page).locator('ticket-row', { hasText: 'GD202600007' }).click();
    const text = shown(page).getByLabel('Result');
    // What was refused is still there.
    if (refusal.status) await text.fill('New gasket');
    else await expect(text).toHaveValue('New gasket');
    // In the first round the held answer is a refusal, in the second the spread adds nothing and
    // the platform's own answer comes.
    const answer = sandbox.faults.hold({ path: step, ...refusal });
    await action(page, 'Done 完成').click();
    await back(page).click();
    // The page has to be gone from the DOM before the answer is released. What is told afterwards
    // can't come from it, and therefore names the ticket by its code.
    await expect(page.locator('work-order-issue-detail')).toHaveCount(0);
    answer();
    await expect(page.getByText(told)).toBeVisible();
    await expect(shown(page).getByText('Workorder todo')).toBeVisible();
  }
});

test('while a step is being sent, the next ticket can be filled in', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  const [first, next] = ['GD202600007', 'GD202600010'].map(code => sandbox.world.tickets.all.find(ticket => ticket.code === code)!);
  // Goes to the ticket by its address rather than through the list, so the first page can be left
  // while its step is still being sent.
  const openTicket = ({ id }: typeof next) => open(page, `/main/work-center/work-order/work-order-issue-detail?workId=${id}`);
  // A locator looks for its element anew at each use, so this one serves whichever ticket is open.
  const text = shown(page).getByLabel('Result');
  await openTicket(first);
  await text.fill('New gasket');
  const answer = sandbox.faults.hold({ path: first.steps[1].id, status: 500, message: 'Out of paper' });
  await action(page, 'Done 完成').click();
  await openTicket(next);
  await expect(text).toHaveValue('');
  await text.click();
  await page.keyboard.type('Called back');
  // The step before is still held, so this press only brings the word that something is being
  // submitted. After the refusal the same button has to be pressed again.
  await action(page, 'Done 完成').click();
  await expect(page.getByText('Submitting')).toBeVisible();
  answer();
  await expect(page.getByText('Out of paper')).toBeVisible();
  await action(page, 'Done 完成').click();
  // The sandbox is asked repeatedly, as the step is written there a little after the press.
  await expect.poll(() => next.steps[1].values).toEqual({ result: 'Called back' });
  await openTicket(first);
  // The refusal came while another ticket was open, and yet the text of the first is still in its
  // form.
  await expect(text).toHaveValue('New gasket');
});

test('a step that arrives after its page was left is no longer to be done', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  const row = shown(page).locator('ticket-row', { hasText: 'GD202600007' });
  await row.click();
  const held: Route[] = [];
  // The request is kept in the test's hands: it has been sent by the page, but the server doesn't
  // know of it yet.
  await page.route(/step\//, route => void held.push(route));
  await action(page, 'Done 完成').click();
  // The list is loaded again while the step is still under way, so the ticket is rightly still in
  // it. Listening starts together with the tap, or the answer could be missed.
  await Promise.all([page.waitForResponse(/tickets\?.*MaxResultCount=25/), back(page).click()]);
  await expect(row).toBeVisible();
  // fallback() hands the request on to the route set before each test, which leads it to this
  // test's ticket service. continue() would pass that route by.
  await held[0].fallback();
  await expect(row).toHaveCount(0);
});

for (const isTaken of [false, true]) {
  test(`a step whose answer is lost ${isTaken ? 'but has been taken is offered no more' : 'and never came stays as it was typed'}`, async ({
    app,
    page,
  }) => {
    await (await app.signedIn()).start();
    await tab(page, 'To-do list').click();
    await shown(page).locator('ticket-row', { hasText: 'GD202600007' }).click();
    const text = shown(page).locator('step-form textarea').first();
    await text.fill('New gasket');
    await page.route(/step\//, async route => {
      // fetch() carries the request to the server and leaves the page without the answer. Without
      // it the step never arrives, and in both cases the page sees the same broken connection.
      if (isTaken) await route.fetch();
      await route.abort();
    });
    // After a lost answer the ticket is loaded again, which is how the app learns whether the step
    // was taken. The listener is set before the press, so that a quick answer isn't missed.
    const loaded = page.waitForResponse(/app\/ticket\//);
    await action(page, 'Done 完成').click();
    await expect(toast(page)).toContainText('It may have been carried out all the same');
    await loaded;
    // A taken step has no button left. One that never arrived still shows the text, ready to be
    // sent again.
    if (isTaken) await expect(action(page, 'Done 完成')).toHaveCount(0);
    else await expect(text).toHaveValue('New gasket');
  });
}

test('a step that somebody else has done meanwhile can only be left', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await page.getByPlaceholder('Please enter').fill('GD202600028');
  await page.getByPlaceholder('Please enter').press('Enter');
  await shown(page).locator('ticket-row', { hasText: 'GD202600028' }).click();
  await action(page, 'Transfer').click();
  await choosePerson(page, 'Priya Nair', 'Service');
  // The refusal comes from the sandbox itself, without a fault. After it the user is back at the
  // list and not on a form that can't be sent.
  await expect(toast(page)).toContainText('processed already');
  await expect(shown(page).getByText('Workorder todo')).toBeVisible();
});

for (const [what, code, isTakenOut] of [
  ['a colleague is quicker', 'GD202600028', false],
  ['it is taken out of its ticket', 'GD202600007', true],
] as const) {
  test(`what has been entered for a step stays to be read when ${what}`, async ({ app, page, platform: { sandbox } }) => {
    await (await app.signedIn()).start();
    await tab(page, 'To-do list').click();
    await page.getByPlaceholder('Please enter').fill(code);
    await page.getByPlaceholder('Please enter').press('Enter');
    const row = shown(page).locator('ticket-row', { hasText: code });
    await row.click();
    const text = shown(page).locator('step-form textarea').first();
    await text.fill('New gasket');
    // The step vanishes from the sandbox after its form was opened and filled in, so the app
    // learns of it only when it sends.
    if (isTakenOut) sandbox.world.tickets.all.find(ticket => ticket.code === code)!.steps.pop();
    await action(page, 'Done 完成').click();
    await expect(shown(page).getByText('This step has been done meanwhile.')).toBeVisible();
    await expect(text).toHaveValue('New gasket');
    // Without a footer there is no action left to press, while the text above can still be read
    // and copied.
    await expect(shown(page).locator('footer')).toHaveCount(0);
    await back(page).click();
    await expect(row).toHaveCount(0);
  });
}

test('people can be chosen however deep they stand', async ({ app, page, platform: { sandbox } }) => {
  // A chain of 24 organizations, each within the one before. Level 0 has no parent, level 1 has
  // parent 0, and the only person stands in level 23.
  const organizations = Array.from({ length: 24 }, (_, level) => ({
    id: `${level}`,
    displayName: `Level ${level}`,
    parentId: level ? `${level - 1}` : null,
  }));
  sandbox.faults.add({ path: 'app/organizations', body: organizations });
  sandbox.faults.add({ path: 'app/users', body: [{ userId: '9', name: 'Far Down', organizationIds: ['23'] }] });
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await page.locator('ticket-row', { hasText: 'GD202600028' }).click();
  await action(page, 'Transfer').click();
  const search = page.locator('work-order-hand-over input[type=search]');
  await search.fill('Far Down');
  await search.press('Enter');
  const tick = shown(page).getByRole('checkbox', { name: 'Far Down' });
  // Scrolling is repeated because the virtual list may grow while its rows are being drawn, which
  // moves its end further down.
  await expect(async () => {
    await page.locator('work-order-hand-over cdk-virtual-scroll-viewport').evaluate(element => element.scrollTo(0, element.scrollHeight));
    await expect(tick).toBeInViewport({ ratio: 1, timeout: 500 });
  }).toPass();
  // With 24 levels the name could be pushed out at the side, so the whole of it has to be in sight
  // and not just the tick.
  await expect(shown(page).getByText('Far Down')).toBeInViewport({ ratio: 1 });
});

test('how many people get a step is in sight while a search hides most of them', async ({ app, page, platform: { sandbox } }) => {
  const organizations = ['East', 'West'].map(id => ({ id, displayName: id, parentId: null }));
  // The first entry of each row is the person's name, which serves as the id too, and the rest are
  // organizations. One of the two people belongs to both organizations.
  const people = [
    ['Li Na', 'East', 'West'],
    ['Wang Wei', 'East'],
  ].map(([name, ...organizationIds]) => ({ userId: name, name, organizationIds }));
  sandbox.faults.add({ path: 'app/organizations', body: organizations });
  sandbox.faults.add({ path: 'app/users', body: people });
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await page.locator('ticket-row', { hasText: 'GD202600028' }).click();
  await action(page, 'Transfer').click();
  // Ticking the organization chooses both of its people at once.
  await shown(page).getByRole('checkbox', { name: 'East' }).check();
  const search = page.locator('work-order-hand-over input[type=search]');
  await search.fill('Li Na');
  await search.press('Enter');
  // The last match is the person's place in the other organization. check() leaves a ticked box
  // alone, and in either case the person counts once.
  await shown(page).getByRole('checkbox', { name: 'Li Na' }).last().check();
  await expect(shown(page).getByRole('checkbox', { name: 'Wang Wei' })).toHaveCount(0);
  // The search hides one of the two, but the button still counts both. It tells how many will get
  // the step, not how many are in sight.
  await expect(shown(page).getByRole('button', { name: 'Yes (2)' })).toBeVisible();
});

test('all kinds of fields come back as they were filled in, in a zone with summer time', async ({ app, page, platform: { sandbox } }) => {
  // A fixed moment in July: 08:30 in UTC is 10:30 in Berlin, which is two hours ahead in summer.
  // An hour's difference would show that summer time was missed.
  await page.clock.setSystemTime('2027-07-10T08:30:15Z');
  sandbox.reset({ timeZone: 'Europe/Berlin' });
  await (await app.signedIn()).start();
  await openTemplate(page, 'Quarterly inspection');
  const form = shown(page);
  const field = (name: string) => form.getByLabel(name, { exact: true });

  await expect(field('Began')).toContainText('2027-07-10 10:30');
  // Both times are noted as the form shows them and compared with the finished ticket below, which
  // has to read the same.
  const [began, shift] = await Promise.all([field('Began').innerText(), field('Start of the shift').innerText()]);
  // Text that looks like a time must stay text. The description below begins like a JSON list for
  // the same reason.
  await form.getByLabel('Fault').fill('08:30:00');
  const details = field('What happened, and what was tried so far');
  await details.fill('[urgent]\n再试');
  // Typed key by key, so each character passes the field's own checks. The x is dropped, the comma
  // counts as grouping beside the point, and 123.456 is rounded to 123.46.
  await field('压力 (bar)').pressSequentially('x12,3.456');
  const speller = await page.context().newCDPSession(page);
  // Imitates an input method that shows the letters "ce" first and then puts a Chinese character
  // in their place. It writes into the number field, which still has the focus and must keep
  // nothing of it.
  await speller.send('Input.imeSetComposition', { text: 'ce', selectionStart: 2, selectionEnd: 2 });
  await speller.send('Input.insertText', { text: '测' });
  // A first tap means to go on writing, wherever it comes down.
  await details.click({ position: { x: 1, y: 1 } });
  await page.keyboard.type('一次');
  await field('Severity').click();
  await page.getByRole('radio', { name: 'Critical' }).check();
  await page.locator('ion-modal').getByText('Ok').click();
  await field('更换零件').click();
  // Ticked in this order, but the finished ticket lists the pump first, so the order of ticking
  // doesn't count.
  for (const part of ['密封圈', 'Pump']) await page.getByRole('checkbox', { name: part }).check();
  await page.locator('ion-modal').getByText('Ok').click();

  await form.getByRole('button', { name: 'Photos of the gauges' }).click();
  // Waiting for the chooser begins together with the tap that opens it. If it began afterwards,
  // the event could already be over.
  const [album] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('Choose from albums').click()]);
  await album.setFiles(photo);
  const [files] = await Promise.all([page.waitForEvent('filechooser'), form.getByRole('button', { name: 'Papers' }).click()]);
  // An ampersand, spaces and capitals in the name and Chinese signs in the content all have to
  // survive the upload and the way back.
  await files.setFiles({ name: 'Read & me.TXT', mimeType: 'text/plain', buffer: Buffer.from('12.5 bar 压力') });

  // Opens the field's picker, takes the first record with the given text and makes sure that the
  // field shows it.
  const pick = async (name: string, row: string) => {
    await field(name).click();
    await shown(page).locator('record-row', { hasText: row }).first().click();
    await expect(field(name)).toContainText(row);
  };
  await pick('Device', 'Boiler 1');
  await field('Alarm').click();
  await expect(shown(page).getByRole('button', { name: 'Associated devices', pressed: true })).toBeVisible();
  // The pattern accepts "Boiler 1" but not "Boiler 12". With the device chosen before, the picker
  // for alarms may list no other machine's.
  const others = shown(page).locator('record-row', { hasNotText: /Boiler 1(?!\d)/ });
  await expect(others).toHaveCount(0);
  await back(page).click();
  await pick('Alarm', 'Low water level');
  await pick('事件', 'Pump started');

  await action(page, 'More').click();
  // This action is kept behind More, and it sends the new ticket as Submit would.
  await page.locator('ion-modal .more').getByText('Close').click();
  await expect(toast(page)).toContainText('Successfully Created');
  const { code, id } = sandbox.world.tickets.all[0];

  await page.goto(`/#/main/work-center/work-order/work-order-done-detail?workId=${id}&templateName=Back`);
  await expect(shown(page).locator('ion-title')).toContainText(code);
  const values = shown(page).locator('dd');
  // The list pins the number and the order of the fields as well as their text. The empty entry is
  // the photo, which has no words.
  await expect(values).toHaveText([
    '08:30:00',
    '[urgent]\n再试一次',
    '123.46',
    '2027-07-10',
    began,
    shift,
    'Critical: the machine stands still',
    'Pump,密封圈',
    '',
    'Read & me.TXT',
    /Name: Boiler 1.*Box Number: OST0007001/,
    /Alarm: Low water level/,
    /Event: Pump started/,
  ]);
  // Within this test, tab is the browser window in which the file opens, and hides the imported
  // helper of that name.
  const [tab] = await Promise.all([page.waitForEvent('popup'), values.getByText('Read & me').click()]);
  await expect(tab.locator('body')).toHaveText('12.5 bar 压力');
  await values.getByRole('button').first().click();
  // The picture is loaded after its element appears, and until then its natural width is 0.
  await expect
    .poll(() =>
      shown(page)
        .locator('img')
        .evaluate((image: HTMLImageElement) => image.naturalWidth),
    )
    .toBe(120);
});

test('a form beneath a picker outlasts the end of the session, and its photo goes along', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openTemplate(page, 'Quarterly inspection');
  const field = (name: string) => shown(page).getByLabel(name, { exact: true });
  await shown(page).getByLabel('Fault').fill('The feed pump is loud');
  await field('Severity').click();
  await page.getByRole('radio', { name: 'Critical' }).check();
  await page.locator('ion-modal').getByText('Ok').click();
  await shown(page).getByRole('button', { name: 'Photos of the gauges' }).click();
  const [album] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('Choose from albums').click()]);
  await album.setFiles(photo);
  await expect(shown(page).locator('.picture')).toBeVisible();
  // The upload has to be finished before the session ends, so that it is the finished photo that
  // goes along.
  await expect(shown(page).locator('progress')).toHaveCount(0);
  await field('Device').click();
  await shown(page).locator('record-row', { hasText: 'Boiler 1' }).first().click();
  await expect(field('Device')).toContainText('Boiler 1');
  const code = await shown(page).locator('ion-title small').innerText();

  // Ends the user's sign-in on the server alone. The app notices when the next picker asks for its
  // records, and the login comes up over the form.
  sandbox.signIns.end(sandbox.world.users.byName('demo')!);
  await field('Alarm').click();
  const login = page.locator('page-login');
  await login.getByPlaceholder('Username').fill('demo');
  await login.getByPlaceholder('Password').fill(password);
  await login.getByRole('button', { name: 'Login' }).click();
  // After the new sign-in the form is opened from the start. Its text, choices, photo and code all
  // have to come from what the app has kept.
  await openTemplate(page, 'Quarterly inspection');
  await expect(shown(page).getByLabel('Fault')).toHaveValue('The feed pump is loud');
  await expect(field('Severity')).toContainText('Critical');
  await expect(field('Device')).toContainText('Boiler 1');
  await expect(shown(page).locator('ion-title small')).toHaveText(code);
  await expect
    .poll(() =>
      shown(page)
        .locator('.picture')
        .evaluate((image: HTMLImageElement) => image.naturalWidth),
    )
    .toBe(120);
  await action(page, 'Submit').click();
  await expect(toast(page)).toContainText('Successfully Created');
  // The photos are stored as a JSON list in a string, and there must be one: neither lost nor
  // doubled by the interruption.
  expect(JSON.parse(String(sandbox.world.tickets.all[0].steps[0].values['photos']))).toHaveLength(1);
});

test('a step waits for what is still on its way, and an upload that fails can be tried again', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  sandbox.faults.add({ path: 'dictionary/batchGetItems', status: 500, times: 2 });
  // The choices are refused first and then held back, so the form stands without them until
  // tellChoices() is called.
  const tellChoices = sandbox.faults.hold({ path: 'dictionary/batchGetItems', times: 2 });
  await openTemplate(page, 'Quarterly inspection');
  await shown(page).getByLabel('Fault').fill('Loud');
  await expect(shown(page).getByLabel('Severity')).toHaveText('Please select');
  // The fault is filled in, so what keeps the button disabled is the choices still being awaited.
  await expect(action(page, 'Submit')).toBeDisabled();
  tellChoices();
  await expect(action(page, 'Submit')).toBeEnabled();
  await expect(shown(page).getByLabel('Severity')).toContainText('Minor');
  // The next upload is held and will be refused when refuse() is called, which leaves time to look
  // at the button in between.
  const refuse = sandbox.faults.hold({ path: 'ticket/file', status: 500, message: 'The disk is full' });
  const choose = async (name: string) => {
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), shown(page).getByRole('button', { name: 'Papers' }).click()]);
    await chooser.setFiles({ name, mimeType: 'text/plain', buffer: Buffer.from('12.5 bar') });
  };
  // The app turns this ending down by itself. The word about it comes although uploads are held,
  // so no request was needed.
  await choose('notes.exe');
  await expect(toast(page)).toContainText('File Format Error');
  await choose('notes.txt');
  await expect(action(page, 'Submit')).toBeDisabled();
  refuse();
  await expect(shown(page).getByText('Upload Failed')).toBeVisible();
  // A failed upload keeps the step back as well, or it would be sent without a file that the user
  // believes to be in it.
  await expect(action(page, 'Submit')).toBeDisabled();
  // Pressing the failed file tells the reason and offers another try, which is no longer held and
  // succeeds.
  await shown(page).getByRole('button', { name: 'notes.txt' }).click();
  await expect(page.locator('ion-action-sheet')).toContainText('The disk is full');
  await page.getByText('Try again').click();
  await expect(shown(page).getByText('Upload Failed')).toHaveCount(0);
  await expect(action(page, 'Submit')).toBeEnabled();

  await shown(page).getByRole('button', { name: 'Photos of the gauges' }).click();
  const [album] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('Choose from albums').click()]);
  // The chooser is open and nothing has been picked yet, but the step already waits for the photo.
  await expect(action(page, 'Submit')).toBeDisabled();
  await album.setFiles(photo);
  await expect(shown(page).getByRole('button', { name: /png$/ })).toBeVisible();
  await expect(action(page, 'Submit')).toBeEnabled();

  await shown(page).getByRole('button', { name: 'Photos of the gauges', exact: true }).click();
  const [again] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('Choose from albums').click()]);
  // Name and type are those of a picture and the content is not, so the check has to look into the
  // file itself.
  await again.setFiles({ ...photo, buffer: Buffer.from('damaged') });
  await expect(toast(page)).toContainText('Image Format Error');
  // The damaged picture leaves nothing behind: the first photo is still the only one and the step
  // can be sent.
  await expect(shown(page).getByRole('button', { name: /png$/ })).toHaveCount(1);
  await expect(action(page, 'Submit')).toBeEnabled();
});

test('a form gets its choices also where live data never comes through', async ({ app, page, platform: { sandbox } }) => {
  await page.clock.install();
  // The live connection is refused from the beginning, so it can't be what prompts the app to ask
  // for the choices again.
  sandbox.hub.disturb({ refuse: true });
  await (await app.signedIn()).start();
  sandbox.faults.add({ path: 'dictionary/batchGetItems', cut: true });
  await openTemplate(page, 'Quarterly inspection');
  await shown(page).getByLabel('Fault').fill('Loud');
  await expect.poll(() => sandbox.journal.requests('dictionary/batchGetItems').length).toBe(2);
  await expect(action(page, 'Submit')).toBeDisabled();
  // With no live connection to help, the passing of time has to bring the next attempt, and with
  // it the choices.
  await page.clock.runFor(10_000);
  await expect(action(page, 'Submit')).toBeEnabled();
});

test('on a phone, a file opens in the app made for it, and its copy goes when the page is left', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  // Has to surround the page before the app starts, since the clean-up that the app does at its
  // start is among the calls checked below.
  const phone = await Phone.around(page);
  // The app itself has no picture for its kind.
  const [{ values }] = sandbox.world.tickets.all[0].steps;
  // The papers are one JSON string, so the name is exchanged within it, with its quotation marks,
  // so that no other text is hit.
  values.papers = String(values.papers).replace('"Readings 读数.txt"', '"Readings 读数.csv"');
  const names = async (facility: string) => (await phone.calls(facility)).map(({ operation }) => operation);
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await shown(page).locator('ticket-row', { hasText: 'GD202600001' }).click();
  const file = shown(page).getByRole('button', { name: 'Readings' });
  // Two taps in a row may open the file once only. The single call to the viewer in the list shows
  // it.
  await file.dblclick();
  await expect.poll(() => phone.calls('FileViewer')).toMatchObject([{ options: { path: 'file:///copy' } }]);
  const data = Buffer.from('Pressure 12.5 bar\nTemperature 151 °C\n').toString('base64');
  // The app's start has swept out what an earlier run may have left.
  const swept = { operation: 'rmdir', options: { path: 'pdf', directory: 'EXTERNAL', recursive: true } };
  const written = { options: { path: 'pdf/Readings 读数.csv', directory: 'EXTERNAL', data } };
  // The lists have to be equally long, so there were exactly two calls: the clean-up at the start
  // and then one copy written.
  expect(await phone.calls('Filesystem')).toMatchObject([swept, written]);

  // The second time the page is left while the file is still on its way.
  const answer = sandbox.faults.hold({ path: 'ticket/file' });
  await file.click();
  await back(page).click();
  await expect(page.locator('work-order-issue-detail')).toHaveCount(0);
  answer();
  await page.waitForTimeout(500);
  // Leaving deletes the first copy. The file that arrives late is not written any more, or a
  // second writeFile would stand here, and nothing would remove that copy.
  expect(await names('Filesystem')).toEqual(['rmdir', 'writeFile', 'deleteFile']);
  expect(await names('FileViewer')).toHaveLength(1);
});

test('a number is read as people write it, Enter passes over no date, and what is wrong with it is in sight', async ({ app, page }) => {
  // A low screen, about what a keyboard leaves free, so that a message can easily end up behind
  // the buttons at the bottom.
  await page.setViewportSize({ width: 360, height: 340 });
  await (await app.signedIn()).start();
  await openTemplate(page, 'Quarterly inspection');
  const pressure = shown(page).getByLabel('压力 (bar)', { exact: true });
  // A single comma is read as the decimal sign, so "1,5" becomes 1.50.
  await pressure.pressSequentially('1,5');
  await page.keyboard.press('Enter');
  await expect(pressure).toHaveValue('1.50');
  // The next field is a date.
  await expect(shown(page).locator('input:focus, textarea:focus')).toHaveCount(0);
  // What can't be told for sure stays, and nothing is sent.
  await pressure.fill('1,,5');
  await pressure.blur();
  await expect(page.getByText('Please enter a number')).toBeVisible();
  await expect(pressure).toHaveValue('1,,5');
  await pressure.fill('999');
  await pressure.blur();
  const words = page.getByText('Maximum Value 250');
  // The form is scrolled to its top and then just far enough to show the field. The field thus
  // comes to stand as low as it can, where the message beneath it is most easily covered.
  await pressure.evaluate(field => {
    field.closest('form')!.scrollIntoView();
    field.scrollIntoView({ block: 'nearest' });
  });
  await expect(words).toBeInViewport();
  const buttons = (await shown(page).getByRole('button', { name: 'Submit' }).boundingBox())!;
  const { y, height } = (await words.boundingBox())!;
  // The lower edge of the message has to lie above the upper edge of the button.
  expect(y + height).toBeLessThan(buttons.y);
});

test('who was ticked and has gone since counts no more', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openTemplate(page, 'Quarterly inspection');
  await shown(page).getByLabel('Fault').fill('The feed pump leaks');
  await action(page, 'Repair').click();
  await shown(page).locator('.row button', { hasText: 'Service' }).click();
  await shown(page).getByRole('checkbox', { name: 'Priya Nair' }).check();
  const yes = shown(page).getByRole('button', { name: 'Yes' });
  await expect(yes).toBeEnabled();
  const { all } = sandbox.world.people;
  // Takes the person out of the sandbox's own list after the tick has been set, so the app still
  // counts somebody whom the next answer no longer contains.
  all.splice(
    all.findIndex(({ name }) => name === 'Priya Nair'),
    1,
  );
  // The pull to refresh is told by its event instead of being drawn. The event brings a complete()
  // of its own that does nothing, because there is no gesture to finish.
  await shown(page)
    .locator('ion-refresher')
    .evaluate(list => list.dispatchEvent(new CustomEvent('ionRefresh', { detail: { complete: () => undefined } })));
  // The person who has gone was the only one ticked, so nobody is left and there is nothing to
  // confirm.
  await expect(yes).toBeDisabled();
});

test('a ticket that is done waits nowhere, even when nothing can be had anew', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await tab(page, 'Work center').click();
  await page.getByRole('button', { name: /Jonas Reed创建的设备点检/ }).click();
  await expect(action(page, 'Done 完成')).toBeVisible();
  // Set after the list and the badge have loaded. From here on the server gives no count, so the
  // 29 below can only be the app's own: the 30 it knew less the one just done.
  sandbox.faults.add({ path: 'my/tickets', times: 9, status: 500 });
  await action(page, 'Done 完成').click();
  await expect(toast(page)).toContainText('Successfully Processed');
  await expect(page.getByRole('heading', { name: 'To-do list' })).toHaveText('To-do list 29');
  await expect(page.getByRole('button', { name: /Jonas Reed创建的设备点检/ })).toHaveCount(0);
  await expect(tab(page, 'To-do list').locator('ion-badge')).toHaveText('29');
});

test('a step that may have been taken is offered again only once that is known', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await tab(page, 'To-do list').click();
  await shown(page).locator('ticket-row', { hasText: 'GD202600007' }).click();
  const { id, steps } = sandbox.world.tickets.all.find(({ code }) => code === 'GD202600007')!;
  await expect(action(page, 'Done 完成')).toBeEnabled();
  // The step is carried out and its answer is lost. As the ticket can't be loaded either, the app
  // doesn't know which of the two happened.
  sandbox.faults.add({ path: steps[1].id, cut: true });
  sandbox.faults.add({ path: `ticket/${id}`, status: 500, message: 'Out of order' });
  await action(page, 'Done 完成').click();
  await expect(toast(page)).toContainText('It may have been carried out all the same');
  // Disabled and not gone: sending again could do the step twice, and removing the button would
  // claim that it was done.
  await expect(action(page, 'Done 完成')).toBeDisabled();
  await page.getByRole('button', { name: 'Try again' }).click();
  // Once the ticket can be loaded it shows that the step was taken, and the button disappears.
  await expect(action(page, 'Done 完成')).toHaveCount(0);
});

test('a ticket with nothing to show says so, whether it is read or worked on', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  for (const kind of ['done', 'issue']) {
    // Its only step is null, so there is a code for the title but nothing to show below. The
    // answer is set anew for each of the two pages.
    sandbox.faults.add({ path: 'app/ticket/7', body: { code: 'GD7', steps: [null] } });
    await open(page, `/main/work-center/work-order/work-order-${kind}-detail?workId=7`);
    await expect(shown(page)).toContainText(/GD7\s*No Data/);
  }
});

test('a long title gives way to the words in its bar', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await openTemplate(page, 'Commissioning');
  await shown(page).getByLabel('Which machine').fill('Boiler 3, North Hall');
  sandbox.faults.add({ path: 'app/ticket', status: 500, message: 'Out of paper' });
  // The refusal keeps the form open, so its bar can be measured with a long title in it.
  await action(page, 'Submit').click();
  const cancel = shown(page).getByRole('button', { name: 'Cancel' });
  await expect(cancel).toBeVisible();
  const [word, title] = await Promise.all([cancel, shown(page).locator('ion-title')].map(element => element.boundingBox()));
  // The title may begin only where the button ends. A smaller x would mean that the two overlap.
  expect(title!.x).toBeGreaterThanOrEqual(word!.x + word!.width);
});
