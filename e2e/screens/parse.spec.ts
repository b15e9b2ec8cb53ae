import { expect, test } from './screen';

const text = (content: string) =>
  JSON.stringify({ category: 'Text', size: { width: 300, height: 40 }, text: content, font: '16px Arial', fontSize: '16px' }).replaceAll(
    '"',
    '&quot;',
  );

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
  <a href="javascript:${harm}"><text y="170">Press me</text><set attributeName="href" to="javascript:${harm}"/></a>
</svg>`;

test('a screen keeps its drawing, and nothing in it runs', async ({ gui }) => {
  const { page } = gui;
  await page.route('**/boiler.svg', route => route.fulfill({ body: drawing, contentType: 'image/svg+xml' }));
  await gui.open('boiler');
  await expect(page.getByText('Tank A --> tank B <img')).toBeVisible();
  await expect(page.getByText('Drawn by hand')).toBeVisible();
  expect((await page.locator('use').first().boundingBox())?.width).toBeGreaterThan(10);
  await expect.poll(async () => (await page.locator('#growing').boundingBox())?.width).toBeGreaterThan(50);
  await page.getByText('Press me').tap();
  await page.waitForTimeout(300);
  expect(await page.evaluate(() => 'isHarmed' in window)).toBe(false);
  gui.errors.splice(0);
});

test('a screen without a size of its own has that of its view', async ({ gui }) => {
  await gui.page.route('**/boiler.svg', route => route.fulfill({ body: '<svg viewBox="0 0 400 300"><text y="200">Tank</text></svg>' }));
  await gui.open('boiler');
  expect(await gui.page.locator('.svg-content').boundingBox()).toMatchObject({ width: 390, height: 292.5 });
});
