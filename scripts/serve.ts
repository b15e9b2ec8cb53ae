/*
 * Starts the sandbox platform, then Angular's dev server as a child process that gets the
 * platform's ports as build-time constants. It polls the app's address until that answers, then
 * hands the caller the addresses and one `stop` for both.
 */
import { spawn } from 'node:child_process';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { startSandbox, type SandboxOptions } from '../sandbox/server/sandbox';

export interface ServeOptions extends SandboxOptions {
  appPort?: number;
}

/** Starts the local platform and, beside it, the app that knows where the platform is. Resolves when both answer. */
export async function serve({ appPort = 8100, host = 'localhost', ...options }: ServeOptions = {}) {
  const appUrl = `http://localhost:${appPort}`;
  // Otherwise the polling below could take a stranger's answer for the app's. Nothing has been
  // started yet that would need stopping.
  if (await answers(appUrl)) throw new Error(`Something else is served at ${appUrl}.`);
  const platform = await startSandbox({ host, ...options });
  const settings = { PLATFORM_PORT: platform.platformPort, TICKET_PORT: platform.ticketPort };
  const app = spawn(
    process.execPath,
    [
      createRequire(import.meta.url).resolve('@angular/cli/bin/ng.js'),
      'serve',
      `--host=${host}`,
      `--port=${appPort}`,
      ...Object.entries(settings).map(([name, value]) => `--define=${name}=${value}`),
    ],
    { cwd: join(import.meta.dirname, '..'), stdio: ['ignore', 'inherit', 'inherit'] },
  );
  // Listens before the polling starts: an exit missed meanwhile would leave `stop` waiting
  // forever.
  const ended = new Promise<void>(resolve => app.once('exit', () => resolve()));
  const stop = async () => {
    app.kill();
    await Promise.all([ended, platform.stop()]);
  };

  while (!(await answers(appUrl))) {
    if (app.exitCode !== null) {
      await stop();
      throw new Error('The app could not be served.');
    }
    await sleep(200);
  }
  return { ...platform, appUrl, ended, stop };
}

async function answers(url: string) {
  // A refused connection and a status outside 200 to 299, such as 404, both count as no answer.
  return fetch(url).then(
    ({ ok }) => ok,
    () => false,
  );
}
