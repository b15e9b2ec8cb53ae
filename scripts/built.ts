// Pages as they ship, for those who test and measure them.
import { execFileSync } from 'node:child_process';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { createRequire } from 'node:module';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { gzipSync } from 'node:zlib';

const root = join(import.meta.dirname, '..');

/** Where a build lies. It stays apart from what `npm run build` makes for phones, which must never be told to look for a platform on this machine. */
export const folderOf = (project: string) => join(root, 'dist', 'local', project, 'browser');

/** Builds one of the projects for production; `defines` are the constants that its settings ask for. */
export function build(project: string, defines: Record<string, number> = {}, ...configurations: string[]): string {
  const args = [
    ...(project === 'app' ? ['scripts/build.mjs'] : [createRequire(import.meta.url).resolve('@angular/cli/bin/ng.js'), 'build', project]),
    `--output-path=${join('dist', 'local', project)}`,
    ...(configurations.length ? [`--configuration=${configurations.join()}`] : []),
    ...Object.entries(defines).map(([name, value]) => `--define=${name}=${value}`),
  ];
  execFileSync(process.execPath, args, { cwd: root, stdio: ['ignore', 'ignore', 'inherit'] });
  return folderOf(project);
}

export function buildApp(platform: { platformPort: number; ticketPort: number }): string {
  return build('app', { PLATFORM_PORT: platform.platformPort, TICKET_PORT: platform.ticketPort }, 'production', 'local');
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
export async function serveFolder(folder: string, port = 0): Promise<{ url: string; stop: () => void }> {
  const compressed = new Map<string, Buffer>();
  const read = async (file: string) => {
    const content = compressed.get(file) ?? gzipSync(await readFile(file));
    compressed.set(file, content);
    return content;
  };
  const server = createServer(async (request, response) => {
    const path = normalize(new URL(request.url ?? '/', 'http://localhost').pathname);
    const file = join(folder, path === '/' ? 'index.html' : path);
    const content = await read(file).catch(() => undefined);
    if (!content) return void response.writeHead(404).end();
    response.writeHead(200, { 'Content-Type': types[extname(file)] ?? 'application/octet-stream', 'Content-Encoding': 'gzip' });
    response.end(content);
  });
  await new Promise<void>(listening => server.listen(port, 'localhost', listening));
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, stop: () => server.close() };
}
