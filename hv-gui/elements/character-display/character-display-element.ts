import { VariableDefinition } from '../../communication/variable/variable-records';
import { WriteCharacterModalComponent } from '../../modal/write-character/write-character-modal.component';
import { plainText } from '../../utils/fraction-digit.service';
import { TextFont } from '../shared/text-block';
import { readFontStyle, ValueDisplayElement, ValueDisplayModel } from '../shared/value-display-element';

interface CharacterDisplayModel extends ValueDisplayModel {
  label?: { content?: string; font?: TextFont & { fontStyle?: string } };
  /** The variables of screens before version 1, by their platform names. */
  readVariableName?: string;
  writeVariableName?: string;
  isSameVariable?: boolean;
  writeVariable?: Partial<VariableDefinition>;
  isPassword?: boolean;
  /** The longest text that may be written. */
  charCount?: number;
}

/** Shows a variable as a text, or as stars. */
export class CharacterDisplayElement extends ValueDisplayElement<CharacterDisplayModel> {
  override get readVariableName(): string | undefined {
    return this.isFromVersion(1) ? this.getVariableName(this.model.readVariable) : this.model.readVariableName;
  }

  /** Screens of version 0 already name what they write in the new way. */
  get writeVariableName(): string | undefined {
    const { version, isSameVariable, readVariableName, writeVariableName, writeVariable } = this.model;
    if (version != null) return this.getVariableName(writeVariable);
    return isSameVariable ? readVariableName : writeVariableName;
  }

  protected canWrite(): boolean {
    return !!this.writeVariableName;
  }

  protected getFont(): TextFont {
    const font = this.model.label?.font;
    if (!font) throw new Error('font missing.');
    return { textAlign: 'left', ...font, ...(font.fontStyle && readFontStyle(font.fontStyle)) };
  }

  protected override getInitialText() {
    return this.model.label?.content;
  }

  protected getShownText(): string {
    const text = plainText(this.value ?? '');
    if (!text.trim()) return '';
    // Controllers pad their texts with characters that nobody should see.
    return this.mask(text).replace(/[\u0000-\u001f\u007f-\u00a0]/g, '');
  }

  protected write(): void {
    const variableName = this.writeVariableName;
    if (!variableName) return;
    const { isPassword, charCount } = this.model;
    const { modalService, variableCommunicator } = this.context;
    const answer = modalService.ask(WriteCharacterModalComponent, { args: { variableName, isPassword, charCount } });
    this.operationGuard.dialogs.add(
      answer.subscribe(result => {
        // The conditions may have changed while the user was typing.
        if (!result || !this.operationGuard.check()) return;
        const change = { variableName, originValue: this.getShownText(), newValue: this.mask(result.value) };
        this.operationGuard.report(variableCommunicator.write(variableName, result.value), change);
      }),
    );
  }

  private mask(text: string): string {
    return this.model.isPassword ? '*'.repeat(text.length) : text;
  }
}
