// Everything that must hold before a change lands. The checks run side by side, then the browser has the machine to itself.
import { spawn } from 'node:child_process';
import { chromiumPath } from './chromium';

const checks = ['eslint .', 'prettier --check --log-level warn .', 'tsc -p tsconfig.json', 'vitest run', 'ng build'];

process.env.CHROMIUM_PATH = chromiumPath();
const failed = (await Promise.all(checks.map(run))).filter(Boolean);
if (!failed.length) failed.push(...[await run('playwright test')].filter(Boolean));
if (failed.length) {
  console.error(`\nFailed: ${failed.join(', ')}`);
  process.exitCode = 1;
}

/** Prints what the command says when it has ended, so that no two are mixed; gives its name when it failed. */
function run(command: string): Promise<string | undefined> {
  return new Promise(resolve => {
    const started = Date.now();
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    const said: Buffer[] = [];
    for (const stream of [child.stdout, child.stderr]) stream.on('data', chunk => said.push(chunk));
    child.on('close', code => {
      console.log(`\n> ${command} (${((Date.now() - started) / 1000).toFixed(0)} s)\n${Buffer.concat(said)}`);
      resolve(code ? command : undefined);
    });
  });
}
