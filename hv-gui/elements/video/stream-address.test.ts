/*
 * Pins down which addresses can be played: in these cases a lower-case http or https address of an
 * .m3u8 stream comes back as https, the others give undefined.
 */
import { expect, test } from 'vitest';
import { getStreamAddress } from './stream-address';

test.each([
  ['a plain line', 'http://cam/1.m3u8', 'https://cam/1.m3u8'],
  ['a query', 'https://cam/1.m3u8?token=1', 'https://cam/1.m3u8?token=1'],
  ['another format', 'https://cam/1.mp4', undefined],
  ['capitals', 'HTTPS://cam/1.m3u8', undefined],
  ['nothing', undefined, undefined],
  ['nothing, as servers write it', null, undefined],
])('an address with %s is played over a safe line or not at all', (_, url, address) => expect(getStreamAddress(url)).toBe(address));
