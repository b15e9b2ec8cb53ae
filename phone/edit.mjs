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
  /** Puts the content in place of what an earlier sync has put there, whatever that said. */
  const set = (content, earlier, place) => (earlier.test(text) ? replace(earlier, content) : insert(content, place));
  change({ replace, insert, set });
  if (text !== old) writeFileSync(file, text);
}
