/*
 * Draws a variable's value as text and lets the user write a new one through a dialog. Which
 * variables it reads and writes depends on the version of the screen's settings. Shown text and
 * reported changes both go through the same mask, while the variable itself gets the text as
 * typed.
 */
import { VariableDefinition } from '../../communication/variable/variable-records';
import { WriteCharacterModalComponent } from '../../modal/write-character/write-character-modal.component';
import { plainText } from '../../utils/fraction-digit.service';
import { withoutPadding } from '../../utils/without-padding';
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
    // Compared with null because 0 is a version too: such a screen still reads by
    // `readVariableName`, but writes by `writeVariable`.
    if (version != null) return this.getVariableName(writeVariable);
    return isSameVariable ? readVariableName : writeVariableName;
  }

  protected canWrite(): boolean {
    return !!this.writeVariableName;
  }

  protected getFont(): TextFont {
    const font = this.model.label?.font;
    if (!font) throw new Error('font missing.');
    // Later parts win: left holds only if the font names no alignment, and what is read from
    // `fontStyle` overrides the font's own entries.
    return { textAlign: 'left', ...font, ...(font.fontStyle && readFontStyle(font.fontStyle)) };
  }

  protected override getInitialText() {
    return this.model.label?.content;
  }

  protected getShownText(): string {
    const text = plainText(this.value ?? '');
    // Tested before masking, or a password of three blanks would show as three stars.
    if (!text.trim()) return '';
    return withoutPadding(this.mask(text));
  }

  protected write(): void {
    const variableName = this.writeVariableName;
    if (!variableName) return;
    const { isPassword, charCount } = this.model;
    const { modalService, variableCommunicator } = this.context;
    // The name is taken when the dialog opens, and the later write and its report use this same
    // one.
    const dialog = modalService.show(WriteCharacterModalComponent, { args: { variableName, isPassword, charCount } });
    this.operationGuard.dialogs.add(dialog.hide);
    dialog.content.onClosed = ({ value }) => {
      // The conditions may have changed while the user was typing.
      const { refusal } = this.operationGuard;
      // With a refusal the dialog shows the reason and nothing is written.
      if (refusal) return dialog.content.showValidationErrorInfo(refusal);
      // Both values are masked for the report: a password changed to "abc" is reported as "***",
      // while `write` below sends "abc".
      const change = { variableName, originValue: this.getShownText(), newValue: this.mask(value) };
      this.operationGuard.report(variableCommunicator.write(variableName, value), change, dialog);
    };
  }

  /**
   * Keeps the length: "abc" becomes "***" for a password and stays "abc" otherwise.
   */
  private mask(text: string): string {
    return this.model.isPassword ? '*'.repeat(text.length) : text;
  }
}
