/*
 * Times a form of 200 fields in the app and in a bare build of the same toolkit, both fed the same
 * step by one sandbox. Each gets one phone page that lives through ten rounds, and the two take
 * turns, so that a busy machine meets both. A round goes home, opens the step by its hash and
 * types into it. The medians become two figures, each with the bare one beside it.
 */
import type { Browser, Page } from '@playwright/test';
import { templates } from '../sandbox/data/ticket-templates';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, median, phonePage, processorTime } from './tools';

const count = 200;
const keys = 40;

/** A step of many fields, all kinds among them, against the toolkit's own controls on a bare page: opened, then typed into. */
export const stepForm: Bench = async browser => {
  const platform = await startSandbox({ drift: false });
  const { accessToken, stored } = await storedSignIn(platform);
  const app = await serveFolder(buildApp(platform));
  const bare = await serveFolder(build('form'));

  const { id, fields } = templates[0].steps[0];
  // The template's own fields are repeated in turn: with three of them, index 4 copies the second
  // and becomes `f4`. Ids and names are made anew, so no two fields share one.
  const many = Array.from({ length: count }, (_, index) => ({ ...fields[index % fields.length], id: `f${index}`, name: `Field ${index}` }));
  const step = { id, name: 'Many', type: 'Start', formFields: JSON.stringify(many), actions: '[]' };
  // The planted answer must not run out, as the step is opened again in each round.
  platform.sandbox.faults.add({ path: 'many/steps', times: Infinity, body: [step] });

  const ways = {
    ours: {
      url: app.url,
      stored,
      home: '#/main/work-center',
      step: '#/main/work-center/work-order/work-order-creation-detail?templateId=many&templateName=Many',
      field: 'app-field',
    },
    bare: {
      url: bare.url,
      stored: { steps: `${platform.ticketUrl}/api/app/TicketTemplate/many/steps`, token: accessToken },
      home: '#/',
      step: '#/step',
      // The toolkit marks a control that is drawn.
      field: 'ion-content > .hydrated',
    },
  };
  const pages = { ours: await openPage(browser, ways.ours), bare: await openPage(browser, ways.bare) };
  const costs = { ours: [] as Cost[], bare: [] as Cost[] };
  // Ten rounds less the first leave nine costs a side, and the median is the fifth of them in
  // order.
  for (let round = 0; round < 10; round++) {
    for (const way of ['ours', 'bare'] as const) {
      const cost = await measure(pages[way], ways[way]);
      // The first brings the page's code.
      if (round) costs[way].push(cost);
    }
  }
  for (const page of Object.values(pages)) await page.context().close();
  for (const server of [app, bare]) server.stop();
  await platform.stop();

  const of = (key: keyof Cost) => ({ ours: median(costs.ours.map(each => each[key])), bare: median(costs.bare.map(each => each[key])) });
  return [
    { what: `opening a step of ${count} fields`, ...of('opening'), unit: 'ms', goal: 1.25 },
    { what: 'a key typed into it, processor time', ...of('key'), unit: 'ms', goal: 1.25 },
  ];
};

/** Where a page stands, what it finds in its storage, where the form is and how one of its fields is told. */
interface Way {
  url: string;
  stored: Record<string, string>;
  home: string;
  step: string;
  field: string;
}

interface Cost {
  opening: number;
  key: number;
}

async function openPage(browser: Browser, { url, stored }: Way): Promise<Page> {
  const page = await phonePage(browser, { stored });
  await page.goto(url);
  await page.locator('ion-title').first().waitFor();
  return page;
}

async function measure(page: Page, { home, step: address, field }: Way): Promise<Cost> {
  // Setting the hash that is already there would open nothing, so each round starts from home.
  await page.evaluate(hash => void (location.hash = hash), home);
  // Once the 200th field is gone, the count in the next step can't be met by fields of the round
  // before.
  await page
    .locator(field)
    .nth(count - 1)
    .waitFor({ state: 'detached' });
  // The page that was left may still be at work.
  await page.waitForTimeout(500);
  const opening = await page.evaluate(
    async ([hash, selector, all]) => {
      const begin = performance.now();
      // Hash, wait and clock all stay within the page, so no round trip to the test is counted.
      location.hash = hash;
      while (document.querySelectorAll(selector).length < all) await new Promise(requestAnimationFrame);
      // A frame's callback runs before that frame is drawn. One more lets the last fields reach
      // the screen.
      await new Promise(requestAnimationFrame);
      return performance.now() - begin;
    },
    [address, field, count] as const,
  );

  await page.waitForTimeout(1000);
  await page.locator('textarea').first().focus();
  const typing = await processorTime(page, async () => {
    for (let typed = 0; typed < keys; typed++) {
      await page.keyboard.press('x');
      // A frame after each key keeps several keys from being drawn as one.
      await page.evaluate(() => new Promise(requestAnimationFrame));
    }
  });
  // The time is for all 40 keys: 100 ms in all makes 2.5 ms a key.
  return { opening, key: typing / keys };
}
