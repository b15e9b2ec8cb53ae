/*
 * Pins down how files are told apart: isImage by the end of a stored path, sentName by a name's
 * extension and then by its type.
 */
import { expect, test } from 'vitest';
import { isImage, sentName } from './media';

// The extension is compared as written, so JPG in capitals doesn't count. Without a dot the whole
// path is compared, and an empty path counts as a picture.
test.each([
  ['/files/1.png', true],
  ['/files/1.JPG', false],
  ['/files/1.webp', false],
  ['/files/1.mp4', false],
  ['/files/png', false],
  ['', true],
  [undefined, true],
])('%s is a picture: %s', (path, isOne) => expect(isImage(path)).toBe(isOne));

// Here case is ignored and a known extension outranks the type: movies.png stays a picture despite
// video/mp4.
test.each([
  ['IMG_1.JPG', '', 'file.png'],
  ['clip.MOV', '', 'file.mp4'],
  ['movies.png', 'video/mp4', 'file.png'],
  ['scan.webp', 'image/webp', 'file.png'],
  ['', 'video/quicktime', 'file.mp4'],
  ['notes.txt', 'text/plain', ''],
])('%j of type %j is sent as %j', (name, type, sent) => expect(sentName({ name, type })).toBe(sent));
