// Everything that must hold before a change lands, side by side. What the browser tests open is built first.
import { type ChildProcess, spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import { chromiumPath } from './chromium';

const builds = ['tsx e2e/build.ts app', 'tsx e2e/build.ts screens'];
const checks = ['ngc -p tsconfig.json --noEmit', 'vitest run', 'eslint .', 'prettier --check --log-level warn .'];
const minutes = 20;

/** What has begun and not ended yet, and how to print what it has said so far. */
const running = new Map<ChildProcess, { command: string; print: () => void }>();

process.env.CHROMIUM_PATH = chromiumPath();
// What is tested is built from what lies here now, and served beside whatever `npm start` has on its ports.
for (const name of ['APP_PORT', 'PLATFORM_PORT', 'TICKET_PORT', 'SCREENS_PORT']) process.env[name] ||= await freePort();
setTimeout(giveUp, minutes * 60_000 - performance.now()).unref();
const failed = (await Promise.all([...checks.map(run), testInBrowser()])).flat().filter(Boolean);
if (failed.length) {
  console.error(`\nFailed: ${failed.join(', ')}`);
  process.exitCode = 1;
}

async function testInBrowser(): Promise<(string | undefined)[]> {
  const unbuilt = (await Promise.all(builds.map(run))).filter(Boolean);
  process.env.BUILT = 'true';
  return unbuilt.length ? unbuilt : [await run('playwright test')];
}

async function freePort(): Promise<string> {
  const server = createServer().listen();
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return String(port);
}

/** Prints what the command says when it has ended, so that no two are mixed; gives its name when it failed. */
function run(command: string): Promise<string | undefined> {
  return new Promise(resolve => {
    const started = Date.now();
    const child = spawn(command, { shell: true, stdio: ['ignore', 'pipe', 'pipe'] });
    const said: Buffer[] = [];
    for (const stream of [child.stdout, child.stderr]) stream.on('data', chunk => said.push(chunk));
    const print = () => console.log(`\n> ${command} (${((Date.now() - started) / 1000).toFixed(0)} s)\n${Buffer.concat(said)}`);
    running.set(child, { command, print });
    child.on('close', code => {
      running.delete(child);
      print();
      // One that was killed has no code.
      resolve(code === 0 ? undefined : command);
    });
  });
}

function giveUp(): void {
  for (const { print } of running.values()) print();
  endTrees([...running.keys()].map(child => child.pid!));
  const hanging = [...running.values()].map(({ command }) => command);
  console.error(`\nGave up after ${minutes} minutes. Not ended: ${hanging.join(', ')}`);
  process.exit(1);
}

/** Ends processes and all that they have started, also what has left their group, as browsers and servers do. */
function endTrees(tree: number[]): void {
  // Where the first command is missing, the system's own files say the same.
  const list = spawnSync("ps -A -o pid=,ppid= || sed 's/ (.*) . / /' /proc/[0-9]*/stat", { shell: true, encoding: 'utf8' }).stdout;
  const processes = list.split('\n').map(line => line.trim().split(' ').filter(Boolean).map(Number));
  for (const id of tree) tree.push(...processes.filter(([, parent]) => parent === id).map(([child]) => child));
  for (const id of tree) {
    try {
      process.kill(id, 'SIGKILL');
    } catch {
      // It has ended meanwhile.
    }
  }
}
