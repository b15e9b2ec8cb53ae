/**
 * Pairs a language code, `zh` or `en`, with its display name.
 */
export interface LanguageInfo {
  name: 'zh' | 'en';
  displayName: string;
}
