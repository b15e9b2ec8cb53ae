/*
 * Runs the phone scripts in whole on fresh projects, unpacked from the templates of the Capacitor
 * CLI, and checks what they leave behind. `generate` gives each test a temporary folder of its own
 * and a `sync` that starts `phone/project.mjs` there as a separate process. The tests then read
 * the changed files back, either as text or, for icons, as pixels that `measure` turns into a
 * corner colour and a distance.
 */
import { execFileSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import sharp, { type Sharp } from 'sharp';
import { expect, onTestFinished, test } from 'vitest';

/**
 * With an `appKey` the iOS run also goes through `allowPush`. The white background is what the
 * first two icon cases expect in the corner.
 */
const config = { plugins: { SplashScreen: { backgroundColor: '#fff' }, JPush: { appKey: 'key' } } };

/** A folder with a phone project as the toolkit generates it, and what a sync does to it. */
function generate(platform: 'android' | 'ios', template: string) {
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // Links do for what the scripts only read. `phone` is copied instead, since tests overwrite
  // files in it and would otherwise change the real ones.
  for (const part of ['node_modules', 'package.json']) symlinkSync(resolve(part), join(folder, part));
  cpSync('phone', join(folder, 'phone'), { recursive: true });
  mkdirSync(join(folder, platform));
  execFileSync('tar', ['xzf', resolve('node_modules/@capacitor/cli/assets', template), '-C', join(folder, platform)]);
  const env = { ...process.env, CAPACITOR_PLATFORM_NAME: platform, CAPACITOR_CONFIG: JSON.stringify(config) };
  // The scripts use paths relative to the working directory. A script that throws, as `edit` does
  // when it can't find its place, makes this call throw too and so fails the test.
  const sync = () => execFileSync(process.execPath, ['phone/project.mjs'], { cwd: folder, env });
  // In latin1 each byte becomes one character, so pictures compare exactly as well as text.
  const files = () =>
    readdirSync(join(folder, platform), { recursive: true, withFileTypes: true })
      .filter(file => file.isFile())
      .map(file => join(file.parentPath, file.name))
      .map(path => [path, readFileSync(path, 'latin1')]);
  return { folder, sync, files };
}

const platforms = [
  ['android', 'android-template.tar.gz'],
  ['ios', 'ios-spm-template.tar.gz'],
] as const;

test.each(platforms)('the %s project finds all that it is to be changed in, and a second sync changes nothing', (platform, template) => {
  const { sync, files } = generate(platform, template);
  sync();
  const first = files();
  sync();
  expect(files()).toEqual(first);
});

test('a question that has changed since the last sync takes the place of the old one', () => {
  const { folder, sync } = generate('ios', 'ios-spm-template.tar.gz');
  sync();
  const script = join(folder, 'phone/ios.mjs');
  writeFileSync(script, readFileSync(script, 'utf8').replace('Requires camera', 'Needs the camera'));
  sync();
  const list = readFileSync(join(folder, 'ios/App/App/Info.plist'), 'utf8');
  // The pattern finds the first word of every such entry, so a single `Needs` also shows that the
  // old question isn't left beside the new one.
  expect(list.match(/(?<=<key>NSCameraUsageDescription<\/key>\s*<string>)\w+/g)).toEqual(['Needs']);
});

test('whatever the Xcode project refers to is in it', () => {
  const { folder, sync } = generate('ios', 'ios-spm-template.tar.gz');
  sync();
  const project = readFileSync(join(folder, 'ios/App/App.xcodeproj/project.pbxproj'), 'utf8');
  // An object is defined where its id follows two tabs and ` = {` comes later on the line;
  // anywhere else, an id is only a reference.
  const defined = new Set(project.match(/(?<=^\t\t)[0-9A-F]{24}(?=.* = \{)/gm));
  const named = new Set(project.match(/\b[0-9A-F]{24}\b/g));
  expect([...named].filter(id => !defined.has(id))).toEqual([]);
});

/** The colour in a picture's corner, and how far from the middle its red reaches, where the sides are 1. */
async function measure(picture: Sharp) {
  const side = 72;
  // `nearest` mixes no colours at the edges, so red stays pure enough for `isRed`.
  const data = await sharp(await picture.png().toBuffer())
    .resize(side, side, { kernel: 'nearest' })
    .ensureAlpha()
    .raw()
    .toBuffer();
  const isRed = (at: number) => data[4 * at] > 250 && data[4 * at + 1] < 5 && data[4 * at + 3] === 255;
  const reds = Array.from({ length: side * side }, (_, at) => at).filter(isRed);
  // Measured from the middle of each pixel: column 0 is 35.5 of 36 away, or 0.986. Without any red
  // the maximum is -Infinity, which fails the lower bound.
  const distance = (at: number) => Math.hypot((at % side) - side / 2 + 0.5, Math.floor(at / side) - side / 2 + 0.5) / (side / 2);
  return { corner: [...data.subarray(0, 4)], reach: Math.max(...reds.map(distance)) };
}

const bar = '<path d="M0 0h9v3h-9z" fill="#f00"/>';

test.each([
  ['a bare logo', 'viewBox="0 0 9 9"', bar, [255, 255, 255, 255]],
  ['a small one on a large page', 'width="210mm" height="297mm" viewBox="0 0 210 297"', `<g id="mark">${bar}</g>`, [255, 255, 255, 255]],
  ['a pale one', 'width="9" height="9"', `${bar}<path d="M3 3h3v6h-3z" fill="#fff"/>`, [21, 38, 66, 255]],
  [
    'one with a ground of its own',
    'viewBox="-1 -1 11 11"',
    `<rect x="-1" y="-1" width="11" height="11" rx="2" fill="#00f"/>${bar}`,
    [0, 0, 255, 255],
  ],
])('of %s phones cut nothing off, and its ground fills the icon', async (_, size, drawing, corner) => {
  const folders = platforms.map(([platform, template]) => {
    const { folder, sync } = generate(platform, template);
    writeFileSync(join(folder, 'phone/icon.svg'), `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${drawing}</svg>`);
    sync();
    return folder;
  });
  // At four times the density, the layers of 108 are 432 pixels wide; the middle 288 begin at 72.
  const layer = (name: string) => join(folders[0], `android/app/src/main/res/mipmap-xxxhdpi/ic_launcher_${name}.png`);
  const layers = await sharp(layer('background'))
    .composite([{ input: layer('foreground') }])
    .toBuffer();
  // Out of the middle of these, Android cuts a circle.
  const shown = sharp(layers).extract({ left: 72, top: 72, width: 288, height: 288 });
  const icon = sharp(join(folders[1], 'ios/App/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png'));
  for (const picture of [shown, icon]) {
    const measured = await measure(picture);
    expect(measured.corner).toEqual(corner);
    // The scripts scale a mark to reach about 0.84, so these bounds catch one that is cut off or
    // far too small.
    expect(measured.reach).toBeGreaterThan(0.6);
    expect(measured.reach).toBeLessThan(0.9);
  }
});
