import type { Browser, Page } from '@playwright/test';
import type { Machine } from '../hv-gui/screens/machine';
import { drawManyElements } from '../hv-gui/screens/many-elements';
import { build, serveFolder } from '../scripts/built';
import { type Bench, type Figure, mean, median } from './tools';

/** What a live screen costs: against a bare page that shows the same drawing and writes the latest values into it ten times a second. */
export const screens: Bench = async browser => {
  const { url, stop } = await serveFolder(build('screens', {}, 'production'));
  const openScreen = (drawing: string) => open(browser, url, drawing);
  const compare = async (what: string, openPages: () => Promise<Page[]>, perSecond: number, goal: number): Promise<Figure> => {
    const times = { ours: [] as number[], bare: [] as number[] };
    // The browser is quicker in one page than in the next, with the same script: many pages tell more than many rounds in a few.
    for (let pair = 0; pair < 10; pair++) {
      const [ours, bare] = await openPages();
      // In short turns, so that whatever else the machine does meets both alike.
      for (let round = 0; round < 2; round++) {
        times.bare.push(await measure(bare, perSecond));
        times.ours.push(await measure(ours, perSecond));
      }
      await ours.close();
      await bare.close();
    }
    return { what, ours: mean(times.ours), bare: mean(times.bare), unit: 'ms/s', goal };
  };

  const openLive = () => openScreen(draw(500, 0));
  const openLiveAndBare = async () => {
    const live = await openLive();
    return [live, await openBare(browser, live)];
  };
  const openFullAndEmpty = () => Promise.all([openScreen(draw(100, 3000)), openScreen(draw(100, 0))]);
  const figures = [
    await compare('500 live values, 500 changes a second', openLiveAndBare, 500, 1.1),
    await compare('500 live values, 5,000 changes a second', openLiveAndBare, 5000, 1.15),
    await compare('one value over 3,000 still shapes, against none', openFullAndEmpty, 10, 1.3),
    await measureMemory(await openLive()),
    await measureOpening(browser, url),
  ];
  stop();
  return figures;
};

/** A screen of live values, with still shapes between them. */
function draw(values: number, shapes: number): string {
  const columns = 50;
  const place = (index: number) => ({ x: (index % columns) * 40, y: Math.floor(index / columns) * 30 });
  const size = { width: 36, height: 20 };
  const cells = Array.from({ length: values }, (_, index) => {
    const { x, y } = place(index);
    const text = { font: '12px Arial', fontSize: '12px', stroke: '#0055aa' };
    const readVariable = { name: `N${index}`, variableVersion: 1 };
    const model = {
      category: 'NumericalDisplay',
      version: 6,
      location: { x, y },
      size,
      ...text,
      readVariable,
      dataType: 2,
      enableDataParsed: true,
      fractionDigits: 1,
    };
    return `<g transform="translate(${x},${y})" data-model='${JSON.stringify(model)}'/>`;
  });
  const drawing = Array.from({ length: shapes }, (_, index) => {
    const { x, y } = place(index + values);
    return `<rect x="${x}" y="${y}" width="36" height="20" rx="3" fill="hsl(${index % 360} 40% 80%)"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="2000" height="2000" viewBox="0 0 2000 2000">${cells.join('')}${drawing.join('')}</svg>`;
}

async function openPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 2 });
  // The runner names the functions it compiles, also those that run in the page.
  await context.addInitScript('globalThis.__name = value => value');
  return context.newPage();
}

async function open(browser: Browser, url: string, drawing: string): Promise<Page> {
  const page = await openPage(browser);
  await page.route('**/boiler.svg', route => route.fulfill({ body: drawing, contentType: 'image/svg+xml' }));
  await page.goto(`${url}/?still#boiler`);
  await page.getByText(/^99/).waitFor();
  // By then the still shapes are drawn apart.
  await page.waitForTimeout(3000);
  await page.evaluate(() => {
    const { machine } = window as unknown as { machine: Machine };
    Object.assign(window, { take: (values: never[]) => machine.variableValuesChanged.next(values) });
  });
  return page;
}

/** The same drawing, and no more script than it takes to write the latest values into it. */
async function openBare(browser: Browser, screen: Page): Promise<Page> {
  const page = await openPage(browser);
  await page.goto('about:blank');
  const [top, drawing] = await screen.evaluate(() => {
    const content = document.querySelector('.svg-content')!;
    return [content.getBoundingClientRect().top, content.outerHTML] as const;
  });
  // At the same place, since the browser looks again and again what lies in the middle of a page.
  await page.setContent(`<!doctype html><body style="margin: ${top}px 0 0">${drawing}`);
  await page.evaluate(() => {
    const latest = new Map<string, number>();
    const texts = new Map([...document.querySelectorAll('.text-list')].map((text, index) => [`N${index}`, text]));
    Object.assign(window, {
      take: (values: { variableName: string; value: number }[]) =>
        values.forEach(({ variableName, value }) => latest.set(variableName, value)),
    });
    setInterval(() => {
      latest.forEach((value, name) => (texts.get(name)!.textContent = value.toFixed(1)));
      latest.clear();
    }, 100);
  });
  return page;
}

/** The processor time that a second of changes takes, in all threads of the page. */
async function measure(page: Page, perSecond: number): Promise<number> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Performance.enable');
  const readTime = async () => (await devTools.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'ProcessTime')!.value;
  await page.bringToFront();
  await feed(page, perSecond, 300);
  const start = await readTime();
  await feed(page, perSecond, 1000);
  const used = (await readTime()) - start;
  await devTools.detach();
  return used * 1000;
}

/** Hands the page new values as a line would: many small pushes. */
function feed(page: Page, perSecond: number, time: number): Promise<void> {
  return page.evaluate(
    ([perSecond, time]) =>
      new Promise<void>(resolve => {
        const { take } = window as unknown as { take: (values: object[]) => void };
        const perPush = Math.max(1, perSecond / 50);
        const interval = (perPush / perSecond) * 1000;
        let [next, sent] = [0, 0];
        const start = performance.now();
        const timer = setInterval(() => {
          const now = performance.now() - start;
          for (; sent * interval < now; sent++) {
            take(
              Array.from({ length: perPush }, () => ({
                variableName: `N${next++ % (perSecond < 100 ? 100 : 500)}`,
                state: 9,
                value: Math.random() * 100,
              })),
            );
          }
          if (now < time) return;
          clearInterval(timer);
          resolve();
        }, interval);
      }),
    [perSecond, time],
  );
}

/** The memory after ten minutes' worth of updates, against that before. */
async function measureMemory(page: Page): Promise<Figure> {
  const read = () =>
    page.evaluate(() => {
      const { gc, performance } = globalThis as unknown as { gc: () => void; performance: { memory: { usedJSHeapSize: number } } };
      gc();
      return performance.memory.usedJSHeapSize / 1e6;
    });
  const before = await read();
  await feed(page, 30_000, 10_000);
  const after = await read();
  await page.close();
  return { what: 'memory after 300,000 changes, against before', ours: after, bare: before, unit: 'MB', goal: 1.05 };
}

/** From the tap to the last value. The bare page gets the finished drawing, and puts the values into it once it shows. */
async function measureOpening(browser: Browser, url: string): Promise<Figure> {
  const body = drawManyElements();
  const times = { ours: [] as number[], bare: [] as number[] };
  for (let round = 0; round < 15; round++) {
    const [ours, bare] = [await openPage(browser), await openPage(browser)];
    await ours.route('**/boiler.svg', route => route.fulfill({ body, contentType: 'image/svg+xml' }));
    await bare.route('**/bare', route => route.fulfill({ body: '<!doctype html><main></main>', contentType: 'text/html' }));
    await ours.bringToFront();
    await ours.goto(`${url}/?still#conditions`);
    await ours.locator('main[data-status=loaded]').waitFor();
    // Nobody taps before the page has started and shows its first screen.
    await ours.waitForTimeout(1000);
    const opening = ours.evaluate(async () => {
      const { machine } = window as unknown as { machine: Machine };
      // The machine's line takes no part in it, nor what it costs to have the console read from outside.
      machine.latency = 0;
      console.debug = () => undefined;
      const nextFrame = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)));
      const start = performance.now();
      location.hash = 'boiler';
      while (!document.querySelector('.svg-content > svg')?.children[1996]?.textContent?.includes('499')) await nextFrame();
      return performance.now() - start;
    });
    times.ours.push(await opening);

    const drawing = await ours.evaluate(() => document.querySelector('.svg-content')!.outerHTML);
    await bare.route('**/drawing', route => route.fulfill({ body: drawing.replace(/(class="text-list"[^>]*>)[^<]*/g, '$1&nbsp;') }));
    await bare.bringToFront();
    await bare.goto(`${url}/bare`);
    times.bare.push(
      await bare.evaluate(async () => {
        const nextFrame = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)));
        const start = performance.now();
        document.querySelector('main')!.innerHTML = await fetch('/drawing').then(answer => answer.text());
        await nextFrame();
        document.querySelectorAll('.text-list').forEach((text, index) => (text.textContent = index.toFixed(1)));
        await nextFrame();
        return performance.now() - start;
      }),
    );
    await ours.close();
    await bare.close();
  }
  return {
    what: 'open 2,000 elements with their values',
    ours: median(times.ours),
    bare: median(times.bare),
    unit: 'ms',
    goal: 1.25,
  };
}
