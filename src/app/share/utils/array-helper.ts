export class ArrayHelper {
  /** The list in slices of at most `size`; a list that fits in one is that slice itself. */
  static Batch<T>(list: T[] | null | undefined, size: number): T[][] {
    if (!list?.length) return [];
    if (list.length <= size) return [list];
    return Array.from({ length: Math.ceil(list.length / size) }, (_, index) => list.slice(index * size, (index + 1) * size));
  }
}
