import { TableColumn } from './table-column';

/** How wide the columns of a table are at least, in CSS. They grow with the phone's letters, by `scale`. */
export function leastWidths(columns: TableColumn<never>[], scale: number): string[] {
  const stays = columns.findIndex(column => column.stays);
  const seen = columns.slice(0, stays + 2).reduce((sum, { width }) => sum + width, 0);
  let missing = `${scale * seen}px - 100cqi`;
  const widths = columns.map(({ width, least = width }) => {
    const spare = scale * (width - least);
    const given = `clamp(0px, ${missing}, ${spare}px)`;
    missing += ` - ${spare}px`;
    return spare ? `(${scale * width}px - ${given})` : `${scale * width}px`;
  });
  // It leaves room for the others: with letters of the usual size, a time leaves two thirds.
  const third = columns[stays].isTime ? `, ${scale} * 100cqi / 3` : '';
  widths[stays] = `min(${widths[stays]}, 70cqi${third})`;
  if (columns.at(-2)?.isValue) {
    const [value, last] = widths.slice(-2);
    const room = `(100cqi - ${widths[stays]})`;
    // Whoever scrolls to the end sees both beside what stays, or the last one alone: it takes all the room or just its own.
    widths[widths.length - 1] = `clamp(${last}, 1000 * (${value} + ${last} - ${room}), ${room})`;
  }
  return widths;
}
