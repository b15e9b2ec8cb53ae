export interface TableColumn<T> {
  /** The header: the key of a text, or the words themselves. */
  name: string;
  /** In pixels. What the columns leave of the table's width is shared out among them. */
  width: number;
  text(row: T): unknown;
  /** The class of a small square before the text. */
  mark?(row: T): string | undefined;
  /** The class of a badge around the text. */
  badge?(row: T): string;
  sortable?: boolean;
  /** Whether it holds times, which are never cut off. */
  isTime?: boolean;
}
