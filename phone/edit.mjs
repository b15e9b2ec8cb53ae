import { readFileSync, writeFileSync } from 'node:fs';

/**
 * Changes a generated file, which may have been changed before. When what is to be changed isn't there any more, as after an
 * update, somebody must see whether the change is still needed and where it belongs.
 */
export function edit(file, change) {
  const old = readFileSync(file, 'utf8');
  let text = old;
  /** The part is a regular expression. */
  const replace = (part, content) => {
    if (!text.match(part)) throw new Error(`${file} no longer has ${part}, which is changed by the scripts in phone/.`);
    text = text.replace(part, content);
  };
  const insert = (content, place) => text.includes(content) || replace(place, `${content}$&`);
  change({ replace, insert });
  if (text !== old) writeFileSync(file, text);
}
