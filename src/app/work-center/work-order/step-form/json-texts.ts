/** What a text holds as JSON, without the empty entries of its lists; null for one that holds none, and for whatever is no text. */
export function strToObj<T = unknown>(text: unknown): T | null {
  if (typeof text !== 'string') return null;
  try {
    return JSON.parse(text, (_, value: unknown) => (Array.isArray(value) ? value.filter(each => each !== null) : value)) as T;
  } catch {
    return null;
  }
}

/** The list that a text holds; an empty one when it holds anything else. */
export function listIn<T>(text: unknown): T[] {
  const held = strToObj(text);
  return Array.isArray(held) ? held : [];
}

export function isJson(text: unknown): boolean {
  return Array.isArray(strToObj(text));
}

/** Settings whose keys begin with a capital on the wire, under keys as the records of the service have them. */
export function strToObjMapKey<T = unknown>(text: unknown): T | null {
  return withSmallKeys(strToObj(text)) as T | null;
}

function withSmallKeys(value: unknown): unknown {
  if (typeof value !== 'object' || !value || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key.charAt(0).toLowerCase() + key.slice(1), withSmallKeys(each)]));
}
