/*
 * Checks which failures of the camera get words for the user, and which pass in silence.
 */
import { expect, test } from 'vitest';
import { pictureFailure } from './picture-failure';

// A refusal is known by its code, be it a bare number; a cancellation by its message.
test.each([
  [20, 'NoPermission'],
  [{ code: 'OS-PLUG-CAMR-0003', message: "Couldn't access camera. Check your camera permissions and try again." }, 'NoPermission'],
  ['No Image Selected', undefined],
  [{ code: 'OS-PLUG-CAMR-0006', message: "Couldn't take photo because the process was canceled." }, undefined],
  [new Error('No camera available.'), 'UploadFailed'],
])('a camera that says %j', (failure, text) => expect(pictureFailure(failure)).toBe(text));
