// The icon and the splash screen, in all sizes that phones ask for.
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { edit } from './edit.mjs';
import { readIcon, widen } from './icon.mjs';

/** A square with round corners, where 0.5 makes a circle, amid an empty margin. */
async function cut(picture, corner, size) {
  const { width } = await sharp(picture).metadata();
  const shape = Buffer.from(`<svg width="${width}" height="${width}"><rect width="100%" height="100%" rx="${100 * corner}%" /></svg>`);
  const icon = await sharp(picture)
    .composite([{ input: shape, blend: 'dest-in' }])
    .png()
    .toBuffer();
  return widen(icon, size);
}

const rounded = 0.23;

export async function drawAndroidPictures(folder, background) {
  const icon = await readIcon(background);
  const densities = { mdpi: 1, hdpi: 1.5, xhdpi: 2, xxhdpi: 3, xxxhdpi: 4 };
  for (const [name, scale] of Object.entries(densities)) {
    const save = (picture, file) => writeFileSync(join(folder, `mipmap-${name}`, `ic_launcher${file}.png`), picture);
    save(await cut(await icon.whole(40 * scale), rounded, 48 * scale), '');
    save(await cut(await icon.whole(44 * scale), 0.5, 48 * scale), '_round');
    // Of these 108 the phone cuts a shape of its own out of the middle 72.
    save(await icon.ground(108 * scale), '_background');
    save(await icon.mark(108 * scale), '_foreground');
  }
  if (!icon.isShape) {
    // Whose phone shows icons in one colour sees this one in its own, rather than a blank.
    for (const name of ['ic_launcher', 'ic_launcher_round']) {
      edit(join(folder, `mipmap-anydpi-v26/${name}.xml`), ({ replace }) => replace(/ *<monochrome.*\n/, ''));
    }
  }
  // Newer phones show of it what lies in a circle of two thirds.
  const splash = join(folder, 'drawable-xxxhdpi');
  mkdirSync(splash, { recursive: true });
  writeFileSync(join(splash, 'splash_icon.png'), await cut(await icon.whole(576), rounded, 1152));
}

export async function drawIosPictures(folder, background) {
  const icon = await readIcon(background);
  // The store takes no icon that anything could shine through.
  const opaque = sharp(await icon.whole(1024)).flatten({ background });
  await opaque.png().toFile(join(folder, 'AppIcon.appiconset/AppIcon-512@2x.png'));
  const ground = { width: 2732, height: 2732, channels: 3, background };
  const splash = sharp({ create: ground }).composite([{ input: await cut(await icon.whole(328), rounded, 328) }]);
  const picture = await splash.removeAlpha().png().toBuffer();
  for (const copy of ['', '-1', '-2']) writeFileSync(join(folder, `Splash.imageset/splash-2732x2732${copy}.png`), picture);
}
