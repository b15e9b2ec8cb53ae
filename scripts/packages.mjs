// Installs the packages when the lock file is newer than what is installed. Runs before the other commands, on whatever Node.js the machine has.
import { spawnSync } from 'node:child_process';
import { statSync } from 'node:fs';

const changed = file => statSync(new URL(`../${file}`, import.meta.url), { throwIfNoEntry: false })?.mtimeMs ?? 0;

if (changed('package-lock.json') > changed('node_modules/.package-lock.json')) {
  const { status } = spawnSync(process.execPath, [process.env.npm_execpath, 'ci'], { stdio: 'inherit' });
  process.exit(status ?? 1);
}
