/*
 * Checks how drawn elements follow the machine and their settings: how they turn, when they show
 * or can be operated, when pictures come and go, and what empty settings look like. A test that
 * brings its own elements hands them to draw before the screen is opened, then changes variables
 * through gui.machine and waits for the page to agree. Tables of cases keep settings and
 * expectation together, and their order is also the order of the nodes on the screen, by which
 * several tests find a case again.
 */
import { draw, expect, node, test } from './screen';

/**
 * Holds while pumpRun is 1 and fails at 0, which the expectations below rely on. The object is
 * shared between tests, so vary it by spreading it into a copy.
 */
const pumpRuns = {
  index: 0,
  conditionType: 0,
  relationType: 0,
  condition: { variableName: 'pumpRun', variableVersion: 1, bitConditionLogic: 1 },
};

test('an element turns about its anchor, which later versions put on its place', async ({ gui }) => {
  const rotation = { variableName: 'angle', variableVersion: 1, rotationDirection: 0, minAngle: 0, maxAngle: 360 };
  const turning = {
    category: 'Rectangle',
    location: { x: 100, y: 50 },
    size: { width: 100, height: 50 },
    fixedPositionType: 4,
    dynamicSetting: { isRotation: true, rotation },
  };
  // The path spans 80 by 40, and the row for a line turns about that extent, not the 100 by 50 of
  // its size. Anchored at (80, 40), a quarter turn shifts it to 100 + 80 + 40 = 220 and 50 + 40 -
  // 80 = 10.
  const line = '<path d="M0 0h80v40"/>';
  // The numbers are the six of a CSS matrix, the last two being the shift; undefined means no
  // transform. A quarter turn takes the middle (50, 25) to (-25, 50), so turning about it shifts
  // by 100 + 50 + 25 = 175 and 50 + 25 - 50 = 25. Where the middle lies on the place itself, the
  // shift is 100 + 25 = 125 and 50 - 50 = 0.
  const cases: [string, object, number[] | undefined][] = [
    ['nothing turns yet', { version: 0 }, undefined],
    ['about its corner', { version: 1, strokeWidth: '2' }, [0, 1, -1, 0, 99, 49]],
    ['on from a fixed angle', { version: 1, angle: '90' }, [-1, 0, 0, -1, 100, 50]],
    ['about its middle', { version: 3 }, [0, 1, -1, 0, 175, 25]],
    ['about its place without a size', { version: 3, size: undefined }, [0, 1, -1, 0, 100, 50]],
    ['no such anchor', { version: 3, fixedPositionType: 9 }, undefined],
    ['with its middle on its place', { version: 4 }, [0, 1, -1, 0, 125, 0]],
    ['a picture is a version behind', { version: 4, category: 'Image' }, [0, 1, -1, 0, 175, 25]],
    ['a picture that has caught up', { version: 5, category: 'Image' }, [0, 1, -1, 0, 125, 0]],
    ['a line, as large as it is drawn', { version: 3, category: 'StraightLine', fixedPositionType: 8 }, [0, 1, -1, 0, 220, 10]],
  ];
  await draw(gui.page, 'boiler', ...cases.map(([, settings]) => node({ ...turning, ...settings }, line)));
  await gui.open('boiler');
  // Pages stay alive under the one opened on top of them, but aren't laid out.
  await gui.page.locator('main').evaluate(main => (main.style.display = 'none'));
  // The angle changes only after the page is hidden, so the turn has to come out right without a
  // layout. Added to a fixed angle of 90 it makes 180, hence -1, 0, 0, -1 in that row.
  await gui.machine(machine => machine.set('angle', 90));
  // Rounding to three places drops the tiny remainder that the cosine of 90 degrees leaves, and
  // adding 0 turns -0 into 0, which toEqual tells apart. A node without a transform matches
  // nothing and gives undefined.
  const places = () =>
    gui.page.locator('g[data-model]').evaluateAll<(number[] | undefined)[], SVGGElement>(nodes =>
      nodes.map(({ style }) =>
        style.transform
          .match(/[-\d.e]+(?=[,)])/g)
          ?.map(Number)
          .map(factor => Math.round(factor * 1000) / 1000 + 0),
      ),
    );
  // Puts the name beside each result, so that a mismatch says which case it belongs to.
  const named = (found: (number[] | undefined)[]) => cases.map(([name], index) => [name, found[index]]);
  await expect.poll(async () => named(await places())).toEqual(named(cases.map(([, , place]) => place)));
});

test('an element shows while its conditions and its permission let it', async ({ gui }) => {
  // The expectations need a user who holds the first code and lacks the second.
  const [may, mayNot] = [['operate'], ['service']];
  const conditionItems = [pumpRuns];
  // Settings are laid over isAwaysDisplay: false, so the free case sets undefined to take that
  // away again. Where permission and conditions are both given, both must hold, and an empty list
  // of codes hides the element.
  const cases: [string, object, 'always' | 'while it runs' | 'never'][] = [
    ['free', { isAwaysDisplay: undefined, conditionItems }, 'always'],
    ['old', { version: 2, conditionItems }, 'while it runs'],
    ['old without conditions', { version: 2 }, 'never'],
    ['by nothing', {}, 'never'],
    ['conditions', { isDisplayControl: false, conditionItems }, 'while it runs'],
    ['permission', { isDisplayPermission: true, displayPermissionCodes: may }, 'always'],
    ['refused', { isDisplayPermission: true, displayPermissionCodes: mayNot }, 'never'],
    ['no codes', { isDisplayPermission: true, displayPermissionCodes: [] }, 'never'],
    ['both', { isDisplayPermission: true, displayPermissionCodes: may, conditionItems }, 'while it runs'],
    ['both, refused', { isDisplayPermission: true, displayPermissionCodes: mayNot, conditionItems }, 'never'],
    ['both, no codes', { isDisplayPermission: true, displayPermissionCodes: [], conditionItems }, 'never'],
  ];
  // Each element draws its own name, so the visible texts are the list of cases that show.
  const drawings = cases.map(([name, settings], index) =>
    node({ category: 'Rectangle', isAwaysDisplay: false, ...settings }, `<text y="${20 + 20 * index}">${name}</text>`),
  );
  await draw(gui.page, 'boiler', ...drawings);
  await gui.open('boiler');
  const shown = () => gui.page.locator('text:visible').allTextContents();
  const expected = (...when: string[]) => cases.filter(([, , shows]) => when.includes(shows)).map(([name]) => name);
  // The second 1 proves that an element comes back after it has been hidden.
  for (const pumpRun of [1, 0, 1]) {
    await gui.machine((machine, value) => machine.set('pumpRun', value), pumpRun);
    await expect.poll(shown).toEqual(expected('always', ...(pumpRun ? ['while it runs'] : [])));
  }
});

test('an element can be operated while its conditions and its permission let it', async ({ gui }) => {
  const [may, mayNot] = [['operate'], ['service']];
  const enableItems = [pumpRuns];
  // Codes and conditions count here even without their flags: a refused code blocks an element
  // that never set isEnablePermission, and conditions still decide where isEnableControl is false.
  const cases: [string, object, 'always' | 'while it runs' | 'never'][] = [
    ['free', { isAwaysEnable: undefined, enableItems }, 'always'],
    ['old', { version: 2, enableItems }, 'while it runs'],
    ['old without conditions', { version: 2 }, 'never'],
    ['permission', { isEnablePermission: true, enablePermissionCodes: may }, 'always'],
    ['refused', { isEnablePermission: true, enablePermissionCodes: mayNot }, 'never'],
    ['no codes granted', { isEnablePermission: true, enablePermissionCodes: [] }, 'never'],
    ['conditions', { isEnablePermission: false, isEnableControl: true, enableItems }, 'while it runs'],
    ['conditions without a flag', { isEnablePermission: false, isEnableControl: false, enableItems }, 'while it runs'],
    ['unasked permission refused', { isEnableControl: true, enablePermissionCodes: mayNot, enableItems }, 'never'],
    ['both', { isEnablePermission: true, isEnableControl: true, enablePermissionCodes: may, enableItems }, 'while it runs'],
  ];
  const readVariable = { name: 'level', variableVersion: 1 };
  const drawings = cases.map(([, settings]) =>
    node({ category: 'NumericalDisplay', isAwaysEnable: false, dataType: 1, readVariable, ...settings }),
  );
  await draw(gui.page, 'boiler', ...drawings);
  await gui.open('boiler');
  // An element counts as operable when it carries no #StateImage, so true in tips means that none
  // was found.
  const enabled = async () => {
    const tips = await gui.page.locator('g[data-model]').evaluateAll(nodes => nodes.map(node => !node.querySelector('#StateImage')));
    return cases.filter((_, index) => tips[index]).map(([name]) => name);
  };
  const expected = (...when: string[]) => cases.filter(([, , shows]) => when.includes(shows)).map(([name]) => name);
  for (const pumpRun of [1, 0, 1]) {
    await gui.machine((machine, value) => machine.set('pumpRun', value), pumpRun);
    await expect.poll(enabled).toEqual(expected('always', ...(pumpRun ? ['while it runs'] : [])));
  }
});

test('a picture goes with its state; one that could not be had is asked for when its state comes again', async ({ gui }) => {
  await gui.open('operations');
  const picture = gui.page.locator('[data-model*=\'"variableName":"B1"\'] image:not(#StateImage)');
  await expect(picture).toHaveCount(1);
  const closed = (await picture.getAttribute('xlink:href'))!;
  // Both change in one call, so the picture for state 1 is asked for while the machine cannot
  // deliver it.
  await gui.machine(machine => {
    machine.set('B1', 1);
    machine.isUp = false;
  });
  // The picture of the old state must not stay up for the new one, even though nothing can replace
  // it yet.
  await expect(picture).toHaveCount(0);
  // Reading with splice also empties the list, so the expected error does not stay behind in it.
  await expect.poll(() => gui.errors.splice(0).join()).toContain('Graph 1 could not be loaded');

  await gui.machine(machine => {
    machine.isUp = true;
    machine.set('B1', 0);
  });
  await expect(picture).toHaveAttribute('xlink:href', closed);
  // Held before the state changes, so that the new request is caught and the time without a
  // picture can be observed.
  const answer = await gui.holdAnswer();
  await gui.machine(machine => machine.set('B1', 1));
  await expect(picture).toHaveCount(0);
  await answer();
  await expect(picture).not.toHaveAttribute('xlink:href', closed);
});

test('a picture that could not be had is there once the line is back', async ({ gui }) => {
  const image = { category: 'Image', fillType: 1, size: { width: 60, height: 60 }, graphSetting: { id: 1, styles: [] } };
  await draw(gui.page, 'boiler', node(image));
  await gui.open('all-elements');
  // Another screen is opened first, so the line is already cut when the boiler screen asks for its
  // picture.
  await gui.machine(machine => machine.cutLine());
  await gui.page.getByLabel('Screen').selectOption('boiler');
  await expect.poll(() => gui.errors.splice(0).join()).toContain('Graph 1 could not be loaded');
  await gui.machine(machine => machine.restoreLine());
  // No variable changes here: the return of the line alone has to bring the picture.
  await expect(gui.page.locator('[data-model] image')).toHaveCount(1);
});

test('a pipe goes on loading while one of its variables is missing on the machine', async ({ gui }) => {
  const missing = { ...pumpRuns, index: 1, relationType: 1, condition: { variableName: 'Missing', bitConditionLogic: 1 } };
  const pipe = (...controlItems: object[]) =>
    node({ category: 'Pipe', flowDirection: 0, controlItems }, '<path d="M0 50h200" fill="none"/>'.repeat(3));
  await draw(gui.page, 'boiler', pipe(pumpRuns), pipe(pumpRuns, missing));
  await gui.open('boiler');
  const tips = gui.page.locator('#StateImage');
  // Only the second pipe may keep its loading mark; the first has the one variable it needs.
  await expect(tips).toHaveCount(1);
  await expect(tips).toHaveAttribute('href', /loading/);
});

test('what a screen leaves empty looks as if it had not been named, and sizes need no unit', async ({ gui }) => {
  const level = { name: 'level', variableVersion: 1 };
  const size = { width: 60, height: 40 };
  const track = '<path d="M0 0h20v100h-20z" fill="transparent"/><rect/>';
  // Each row holds a name, a model, the empty or unitless settings laid over it, and the drawing
  // if one is needed. Both variants must look the same, so a blockWidth of '6' has to equal what a
  // pipe gets without one.
  const pairs: [string, object, object, string?][] = [
    ['bar', { category: 'BarGraph', readVariable: level }, { barColor: null, backgroundColor: '', size: null }, track],
    [
      'pipe',
      { category: 'Pipe', flowDirection: 0 },
      { pipeDiameter: null, blockColor: '', blockWidth: '6' },
      '<path d="M0 50h200"/>'.repeat(3),
    ],
    [
      'text',
      { category: 'Text', text: 'On', fontSize: '14px', size },
      { fontSize: '14', stroke: null, textAlign: '', size: { width: '60', height: '40' } },
    ],
    [
      'value',
      { category: 'NumericalDisplay', readVariable: level, fontSize: '14px', showVariableText: true },
      { font: null, fontSize: 14, stroke: '', variableText: { content: null } },
    ],
  ];
  // Puts each model directly before its variant, so pair 2 lies at 4 and 5.
  const drawings = pairs.flatMap(([, model, empty, drawing]) => [node(model, drawing), node({ ...model, ...empty }, drawing)]);
  await draw(gui.page, 'boiler', ...drawings);
  await gui.open('boiler');
  // The markup below is read once, without retrying, so both value displays must have received
  // their level first.
  await expect(gui.page.getByText('40', { exact: true })).toHaveCount(2);
  const drawn = await gui.page.locator('g[data-model]').evaluateAll(nodes => nodes.map(({ innerHTML }) => innerHTML));
  for (const [index, [kind]] of pairs.entries()) expect(drawn[2 * index + 1], kind).toBe(drawn[2 * index]);
  expect(drawn.join()).not.toContain('null');
});
