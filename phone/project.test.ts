import { execFileSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';

const config = { plugins: { SplashScreen: { backgroundColor: '#fff' }, JPush: { appKey: 'key' } } };

/** A folder with a phone project as the toolkit generates it, and what a sync does to it. */
function generate(platform: 'android' | 'ios', template: string) {
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  for (const part of ['node_modules', 'package.json']) symlinkSync(resolve(part), join(folder, part));
  cpSync('phone', join(folder, 'phone'), { recursive: true });
  mkdirSync(join(folder, platform));
  execFileSync('tar', ['xzf', resolve('node_modules/@capacitor/cli/assets', template), '-C', join(folder, platform)]);
  const env = { ...process.env, CAPACITOR_PLATFORM_NAME: platform, CAPACITOR_CONFIG: JSON.stringify(config) };
  const sync = () => execFileSync(process.execPath, ['phone/project.mjs'], { cwd: folder, env });
  const files = () =>
    readdirSync(join(folder, platform), { recursive: true, withFileTypes: true })
      .filter(file => file.isFile())
      .map(file => join(file.parentPath, file.name))
      .map(path => [path, readFileSync(path, 'latin1')]);
  return { folder, sync, files };
}

test.each([
  ['android', 'android-template.tar.gz'],
  ['ios', 'ios-spm-template.tar.gz'],
] as const)('the %s project finds all that it is to be changed in, and a second sync changes nothing', (platform, template) => {
  const { sync, files } = generate(platform, template);
  sync();
  const first = files();
  sync();
  expect(files()).toEqual(first);
});

test('whatever the Xcode project refers to is in it', () => {
  const { folder, sync } = generate('ios', 'ios-spm-template.tar.gz');
  sync();
  const project = readFileSync(join(folder, 'ios/App/App.xcodeproj/project.pbxproj'), 'utf8');
  const defined = new Set(project.match(/(?<=^\t\t)[0-9A-F]{24}(?=.* = \{)/gm));
  const named = new Set(project.match(/\b[0-9A-F]{24}\b/g));
  expect([...named].filter(id => !defined.has(id))).toEqual([]);
});
