// Installs the packages unless all that the lock file asks for are there. Runs before the other commands, on whatever Node.js the machine has.
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';

function read(file) {
  try {
    const { '': itself, ...packages } = JSON.parse(readFileSync(new URL(`../${file}`, import.meta.url), 'utf8')).packages;
    return packages;
  } catch {
    // Nothing may be installed yet. What is wrong with a lock file, npm tells when it installs.
  }
}

const wanted = read('package-lock.json');
const installed = read('node_modules/.package-lock.json');
/** Packages for other systems are left out. */
const isThere = ([place, { integrity, optional }]) => (installed[place] ? installed[place].integrity === integrity : optional);

if (!wanted || !installed || !Object.entries(wanted).every(isThere)) {
  // It warns of a Node.js that is too old for many of them. They bring their own along, on which they run.
  const { status } = spawnSync(process.execPath, [process.env.npm_execpath, 'ci', '--loglevel=error'], { stdio: 'inherit' });
  process.exit(status ?? 1);
}
