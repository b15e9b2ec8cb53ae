/*
 * Drives a real page to check that a video element lies over the drawn element it belongs to,
 * through zooming, full screen, pop-ups, a hidden page and a change of screen. A test opens a
 * screen as it is served, or first puts its own drawing in the place of one, which has to happen
 * before that screen is loaded. Positions go through `getDistance`, usually polled because the
 * video may reach its place a moment later. The last group runs with an iPhone's user agent, where
 * playing and leaving full screen take another course.
 */
import type { Locator } from '@playwright/test';
import { draw, expect, node, test } from './screen';

/** How far a video is from where it belongs, in pixels. */
async function getDistance(video: Locator, place: Locator | { x: number; y: number; width: number; height: number }) {
  // A Locator has no `x`, so `in` tells a plain rectangle from an element that must be measured.
  // `boundingBox` gives null for an element that is not shown, and the next line would then throw,
  // so both have to be visible by now.
  const [a, b] = [(await video.boundingBox())!, 'x' in place ? place : (await place.boundingBox())!];
  // The largest of the four differences counts, so one number covers position and size: a video of
  // 200 by 120 at the right spot over a place of 203 by 120 is 3 away, and 0 means an exact fit.
  return Math.max(...[a.x - b.x, a.y - b.y, a.width - b.width, a.height - b.height].map(Math.abs));
}

/** Waits until the player has taken the video over, which it does a little later. */
const isPlayed = (video: Locator) => expect.poll(() => video.evaluate(({ srcObject }: HTMLVideoElement) => !!srcObject)).toBe(true);

test('a video lies over its place, fills the phone with a tap, and goes with its screen', async ({ gui }) => {
  const { page } = gui;
  await gui.open('all-elements');
  const video = page.locator('video');
  const place = page.locator('[data-model*=cam1]');
  await expect.poll(() => getDistance(video, place)).toBeLessThan(1);

  // Without this wait the video might never have had a stream, and the `readyState` of 0 at the
  // end would prove nothing.
  await isPlayed(video);
  for (const zoom of [1, 1.1]) {
    // The function runs in the page and cannot see the loop's variable, so the zoom is handed over
    // as an argument. At 1.1 the place itself is a tenth larger, while the full screen video must
    // still measure exactly the viewport.
    await page.locator('.svg-content').evaluate((screen, zoom) => (screen.style.transform = `scale(${zoom})`), zoom);
    await video.tap();
    for (const height of [844, 868]) {
      // The page grows as the phone takes its status bar away.
      await page.setViewportSize({ width: 390, height });
      // A video that kept its first size would be 868 - 844 = 24 away in the second round.
      await expect.poll(() => getDistance(video, { x: 0, y: 0, width: 390, height })).toBe(0);
    }
    await video.tap();
    // Measured once, without polling: the video has to be back over its place by the time the tap
    // is done.
    expect(await getDistance(video, place)).toBeLessThan(1);
  }

  await page.getByText('Pop up').tap();
  // The screen beneath has a text "Closed".
  const close = page.getByText('Close', { exact: true });
  await expect(close).toBeVisible();
  await expect(video).toBeHidden();
  await close.tap();
  await expect(video).toBeVisible();

  // Fills the phone again, so that the screen is left from full screen.
  await video.tap();
  // The handle holds on to this very node after it has left the page, where a locator would search
  // anew and find nothing.
  const played = (await video.elementHandle())!;
  await page.getByLabel('Screen').selectOption('boiler');
  await expect(video).toHaveCount(0);
  // Played on, it would never be let go.
  await page.waitForTimeout(300);
  // A `readyState` of 0 means that the element holds no media any more.
  expect(await played.evaluate(element => (element as HTMLVideoElement).readyState)).toBe(0);
});

test('a video in a pop-up lies there, also when the pop-up moves', async ({ gui }) => {
  const { page } = gui;
  const model = { category: 'Video', videoTag: 'inside', size: { width: 200, height: 120 }, location: { x: 40, y: 60 } };
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="400" height="300" viewBox="0 0 400 300" data-model='{"popup":{}}'>
    <g transform="translate(40,60)" data-model='${JSON.stringify(model)}'/></svg>`;
  await page.route('**/boiler-details.svg', route => route.fulfill({ body }));
  await gui.open('all-elements');
  await page.getByText('Pop up').tap();
  // The screen beneath has a video of its own, so both locators go by the tag `inside`.
  const [video, place] = [page.locator('video[src*=inside]'), page.locator('[data-model*=inside]')];
  await expect.poll(() => getDistance(video, place)).toBeLessThan(1);
  // Moves the pop-up by an attribute alone. No resize or scrolling goes with it that could prompt
  // the video to follow.
  await place.evaluate(element => (element as SVGElement).ownerSVGElement!.setAttribute('x', '10'));
  await expect.poll(() => getDistance(video, place)).toBeLessThan(1);
});

for (const [code, title] of Object.entries({ 'all-elements': 'whole', phone: 'as wide as the phone' })) {
  test(`a video finds its place when a hidden page comes back, on a screen shown ${title}`, async ({ gui }) => {
    const { page } = gui;
    const model = { category: 'Video', videoTag: 'cam1', size: { width: 160, height: 90 }, location: { x: 20, y: 40 } };
    // Both codes get the same drawing, so a difference between the two tests comes from how the
    // screen is shown.
    const body = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 800 600">
      <g transform="translate(20,40)" data-model='${JSON.stringify(model)}'/></svg>`;
    await page.route(`**/${code}.svg`, route => route.fulfill({ body }));
    const [video, place, area] = [page.locator('video'), page.locator('[data-model*=cam1]'), page.locator('main')];
    const show = (display: string) => area.evaluate((element, value) => (element.style.display = value), display);
    await page.goto('/?still');
    // Hidden before the screen is chosen, so that the screen loads while nothing in it has a size
    // to measure.
    await show('none');
    await page.getByLabel('Screen').selectOption(code);
    await expect(video).toHaveCount(1);
    // The first round shows a screen that was loaded while hidden, the second one that was also
    // turned to 844 by 390 while hidden.
    for (let round = 0; round < 2; round++) {
      await show('');
      await expect.poll(() => getDistance(video, place)).toBeLessThan(1);
      await show('none');
      // The phone is turned meanwhile.
      await page.setViewportSize(round ? { width: 390, height: 844 } : { width: 844, height: 390 });
      await page.waitForTimeout(300);
    }
  });
}

test('a video shows only while its element does', async ({ gui }) => {
  const condition = { variableName: 'pumpRun', variableVersion: 1, bitConditionLogic: 1 };
  const conditionItems = [{ index: 0, conditionType: 0, relationType: 0, condition }];
  const size = { width: 200, height: 100 };
  await draw(gui.page, 'boiler', node({ category: 'Video', videoTag: 'cam1', size, isAwaysDisplay: false, conditionItems }));
  await gui.open('boiler');
  const video = gui.page.locator('video');
  // `toBeHidden` also passes when there is no element at all, so the count comes first.
  await expect(video).toHaveCount(1);
  await expect(video).toBeHidden();
  await gui.machine(machine => machine.set('pumpRun', 1));
  await expect(video).toBeVisible();
  await gui.machine(machine => machine.set('pumpRun', 0));
  await expect(video).toBeHidden();
});

test('a link opens its address with a tap', async ({ gui }) => {
  // The route belongs to the context because the link opens a second page, which a route of the
  // first would not cover.
  await gui.page.context().route('http://example.com/', route => route.fulfill({ body: 'there' }));
  await gui.open('all-elements');
  // The wait begins before the tap and is awaited after it, or the event could pass unnoticed.
  const opened = gui.page.waitForEvent('popup');
  await gui.page.getByText('Link').tap();
  expect((await opened).url()).toBe('http://example.com/');
});

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X)' });

  test('a video waits for its user without the large play button', async ({ gui }) => {
    // The player takes the video over a second later, and would play it.
    await gui.page.addInitScript(() => (HTMLCanvasElement.prototype.captureStream = () => new MediaStream()));
    await gui.open('all-elements');
    const video = gui.page.locator('video');
    // Safari leaves the button out for these.
    await expect(video).toHaveJSProperty('autoplay', true);
    await gui.page.waitForTimeout(300);
    await expect(video).toHaveJSProperty('paused', true);
  });

  test('a video whose full screen ends with its screen does not come back over the next one', async ({ gui }) => {
    const { page } = gui;
    const size = { width: 200, height: 100 };
    await draw(
      page,
      'boiler',
      node({ category: 'Video', videoTag: 'cam1', size }),
      node({ category: 'ViewOperation', viewIndex: 4, size }, '<text y="150">Next</text>'),
    );
    await draw(page, 'conditions', '<text y="90">There</text>');
    await gui.open('boiler');
    await isPlayed(page.locator('video'));
    // Taken while the video is still in the page, since the event below has to reach it after its
    // screen has gone.
    const video = await page.locator('video').elementHandle();
    await page.getByText('Next').tap();
    await expect(page.getByText('There')).toBeVisible();
    // Safari's own event, sent by hand to the removed video once the next screen is there.
    await video!.evaluate(element => element.dispatchEvent(new Event('webkitendfullscreen')));
    // A count of 0 would pass at once, so a video that comes back late gets time to do so first.
    await page.waitForTimeout(600);
    await expect(page.locator('video')).toHaveCount(0);
  });
});
