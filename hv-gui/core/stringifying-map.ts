/** A map with structured keys: two keys are the same when `catToString` makes the same text of them. */
export class StringifyingMap<K, V> {
  private readonly internalMap = new Map<string, V>();

  constructor(private readonly catToString: (key: K) => string) {}

  get size(): number {
    return this.internalMap.size;
  }

  set(key: K, value: V): void {
    this.internalMap.set(this.catToString(key), value);
  }

  get(key: K): V | undefined {
    return this.internalMap.get(this.catToString(key));
  }

  has(key: K): boolean {
    return this.internalMap.has(this.catToString(key));
  }

  delete(key: K): boolean {
    return this.internalMap.delete(this.catToString(key));
  }

  /** Hands out the text of each key, not the key. */
  forEach(callback: (value: V, keyText: string, map: Map<string, V>) => void): void {
    this.internalMap.forEach(callback);
  }
}
