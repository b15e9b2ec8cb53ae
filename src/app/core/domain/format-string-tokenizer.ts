export enum FormatStringTokenType {
  ConstantText = 0,
  DynamicValue = 1,
}

export interface FormatStringToken {
  Text: string;
  Type: FormatStringTokenType;
}

/** Cuts a format such as `https://{NAME}.host` into its constant texts and its values in braces. */
export class FormatStringTokenizer {
  Tokenize(format: string): FormatStringToken[] {
    const tokens: FormatStringToken[] = [];
    let gathered = '';
    let inValue = false;
    const take = (Type: FormatStringTokenType) => {
      // Nothing gathered makes no token: `{A}{B}` gives two values with no empty text between
      // them.
      if (gathered) tokens.push({ Text: gathered, Type });
      gathered = '';
    };
    [...format].forEach((character, position) => {
      const fail = (reason: string) => new Error(`Incorrect syntax at char ${position}! ${reason}`);
      if (character === '{') {
        if (inValue) throw fail('format string can not contain nested dynamic value expression!');
        take(FormatStringTokenType.ConstantText);
        inValue = true;
      } else if (character === '}') {
        if (!inValue) throw fail('These is no opening brackets for the closing bracket }.');
        // Without this, `{}` would vanish unnoticed, as `take` skips what is empty.
        if (!gathered) throw fail('Brackets does not containt any chars.');
        take(FormatStringTokenType.DynamicValue);
        inValue = false;
      } else {
        gathered += character;
      }
    });
    // Must precede the last `take`, which would pass off an unclosed value as constant text.
    if (inValue) throw new Error('There is no closing } char for an opened { char.');
    take(FormatStringTokenType.ConstantText);
    return tokens;
  }
}
