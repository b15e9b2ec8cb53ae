// Builds the app as `ng build` does, with its options, and has browsers compile what each start runs ahead of it, on several threads.
// Beside the app it leaves the maps, by which a stack from a phone leads back to the sources.
import { execFileSync } from 'node:child_process';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { basename, join } from 'node:path';
import { rolldown } from 'rolldown';

// There are always maps, of what ships.
const options = process.argv.slice(2).filter(option => !/source-?map/i.test(option));
const given = options.find(option => option.startsWith('--output-path='))?.split('=')[1];
const folder = given ? join(given, 'browser') : 'dist/app';
const maps = join(folder, '../maps');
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
const bundle = await rolldown({
  input: join(folder, main),
  preserveEntrySignatures: 'allow-extension',
  plugins: [{ name: 'maps', load: id => ({ code: readFileSync(id, 'utf8'), map: readFileSync(`${id}.map`, 'utf8') }) }],
});
const { output } = await bundle.generate({
  // From here, maps name their sources.
  dir: folder,
  sourcemap: 'hidden',
  minify: { compress: false, mangle: false },
  codeSplitting: {
    groups: [
      ...large.map((file, index) => ({ name: basename(file, '.js'), test: id => basename(id) === file, priority: large.length - index })),
      { name: 'main', tags: ['$initial'] },
    ],
  },
});
await bundle.close();

for (const name of files) for (const file of [name, `${name}.map`]) rmSync(join(folder, file));
rmSync(maps, { recursive: true, force: true });
mkdirSync(maps);
// Else each function is compiled when it is first called, while the user waits for the page.
const first = new Set([output.find(({ isEntry }) => isEntry)]);
for (const { imports } of first) for (const name of imports) first.add(output.find(({ fileName }) => fileName === name));
for (const file of output.filter(({ type }) => type === 'chunk')) {
  // Each `;` of a map is the end of a line.
  const [line, lineInMap] = first.has(file) ? ['//# allFunctionsCalledOnLoad\n', ';'] : ['', ''];
  writeFileSync(join(folder, file.fileName), line + file.code);
  // What only passes on the code of other files has none.
  if (!file.map) continue;
  const map = { ...file.map, mappings: lineInMap + file.map.mappings };
  writeFileSync(join(maps, `${file.fileName}.map`), JSON.stringify(map));
}
const page = join(folder, 'index.html');
const [, ...links] = [...first].map(({ fileName }) => `<link rel="modulepreload" href="${fileName}">`);
writeFileSync(page, readFileSync(page, 'utf8').replace(/(<link rel="modulepreload"[^>]*>)+/, links.join('')));
