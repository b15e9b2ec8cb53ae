/*
 * Plays faults, repairs and work orders through the app against the sandbox, from the report with
 * its photos to the dispatch, the work and the closing. A test opens a page by its address or
 * through a list, acts as a user does, and compares the page with the sandbox's repairs, of which
 * the newest is read at index 0. Holding an answer returns a function that lets it go, so leaving,
 * returning or pressing again can be placed exactly while a request is under way. Other faults
 * make requests fail or lose their answers, to see what the forms keep, what they tell and whether
 * anything is filed twice.
 */
import type { Page, Route } from '@playwright/test';
import { RepairState, WorkOrderState } from '../../sandbox/data/repairs';
import { whileStill } from '../still';
import { appOn, expect, test } from './app';
import { addPhoto, keepOnScreen, open, openAlbum, photo, tab } from './pages';
import { Phone } from './phone';
import { passTime } from './troubles';

/**
 * Ionic keeps pages that lie beneath in the document, so a button of the same name can be there
 * more than once. The last one is taken as that of the page on top.
 */
const submit = (page: Page) => page.getByRole('button', { name: 'Submit' }).last();
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
const pictures = (page: Page) => page.locator('picture-uploader img');

/**
 * The summary of the device is awaited before typing, so the words go into a form that already
 * belongs to Boiler 1.
 */
async function describe(page: Page) {
  await open(page, '/main/work-center/repair?deviceId=1');
  await expect(page.locator('device-summary')).toContainText('Boiler 1');
  await page.getByLabel('Fault Description').fill('Steam leaks at the flange');
}

test('a fault goes its way: reported, dispatched, received and completed, by two people', async ({ app, page, browser, platform }) => {
  const { repairs } = platform.sandbox.world;
  await (await app.signedIn()).start();
  await describe(page);
  await addPhoto(page);
  await expect(page.getByText('Upload Successfully')).toBeVisible();
  await submit(page).click();
  await expect(page.getByText('Repairt successfully')).toBeVisible();
  await expect(page.locator('repair-page')).toHaveCount(0);
  // An array in toMatchObject must agree in length, so [{}] stands for exactly one picture,
  // whatever it holds. The contact's name was never typed here; the form has filled it in.
  expect(repairs.all[0]).toMatchObject({ description: 'Steam leaks at the flange', contactName: 'Wei Lin', pictures: [{}] });

  await open(page, '/main/work-center/repair/my-repair');
  await page.locator('work-row').first().click();
  await expect(page.locator('repair-info')).toContainText('Steam leaks at the flange');
  await page.getByRole('button', { name: 'Assign workOrder' }).click();
  await page.getByLabel('Repair person').click();
  await page.getByPlaceholder('Input search criteria').fill('mara');
  await page.keyboard.press('Enter');
  // The search has to have narrowed the list to one before a name is clicked.
  await expect(page.locator('assigner-picker [role=button]')).toHaveCount(1);
  await page.getByText('Mara Holt').click();
  await expect(page.getByLabel('Repair person')).toHaveText('Mara Holt');
  await submit(page).click();
  await expect(page.getByText('Dispatch workOrder success!')).toBeVisible();
  // Back on the repair, nothing is left to do.
  await expect(page.locator('repair-assign-workorder')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Assign workOrder' })).toHaveCount(0);

  // A page made by the browser itself has a context of its own, so the second user can be signed
  // in beside the first. It has to be closed by hand at the end.
  const hers = await browser.newPage();
  await (await (await appOn(hers, platform)).signedIn('viewer')).start();
  await open(hers, '/main/work-center/work-order');
  await hers.locator('work-row').first().click();
  // The second tap isn't meant for the button that takes its place.
  const [receive, complete] = ['Receive', 'Complete'].map(name => hers.getByRole('button', { name, exact: true }));
  // A trial click waits until the button can be pressed and does not move, but doesn't press it.
  // Only then is its place worth measuring.
  await receive.click({ trial: true });
  const { x, y } = (await receive.boundingBox())!;
  await whileStill(hers, async () => {
    await receive.click();
    await expect(complete).toBeVisible();
    // A click at bare coordinates hits whatever lies there now. A click on the locator would wait
    // for the button "Receive", which has gone.
    await hers.mouse.click(x + 20, y + 20);
  });
  await complete.click();
  // Sent without a fault type on purpose: the form has to refuse and stay open to be filled in.
  await submit(hers).click();
  await expect(hers.getByText("Fault type can't be empty")).toBeVisible();
  await hers.getByLabel('Fault type').click();
  await hers.getByText('Mechanical 机械').click();
  await hers.getByRole('button', { name: 'Ok' }).click();
  await hers.getByLabel('Process and results').fill('New gasket');
  await submit(hers).click();
  await hers.locator('ion-item', { hasText: 'Maintaince Report' }).click();
  await expect(hers.locator('report-info')).toContainText('New gasket');
  // From the report to the work order, and from there past the form to the list.
  await hers.getByRole('button', { name: 'Back' }).last().click();
  await expect(hers.locator('report-info')).toHaveCount(0);
  await hers.getByRole('button', { name: 'Back' }).last().click();
  await expect(hers.locator('work-order-list')).toBeVisible();
  expect(repairs.all[0].state).toBe(RepairState.Completed);

  // The first user's page has stayed on the repair all along, so this also shows that it learns
  // what the other one has done. The entries are matched in this order.
  await page.getByRole('tab', { name: 'Progress' }).click();
  await expect(page.locator('progress-timeline li')).toContainText([
    /Wei Lin/,
    /Dispatch.*Wei Lin/,
    /Receive.*Mara Holt/,
    /Complete.*Mara Holt/,
  ]);
  await hers.close();
});

test('a repair waits for its pictures, and is filed once however often it is sent', async ({ app, page, platform: { sandbox } }) => {
  const { all } = sandbox.world.repairs;
  const before = all.length;
  await (await app.signedIn()).start();
  await describe(page);
  // Picture and repair are held separately: the repair may go out only after its picture has
  // arrived, and the presses in between fall into both waits.
  const takePicture = sandbox.faults.hold({ path: 'Repair/UploadTempFile' });
  const takeRepair = sandbox.faults.hold({ path: 'Repair/CreateRepair' });
  const album = await openAlbum(page);
  // Pressed while the album is still open, before any picture has been handed over. The form has
  // to remember the order and wait for what comes.
  await submit(page).click();
  // Phones hand a picture over some time after they have brought the app back.
  await album.setFiles(photo);
  await expect(page.locator('picture-uploader progress')).toBeVisible();
  // What would be typed now could not go with it.
  await expect(page.locator('repair-page app-text-area')).toHaveAttribute('inert');
  await page.getByRole('button', { name: 'Upload Images' }).click();
  await expect(page.getByText('Submitting')).toBeVisible();
  for (let press = 0; press < 2; press++) await submit(page).click();
  takePicture();
  await expect(page.getByText('Upload Successfully')).toBeVisible();
  await expect(page.locator('picture-uploader')).toHaveAttribute('inert');
  // The fourth press on "Submit", now with the picture uploaded and the repair itself on its way.
  // All four together must add one repair.
  await submit(page).click();
  takeRepair();
  await expect(page.getByText('Repairt successfully')).toBeVisible();
  expect(all.length).toBe(before + 1);
  expect(all[0].pictures).toHaveLength(1);
});

test('nothing is lost when a picture or the repair itself cannot be sent', async ({ app, page, platform: { sandbox } }) => {
  const { all } = sandbox.world.repairs;
  const before = all.length;
  await (await app.signedIn()).start();
  await describe(page);
  // The first failure meets the upload itself and the second the new try that "Submit" makes, so
  // no repair is filed without its picture. The body is HTML, as a server in between might send
  // it, and not the usual answer.
  sandbox.faults.add({ path: 'Repair/UploadTempFile', times: 2, body: '<html>Too large</html>', status: 413 });
  await addPhoto(page);
  await expect(page.locator('picture-uploader').getByText('Upload Failed')).toBeVisible();
  await submit(page).click();
  await expect(page.locator('picture-uploader').getByText('Upload Failed')).toBeVisible();
  expect(all.length).toBe(before);

  sandbox.faults.add({ path: 'Repair/CreateRepair', status: 500, message: 'Out of order' });
  // The upload's faults are used up, so the picture goes through this time and only the repair is
  // refused. The next press has to send the repair with that one picture and not with a second
  // copy.
  await submit(page).click();
  await expect(page.getByText('Repair failed Out of order')).toBeVisible();
  await expect(page.getByLabel('Fault Description')).toHaveValue('Steam leaks at the flange');
  await submit(page).click();
  await expect(page.getByText('Repairt successfully')).toBeVisible();
  expect(all[0].pictures).toHaveLength(1);
});

test('a photo that had no line is sent by itself once it is back', async ({ app, page, platform: { sandbox } }) => {
  await page.clock.install();
  await (await app.signedIn()).start();
  await describe(page);
  sandbox.faults.add({ path: 'Repair/UploadTempFile', cut: true, times: 3 });
  await addPhoto(page);
  // Three requests are expected without any press, so the upload tries again by itself. They use
  // up all three cuts, and the next try finds the line up.
  await passTime(page, async () => expect(sandbox.journal.requests('Repair/UploadTempFile')).toHaveLength(3));
  await expect(page.locator('picture-uploader').getByText('Upload Failed')).toBeVisible();
  // Only the event is sent; nobody presses anything after it, so the upload must start again from
  // this alone.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(page.getByText('Upload Successfully')).toBeVisible();
  await expect(page.locator('picture-uploader').getByText('Upload Failed')).toHaveCount(0);
});

test('who leaves a repair that is being sent is told what became of it', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await describe(page);
  const answer = sandbox.faults.hold({ path: 'Repair/CreateRepair' });
  await submit(page).click();
  await back(page).click();
  // Another page is opened before the answer is let go. The late success must be told there and
  // must not lead the user away from it.
  await page.locator('device-row').first().click();
  answer();
  await expect(page.getByText('Repairt successfully')).toBeVisible();
  await expect(page.locator('page-device-detail')).toBeVisible();
});

// filed is the number of repairs that should be added, and the later checks are reckoned from it:
// with 1 the form comes back empty, with 0 it comes back with its words and its photo.
for (const { fault, told, filed } of [
  { fault: {}, told: 'Repairt successfully', filed: 1 },
  { fault: { status: 500, message: 'Disk full' }, told: 'Repair: Not sent Disk full', filed: 0 },
]) {
  test(`a repair that is left while its photo is on its way ends with "${told}"`, async ({ app, page, platform: { sandbox } }) => {
    const { all } = sandbox.world.repairs;
    const before = all.length;
    await (await app.signedIn()).start();
    await describe(page);
    const answer = sandbox.faults.hold({ path: 'Repair/UploadTempFile', ...fault });
    await addPhoto(page);
    await submit(page).click();
    await back(page).click();
    await expect(page.locator('repair-page')).toHaveCount(0);
    answer();
    await expect(page.getByText(told)).toBeVisible();
    // The photo doesn't tell of itself what the form does.
    await page.waitForTimeout(300);
    // count() doesn't wait, hence the pause before it, in which a second message could show up.
    // When the photo fails, 1 - 0 allows one message with "Disk full"; when all goes well, 1 - 1
    // allows none.
    expect(await page.getByText('Disk full').count()).toBe(1 - filed);
    expect(all).toHaveLength(before + filed);
    if (filed) expect(all[0].pictures).toHaveLength(1);
    await open(page, '/main/work-center/repair?deviceId=1');
    await expect(page.getByLabel('Fault Description')).toHaveValue(filed ? '' : 'Steam leaks at the flange');
    await expect(pictures(page)).toHaveCount(filed ? 0 : 1);
  });
}

test('a repair that was sent and not taken comes back with its photo until it is given up, and never once it is taken', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const { all } = sandbox.world.repairs;
  const before = all.length;
  await (await app.signedIn()).start();
  await describe(page);
  await addPhoto(page);
  const description = page.getByLabel('Fault Description');
  // The first round is refused and the second taken. Both reopen the form while the answer is
  // held, and find it filled in but locked; only the answer decides whether the words stay for
  // another try or are cleared.
  for (const [fault, told] of [
    [{ status: 500, message: 'Disk full' }, 'Disk full'],
    [{}, 'Repairt successfully'],
  ] as const) {
    const answer = sandbox.faults.hold({ path: 'Repair/CreateRepair', ...fault });
    await submit(page).click();
    await back(page).click();
    await expect(page.locator('repair-page')).toHaveCount(0);
    await open(page, '/main/work-center/repair?deviceId=1');
    await expect(description).toHaveValue('Steam leaks at the flange');
    await expect(page.locator('repair-page app-text-area')).toHaveAttribute('inert');
    answer();
    await expect(page.getByText(told)).toBeVisible();
    await expect(page.locator('repair-page app-text-area')).not.toHaveAttribute('inert');
    await expect(description).toHaveValue(fault.status ? 'Steam leaks at the flange' : '');
    await expect(pictures(page)).toHaveCount(fault.status ? 1 : 0);
  }
  expect(all).toHaveLength(before + 1);

  await description.fill('Belt slips');
  sandbox.faults.add({ path: 'Repair/CreateRepair', status: 500, message: 'Out of order' });
  await submit(page).click();
  await expect(page.getByText('Out of order')).toBeVisible();
  // Going back counts as an interruption and keeps the words, while "Cancel" gives the repair up.
  // The second round relies on the first having brought "Belt slips" back.
  for (const [leave, left] of [
    [() => page.goBack(), 'Belt slips'],
    [() => page.getByRole('button', { name: 'Cancel' }).click(), ''],
  ] as const) {
    await leave();
    await expect(page.locator('repair-page')).toHaveCount(0);
    await open(page, '/main/work-center/repair?deviceId=1');
    await expect(description).toHaveValue(left);
  }
});

test('who comes back to a repair without an answer hears that it may be there already', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await describe(page);
  for (let count = 1; count <= 2; count++) {
    await addPhoto(page);
    // With no progress bar left the photo has been uploaded, so each one is finished before the
    // next is added.
    await expect(page.locator('picture-uploader progress')).toHaveCount(0);
    await expect(pictures(page)).toHaveCount(count);
  }
  const takeOut = async () => {
    await pictures(page).last().click();
    await page.getByRole('button', { name: 'Delete' }).click();
  };
  // Taken out before anything was sent, so the uploaded picture can be deleted from the server as
  // well. This is the one delete request that the last line counts.
  await takeOut();
  await expect(pictures(page)).toHaveCount(1);
  sandbox.faults.add({ path: 'Repair/CreateRepair', cut: true });
  await submit(page).click();
  const told = page.locator('ion-toast').getByText('It may have been carried out all the same');
  await expect(told).toBeVisible();
  // The message has to be gone first, or the check after the return could be met by the old one.
  await expect(told).toHaveCount(0);
  await page.goBack();
  await expect(page.locator('repair-page')).toHaveCount(0);
  await open(page, '/main/work-center/repair?deviceId=1');
  await expect(told).toBeVisible();
  await expect(page.getByLabel('Fault Description')).toHaveValue('Steam leaks at the flange');

  // What is taken out now may belong to the repair that is there.
  await takeOut();
  await expect(pictures(page)).toHaveCount(0);
  // Two pictures were taken out but only one was deleted on the server, since the second may be
  // part of a repair whose answer was lost.
  expect(sandbox.journal.requests('Repair/DeleteTempImage')).toHaveLength(1);
});

test('a repair whose dispatch arrives after the form was left is not offered to be dispatched again', async ({ app, page }) => {
  const held: Route[] = [];
  await page.route('**/AssignWorkOrder', route => void held.push(route));
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  await page.getByRole('button', { name: 'Assign workOrder' }).click();
  await page.getByLabel('Repair person').click();
  await page.getByText('Mara Holt').click();
  await submit(page).click();
  await back(page).click();
  // The order is still held, so the repair must go on offering the dispatch. Only when the request
  // is sent on and succeeds may the button go.
  await expect(page.getByRole('button', { name: 'Assign workOrder' })).toBeVisible();
  await held[0].continue();
  await expect(page.getByText('Dispatch workOrder success!')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Assign workOrder' })).toHaveCount(0);
});

test('five pictures are the most, and one can be taken out again', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await describe(page);
  // One that is still on its way counts as well.
  for (let count = 0; count < 5; count++) {
    // The photos at counts 0 to 3 are uploaded, while the fifth is held and never let go. The
    // attempt to add a sixth must be refused all the same.
    if (count === 4) sandbox.faults.hold({ path: 'Repair/UploadTempFile' });
    await addPhoto(page);
    await expect(pictures(page)).toHaveCount(count + 1);
  }
  await page.getByRole('button', { name: 'Upload Images' }).click();
  await expect(page.getByText('Up to 5 images can be uploaded')).toBeVisible();
  await pictures(page).first().click();
  // An image element has a natural width only once its data has been loaded and decoded, so this
  // proves more than the element being there.
  await expect.poll(() => page.locator('show-image img').evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await page.getByRole('button', { name: 'Delete' }).click();
  await expect(pictures(page)).toHaveCount(4);
  // The phone has them already.
  expect(sandbox.journal.requests('Repair/GetImage')).toHaveLength(0);
});

test('what the user has typed stays when his contact comes late', async ({ app, page, platform: { sandbox } }) => {
  const answer = sandbox.faults.hold({ path: 'Repair/GetRepairContact' });
  await (await app.signedIn()).start();
  await describe(page);
  await page.getByLabel('Contact', { exact: true }).fill('Night crew');
  answer();
  // The phone number was not typed, so its appearance shows that the answer has arrived. Only then
  // does the untouched name mean that it was spared.
  await expect(page.getByLabel('Phone number')).toHaveValue('13800000001');
  await expect(page.getByLabel('Contact', { exact: true })).toHaveValue('Night crew');
});

test('the back key leads from each page to the one that opened it', async ({ app, page }) => {
  const phone = await Phone.around(page);
  // Stands for the phone's own back key and hides the helper of the same name above, which presses
  // the button on the page.
  const back = () => phone.tell('App', 'backButton');
  await (await app.signedIn()).start();
  await tab(page, 'Notification Center').click();
  await page.getByText('请处理：一号锅炉给水泵异响').first().click();
  await page.getByRole('button', { name: 'Assign workOrder' }).click();
  await page.getByLabel('Customer', { exact: true }).fill('Hall 3');
  // The picker has no address of its own.
  await page.getByLabel('Repair person').click();
  await expect(page.locator('assigner-picker')).toContainText('Mara Holt');
  // The first press may close only the picker. The form beneath has to stay, with what was typed
  // into it.
  await back();
  await expect(page.locator('assigner-picker')).toHaveCount(0);
  await expect(page.getByLabel('Customer', { exact: true })).toHaveValue('Hall 3');
  await back();
  await expect(page.locator('repair-assign-workorder')).toHaveCount(0);
  await expect(page.locator('repair-info')).toBeVisible();
  await back();
  await expect(page.locator('notification-center')).toBeVisible();
  await expect(page.locator('repair-detail')).toHaveCount(0);
});

test('a maintenance is completed by its check list, and the way back does not lead to it again', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/work-order');
  await page.getByRole('button', { name: 'Processing' }).first().click();
  await page.getByText('Quarterly maintenance').click();
  await page.getByRole('button', { name: 'Complete', exact: true }).click();
  await page.getByLabel('Oil change if necessary').check();
  const memo = page.getByPlaceholder('Please enter note message');
  // Chinese fonts have higher lines than others.
  await page.addStyleTag({ content: 'body { line-height: 2 }' });
  await memo.fill('20 litres of the same oil as the last time, and a new filter for it');
  // The scroll height exceeds the visible height as soon as a line is cut off. Zero means that the
  // field has grown with the text, even with the taller lines set above.
  expect(await memo.evaluate(area => area.scrollHeight - area.clientHeight)).toBe(0);
  await memo.fill('20 litres');
  await submit(page).click();
  await page.getByText('Maintenance report', { exact: true }).last().click();
  await expect(page.locator('maintain-report-info').getByLabel('Oil change if necessary')).toBeChecked();
  await expect(page.locator('maintain-report-info textarea')).toHaveValue('20 litres');
  // Back goes from the report to the work order and from there to the list. If the form were still
  // in the history, the second press would end there.
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.locator('maintain-report-info')).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.locator('work-order-list')).toBeVisible();
});

test('a repair that needs nobody is closed with a remark', async ({ app, page }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByLabel('Remark').fill('Only switched off');
  await submit(page).click();
  await expect(page.getByText('Mark as finished success!')).toBeVisible();
  await expect(page.getByRole('button', { name: /Done|Assign/ })).toHaveCount(0);
  await page.getByRole('tab', { name: 'Progress' }).click();
  // The remark must stand in the last entry of the progress, where the closing belongs.
  await expect(page.locator('progress-timeline li').last()).toContainText('Only switched off');
});

test('a second tap on Done does not close the repair from the form that has come up', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  const done = page.getByRole('button', { name: 'Done' });
  // Measured before the first tap, because the button cannot be asked for its place once the form
  // covers it.
  const { x, y } = (await done.boundingBox())!;
  await done.click();
  await expect(page.getByLabel('Remark')).toBeVisible();
  await page.waitForTimeout(350);
  await page.mouse.click(x + 20, y + 15);
  // The state below is read just once, without waiting, so an order sent by mistake needs this
  // time to reach the sandbox.
  await page.waitForTimeout(500);
  expect(sandbox.world.repairs.all.find(({ id }) => id === 1)!.state).toBe(RepairState.Waiting);
  // A deliberate press must still work, so the form has ignored the stray tap without becoming
  // unusable.
  await submit(page).click();
  await expect(page.getByText('Mark as finished success!')).toBeVisible();
});

test('a picture that is long in coming says so until it is there, and one that fails can be asked for again', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  const small = page.locator('picture-strip img');
  // All four small pictures have to be loaded before answers are held on the next line, so that
  // the hold meets the large picture and not one of them.
  await expect.poll(() => small.evaluateAll(all => all.filter(each => (each as HTMLImageElement).naturalWidth).length)).toBe(4);
  const answer = sandbox.faults.hold({ path: 'Repair/GetImage' });
  await small.first().click();
  const sign = page.locator('show-image .under-way');
  await expect(sign).toBeAttached();
  answer();
  await expect(sign).toHaveCount(0);
  await page.getByRole('button', { name: 'Close' }).click();
  // Fails a single time, so "Try again" gets the picture. The last one is opened here, not the
  // first, which has been loaded already.
  sandbox.faults.add({ path: 'Repair/GetImage', status: 500 });
  await small.last().click();
  const large = page.locator('show-image');
  await large.getByRole('button', { name: 'Try again' }).click();
  await expect.poll(() => large.locator('img').evaluate(image => (image as HTMLImageElement).naturalWidth)).toBeGreaterThan(0);
});

test('who does not manage repairs cannot dispatch or close them', async ({ app, page }) => {
  await (await app.signedIn('viewer')).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  // The text shows that the repair is loaded. Without this wait the buttons could be missing
  // merely because nothing is there yet.
  await expect(page.locator('repair-info')).toContainText('grinding noise');
  await expect(page.locator('repair-detail').getByRole('button', { name: /Done|Assign/ })).toHaveCount(0);
});

test('after an order the actions of the old state stay gone, even when the repair cannot be had anew', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await keepOnScreen(page, 'Toast');
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  await page.getByRole('button', { name: 'Done' }).click();
  // It is asked for again as the page comes back, too.
  sandbox.faults.add({ path: 'Repair/GetRepairDetail', status: 500, message: 'Out of order', times: Infinity });
  await submit(page).click();
  await expect(page.getByText('Mark as finished success!')).toBeVisible();
  await expect(page.locator('repair-mark-as-complete')).toHaveCount(0);
  // The repair can no longer be fetched, yet what was known of it must stay on the page instead of
  // giving way to an error.
  await expect(page.locator('repair-info')).toContainText('grinding noise');
  // Why it can't be had waits until the words about the order have been read.
  await expect(page.getByText('Mark as finished success!')).toBeVisible();
  await page.locator('ion-toast').evaluate((toast: HTMLIonToastElement) => toast.dismiss());
  await expect(page.getByText('Out of order').last()).toBeVisible();
  await expect(page.getByRole('button', { name: /Done|Assign/ })).toHaveCount(0);
});

test('a repair that cannot be had is asked for again where it is missing', async ({ app, page, platform: { sandbox } }) => {
  // Until the page is there and the line up, it is asked for again by itself.
  sandbox.faults.add({ path: 'Repair/GetRepairDetail', status: 500, times: Infinity });
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  const again = page.getByRole('button', { name: 'Try again' });
  // Waits until the button can be pressed, without pressing it, so the page has given up trying by
  // itself. The real press follows only after the faults are cleared.
  await again.click({ trial: true });
  await expect(page.locator('repair-info')).toHaveCount(0);
  sandbox.faults.clear();
  await again.click();
  await expect(page.locator('repair-info')).toContainText('grinding noise');
});

test('pictures that are missing show as such', async ({ app, page }) => {
  // Only requests made for images get the 404. The others fall back to the remaining handlers or
  // the network, so the repair itself still loads.
  await page.route(/Repair\/.*/, route =>
    route.request().resourceType() === 'image' ? route.fulfill({ status: 404, body: '' }) : route.fallback(),
  );
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/repair-detail?repairId=1');
  await expect(page.locator('picture-strip img').first()).toHaveCSS('content', /missing-picture/);
});

test('a list beneath shows at once what an order has changed, even when it cannot be had anew', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/my-repair');
  const row = page.locator('work-row', { hasText: 'Waiting' }).first();
  // The code is noted because the row is found by "Waiting" at first, which no longer fits once
  // the repair is closed.
  const code = (await row.textContent())!.match(/R\d+/)![0];
  await row.click();
  await page.getByRole('button', { name: 'Done' }).click();
  await submit(page).click();
  await expect(page.getByText('Mark as finished success!')).toBeVisible();
  await expect(page.locator('repair-mark-as-complete')).toHaveCount(0);
  // Set after the closing is through, so only the fetch of the list on the way back fails. The row
  // must then show "Completed" from what the app itself knows of the order.
  sandbox.faults.add({ path: 'Repair/GetMyRepairList', status: 500 });
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.locator('work-row', { hasText: code })).toContainText('Completed');
});

test('who has left a work order hears by its name that it could not be received', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn('viewer')).start();
  await open(page, '/main/work-center/work-order');
  await page.getByRole('button', { name: 'Dispatched' }).first().click();
  const row = page.locator('work-row').first();
  const code = (await row.textContent())!.match(/WO\d+/)![0];
  await row.click();
  // Held and failing at once: the refusal is fixed now but comes only after the user has left the
  // work order.
  const answer = sandbox.faults.hold({ path: 'WorkOrder/AcceptedWorkOrder', status: 500, message: 'Withdrawn' });
  await page.getByRole('button', { name: 'Receive' }).click();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.locator('work-order-detail')).toHaveCount(0);
  answer();
  // Elsewhere he could miss it, so it stays until he has closed it, and lies over nothing.
  const words = page.getByRole('alert').filter({ hasText: `${code} Withdrawn` });
  await expect(words).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await tab(page, 'Device Center').click();
  await page.getByText('Boiler 1').click();
  // While this is on the screen the message must step aside. It has not been closed, so it has to
  // be there again after the way back.
  await expect(page.locator('hv-gui')).toBeVisible();
  await expect(words).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).last().click();
  await words.getByRole('button', { name: 'Close' }).click();
  await expect(words).toHaveCount(0);
});

test('a report that is left while it is sent holds its work order, and is told by its name', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/work-order');
  await page.getByText('Replace the burner nozzle').click();
  const complete = page.getByRole('button', { name: 'Complete', exact: true });
  // In the first round the report fails, which must make "Complete" available again, since the
  // second round begins by pressing it. In the second round the report is taken, and the button is
  // gone for good.
  for (const [fault, told] of [
    [{ status: 500, message: 'Disk full' }, /WO\d+\s+Failed\s+Disk full/],
    [{}, /WO\d+\s+Completed/],
  ] as const) {
    await complete.click();
    await page.getByLabel('Fault type').click();
    await page.locator('ion-modal').getByText('Mechanical 机械').click();
    await page.getByRole('button', { name: 'Ok' }).click();
    const answer = sandbox.faults.hold({ path: 'WorkOrder/CompletedWorkOrder', ...fault });
    await submit(page).click();
    await page.getByRole('button', { name: 'Back' }).last().click();
    await expect(page.locator('create-report-page')).toHaveCount(0);
    // Carried out, it says so before the order's own answer comes.
    await expect(page.getByRole('button', { name: /^Completed?$/ })).toBeDisabled();
    answer();
    await expect(page.getByText(told)).toBeVisible();
  }
  await expect(complete).toHaveCount(0);
  // That it had failed at first is no longer so.
  await expect(page.getByText('Disk full')).toHaveCount(0);
});

test('a work order that somebody else has received shows that to whoever is refused', async ({ app, page, platform: { sandbox } }) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/work-order/work-order-detail?workOrderId=5');
  const receive = page.getByRole('button', { name: 'Receive' });
  await expect(receive).toBeVisible();
  // Changed behind the page's back, so the page still offers "Receive". The refusal has to make it
  // load the true state, in which the order can be completed.
  sandbox.world.repairs.workOrderById(5).state = WorkOrderState.Processing;
  await receive.click();
  await expect(page.getByText('Somebody else was quicker')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Complete', exact: true })).toBeVisible();
});

test('a form that a link brings to the next repair begins anew, and the order before does not close it', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  const markOf = (id: number) => `/main/work-center/repair/repair-detail/repair-mark?repairId=${id}`;
  await open(page, markOf(1));
  await page.getByLabel('Remark').fill('Only switched off');
  const answer = sandbox.faults.hold({ path: 'Repair/MarkAsCompleted' });
  await submit(page).click();
  // The same page is given another repair while the order for the first is still held, so the form
  // must not carry over the old remark.
  await open(page, markOf(2));
  await expect(page.getByLabel('Remark')).toHaveValue('');
  answer();
  await expect(page.getByText('Mark as finished success!')).toBeVisible();
  await page.getByLabel('Remark').fill('Another one');
  // The late success of repair 1 must not close the form of repair 2. The address is checked after
  // typing, when the message about the first has already been shown.
  await expect(page).toHaveURL(/repairId=2/);
});

test('of two forms that share a page each can be sent, and what has gone out is not there to be sent again', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  await (await app.signedIn()).start();
  await open(page, '/main/work-center/repair/my-repair');
  // The first waiting repair is number 34, as the last check shows, while number 25 comes by its
  // address. Both forms then use the same page in turn.
  await page.locator('work-row', { hasText: 'Waiting' }).first().click();
  await page.getByRole('button', { name: 'Done' }).click();
  const remark = page.getByLabel('Remark');
  await remark.fill('Only switched off');
  await open(page, '/main/work-center/repair/repair-detail/repair-mark?repairId=25');
  await expect(remark).toHaveValue('');
  await remark.fill('Another one');
  await submit(page).click();
  // Sending the form of 25 leads back to that of 34, whose remark must have been kept in the
  // meantime.
  await expect(remark).toHaveValue('Only switched off');
  // Forward leads to the form of 25 again. Its remark has been sent, so it must be empty and not
  // invite sending twice.
  await page.goForward();
  await expect(remark).toHaveValue('');
  await page.goBack();
  await expect(remark).toHaveValue('Only switched off');
  await submit(page).click();
  await expect(page.locator('repair-mark-as-complete')).toHaveCount(0);
  expect(sandbox.world.repairs.all.filter(({ id, state }) => [25, 34].includes(id) && state === RepairState.Completed)).toHaveLength(2);
});

test('while a repair is being sent the next one can be reported, and each keeps its own words and photos', async ({
  app,
  page,
  platform: { sandbox },
}) => {
  const { all } = sandbox.world.repairs;
  await (await app.signedIn()).start();
  await describe(page);
  await addPhoto(page);
  await expect(page.getByText('Upload Successfully')).toBeVisible();
  const answer = sandbox.faults.hold({ path: 'Repair/CreateRepair', status: 500, message: 'Disk full' });
  await submit(page).click();
  await open(page, '/main/work-center/repair?deviceId=2');
  const description = page.getByLabel('Fault Description');
  await expect(description).toHaveValue('');
  await expect(pictures(page)).toHaveCount(0);
  // Typed key by key into the focused field and not filled in at one stroke, so that the second
  // form holds its own words before the first one's failure arrives.
  await description.click();
  await page.keyboard.type('Belt slips');
  answer();
  await expect(page.getByText('Repair failed Disk full')).toBeVisible();
  // The refused repair has to be found again with its words and its photo, while the one for
  // device 2 waits further on in the history.
  await page.goBack();
  await expect(description).toHaveValue('Steam leaks at the flange');
  await expect(pictures(page)).toHaveCount(1);
  await page.goForward();
  await submit(page).click();
  await expect(page.getByText('Repairt successfully')).toBeVisible();
  // An empty array matches only an empty one, so the photo of the first repair must not have
  // slipped into the second.
  expect(all[0]).toMatchObject({ device: { id: 2 }, description: 'Belt slips', pictures: [] });
});

test('what is missing is told one thing at a time, and nothing is sent', async ({ app, page, platform: { sandbox } }) => {
  await keepOnScreen(page, 'Toast');
  const { all } = sandbox.world.repairs;
  const before = all.length;
  await (await app.signedIn()).start();
  await describe(page);
  const phone = page.getByLabel('Phone number');
  // The number is filled in by an answer that may come late. If it were cleared before that, the
  // answer could fill it again and spoil the case of the empty number.
  await expect(phone).not.toHaveValue('');
  // In the first row both fields are wrong, two blanks counting as no description, yet only the
  // description is complained about. Each row goes one step further, until the number is there but
  // malformed.
  for (const [description, number, told] of [
    ['  ', '', "FaultDescription can't be empty"],
    ['Leaks', '', "Phone number can't be empty"],
    ['Leaks', '138 0000', 'Invalid phone number'],
  ]) {
    await page.getByLabel('Fault Description').fill(description);
    await phone.fill(number);
    await submit(page).click();
    // The array demands exactly one toast with this text, so neither a second complaint nor the
    // one from the row before may still be showing.
    await expect(page.locator('ion-toast')).toHaveText([told]);
  }
  expect(all).toHaveLength(before);

  await open(page, '/main/work-center/repair/repair-detail/repair-assign?repairId=1');
  await page.locator('repair-assign-workorder').getByRole('button', { name: 'Submit' }).click();
  await expect(page.getByText('Repair person cannot be empty')).toBeVisible();
});
