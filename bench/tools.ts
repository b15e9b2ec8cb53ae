import { chromium, type Browser, type BrowserContextOptions, type Page } from '@playwright/test';
import { execFileSync } from 'node:child_process';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { createRequire } from 'node:module';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromiumPath } from '../scripts/chromium';

/** One line of the report: what was measured, and the same done by bare code in the same run. */
export interface Figure {
  what: string;
  ours: number;
  bare?: number;
  unit: string;
  /** The most that `ours` may be, as a multiple of `bare`. */
  goal?: number;
  /** The most that `ours` may be by itself. */
  most?: number;
}

export type Bench = (browser: Browser) => Promise<Figure[]>;

const root = join(import.meta.dirname, '..');

/** Builds one of the projects for production; `defines` are the constants that its settings ask for. */
export function build(project: string, defines: Record<string, number> = {}, ...configurations: string[]): string {
  const args = [
    createRequire(import.meta.url).resolve('@angular/cli/bin/ng.js'),
    'build',
    project,
    ...(configurations.length ? [`--configuration=${configurations.join()}`] : []),
    ...Object.entries(defines).map(([name, value]) => `--define=${name}=${value}`),
  ];
  execFileSync(process.execPath, args, { cwd: root, stdio: ['ignore', 'ignore', 'inherit'] });
  return join(root, 'dist', project);
}

const types: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
};

/** Serves a folder compressed, as the web would. */
export async function serveFolder(folder: string): Promise<{ url: string; stop: () => void }> {
  const server = createServer(async (request, response) => {
    const path = normalize(new URL(request.url ?? '/', 'http://localhost').pathname);
    const file = join(folder, path === '/' ? 'index.html' : path);
    const content = await readFile(file).catch(() => undefined);
    if (!content) return void response.writeHead(404).end();
    response.writeHead(200, { 'Content-Type': types[extname(file)] ?? 'application/octet-stream', 'Content-Encoding': 'gzip' });
    response.end(gzipSync(content));
  });
  await new Promise<void>(listening => server.listen(0, 'localhost', listening));
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, stop: () => server.close() };
}

/** A page on a middling phone: its size, and the processor slowed four times. */
export async function phonePage(browser: Browser, options: BrowserContextOptions = {}): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 2, ...options });
  const page = await context.newPage();
  await slowDown(page, 4);
  return page;
}

export async function slowDown(page: Page, rate: number): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate });
}

export function median(values: number[]): number {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];
}

export function launch(): Promise<Browser> {
  return chromium.launch({
    executablePath: chromiumPath(),
    args: ['--enable-precise-memory-info', '--js-flags=--expose-gc'],
  });
}
