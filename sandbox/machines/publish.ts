import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Machine } from '../data/life';
import { cardTags } from './card-tags';
import { drawingTags } from './drawing-tags';
import { shownWhen } from './tag';

const tags = { ...drawingTags, ...cardTags };

const read = (name: string) => readFile(join(import.meta.dirname, `${name}.svg`), 'utf8');

/** Makes a machine's drawing a screen of the engine: writes out its short tags, and adds the look that all of them share. */
export async function publish(name: string, machine: Machine): Promise<string> {
  const [drawing, look] = await Promise.all([read(name), read('look')]);
  const screen = drawing
    .replace(/<([a-z]+)((?:\s+[a-z]+="[^"]*")*)\s*\/>/g, (part, tag: string, attributes: string) =>
      Object.hasOwn(tags, tag) ? tags[tag](readAttributes(attributes), machine) : part,
    )
    .replace(/ when="([^"]+)"/g, (_, condition: string) => ` ${shownWhen(condition)}`);
  // The app would wait for their values for ever.
  for (const missing of findMissing(screen, machine)) console.warn(`${name}.svg names "${missing}", which its machine hasn't got.`);
  return screen.replace(/<\/svg>\s*$/, `${look}</svg>`);
}

/** The variables that a screen names and its machine hasn't got. */
function findMissing(screen: string, { variables }: Machine): Set<string> {
  const named = Array.from(screen.matchAll(/"(?:variableName|name)":"([^"]+)"/g), ([, name]) => name);
  return new Set(named.filter(name => !variables.some(variable => variable.name === name)));
}

/** Numbers come as numbers. */
function readAttributes(text: string) {
  const attributes = Array.from(text.matchAll(/([a-z]+)="([^"]*)"/g), ([, name, value]) => [
    name,
    Number.isNaN(Number(value)) ? value : Number(value),
  ]);
  return Object.fromEntries(attributes);
}
