/** The browser's storage for tests that run without one. */
export class MemoryStorage implements Storage {
  private readonly values = new Map<string, string>();

  get length() {
    return this.values.size;
  }
  /**
   * A Map keeps insertion order; an index past the end gives undefined, hence the null.
   */
  key = (index: number) => [...this.values.keys()][index] ?? null;
  getItem = (key: string) => this.values.get(key) ?? null;
  /**
   * As in a browser, values become text: 5 is read back as '5'.
   */
  setItem = (key: string, value: string) => void this.values.set(key, String(value));
  removeItem = (key: string) => void this.values.delete(key);
  clear = () => this.values.clear();
}
