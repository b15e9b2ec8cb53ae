/*
 * Checks how a number fits its box and what is shown when there is no number or too long a one.
 * The tests draw elements bound to 'level' on the screen 'boiler', change that variable in the
 * machine and look at the drawn text. Fit is measured on the digits themselves with a DOM range,
 * because the element around them can be wider or narrower than what it holds.
 */
import { draw, expect, node, Screen, test } from './screen';

const settings = {
  category: 'NumericalDisplay',
  dataType: 1,
  fontSize: '16px',
  font: '16px Arial',
  fractionDigits: 0,
  accessPermission: 6,
};
const shows = (name: string) => ({ ...settings, readVariable: { name, variableVersion: 1 } });

/** The digits that reach out of their box, or stand on more than one line. */
const cutNumbers = ({ page }: Screen) =>
  page.locator('g[data-model]').evaluateAll(nodes =>
    nodes.flatMap(node => {
      const box = node.querySelector('rect')!.getBoundingClientRect();
      // Takes the line that contains a digit, which skips a caption, and its first child only, so
      // that a unit after it is not measured.
      const number = [...node.querySelectorAll('.text-list')].find(line => /\d/.test(line.textContent))!.firstChild!;
      const range = document.createRange();
      range.selectNodeContents(number);
      // There is one rectangle per line of text, so any beyond the first means that the number has
      // wrapped.
      const [digits, ...more] = range.getClientRects();
      // Up to one pixel over the edge is allowed: with the box beginning at 10, digits from 9.5
      // pass and digits from 9 do not.
      const isWhole = !more.length && digits.left > box.left - 1 && digits.right < box.right + 1;
      return isWhole ? [] : [number.textContent];
    }),
  );

for (const letters of ['as they are', 'enlarged by the phone']) {
  test(`a number too long for its box is drawn smaller until it is shorter again, with letters ${letters}`, async ({ gui }) => {
    if (letters !== 'as they are') {
      // Must be registered before the screen opens to take effect on it. It waits for
      // DOMContentLoaded because the head may not exist when the script runs.
      await gui.page.addInitScript(() =>
        addEventListener('DOMContentLoaded', () =>
          document.head.append(new Range().createContextualFragment('<style>* { -webkit-text-size-adjust: 150% }</style>')),
        ),
      );
    }
    const caption = { showVariableText: true, variableText: { content: 'Energy', font: { fontSize: '16px' } } };
    const texts = [0, 1].map(id => ({ id, text: { content: '123456', font: { fontSize: 16 } } }));
    await draw(
      gui.page,
      'boiler',
      node({ ...shows('level'), size: { width: 60, height: 28 } }),
      node({ ...shows('level'), size: { width: 130, height: 28 }, ...caption, unit: 'kWh' }),
      node({ ...shows('level'), size: { width: 100, height: 28 }, displayDataType: 2 }),
      node({ ...shows('level'), category: 'Character', size: { width: 60, height: 28 }, label: { font: { fontSize: '16px' } } }),
      node({ category: 'SwitchIndicatorLight', size: { width: 40, height: 28 }, states: texts }),
    );
    await gui.open('boiler');
    // Sets the level, waits until it is shown and checks the digits of all drawn elements before
    // it measures the first one.
    const widthOf = async (level: number) => {
      await gui.machine((machine, level) => machine.set('level', level), level);
      const number = gui.page.getByText(String(level), { exact: true }).first();
      await expect(number).toBeVisible();
      expect(await cutNumbers(gui)).toEqual([]);
      return number.evaluate(line => {
        const range = document.createRange();
        range.selectNodeContents(line);
        return range.getBoundingClientRect().width;
      });
    };
    const short = await widthOf(7);
    // At full size, seven digits and a minus would be wider than seven times a single digit, so a
    // smaller width proves that the letters have shrunk.
    expect(await widthOf(-1234567)).toBeLessThan(7 * short);
    // Digits of Arial are equally wide, so 8 must measure the same as 7 did once the full size is
    // back.
    expect(await widthOf(8)).toBeCloseTo(short, 1);
  });
}

test('a value longer than its type is shown whole, and neither typed anew nor counted on from, which is said', async ({ gui }) => {
  const variable = { variableName: 'level', variableVersion: 1 };
  const plusOne = {
    category: 'SwitchIndicatorLight',
    size: { width: 60, height: 28 },
    useSwitch: true,
    states: [0, 1].map(id => ({ id, text: { content: '+1', font: { fontSize: 16 } } })),
    switchSettings: { type: 1, settings: { ...variable, operation: 0, operand: 1, dataType: 1 } },
  };
  const hexadecimal = node({ ...shows('level'), size: { width: 150, height: 28 }, displayDataType: 1 });
  // Moved down by 50, so the switch does not cover the number and each can be tapped by itself.
  await draw(gui.page, 'boiler', hexadecimal, `<g transform="translate(0,50)">${node(plusOne)}</g>`);
  await gui.open('boiler');
  // More than the 4294967295 that 32 bits can hold: in hexadecimal it has nine digits, 12A05F200,
  // and is still shown in full.
  await gui.machine(machine => machine.set('level', 5_000_000_000));
  for (const text of ['12A05F200', '+1']) {
    await gui.page.getByText(text, { exact: true }).tap({ force: true });
    await expect(gui.dialog).toHaveText(/Numerical value too long/);
    await gui.dialog.getByRole('button').click();
    await expect(gui.dialog).toHaveCount(0);
  }
  expect(await gui.writes()).toEqual([]);
  // With a value that fits, the same switch counts on: 7 becomes 8, so the refusal came from the
  // length.
  await gui.machine(machine => machine.set('level', 7));
  await gui.page.getByText('+1').tap({ force: true });
  await expect(gui.page.getByText('8', { exact: true })).toBeVisible();
});

test('no value shows no number', async ({ gui }) => {
  await draw(gui.page, 'boiler', node({ ...shows('level'), unit: 'kPa' }));
  await gui.open('boiler');
  // Zero is a value and must be shown, unlike an empty, non-numeric or null one. Numbers stand
  // between the missing values, so a dash cannot be left over from the step before.
  for (const [value, text] of [
    ['', '- kPa'],
    [12, '12 kPa'],
    ['n/a', '- kPa'],
    [0, '0 kPa'],
    [null, '- kPa'],
  ] as const) {
    // The cast only satisfies the type; numbers and null reach the machine as they are.
    await gui.machine((machine, value) => machine.set('level', value as string), value);
    await expect(gui.page.locator('.text-list')).toHaveText(text);
  }
});
