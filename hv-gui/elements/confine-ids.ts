const reference = /(url\((?:&quot;|["'])?#|href=["']#)([^"')&\s]+)/g;

/**
 * Gives what a pop-up's drawing refers to, such as its gradients, names of its own. The browser takes the first node of a name in the whole
 * page, which may be one of the screen under it.
 */
export function confineIds(drawing: string, ending: string): string {
  const names = new Set(Array.from(drawing.matchAll(reference), ([, , name]) => name));
  return drawing
    .replace(reference, `$1$2${ending}`)
    .replace(/(\sid=["'])([^"']+)/g, (id, start, name) => (names.has(name) ? start + name + ending : id));
}
