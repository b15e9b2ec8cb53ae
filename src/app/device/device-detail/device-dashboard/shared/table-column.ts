import { Badge } from '../../../../share/badge';

export interface TableColumn<T> {
  /** The header: the key of a text, or the words themselves. */
  name: string;
  /** In pixels, for letters of the usual size. What the columns leave of the table's width is shared out among them. */
  width: number;
  /** How narrow it gets to have the column after the one that stays in sight from the start. The first ones give way first. */
  least?: number;
  text?(row: T): unknown;
  /** A state in a word, after a small square of its colour. */
  state?(row: T): Partial<Badge> | undefined;
  /** Whether the state stands in its colour instead. */
  isBadge?: boolean;
  sortable?: boolean;
  /** Whether it holds times, which are never cut off. */
  isTime?: boolean;
  /** Whether it holds values: half hidden, a number would pass for another. */
  isValue?: boolean;
  /** Whether it tells what a row is about: one column does, and stays in sight when the others are scrolled sideways. */
  stays?: boolean;
}
