/*
 * Measures three panels of the built app's dashboard against a page that shows the same with bare
 * libraries, both fed by one sandbox platform. One page of each kind lives through the whole run,
 * so the order matters: a panel is opened, filled, compared and left before the next one opens.
 * The bare page is driven through functions it puts on its global object.
 */
import type { Browser, Page } from '@playwright/test';
import { startSandbox } from '../sandbox/server/sandbox';
import { build, buildApp, serveFolder } from '../scripts/built';
import { storedSignIn } from '../scripts/stored';
import { type Bench, compare, grow, phonePage, processorTime, scroll } from './tools';

const points = 5000;
const rowCount = 2000;
const pushes = 2000;
const names = Array.from({ length: 10 }, (_, index) => `zone ${String(index + 1).padStart(2, '0')} temperature`);

/** The panels of a device's dashboard, each against bare code that shows the same. */
export const dashboard: Bench = async browser => {
  const platform = await startSandbox({ devices: 8, drift: false });
  const { platformUrl, sandbox } = platform;
  const { accessToken, encryptedAccessToken, stored } = await storedSignIn(platform);
  const app = await serveFolder(buildApp(platform));
  const bare = await serveFolder(build('dashboard'));
  const { devices, feed } = sandbox.world;
  const device = devices.byId(1)!;
  device.data.isOnline = true;

  const ours = await openDashboard(browser, app.url, stored);
  const plain = await phonePage(browser);
  await plain.goto(bare.url);
  // The function given to evaluate runs in the browser and can't see variables of this file, so
  // the name and the arguments travel as one array.
  const show = (way: keyof BarePanels, token: string, given: unknown) =>
    plain.evaluate(([name, ...rest]) => (globalThis as never as { bare: BarePanels }).bare[name](...rest), [
      way,
      platformUrl,
      token,
      given,
    ] as const);

  // With 5000 points a minute apart the curve covers about 3.5 days up to a minute ago, so it lies
  // within the 7 days that openPanel chooses.
  const begin = Date.now() - points * 60_000;
  const curve = Array.from({ length: points }, (_, index) => ({
    timeStamp: new Date(begin + index * 60_000).toISOString(),
    value: Number((80 + 5 * Math.sin(index / 40)).toFixed(1)),
  }));
  const drawing = async (page: Page, draw: () => Promise<unknown>) => {
    sandbox.faults.add({ path: 'HistoryVariableData/GetHistoricalCurveDataByVariable', times: names.length, result: curve });
    // The wait belongs to the measured span: the click returns before the answers are in and
    // drawn.
    return processorTime(page, async () => {
      await draw();
      await page.waitForTimeout(1500);
    });
  };
  await openPanel(ours, 'History Charts');
  const refresh = ours.getByRole('button', { name: 'Refresh' });
  const curves = await compare(
    () => drawing(ours, () => refresh.dispatchEvent('click')),
    () => drawing(plain, () => show('drawCurves', accessToken, names)),
  );
  await leavePanel(ours);

  await openPanel(ours, 'History Data');
  await grow(ours, rowCount, '.row', area);
  // A list of pairs, since VariableNames occurs ten times and an object could hold that key once.
  const query = new URLSearchParams([
    ['VirtualDeviceId', '100001'],
    ['Limit', String(rowCount)],
    ...names.map(name => ['VariableNames', name]),
  ]);
  await show('showTable', accessToken, String(query));
  const table = await compare(
    () => processorTime(ours, () => scroll(ours, area)),
    () => processorTime(plain, () => scroll(plain)),
  );
  await leavePanel(ours);

  await ours.getByRole('button', { name: 'Current Data' }).dispatchEvent('click');
  await ours.getByRole('cell', { name: 'Normal' }).first().waitFor();
  const shown = [...device.variables.values()].slice(0, 10);
  // The feed is not addressed to a page; the page given serves for the pauses. With ten variables
  // taking turns, 2000 pushes are 200 for each, with 100 pauses of 10 ms among them.
  const pushAll = async (page: Page) => {
    for (let sent = 0; sent < pushes; sent++) {
      const variable = shown[sent % shown.length];
      variable.write(sent, Date.now());
      feed.tell('value', { device, variable });
      // As machines report: not all at once.
      if (sent % 20 === 0) await page.waitForTimeout(10);
    }
    await page.waitForTimeout(300);
  };
  // This way talks to the socket, which takes the encrypted token in its address, where the two
  // others send the plain one in a header.
  await show(
    'followValues',
    encryptedAccessToken,
    shown.map(({ name }) => name),
  );
  const values = await compare(
    () => processorTime(ours, () => pushAll(ours)),
    () => processorTime(plain, () => pushAll(plain)),
  );

  for (const page of [ours, plain]) await page.context().close();
  for (const server of [app, bare]) server.stop();
  await platform.stop();
  return [
    { what: `ten curves of ${points} points, to the chart`, ...curves, unit: 'ms', goal: 1.2 },
    { what: `${rowCount} rows of history, scrolled`, ...table, unit: 'ms', goal: 1.2 },
    { what: `${pushes} values pushed to the current data`, ...values, unit: 'ms', goal: 1.5 },
  ];
};

/**
 * Must agree with what dashboard/main.ts puts on the global object; the cast in show hides a
 * mismatch from the compiler.
 */
type BarePanels = Record<
  'drawCurves' | 'showTable' | 'followValues',
  (platformUrl: string, token: string, given: unknown) => Promise<void>
>;

const area = 'hv-dashboard-fullscreen [role=table]';

async function openDashboard(browser: Browser, url: string, stored: Record<string, string>): Promise<Page> {
  // The later steps find controls by their English names, so the language is fixed.
  const page = await phonePage(browser, { stored, locale: 'en-US' });
  await page.goto(url);
  await page.getByText('Boiler 1', { exact: true }).dispatchEvent('click');
  await page.getByRole('tab', { name: 'Dashboard' }).dispatchEvent('click');
  await page.locator('device-dashboard').waitFor();
  return page;
}

/** Opens a section over the whole screen and has it show ten variables. */
async function openPanel(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name }).dispatchEvent('click');
  await page.locator('.more:visible').dispatchEvent('click');
  const view = page.locator('hv-dashboard-fullscreen');
  // This leaves one of them chosen.
  await view.getByRole('button', { name: 'Reset', includeHidden: true }).dispatchEvent('click');
  await view.getByRole('button', { name: '7 Days', includeHidden: true }).dispatchEvent('click');
  // Nine are ticked on top of the one left chosen, which has to be the first of the names.
  for (const variable of names.slice(1)) await view.getByRole('checkbox', { name: variable, includeHidden: true }).dispatchEvent('click');
  await view.getByRole('button', { name: 'Refresh' }).dispatchEvent('click');
  await page.waitForTimeout(1000);
}

async function leavePanel(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Close' }).dispatchEvent('click');
  // Until the old view is gone, the selectors of the next panel could still match it.
  await page.locator('hv-dashboard-fullscreen').waitFor({ state: 'detached' });
}
