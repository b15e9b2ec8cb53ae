// Brings up the local platform and, beside it, the app that knows where the platform is.
import { spawn } from 'node:child_process';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { code, password } from '../sandbox/data/users';
import { startSandbox } from '../sandbox/server/sandbox';
import { settings } from '../sandbox/settings';

const appUrl = `http://localhost:${settings.appPort}`;
if (await answers()) throw new Error(`Something else is served at ${appUrl}.`);
const { platformPort, ticketPort, platformUrl, ticketUrl, domain, stop } = await startSandbox(settings);
const app = spawn(
  process.execPath,
  [
    createRequire(import.meta.url).resolve('@angular/cli/bin/ng.js'),
    'serve',
    `--host=${settings.host}`,
    `--port=${settings.appPort}`,
    `--define=PLATFORM_PORT=${platformPort}`,
    `--define=TICKET_PORT=${ticketPort}`,
  ],
  { cwd: join(import.meta.dirname, '..'), stdio: ['ignore', 'inherit', 'inherit'] },
);
const ended = new Promise(resolve => app.once('exit', resolve));
const end = () => {
  app.kill();
  process.exit();
};
// Also before all is up, and when the terminal is closed.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, end);
// The shell that npm runs this in ends without passing a signal on.
const shell = process.ppid;
setInterval(() => process.ppid !== shell && end(), 500).unref();

while (!(await answers())) {
  if (app.exitCode !== null) {
    await stop();
    throw new Error('The app could not be served.');
  }
  await sleep(200);
}
console.log(`
  The app             ${appUrl}
  Tenant domain       ${domain} (to type into the app)
  Accounts            demo, viewer, reset, confirm, code
  Password and codes  ${password} and ${code}
  The platform        ${platformUrl}
  The ticket service  ${ticketUrl}

  sandbox/README.md tells how to make the servers misbehave. Ctrl-C ends all.
`);

await ended;
await stop();

async function answers() {
  return fetch(appUrl).then(
    ({ ok }) => ok,
    () => false,
  );
}
