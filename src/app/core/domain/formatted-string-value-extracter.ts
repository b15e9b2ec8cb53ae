/*
 * Cuts a text along the constant pieces of a format, from left to right, and takes what lies
 * before a piece as the value of the placeholder in front of it. `Extract` does the work and keeps
 * the names; `IsMatch` passes on its values alone.
 */
import { FormatStringTokenizer, FormatStringTokenType } from './format-string-tokenizer';

export interface ExtractionResult {
  IsMatch: boolean;
  Matches: { name: string; value: string }[];
}

/** Reads back the values that were once put into a format. */
export class FormattedStringValueExtracter {
  Extract(str: string, format: string): ExtractionResult {
    const noMatch = { IsMatch: false, Matches: [] };
    // Comes before the parsing: `}{` matches itself, though the tokenizer would refuse it as a
    // format.
    if (str === format) return { IsMatch: true, Matches: [] };
    const tokens = new FormatStringTokenizer().Tokenize(format);
    if (!tokens.length) return noMatch;

    const Matches: ExtractionResult['Matches'] = [];
    let rest = str;
    for (const [index, { Text, Type }] of tokens.entries()) {
      if (Type === FormatStringTokenType.DynamicValue) continue;
      const found = rest.indexOf(Text);
      // A format that begins with constant text ties the text's start to it: `.{A}` doesn't fit
      // `x.a1`, where the dot is at 1.
      if (found < 0 || (index === 0 && found > 0)) return noMatch;
      // `a1.x/b1.y` against `{A}.x/{B}.y`: `.x/` is found at 2, which gives `a1` and leaves
      // `b1.y`; then `.y` gives `b1`.
      if (index > 0) Matches.push({ name: tokens[index - 1].Text, value: rest.slice(0, found) });
      rest = rest.slice(found + Text.length);
    }
    const last = tokens[tokens.length - 1];
    if (last.Type === FormatStringTokenType.DynamicValue) Matches.push({ name: last.Text, value: rest });
    return { IsMatch: true, Matches };
  }

  IsMatch(str: string, format: string): string[] {
    return this.Extract(str, format).Matches.map(match => match.value);
  }
}
