/*
 * Compares screenshots of one drawing at two values of the machine, first with two layers on the
 * page, then with a single one after a shape has been touched. Routes hand out the drawing and the
 * photo in it, and the page's clock is stopped, so that a picture depends on the value and not on
 * the moment. The two screenshots taken first are the measure for the later ones, and the order
 * matters: two layers, one, and two again.
 */
import { expect, test } from './screen';

const model = (settings: object) => `data-model='${JSON.stringify({ version: 3, ...settings })}'`;
const level = { variableName: 'level', variableVersion: 1 };
/**
 * Level runs from 0 to 100 while the wagon runs from 0 to 300: a level of 90 carries it 270 units,
 * under the bridge at x 280 to 310.
 */
const slide = { ...level, isProportion: true, minCoordinate: 0, maxCoordinate: 300, minProportionScale: 0, maxProportionScale: 100 };
const place = { location: { x: 20, y: 100 }, size: { width: 40, height: 40 } };
const shown = { index: 0, conditionType: 1, relationType: 0 };
const isHigh = { ...level, relationType: 0, baseVariableValue: { valueType: 0, constValue: 50, operator: 2 } };

/** A wagon that runs under a bridge, a lamp behind a bar, and enough still shapes to be worth a picture. */
const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="390" height="400" viewBox="0 0 390 400"
  ${model({ background: { fillType: 0, solidColor: '#fff' } })}>
  <defs><linearGradient id="shade"><stop stop-color="#08c"/></linearGradient></defs>
  ${Array.from({ length: 300 }, (_, i) => `<rect x="${(i % 30) * 13}" y="${Math.floor(i / 30) * 40}" width="9" height="30" fill="url(#shade)"/>`).join('')}
  <image x="330" y="20" width="40" height="40" href="/photo.svg"/>
  <text x="20" y="60" font-size="17">Wagon 锅炉 1</text>
  <g transform="translate(20,100)" ${model({ category: 'Rectangle', ...place, fixedPositionType: 0, dynamicSetting: { isHorizontalTranslation: true, horizontalTranslation: slide } })}>
    <rect width="40" height="40" fill="#d60"/>
  </g>
  <rect id="bridge" x="280" y="90" width="30" height="60" fill="#555"/>
  <g ${model({ category: 'Rectangle', isAwaysDisplay: false, isDisplayControl: true, conditionItems: [{ ...shown, condition: isHigh }] })}>
    <rect x="30" y="220" width="60" height="60" fill="#0a0"/>
  </g>
  <rect x="50" y="200" width="10" height="100" fill="#555"/>
</svg>`;

test('a large screen looks the same once its still part is drawn apart', async ({ gui }) => {
  const { page } = gui;
  await page.clock.install();
  await page.route('**/boiler.svg', route => route.fulfill({ body: drawing, contentType: 'image/svg+xml' }));
  const photo = '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><circle r="1"/></svg>';
  let fetched = 0;
  await page.route('**/photo.svg', route => {
    // The image element loads the photo under another resource type; only what a script fetches is
    // counted.
    if (route.request().resourceType() === 'fetch') fetched++;
    return route.fulfill({ body: photo, contentType: 'image/svg+xml' });
  });
  await gui.open('boiler');
  const layers = page.locator('.svg-content > svg');
  await expect(layers).toHaveCount(2);
  await page.clock.pauseAt(Date.now() + 60_000);
  const look = async (value: number) => {
    await gui.machine((machine, level) => machine.set('level', level), value);
    await page.clock.runFor(250);
    return page.locator('.svg-content').screenshot();
  };
  const [low, high] = [await look(5), await look(90)];
  // Were the two alike, the comparisons below would hold even for a screen that no longer moves.
  expect(low.equals(high)).toBe(false);

  // What changes against all expectation, such as a picture that comes late, brings the whole screen back to life for a while.
  const change = (fill: string) =>
    layers.last().evaluate((screen, fill) => screen.querySelector('[x="13"]')!.setAttribute('fill', fill), fill);
  // The shape has this very fill already, so the page is told of a change while nothing looks
  // different.
  await change('url(#shade)');
  await expect(layers).toHaveCount(1);
  expect((await look(5)).equals(low)).toBe(true);
  expect((await look(90)).equals(high)).toBe(true);
  await change('red');
  expect((await look(90)).equals(high)).toBe(false);

  // Pictures that come late, one by one, would each have held up those still on their way.
  await page.clock.runFor(1000);
  await expect(layers).toHaveCount(2);
  expect(fetched).toBe(1);
});
