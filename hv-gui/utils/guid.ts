/**
 * Wraps an identifier text as given, or makes one of 32 random upper-case hexadecimal digits,
 * dashed as 8-4-4-4-12, and prints it.
 */
export class Guid {
  constructor(private readonly guid: string) {}

  static newGuid(): Guid {
    const digits = Array.from({ length: 32 }, () => Math.floor(Math.random() * 16).toString(16)).join('');
    return new Guid(digits.toUpperCase().replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-'));
  }

  /** The format "n" leaves the dashes out. */
  toString(format?: string): string {
    return format?.toLowerCase() === 'n' ? this.guid.replaceAll('-', '') : this.guid;
  }
}
