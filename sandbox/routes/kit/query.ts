/** The values behind the "?". Keys count as they are written: the app's clients must send each in its operation's own spelling. */
export class Query {
  constructor(private readonly values: URLSearchParams) {}

  /** An absent, an empty and a null value all mean "not set". */
  text(key: string): string | undefined {
    const value = this.values.get(key);
    return value === null || value === '' || value === 'null' ? undefined : value;
  }

  number(key: string): number | undefined {
    const value = this.text(key);
    return value === undefined ? undefined : Number(value);
  }

  flag(key: string): boolean | undefined {
    const value = this.text(key);
    return value === undefined ? undefined : value.toLowerCase() === 'true';
  }

  time(key: string): number | undefined {
    const value = this.text(key);
    return value === undefined ? undefined : Date.parse(value);
  }

  texts(key: string): string[] {
    return this.values.getAll(key).filter(value => value !== '' && value !== 'null');
  }

  numbers(key: string): number[] {
    return this.texts(key).map(Number);
  }
}
