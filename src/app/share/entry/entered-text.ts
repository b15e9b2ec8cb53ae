/** What stands in the fields of all pages, also of those beneath. */
export function enteredText(): string {
  const fields = document.querySelectorAll<HTMLInputElement>('input:not([type=checkbox], [type=hidden])');
  return Array.from(fields, field => field.value).join('');
}
