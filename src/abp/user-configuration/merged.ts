type Json = Record<string, unknown>;

const isObject = (value: unknown): value is Json => typeof value === 'object' && value !== null && !Array.isArray(value);

/** `given` laid over `held`, member by member and entry by entry. What `given` doesn't mention stays. */
export function merged(held: unknown, given: unknown): unknown {
  if (Array.isArray(given)) {
    const list = Array.isArray(held) ? [...held] : [];
    given.forEach((entry, index) => (list[index] = merged(list[index], entry)));
    return list;
  }
  if (isObject(given)) {
    const members: Json = isObject(held) ? { ...held } : {};
    for (const [key, value] of Object.entries(given)) {
      // A server's word must not reach the prototype of everything.
      if (key !== '__proto__') members[key] = merged(members[key], value);
    }
    return members;
  }
  return given;
}
