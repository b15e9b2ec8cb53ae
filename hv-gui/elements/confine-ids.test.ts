/*
 * Checks that an id and what refers to it get the same ending, whether through `url()` or a link,
 * and that an id without references stays as it is, even beside a colour such as `#fff`.
 */
import { expect, test } from 'vitest';
import { confineIds } from './confine-ids';

test.each([
  ['an attribute', `<clipPath id="c1"/><g clip-path="url(#c1)"/>`, `<clipPath id="c1-2"/><g clip-path="url(#c1-2)"/>`],
  ['a style', `<mask id='m'/><g style="mask:url(&quot;#m&quot;)"/>`, `<mask id='m-2'/><g style="mask:url(&quot;#m-2&quot;)"/>`],
  ['a rule', `<style>.a{fill:url(#g)}</style><a id="g"/>`, `<style>.a{fill:url(#g-2)}</style><a id="g-2"/>`],
  ['a copy', `<g id="valve"/><use xlink:href="#valve"/>`, `<g id="valve-2"/><use xlink:href="#valve-2"/>`],
  ['nothing', `<path id="hand" fill="#fff"/>`, `<path id="hand" fill="#fff"/>`],
])('a name that %s refers to becomes the drawing’s own', (_, drawing, confined) => expect(confineIds(drawing, '-2')).toBe(confined));
