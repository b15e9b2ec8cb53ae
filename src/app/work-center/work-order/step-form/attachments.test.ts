/*
 * Checks the rules for attachments with worked examples: picture sizes, allowed types, icons, room
 * for one more, and the addresses and local names made from file names.
 */
import { expect, test } from 'vitest';
import { AppConsts } from '../../../share/app-consts';
import {
  extensionOf,
  fileAddress,
  fileIcon,
  getImageMimeType,
  hasRoom,
  isAllowedFile,
  localName,
  pictureAddress,
  pictureSize,
} from './attachments';

// Half the width counts until it exceeds 600: 1201 gives 600 and a height of 450.5, cut to 450,
// while 1203 gives 601 and is scaled to 600. For 1488 × 1240 the exact height would be 500, but
// floating point lands just below it and is cut to 499. At 4000 × 6 the height of 0.9 is raised to
// 1.
test.each([
  [3000, 2000, 600, 400],
  [1000, 800, 500, 400],
  [1203, 903, 600, 450],
  [1201, 901, 600, 450],
  [1488, 1240, 600, 499],
  [1024, 768, 512, 384],
  [4000, 6, 600, 1],
  [1, 1, 1, 1],
])('a picture of %s × %s is sent as %s × %s', (width, height, w, h) => expect(pictureSize(width, height)).toEqual({ width: w, height: h }));

test.each([
  ['Report.PDF', 'pdf,docx', true],
  ['Report.docx', 'pdf, docx', true],
  ['Report.txt', 'pdf,docx', false],
  ['Report.txt', undefined, true],
  ['Report.txt', '', true],
])('%s among %j: %s', (name, fileTypes, isAllowed) => expect(isAllowedFile(name, { fileTypes })).toBe(isAllowed));

test('phones name files in capitals', () => {
  expect(fileIcon(extensionOf('Report.PDF'))).toBe('assets/svg/pdf.svg');
  expect(getImageMimeType('JPG')).toBe('image/jpeg');
  expect([fileIcon(extensionOf('README')), getImageMimeType('heic')]).toEqual([undefined, '']);
});

// With a limit of 3, one held and one on its way leave room (2 < 3), but one and two don't. A
// missing limit counts as 0.
test('what is still on its way takes up room, and without a limit there is none', () => {
  expect([hasRoom({ maxCount: 3 }, 1, 1), hasRoom({ maxCount: 3 }, 1, 2), hasRoom({}, 0, 0)]).toEqual([true, false, false]);
});

test('names with characters of their own fetch their file and stay in their folder', () => {
  AppConsts.remoteWorkServiceUrl = 'https://tickets.example';
  expect(pictureAddress('2027/01/a #1.png')).toBe('https://tickets.example/uploads/host/ticket-container/2027/01/a%20%231.png');
  expect(fileAddress('a&b #1+2%.pdf')).toBe('https://tickets.example/api/app/ticket/file?fileName=a%26b%20%231%2B2%25.pdf');
  expect(['../../up.pdf', 'C:\\docs\\up.pdf', 'up.pdf'].map(localName)).toEqual(['up.pdf', 'up.pdf', 'up.pdf']);
});
