// @vitest-environment jsdom
import { DOCUMENT } from '@angular/core';
import { expect, test } from 'vitest';
import { rootInjector } from '../../../testing/root-injector';
import { SafePipe } from './safe.pipe';

const picture = '<img src="data:image/png;base64,AAAA">';

const clean = (markup: string) => rootInjector({ provide: DOCUMENT, useValue: document }).get(SafePipe).clean(markup);

// A pair is the markup given and the markup left. In the last one `/help` and `#part2` have no
// scheme and `intent:` is not among the permitted ones, so the links lose `href` but keep their
// text.
test.each([
  ['<p><b>Off</b> on <i>Monday</i></p>', '<p><b>Off</b> on <i>Monday</i></p>'],
  [`<a href="https://example.com/a?b=1">More</a>${picture}`, `<a href="https://example.com/a?b=1">More</a>${picture}`],
  ['<p onclick="run()">Off<script>run()</script></p>', '<p>Off</p>'],
  [
    '<div class="ion-page"><a class="actions" href="https://example.com">More</a></div>',
    '<div><a href="https://example.com">More</a></div>',
  ],
  // These would start the app afresh or open another one.
  ['<a href="/help">Help</a><a href="#part2">Part 2</a><a href="intent://scan">Scan</a>', '<a>Help</a><a>Part 2</a><a>Scan</a>'],
])('%s', (markup, shown) => {
  expect(clean(markup)).toBe(shown);
});

// Undefined stands for no `style` attribute at all: when no declaration passes, none is written
// back. `background: url(...) red` shows the shorthand taken apart: the colour is on the list, the
// image isn't, so `background-color: red;` is left.
test.each([
  ['text-align: center; color: rgb(221, 51, 51)', 'text-align: center; color: rgb(221, 51, 51);'],
  [
    'TEXT-DECORATION:underline;WIDTH:40%',
    'text-decoration-line: underline; text-decoration-style: solid; text-decoration-color: currentcolor; width: 40%;',
  ],
  ['background: yellow; padding: 2px', 'background-color: yellow; padding: 2px;'],
  ['background: url(https://example.com/seen) red', 'background-color: red;'],
  ['position: fixed; inset: 0; z-index: 9; margin: -99px; transform: scale(9); opacity: 0', undefined],
  ['width: var(--a, url(https://example.com/seen)); border: var(--a)', undefined],
  ['p\\6fsition: fixed; /* */ float: left; --color: red', undefined],
  ['color: red"><script>run()</script>', 'color: red;'],
])('style %s', (given, kept) => {
  const shown = document.createElement('div');
  // `axis` is the attribute in which `clean` carries styles past the sanitiser. Markup may bring
  // one of its own, which has to be filtered just as strictly.
  for (const name of ['style', 'axis']) {
    shown.innerHTML = clean(`<p ${name}="${given}">Off</p>`);
    expect(shown.querySelector('p')!.getAttribute('style') ?? undefined).toBe(kept);
    expect(shown.querySelector('script')).toBeNull();
  }
});
