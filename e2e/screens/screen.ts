import { test as base, expect, type CDPSession, type Locator, type Page } from '@playwright/test';
import type { Machine } from '../../hv-gui/screens/machine';
import { whileStill } from '../still';

export { expect };

/** An element is drawn anew with each of its states, and for a moment has no place. */
async function placeOf(target: Locator) {
  let place = await target.boundingBox();
  while (!place) place = await target.boundingBox();
  return place;
}

/** A screen under somebody's thumb, and the machine behind it. */
export class Screen {
  /** What the console has called an error. A test takes out what it expects; the rest fails it. */
  readonly errors: string[] = [];
  private touch?: CDPSession;

  constructor(readonly page: Page) {
    page.on('pageerror', error => this.errors.push(error.stack ?? error.message));
    page.on('console', message => message.type() === 'error' && this.errors.push(message.text()));
  }

  get dialog(): Locator {
    return this.page.locator('dialog');
  }

  /** Opens a screen of a machine that stands still, so that only the test changes it. */
  async open(code: string): Promise<void> {
    await this.page.goto(`/?still#${code}`);
    await expect(this.page.locator('main')).toHaveAttribute('data-status', 'loaded');
    await this.heard();
  }

  /** Waits until the machine has said how it stands: before that, its switches write nothing. */
  async heard() {
    // A busy page is late to ask.
    for (let turn = 0; turn < 2; turn++) await this.machine(({ latency }) => new Promise(heard => setTimeout(heard, latency + 10)));
  }

  /** Runs in the page: it sees nothing of the test but its argument. */
  machine<R, A>(use: (machine: Machine, argument: A) => R, argument?: A): Promise<Awaited<R>> {
    return this.page.evaluate(`(${use})(window.machine, ${JSON.stringify(argument)})`) as Promise<Awaited<R>>;
  }

  /** Keeps the next answer back, however long the test takes, until the function that it gives is called. */
  async holdAnswer() {
    const letGo = await this.page.evaluateHandle(() => {
      let letGo!: () => void;
      window.machine.heldAnswers.push(new Promise(resolve => (letGo = resolve)));
      return letGo;
    });
    return () => letGo.evaluate(letGo => letGo());
  }

  /** Keeps what is written from coming back as a value, however long the test takes, until it is told to. */
  holdEchoes() {
    return this.machine(machine => void (machine.heldEchoes = []));
  }

  /** Lets the earliest of them come back, once it has been written. */
  async echo() {
    await expect.poll(() => this.machine(machine => machine.heldEchoes!.length)).toBeGreaterThan(0);
    await this.machine(machine => machine.heldEchoes!.shift()!());
  }

  /** Lets what the machine has said stand there for so long that a toggle goes by it. */
  settle() {
    return this.page.waitForTimeout(450);
  }

  writes() {
    return this.machine(({ writes }) => writes);
  }

  records() {
    return this.machine(({ records }) => records);
  }

  /** Taps the same place twice, whatever the first tap has put there. */
  async tapTwice(target: Locator) {
    const { x, y, width, height } = await placeOf(target);
    const tap = () => this.page.touchscreen.tap(x + width / 2, y + height / 2);
    await whileStill(this.page, async () => {
      await tap();
      await tap();
    });
  }

  /** Puts a finger on something and leaves it there; returns what lifts it, on the spot or elsewhere. */
  async press(target: Locator) {
    const { x, y, width, height } = await placeOf(target);
    this.touch ??= await this.page.context().newCDPSession(this.page);
    const point = { x: x + width / 2, y: y + height / 2 };
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', touchPoints: { x: number; y: number }[]) =>
      this.touch!.send('Input.dispatchTouchEvent', { type, touchPoints });
    await send('touchStart', [point]);
    return {
      move: (byX: number, byY: number) => send('touchMove', [{ x: point.x + byX, y: point.y + byY }]),
      lift: () => send('touchEnd', []),
      cancel: () => send('touchCancel', []),
    };
  }
}

/** An element of a drawing, of a new version unless its settings name another. */
export const node = (settings: object, drawing = '') => `<g data-model='${JSON.stringify({ version: 6, ...settings })}'>${drawing}</g>`;

/** Puts a drawing in the place of one of the demo screens. */
export const draw = (page: Page, code: string, ...nodes: string[]) =>
  page.route(`**/${code}.svg`, route =>
    route.fulfill({ contentType: 'image/svg+xml', body: `<svg width="300" height="300" viewBox="0 0 300 300">${nodes.join('')}</svg>` }),
  );

export const test = base.extend<{ gui: Screen }>({
  gui: async ({ page }, use) => {
    const screen = new Screen(page);
    // The machine's cameras have no picture.
    await page.route('**/*.m3u8', route => route.fulfill());
    await use(screen);
    expect(screen.errors, 'errors in the console').toEqual([]);
  },
});
