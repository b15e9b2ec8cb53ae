// @vitest-environment jsdom
import { DOCUMENT } from '@angular/core';
import { expect, test } from 'vitest';
import { rootInjector } from '../../../testing/root-injector';
import { SafePipe } from './safe.pipe';

const picture = '<img src="data:image/png;base64,AAAA">';

test.each([
  ['<p><b>Off</b> on <i>Monday</i></p>', '<p><b>Off</b> on <i>Monday</i></p>'],
  [`<a href="https://example.com/a?b=1">More</a>${picture}`, `<a href="https://example.com/a?b=1">More</a>${picture}`],
  ['<p onclick="run()">Off<script>run()</script></p>', '<p>Off</p>'],
  // These would start the app afresh or open another one.
  ['<a href="/help">Help</a><a href="#part2">Part 2</a><a href="intent://scan">Scan</a>', '<a>Help</a><a>Part 2</a><a>Scan</a>'],
])('%s', (markup, shown) => {
  const pipe = rootInjector({ provide: DOCUMENT, useValue: document }).get(SafePipe);
  expect(pipe.transform(markup)).toBe(shown);
});
