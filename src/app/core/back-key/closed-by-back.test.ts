/*
 * Checks which registered closer `closeNewest` picks. Names in a list stand for open things, and
 * closing one removes its name, so what is left shows what was closed.
 */
import { ElementRef, runInInjectionContext } from '@angular/core';
import { expect, test } from 'vitest';
import { rootInjector } from '../../../testing/root-injector';
import { closedByBack, closeNewest } from './closed-by-back';

test('the back key closes the newest of what is open, but nothing on a page that another one covers', () => {
  const open = ['card', 'tools', 'covered'];
  const close = (name: string) => () => open.includes(name) && open.splice(open.indexOf(name), 1).length > 0;
  for (const name of [...open]) {
    // `covered` is registered last and so asked first, but its element reports a hidden page
    // around it. So `tools` goes, then `card`, and the third call finds nothing.
    const element = { closest: () => (name === 'covered' ? {} : null) };
    runInInjectionContext(rootInjector({ provide: ElementRef, useValue: new ElementRef(element) }), () => closedByBack(close(name)));
  }
  const left = [1, 2, 3].map(() => [closeNewest(), ...open]);
  expect(left).toEqual([
    [true, 'card', 'covered'],
    [true, 'covered'],
    [false, 'covered'],
  ]);
});
