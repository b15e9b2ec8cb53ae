import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server/sandbox';
import { appOn, expect, test } from './app';
import { open, press, shown } from './pages';

const noAnswer = 'No answer yet. It may have been carried out all the same.';

/** Puts the phone into the pocket, or takes it out again. */
const show = (page: Page, isShown: boolean) =>
  page.evaluate(isSeen => {
    Object.defineProperty(document, 'hidden', { value: !isSeen, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isShown);

interface Kind {
  what: string;
  /** The end of the order's path. */
  path(sandbox: Sandbox): string;
  called: string;
  /** Opens the form, and gives one of its texts. */
  open(page: Page, sandbox: Sandbox): Promise<unknown>;
  fillIn(page: Page): Promise<unknown>;
  text(page: Page): ReturnType<Page['getByLabel']>;
  button: string;
}

const ticket = (sandbox: Sandbox) => sandbox.world.tickets.all.find(({ code }) => code === 'GD202600007')!;

const kinds: Kind[] = [
  {
    what: 'repair',
    path: () => 'Repair/CreateRepair',
    called: 'Boiler 1',
    open: async page => {
      await open(page, '/main/work-center/repair?deviceId=1');
      await expect(page.locator('device-summary')).toContainText('Boiler 1');
    },
    text: page => page.getByLabel('Fault Description'),
    fillIn: async () => undefined,
    button: 'Submit',
  },
  {
    what: 'request',
    path: () => 'ServiceRequestMobile/CreateOrUpdateServiceRequestAsync',
    called: 'Acme',
    open: async page => {
      await open(page, '/main/work-center/request');
      await press(page, 'New Request');
    },
    text: page => page.getByLabel('Remark'),
    fillIn: async page => {
      for (const [level, name] of [
        ['Province', '江苏省'],
        ['City', '苏州市'],
        ['District', '昆山市'],
      ]) {
        await page.getByRole('combobox', { name: level }).click();
        await page.getByRole('radio', { name }).check();
        await press(page, 'Confirm');
      }
      await page.getByLabel('Company Name').fill('Acme');
      await page.getByRole('textbox', { name: 'Address' }).fill('Main Street 1');
      await page.getByLabel('Contact Name').fill('Li');
      await page.getByLabel('PhoneNumber').fill('13800000001');
    },
    button: 'Submit',
  },
  {
    what: "ticket's step",
    path: sandbox => ticket(sandbox).steps[1].id,
    called: 'GD202600007',
    open: (page, sandbox) => open(page, `/main/work-center/work-order/work-order-issue-detail?workId=${ticket(sandbox).id}`),
    text: page => shown(page).getByLabel('Result'),
    fillIn: async () => undefined,
    button: 'Done 完成',
  },
  {
    what: 'new ticket',
    path: () => 'app/ticket',
    called: 'Replace spare part',
    open: (page, sandbox) => {
      const { id, name } = sandbox.world.tickets.templates.find(template => template.name.startsWith('Replace'))!;
      return open(page, `/main/work-center/work-order/work-order-creation-detail?templateId=${id}&templateName=${name}`);
    },
    text: page => shown(page).getByRole('textbox').first(),
    fillIn: async () => undefined,
    button: 'Submit',
  },
];

for (const kind of kinds) {
  for (const isAnswered of [false, true]) {
    test(`a ${kind.what} whose app is closed ${isAnswered ? 'after' : 'before'} the answer`, async ({ app, page, platform }) => {
      const { sandbox } = platform;
      await (await app.signedIn()).start();
      await kind.open(page, sandbox);
      await kind.fillIn(page);
      await kind.text(page).fill('New gasket');
      const answer = sandbox.faults.hold({ path: kind.path(sandbox) });
      const sent = page.waitForRequest(request => request.method() !== 'GET' && request.url().endsWith(kind.path(sandbox)));
      await press(page, kind.button);
      await sent;
      await show(page, false);
      if (isAnswered) {
        const done = page.waitForResponse(response => response.request().method() !== 'GET' && response.url().endsWith(kind.path(sandbox)));
        answer();
        await done;
        await expect.poll(() => app.stored('leftBehind')).toBeNull();
      }
      const next = await page.context().newPage();
      await page.close();
      await (await appOn(next, platform)).start();
      const words = next.getByRole('alert');
      if (!isAnswered) await expect(words).toHaveText(new RegExp(`${kind.called}\\s+${noAnswer}`));
      await kind.open(next, sandbox);
      if (isAnswered) await expect(words).toHaveCount(0);
      if (kind.what !== "ticket's step") await expect(kind.text(next)).toHaveValue(isAnswered ? '' : 'New gasket');
    });
  }
}
