// The icon and the splash screen, in all sizes that phones ask for, from one drawing with a `ground` and a `mark` on it.
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';

const clear = { r: 0, g: 0, b: 0, alpha: 0 };

/** The drawing as a square, with styles for its parts. */
const draw = (size, stylesheet) => sharp('phone/icon.svg', { svg: { stylesheet } }).resize(Math.round(size));

/** The picture amid an empty margin. */
const frame = async (picture, margin) => {
  const side = Math.round(margin);
  return sharp(await picture.png().toBuffer()).extend({ top: side, left: side, bottom: side, right: side, background: clear });
};

const rounded = '#ground { rx: 46px }';

export async function drawAndroidPictures(folder) {
  const densities = { mdpi: 1, hdpi: 1.5, xhdpi: 2, xxhdpi: 3, xxxhdpi: 4 };
  for (const [name, scale] of Object.entries(densities)) {
    const save = (picture, file) => picture.png().toFile(join(folder, `mipmap-${name}`, `ic_launcher${file}.png`));
    await save(await frame(draw(40 * scale, rounded), 4 * scale), '');
    await save(await frame(draw(44 * scale, '#ground { rx: 100px }'), 2 * scale), '_round');
    // Of these 108 the phone cuts a shape of its own out of the middle 72.
    await save(draw(108 * scale, '#mark { display: none }'), '_background');
    await save(await frame(draw(72 * scale, '#ground { display: none }'), 18 * scale), '_foreground');
  }
  // Newer phones show of it what lies in a circle of two thirds.
  const splash = join(folder, 'drawable-xxxhdpi');
  mkdirSync(splash, { recursive: true });
  await (await frame(draw(576, rounded), 288)).png().toFile(join(splash, 'splash_icon.png'));
}

export async function drawIosPictures(folder, background) {
  // The store takes no icon that anything could shine through.
  await draw(1024).removeAlpha().png().toFile(join(folder, 'AppIcon.appiconset/AppIcon-512@2x.png'));
  const icon = await draw(328, rounded).png().toBuffer();
  const ground = { width: 2732, height: 2732, channels: 3, background };
  const splash = sharp({ create: ground }).composite([{ input: icon }]);
  const picture = await splash.removeAlpha().png().toBuffer();
  for (const copy of ['', '-1', '-2']) writeFileSync(join(folder, `Splash.imageset/splash-2732x2732${copy}.png`), picture);
}
