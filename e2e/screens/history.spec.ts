/*
 * Drives curves, bar charts and alarm lists in a real page and checks what a reader can see: rows,
 * texts, their boxes and the notices that replace them. A test either opens a ready screen or
 * first draws its own models onto 'boiler' and then opens that. Faults and alarms are made inside
 * the page through gui.machine, while the expectations run outside and wait for the page to
 * follow. Measurements taken with evaluate do not wait, so a waiting expectation has to come
 * before them.
 */
import { draw, expect, node, test } from './screen';

test.describe('a curve', () => {
  test.beforeEach(async ({ gui }) => {
    // Months count from 0, so this is noon on 5 January 2027. The times expected below hang on it,
    // and it is set before the screen opens so that the first period already ends there.
    await gui.page.clock.setFixedTime(new Date(2027, 0, 5, 12, 0));
    await gui.open('history');
  });

  test('turns its pages from the oldest row to the newest', async ({ gui }) => {
    const curve = gui.page.locator('[data-model*=Steps]');
    // The anchored pattern keeps only texts that are a bare time of day; one with a date before
    // it, like the text expected after a touch, is left out.
    const times = curve.locator('text').filter({ hasText: /^\d\d:\d\d:\d\d$/ });
    const turnTo = (page: string) => curve.locator(`button[style*=${page}_page]`).tap();
    await curve.locator('select').selectOption('Last 7 days');
    // The times carry no date: 05:00:00 after 20:00:00 is the next morning, so the order is still
    // from old to new.
    await expect(times).toHaveText(['12:03:00', '20:00:00', '05:00:00', '13:00:00']);
    await turnTo('next');
    await expect(times.first()).toHaveText('13:03:00');
    await turnTo('last');
    // The newest row lies three minutes before the fixed noon. One page back, the last row is an
    // hour older, 10:57:00.
    await expect(times.last()).toHaveText('11:57:00');
    await turnTo('previous');
    await expect(times.last()).toHaveText('10:57:00');
  });

  test('tells its values under a finger, though the screen is shown smaller than designed', async ({ gui }) => {
    const curve = gui.page.locator('[data-model*=Steps]');
    // boundingBox measures the label as it is shown, after any scaling, and the tap takes the same
    // coordinates. The finger therefore lands 40 shown pixels above the top of the label and level
    // with its middle.
    const { x, y, width } = (await curve.getByText('11:49:00').boundingBox())!;
    await gui.page.touchscreen.tap(x + width / 2, y - 40);
    // Between two rows, the nearest counts.
    await expect(curve.getByText('01/05/2027 11:48:00')).toBeVisible();
  });
});

test('the values of forty curves fit into their chart, and go when something else is touched', async ({ gui }) => {
  // Forty values in a height of 260 would have 6.5 units each in a single column, so they fit only
  // if they are arranged to suit the chart.
  const channels = Array.from({ length: 40 }, (_, index) => ({ name: `Zone ${index + 1} temperature` }));
  const displaySetting = { size: { width: 300, height: 260 } };
  // At some minutes, one of the values is a whole number.
  await gui.page.clock.setFixedTime(new Date(2027, 0, 5, 12, 0));
  await draw(gui.page, 'boiler', node({ category: 'HistoricalCurve', displaySetting, dataSetting: { dataName: 'H1', channels } }));
  await gui.open('boiler');
  const chart = gui.page.locator('[data-model] foreignObject').first();
  // Waits for a drawn line, so that the tap does not fall on a chart that is still empty.
  await chart.locator('path').first().waitFor();
  await chart.tap();
  // Needs two digits, a point and decimals. A value shown as 20 would not match and the count
  // would stop at 39, which is why the clock stands still here.
  const values = chart.getByText(/^\d\d\.\d+$/);
  await expect(values).toHaveCount(40);
  const { x, y, width, height } = (await chart.boundingBox())!;
  // A DOMRect has its numbers in getters of its prototype; toJSON turns them into a plain object
  // that can leave the page.
  const boxes = await values.evaluateAll(nodes => nodes.map(value => value.getBoundingClientRect().toJSON()));
  expect(boxes.filter(box => box.left < x || box.right > x + width || box.bottom > y + height)).toEqual([]);
  // Only the event is sent, to something outside the chart. The selector does not open and the
  // screen stays the same, so the values can go for no other reason.
  await gui.page.getByLabel('Screen').dispatchEvent('pointerdown');
  await expect(values.first()).toBeHidden();
});

test('texts have room beside one another: on cards about a place, in a low curve and on the badges of alarms', async ({ gui }) => {
  const curve = {
    category: 'HistoricalCurve',
    dataSetting: { dataName: 'H1', channels: [{ name: 'T1' }] },
    displaySetting: { size: { width: 300, height: 120 }, showAxis: true, axisSetting: { showAxisLabel: true, axisLabelFont: {} } },
  };
  // The widths add up to the 300 of the size, and a page of two rows gives the two badges that are
  // waited for below.
  const alarms = {
    category: 'Alarm',
    size: { width: 300, height: 100 },
    heights: [20, 20, 20],
    widths: [100, 80, 60, 60],
    levelText: Array(4).fill('Warning'),
    generalSetting: { pageSize: 2, fontStyle: '12px Arial', fontSize: '12px' },
    filterSetting: { alarmType: 1, detailsData: [{ name: 'Low pressure' }], displayPeriod: 4 },
  };
  await draw(gui.page, 'boiler', ...[curve, { category: 'Weather' }, { category: 'AirQualityIndex' }, alarms].map(model => node(model)));
  await gui.open('boiler');
  // The boxes are measured at once and without retrying, so the rows of the table must be there
  // first.
  await expect(gui.page.getByText('Warning')).toHaveCount(2);
  const overlaps = await gui.page.locator('g[data-model]').evaluateAll(nodes =>
    nodes.flatMap(node => {
      const texts = [...node.querySelectorAll('text')].filter(text => text.textContent.trim());
      const boxes = texts.map(text => text.getBoundingClientRect());
      // Takes each pair once: for index 2 and at 0 the other box is number 3. Pairs are formed
      // within one model only, so models that lie on top of each other do not count.
      return texts.flatMap((text, index) =>
        texts.slice(index + 1).flatMap((other, at) => {
          const [a, b] = [boxes[index], boxes[index + 1 + at]];
          // The box of a text is taller than its letters, so 4 pixels of overlap in height are
          // allowed. A box that ends at 24 is apart from one that begins at 20, but not from one
          // that begins at 19, unless they stand side by side.
          const isApart = a.right <= b.left || b.right <= a.left || a.bottom - 4 <= b.top || b.bottom - 4 <= a.top;
          return isApart ? [] : `${text.textContent} / ${other.textContent}`;
        }),
      );
    }),
  );
  expect(overlaps).toEqual([]);
  // A badge whose content is wider than its visible inside is cut. This holds the promise of the
  // count, which is awaited in the expectation.
  const cutBadges = gui.page
    .getByText('Warning')
    .evaluateAll(badges => badges.filter(badge => badge.scrollWidth > badge.clientWidth).length);
  expect(await cutBadges).toBe(0);
});

test('narrow bars keep their legend beside the choice of their kind, their period clear of its arrow, and a full alarm table its lower edge', async ({
  gui,
}) => {
  await gui.open('history');
  const right = async (text: string) => {
    const { x, width } = (await gui.page.locator('[data-model*=Bread]').getByText(text).boundingBox())!;
    return x + width;
  };
  // The legend's colour lies between them.
  expect((await right('Bread')) - (await right('Stacked'))).toBeGreaterThan(25);
  // A select does not tell how wide its text is. The chosen text is therefore set in a span of the
  // same font, and what the select is wider than that is the room left for its arrow and edges.
  const room = await gui.page.locator('[data-model*=Bread] select').evaluate((selector: HTMLSelectElement) => {
    const choice = document.createElement('span');
    choice.style.font = getComputedStyle(selector).font;
    choice.append(selector.selectedOptions[0].text);
    document.body.append(choice);
    return selector.offsetWidth - choice.offsetWidth;
  });
  expect(room).toBeGreaterThan(20);
  // What the table's parent would have to scroll to show everything; 0 means that the lower edge
  // is in sight.
  const hidden = await gui.page.locator('table').evaluate(({ parentElement }) => parentElement!.scrollHeight - parentElement!.clientHeight);
  expect(hidden).toBe(0);
});

test('curves and past alarms that could not be had are there once the line is back', async ({ gui }) => {
  await gui.open('history');
  const periods = gui.page.locator('hv-gui select');
  // The number of selectors with everything loaded, which must be reached again at the end.
  await expect(periods).toHaveCount(6);
  await gui.machine(machine => machine.cutLine());
  // Each tap makes one element ask anew without a line, hence exactly two notices and two errors.
  for (const element of ['Steps', 'Pump blocked']) await gui.page.locator(`[data-model*="${element}"] button`).last().tap();
  await expect(gui.page.locator('[href*=abnormal]')).toHaveCount(2);
  // splice(0) hands over the errors and empties the list, so these expected ones do not stay in
  // it.
  expect(gui.errors.splice(0)).toHaveLength(2);
  await gui.machine(machine => machine.restoreLine());
  // Nothing is tapped after the line is back: the elements have to load again by themselves.
  await expect(periods).toHaveCount(6);
});

test('a curve shows nothing from outside its period', async ({ gui }) => {
  const displaySetting = { displayTimePeriod: 5, size: { width: 300, height: 300 } };
  const dataSetting = { dataName: 'past', channels: [{ name: 'T1' }] };
  await draw(gui.page, 'boiler', node({ category: 'HistoricalCurve', displaySetting, dataSetting }));
  await gui.open('boiler');
  const noData = gui.page.getByText('No Data Available');
  const next = gui.page.locator('hv-gui button').nth(2);
  await next.tap();
  await gui.page.locator('hv-gui select').selectOption('Last thirty minutes');
  await expect(noData).toBeVisible();
  // Holds the answer back to make the time before it visible. The old notice must be gone while
  // the new period is being asked for, and may return only with the answer.
  const answer = await gui.holdAnswer();
  await next.tap();
  await expect(noData).toBeHidden();
  await answer();
  await expect(next).toBeVisible();
  await expect(noData).toBeVisible();
});

test('a curve shows though its answers take longer than it waits between them', async ({ gui }) => {
  const displaySetting = { refreshInterval: 1, size: { width: 300, height: 300 } };
  await draw(gui.page, 'boiler', node({ category: 'HistoricalCurve', displaySetting, dataSetting: { dataName: 'H1' } }));
  await gui.open('boiler');
  const answer = await gui.holdAnswer();
  const buttons = gui.page.locator('hv-gui button');
  await expect(buttons).toHaveCount(0);
  // Longer than the refresh interval of 1, so the next request falls due while the first answer is
  // still held. The curve must nevertheless take that answer when it comes.
  await gui.page.waitForTimeout(1300);
  await expect(buttons).toHaveCount(0);
  await answer();
  await expect(buttons).toHaveCount(4);
});

test('an alarm list shows what stands now, and says when it cannot know', async ({ gui }) => {
  // The inner function runs in the page and cannot see the test's variables, so the message is
  // handed over as an argument.
  const alarm = (message: string) =>
    gui.machine((machine, message) => machine.raiseAlarm({ name: 'High temperature', message, alarmLevel: 3 }), message);
  await gui.open('all-elements');
  // Leaves out rows without a letter or digit, so blank rows of the table do not count.
  const rows = gui.page.locator('tbody tr').filter({ hasText: /\w/ });
  await expect(rows).toHaveCount(0);
  for (const message of ['one', 'two', 'three', 'four']) await alarm(message);
  // The newest comes first and three fit on a page, which leaves 'one' for the second page.
  await expect(rows).toHaveText([/four/, /three/, /two/]);
  // Each row has room for both words of the name.
  const cutNames = rows
    .getByText('High temperature')
    .evaluateAll(names => names.filter(name => name.scrollHeight > name.clientHeight).length);
  expect(await cutNames).toBe(0);
  await gui.page.locator('button[style*="/next_page"]').tap();
  await expect(rows).toHaveText([/one/]);

  // The list has become shorter than the page shown.
  await gui.machine(machine => machine.alarms.splice(1));
  await alarm('five');
  await expect(rows).toHaveText([/five/, /four/]);

  await gui.machine(machine => void (machine.isUp = false));
  await alarm('six');
  await expect(gui.page.locator('[href*=abnormal]')).toBeVisible();
  // The table goes altogether, so old rows cannot be taken for the present state.
  await expect(gui.page.locator('table')).toHaveCount(0);
  expect(gui.errors.splice(0)).toEqual([expect.stringContaining('Failed to load alarms')]);
  await gui.machine(machine => void (machine.isUp = true));
  await alarm('seven');
  // 'six' was raised while nothing could be loaded and still appears, so the list is loaded anew
  // and not merely added to.
  await expect(rows).toHaveText([/seven/, /six/, /five/]);

  await gui.machine(machine => machine.cutLine());
  // Raised between the cut and the return of the line. No later alarm prompts the list, so it has
  // to catch up because the line is back.
  await alarm('unheard');
  await gui.machine(machine => machine.restoreLine());
  await expect(rows).toHaveText([/unheard/, /seven/, /six/]);
});
