/** Controllers fill up their texts with characters that nobody should see. */
export function withoutPadding(text: string): string {
  return text.replace(/[\u0000-\u001f\u007f-\u00a0]/g, '');
}
