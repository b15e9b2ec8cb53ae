/*
 * Counts how often the app reports a user's position through the hub, with the browser's place
 * fixed and its clock driven by the tests, and checks that a phone which hasn't granted its place
 * is asked for it once. The counts are polled from the sandbox's journal and from the phone's
 * record.
 */
import { expect, test } from './app';
import { stopTime } from './pages';
import { Phone } from './phone';

test.use({ geolocation: { longitude: 113.9, latitude: 22.5 }, permissions: ['geolocation'] });

for (const { user, reports } of [
  { user: 'demo', reports: 2 },
  { user: 'viewer', reports: 0 },
]) {
  test(`in eleven seconds, ${user} tells where he is ${reports} times`, async ({ app, page, platform: { sandbox } }) => {
    const told = () => sandbox.journal.hubCalls(/^ReportMyLocationAsync$/);
    await page.clock.install();
    await (await app.signedIn(user)).start();
    // Two expected reports give Math.min(2, 1) = 1 before time is stopped, none gives 0. What is
    // left must come within the ten seconds run below.
    await expect.poll(() => told().length).toBe(Math.min(reports, 1));
    await stopTime(page);
    await page.clock.runFor(10_000);
    // Long enough for a report that must not be there.
    await page.waitForTimeout(300);
    await expect.poll(() => told().length).toBe(reports);
    if (reports) expect(told()[0]).toMatchObject({ arguments: [{ longitude: 113.9, latitude: 22.5 }] });
  });
}

test('whoever has not let the phone find itself is asked once', async ({ app, page }) => {
  const phone = await Phone.around(page);
  await page.clock.install();
  await (await app.signedIn()).start();
  const asked = async () => (await phone.calls('Geolocation')).map(({ operation }) => operation);
  await expect.poll(asked).toEqual(['getCurrentPosition']);
  await page.clock.runFor(10_000);
  await expect.poll(asked).toEqual(['getCurrentPosition', 'checkPermissions']);
});
