/** The rows of a list or of a page. The servers leave them out now and then, and whole answers too. */
export function rows<T>(reply: T[] | { items?: T[] | null } | null | undefined): T[] {
  const given = Array.isArray(reply) ? reply : reply?.items;
  return Array.isArray(given) ? given.filter(row => row != null) : [];
}
