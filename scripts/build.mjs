// Builds the app as `ng build` does, with its options, and has browsers compile what each start runs ahead of it, on several threads.
import { execFileSync } from 'node:child_process';
import { readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { basename, join } from 'node:path';
import { rolldown } from 'rolldown';

const options = process.argv.slice(2);
const given = options.find(option => option.startsWith('--output-path='))?.split('=')[1];
const folder = given ? join(given, 'browser') : 'dist/app';
const ng = createRequire(import.meta.url).resolve('@angular/cli/bin/ng.js');
// Left to itself, the toolkit's build joins all that a start reads into one file, which only one thread can compile.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: 'false' };
execFileSync(process.execPath, [ng, 'build', 'app', ...options], { env, stdio: 'inherit' });

const files = readdirSync(folder).filter(name => name.endsWith('.js'));
const main = files.find(name => name.startsWith('main-')) ?? 'main.js';
/** What each start reads, every file behind those that it imports. */
const initial = new Set();
const visit = name => {
  if (initial.has(name)) return;
  initial.add(name);
  for (const [, imported] of readFileSync(join(folder, name), 'utf8').matchAll(/\b(?:from|import)\s*"\.\/([^"]+)"/g)) visit(imported);
  initial.delete(name);
  initial.add(name);
};
visit(main);
// A group takes along what its file imports, so a file that others import comes before them.
const large = [...initial].filter(name => statSync(join(folder, name)).size > 100_000);
const bundle = await rolldown({ input: join(folder, main), preserveEntrySignatures: 'allow-extension' });
const { output } = await bundle.generate({
  minify: { compress: false, mangle: false },
  codeSplitting: {
    groups: [
      ...large.map((file, index) => ({ name: basename(file, '.js'), test: id => basename(id) === file, priority: large.length - index })),
      { name: 'main', tags: ['$initial'] },
    ],
  },
});
await bundle.close();

for (const name of files) rmSync(join(folder, name));
// Else each function is compiled when it is first called, while the user waits for the page.
const first = new Set([output.find(({ isEntry }) => isEntry)]);
for (const { imports } of first) for (const name of imports) first.add(output.find(({ fileName }) => fileName === name));
for (const file of output) {
  writeFileSync(join(folder, file.fileName), first.has(file) ? `//# allFunctionsCalledOnLoad\n${file.code}` : file.code);
}
const page = join(folder, 'index.html');
const [, ...links] = [...first].map(({ fileName }) => `<link rel="modulepreload" href="${fileName}">`);
writeFileSync(page, readFileSync(page, 'utf8').replace(/(<link rel="modulepreload"[^>]*>)+/, links.join('')));
