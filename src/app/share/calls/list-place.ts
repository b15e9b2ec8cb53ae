/** How a list was left for one of its rows, and how it last began. Kept outside its page, it lets a page built anew go on there. */
export class ListPlace<T> {
  /** In pixels; 0: nothing to come back to. */
  offset = 0;
  /** How many rows there were, without which the place can't be found again. */
  length = 0;
  first: { question?: string; rows: T[] } = { rows: [] };

  /** Whether a row was opened since. */
  get isLeft(): boolean {
    return this.length > 0;
  }

  forget(): void {
    this.offset = this.length = 0;
  }
}
