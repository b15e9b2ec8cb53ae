/*
 * Checks the name, type and size of the file made from an address, with `fetch` and the clock
 * replaced, and that a missing picture is an error.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { pickedFile } from './picked-file';

// The name of last resort is made from the current time, so the clock has to stand still for the
// `blob:` row.
beforeEach(() => vi.setSystemTime(1767261600000));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// Each run of codes is decoded by itself: `%E7%BD%90%20` becomes a character and a space, while
// the lone percent sign after 100 stays. `%FF` is no valid UTF-8 and is kept as written.
test.each([
  ['http://localhost/_capacitor_file_/cache/IMG%201.JPG?1767261600', 'IMG 1.JPG'],
  ['http://localhost/_capacitor_file_/cache/Tank 100%.jpg', 'Tank 100%.jpg'],
  ['http://localhost/_capacitor_file_/cache/%E7%BD%90%20100%.jpg', '罐 100%.jpg'],
  ['http://localhost/_capacitor_file_/cache/%FF.jpg', '%FF.jpg'],
  ['capacitor://localhost/_capacitor_file_/tmp/trim.mov', 'trim.mov'],
  ['blob:http://localhost/5ca1ab1e-0000', '1767261600000.jpeg'],
])('the file at %s is named "%s"', async (address, name) => {
  vi.stubGlobal('fetch', async () => new Response(new Blob(['content'], { type: 'image/jpeg' })));
  const file = await pickedFile(address);
  expect([file.name, file.type, file.size]).toEqual([name, 'image/jpeg', 7]);
});

test('an address without a picture gives none', async () => {
  vi.stubGlobal('fetch', async () => new Response('Not found', { status: 404 }));
  await expect(pickedFile('http://localhost/_capacitor_file_/cache/gone.jpg')).rejects.toThrow();
});
