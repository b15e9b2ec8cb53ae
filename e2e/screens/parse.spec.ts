/*
 * Feeds hand-made SVG drawings to the app and checks what survives when they are put on the page.
 * Each test answers the request for a screen's `.svg` file with its own body, which has to be
 * arranged before `gui.open` loads it. The checks go both ways: ordinary content such as text,
 * shapes and animation must still be there, while scripts, styles and links must not act on the
 * app around the drawing.
 */
import { expect, test } from './screen';

/**
 * Gives the model of a text element as the value of a double-quoted attribute, hence `&quot;` for
 * each quote of the JSON. Markup characters in `content` have to come escaped already, as only the
 * quotes are replaced.
 */
const text = (content: string) =>
  JSON.stringify({ category: 'Text', size: { width: 300, height: 40 }, text: content, font: '16px Arial', fontSize: '16px' }).replaceAll(
    '"',
    '&quot;',
  );

/**
 * Every piece of script in the drawing sets the same property, so one look at `window` at the end
 * covers them all.
 */
const harm = 'window.isHarmed = true';

/** What a designer may well draw, beside what only an attacker would. */
const drawing = `<svg width="300" height="200" viewBox="0 0 300 200" onload="${harm}">
  <script>${harm}</script>
  <g data-model="${text('Tank A --&gt; tank B &lt;img src=x onerror=&apos;' + harm + '&apos;>')}"></g>
  <defs><g id="valve"><rect y="60" width="30" height="30"/></g></defs>
  <use xlink:href="#valve" x="50"/>
  <rect id="growing" x="100" y="60" width="10" height="30"><animate attributeName="width" from="10" to="60" dur="0.1s" fill="freeze"/></rect>
  <use href="data:image/svg+xml,&lt;svg id='x' onload='${harm}'/>#x"/>
  <foreignObject y="100" width="300" height="40">
    <div>Drawn by hand<iframe srcdoc="<script>parent.${harm}</script>"></iframe><img src="x" onerror="${harm}"></div>
  </foreignObject>
  <g onclick="${harm}"><text y="155">Start <tspan onclick="${harm}">or</tspan> stop</text></g>
  <a href="javascript:${harm}"><text y="170">Press me</text><set attributeName="href" to="javascript:${harm}"/></a>
</svg>`;

test('a screen keeps its drawing, and nothing in it runs', async ({ gui }) => {
  const { page } = gui;
  await page.route('**/boiler.svg', route => route.fulfill({ body: drawing, contentType: 'image/svg+xml' }));
  await gui.open('boiler');
  // The text contains '-->' and a tag. Both must appear as plain characters, and the tag must not
  // become an image.
  await expect(page.getByText('Tank A --> tank B <img')).toBeVisible();
  await expect(page.getByText('Drawn by hand')).toBeVisible();
  // The referenced shape is 30 wide, so a width above 10 shows that the reference within the
  // drawing still works.
  expect((await page.locator('use').first().boundingBox())?.width).toBeGreaterThan(10);
  // The animation widens the shape from 10 to 60 and freezes there. Passing 50 proves that
  // harmless animations are kept.
  await expect.poll(async () => (await page.locator('#growing').boundingBox())?.width).toBeGreaterThan(50);
  // These two taps set off whatever handler or script link might be left, since those would do
  // nothing by themselves.
  await page.getByText('Start or stop').tap();
  await page.getByText('Press me').tap();
  // A fixed wait, because there is no event to wait for when something is not supposed to happen.
  await page.waitForTimeout(300);
  expect(await page.evaluate(() => 'isHarmed' in window)).toBe(false);
  // Empties the list in place, dropping the errors that were collected while this drawing was
  // shown.
  gui.errors.splice(0);
});

test('the styles of a drawing reach neither the page nor the drawing around it', async ({ gui }) => {
  const { page } = gui;
  // Both drawings use the same selectors with different colours, so a leak in either direction
  // changes a colour. The rule for `select` would hide the app's own choice of screens.
  const draw = (code: string, colour: string, content: string) =>
    page.route(`**/${code}.svg`, route =>
      route.fulfill({
        body: `<svg width="300" height="200" data-model='{"popup":{}}'>
          <defs><style>svg { background: ${colour} } .name { fill: ${colour} } } select { display: none }
            @font-face { font-family: Letters; src: url("letters.woff2") }</style></defs>${content}</svg>`,
      }),
    );
  const opens = JSON.stringify({ category: 'ViewOperation', version: 5, operationType: 1, viewIndex: 4, size: { width: 200, height: 60 } });
  await draw('boiler', 'red', `<g data-model='${opens}'><text class="name" y="30">Tank</text></g>`);
  await draw('conditions', 'blue', '<text class="name" y="30">Pump</text>');
  await gui.open('boiler');
  // Opens 'conditions' while 'boiler' stays on the page, so both style sheets are in force at the
  // same time.
  await page.getByText('Tank').tap();
  const [red, blue] = ['rgb(255, 0, 0)', 'rgb(0, 0, 255)'];
  await expect(page.getByText('Pump')).toHaveCSS('fill', blue);
  await expect(page.getByText('Tank')).toHaveCSS('fill', red);
  await expect(page.locator('.svg-content > svg')).toHaveCSS('background-color', red);
  await expect(page.getByLabel('Screen')).toBeVisible();
  // Fonts are registered for the document as a whole and can't be confined to a drawing, so none
  // may be left.
  expect(await page.evaluate(() => document.fonts.size)).toBe(0);
});

test('a shape that is drawn by "use" has the colours of its classes', async ({ gui }) => {
  // `.body .lid` matches only through the parent's class, which a copy made by `use` must not
  // lose. The second shape has its red as an attribute and serves as the pattern.
  const body = `<svg width="390" height="100" viewBox="0 0 390 100"><style>.body .lid { fill: red }</style>
    <defs><g id="tank" class="body"><rect class="lid" width="40" height="40"/></g><rect id="red" fill="red" width="40" height="40"/></defs>
    <use href="#tank"/><use href="#red" x="50"/></svg>`;
  await gui.page.route('**/boiler.svg', route => route.fulfill({ body }));
  await gui.open('boiler');
  const [tank, red] = await gui.page.locator('.svg-content use').all();
  // Compares the images byte for byte. Without its class the first shape would be black, the
  // default fill of SVG.
  expect((await tank.screenshot()).equals(await red.screenshot())).toBe(true);
});

test('a screen without a size of its own has that of its view', async ({ gui }) => {
  await gui.page.route('**/boiler.svg', route => route.fulfill({ body: '<svg viewBox="0 0 400 300"><text y="200">Tank</text></svg>' }));
  await gui.open('boiler');
  // The width is the room that the page gives, and the height follows from the view: 390 × 300 /
  // 400 = 292.5.
  expect(await gui.page.locator('.svg-content').boundingBox()).toMatchObject({ width: 390, height: 292.5 });
});

/** Whether the drawing is what lies at the page's upper end, far above its own place. */
const coversPage = () => !!document.elementFromPoint(200, 5)?.closest('.svg-content svg');

test('a drawing cannot leave its place, nor send off what is typed into it', async ({ gui }) => {
  const { page } = gui;
  // Marked as important, so that it wins over ordinary declarations of the app for the same
  // elements.
  const far = 'position: fixed !important; inset: 0 !important; width: 100vw !important; height: 100vh !important';
  const body = `<svg width="300" height="200">
    <style>svg, .all { ${far}; z-index: 9999 !important; contain: none !important; overflow: visible !important }</style>
    <foreignObject width="300" height="200">
      <div class="all"><p id="one" popover>Pop-over</p><dialog id="two">Dialog</dialog>
        <button popovertarget="one">Start</button><button commandfor="two" command="show-modal">Stop</button>
        <form action="/elsewhere" method="post"><input name="password"></form></div>
    </foreignObject></svg>`;
  await page.route('**/boiler.svg', route => route.fulfill({ body }));
  await gui.open('boiler');
  // The point lies 5 pixels from the top, where the drawing can be only if it has left its place.
  expect(await page.evaluate(coversPage)).toBe(false);
  // The input stays although the form around it goes, so what is typed has nowhere to be sent.
  await expect(page.locator('.svg-content input')).toHaveCount(1);
  await expect(page.locator('.svg-content').locator('form, [popover], [commandfor]')).toHaveCount(0);
});

test('nothing can be typed into a drawing, and its links open beside the app', async ({ gui }) => {
  const { page } = gui;
  // Makes an element editable by style alone. It is tried on the root, on a `div`, and through an
  // animation, whose values come from keyframes and not from a plain rule.
  const typed = '-webkit-user-modify: read-write';
  const body = `<svg width="300" height="200" style="${typed}">
    <style>@keyframes open { from, to { ${typed} } } .moving { animation: open 100s }
      select, ::picker(select) { appearance: base-select } ::picker(select) { position: fixed; inset: 0; width: 100vw; height: 100vh }</style>
    <foreignObject width="300" height="120"><input aria-label="Password"><div style="${typed}">Name</div><div class="moving">Code</div>
      <select aria-label="Choice"><option>1</option></select></foreignObject>
    <a href="https://elsewhere.example"><text y="150">Sign in</text><set attributeName="target" to="_self"/></a>
    <a href="/?fresh"><text y="180">Sign out</text></a></svg>`;
  await page.route('**/boiler.svg', route => route.fulfill({ body }));
  // Set on the context, since a route of the page would not cover the new page that the link
  // opens.
  await page.context().route('https://elsewhere.example/', route => route.fulfill());
  await gui.open('boiler');
  const drawing = page.locator('.svg-content');
  // Taken before any key is pressed, to be compared with the text after all attempts.
  const text = await drawing.textContent();
  for (const place of [drawing.getByText('Name'), drawing.getByText('Code'), drawing.locator('input'), drawing.locator('select')]) {
    const { x, y } = (await place.boundingBox())!;
    // Taps at bare coordinates, as a tap through the locator would wait for the element to be
    // ready for it.
    await page.touchscreen.tap(x + 5, y + 5);
    await page.keyboard.type('secret');
  }
  expect(await drawing.textContent()).toBe(text);
  // Checked separately, as the value of an input is not part of the text content.
  expect(await drawing.locator('input').inputValue()).toBe('');
  expect(await page.evaluate(coversPage)).toBe(false);
  await drawing.getByText('Sign out').tap();
  // The wait has to begin before the tap, or the event could be over by the time anyone listens.
  // The link's animation tries to turn its target to this page, so a new page also shows that this
  // had no effect.
  const opened = page.waitForEvent('popup');
  await drawing.getByText('Sign in').tap();
  await (await opened).waitForURL('https://elsewhere.example/');
  await expect(drawing).toBeVisible();
});

test('where styles know no scope, those of a drawing still reach nothing else', async ({ gui }) => {
  const { page } = gui;
  // Runs before the page's own scripts, so the app finds the browser lacking this class from the
  // start.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'CSSScopeRule'));
  // The nested selector climbs from the drawing to `body` and down again to the app's `select`.
  // Prefixing the outer selector alone would not stop it.
  const body =
    '<svg width="300" height="200"><style>select { display: none } svg, .name { fill: red; body:has(&) select { opacity: 0 } }</style><text class="name" y="30">Tank</text></svg>';
  await page.route('**/boiler.svg', route => route.fulfill({ body }));
  await gui.open('boiler');
  await expect(page.getByLabel('Screen')).toBeVisible();
  await expect(page.getByLabel('Screen')).toHaveCSS('opacity', '1');
  await expect(page.getByText('Tank')).toHaveCSS('fill', 'rgb(255, 0, 0)');
  await expect(page.locator('.svg-content > svg')).toHaveCSS('fill', 'rgb(255, 0, 0)');
});
