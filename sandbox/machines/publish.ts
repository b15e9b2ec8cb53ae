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
  return screen.replace(/<\/svg>\s*$/, `${look}</svg>`);
}

/** Numbers come as numbers. */
function readAttributes(text: string) {
  const attributes = Array.from(text.matchAll(/([a-z]+)="([^"]*)"/g), ([, name, value]) => [
    name,
    Number.isNaN(Number(value)) ? value : Number(value),
  ]);
  return Object.fromEntries(attributes);
}
