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
const main = join(folder, files.find(name => name.startsWith('main-')) ?? 'main.js');
const bundle = await rolldown({ input: main, preserveEntrySignatures: 'allow-extension' });
const { output } = await bundle.generate({
  minify: { compress: false, mangle: false },
  codeSplitting: {
    groups: [
      { name: id => basename(id, '.js'), test: id => statSync(id).size > 100_000, tags: ['$initial'], priority: 1, debugName: 'large' },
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
