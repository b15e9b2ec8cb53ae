import { afterEach, expect, test, vi } from 'vitest';
import { pickedFile } from './picked-file';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['http://localhost/_capacitor_file_/cache/IMG%201.JPG?1767261600', 'IMG 1.JPG'],
  ['capacitor://localhost/_capacitor_file_/tmp/trim.mov', 'trim.mov'],
  ['blob:http://localhost/5ca1ab1e-0000', ''],
])('the file at %s is named "%s"', async (address, name) => {
  vi.stubGlobal('fetch', async () => new Response(new Blob(['content'], { type: 'image/jpeg' })));
  const file = await pickedFile(address);
  expect([file.name, file.type, file.size]).toEqual([name, 'image/jpeg', 7]);
});
