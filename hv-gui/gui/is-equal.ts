/** Whether two values hold the same, member by member. Each pair is looked at once: members may lead back to where they came from. */
export function isEqual(a: unknown, b: unknown, seen = new Map<object, Set<object>>()): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  if (Object.getPrototypeOf(a) !== Object.getPrototypeOf(b)) return false;
  const comparedWith = seen.get(a) ?? new Set();
  if (comparedWith.has(b)) return true;
  seen.set(a, comparedWith.add(b));
  if (a instanceof Date) return a.getTime() === (b as Date).getTime();
  if (a instanceof Map || a instanceof Set) return isEqual([...a], [...(b as Iterable<unknown>)], seen);
  const [keysOfA, keysOfB] = [Object.keys(a), Object.keys(b)];
  const members = [a, b] as Record<string, unknown>[];
  return keysOfA.length === keysOfB.length && keysOfA.every(key => key in b && isEqual(members[0][key], members[1][key], seen));
}
