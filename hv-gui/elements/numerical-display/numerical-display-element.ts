import { Subscription } from 'rxjs';
import { VariableValue } from '../../communication/variable/variable-records';
import { ModalRef } from '../../modal/modal.service';
import { WriteValueModalComponent, WriteValueModalResult } from '../../modal/write-value/write-value-modal.component';
import { DisplayDataType } from '../../model/element-model';
import { HalvaneDataType } from '../../model/shared/data-type/halvane-data-type';
import { AccessPermission } from '../../utils/access-permission.service';
import { DataTypeService } from '../../utils/data-type/data-type.service';
import { NumericalOperationModel } from '../../utils/numerical-operation.service';
import { TextFont } from '../shared/text-block';
import { readFontStyle, ValueDisplayElement, ValueDisplayModel } from '../shared/value-display-element';
import { NumericalText } from './numerical-text';

interface NumericalDisplayModel extends ValueDisplayModel, NumericalOperationModel {
  displayDataType?: DisplayDataType;
  /** Read from version 6 on; before, it always holds. */
  enableDataParsed?: boolean;
  unit?: string;
  showUnit?: boolean;
  font?: string;
  fontSize?: TextFont['fontSize'];
  isUnderline?: boolean;
  stroke?: string;
  textAlign?: string;
}

/** One value on its way to the machine, from the dialog that it was typed in. */
interface Submission {
  dialog: ModalRef<WriteValueModalComponent>;
  variableName: string;
  typed: string;
  value: number | string;
  /** Whether the machine shows the value once it has taken it. Else the write counts as done when it is sent. */
  comesBack: boolean;
  /** Says that it has failed, until it turns out that it hasn't. */
  failure?: Subscription;
}

/** How long a written value may take to show. */
const longestWait = 30000;

/** Shows a variable as a number, with its unit. */
export class NumericalDisplayElement extends ValueDisplayElement<NumericalDisplayModel> {
  protected override readonly valueKind = 'number';
  private numericalText!: NumericalText;
  private enableDataParsed = false;
  private dialog?: ModalRef<WriteValueModalComponent>;
  /** How many dialogs there have been, and which of them has last brought a value. */
  private dialogs = 0;
  private lastHeard = 0;
  /** The last one, until it is recorded. One that has timed out still waits. */
  private submission?: Submission;
  private timer?: ReturnType<typeof setTimeout>;

  override setUp(): void {
    const { version, displayDataType, enableDataParsed } = this.model;
    if (displayDataType === DisplayDataType.Binary) this.model.dataType = HalvaneDataType.Binary;
    if (displayDataType === DisplayDataType.Hex) this.model.dataType = HalvaneDataType.Hex;
    this.enableDataParsed = Number(version) < 6 || enableDataParsed === true;
    this.numericalText = new NumericalText(this.model, this.enableDataParsed, this.context.injector);
    super.setUp();
  }

  override dispose(): void {
    super.dispose();
    clearTimeout(this.timer);
    this.dialog?.hide();
    this.element.remove();
  }

  protected override updateVariableValue(value: VariableValue['value']): void {
    const { submission } = this;
    if (submission?.comesBack && this.numericalText.isWritten(value, submission)) this.settle(submission, this.getShownText());
    super.updateVariableValue(value);
  }

  protected canWrite(): boolean {
    return this.model.dataType != null;
  }

  protected override findObstacle(): string | undefined {
    return this.numericalText.canBeTyped(this.value) ? undefined : this.context.localization.numericalValueTooLong;
  }

  protected getFont(): TextFont {
    const { font, fontSize, isUnderline, stroke, textAlign } = this.model;
    const style = font ? { isUnderline, ...readFontStyle(font) } : { fontFamily: 'Microsoft YaHei' };
    return { fontSize, color: stroke, textAlign, ...style };
  }

  protected getShownText(value = this.value): string {
    const text = this.numericalText.format(value);
    const { unit, showUnit } = this.model;
    return showUnit === false || !unit ? text : `${text || '-'} ${unit}`;
  }

  protected write(): void {
    const variableName = this.readVariableName;
    if (!variableName) return;
    const { dataType, ostrelDataType, integerDigits, version } = this.model;
    const { fractionDigits, numericalOperation } = this.numericalText;
    const { enableDataParsed } = this;
    const { modalService, releasedVariableService } = this.context;
    const dialog = modalService.show(WriteValueModalComponent, {
      args: {
        ...{ variableName, dataType, ostrelDataType, integerDigits, fractionDigits, version },
        ...{ numericalOperation, enableDataParsed, releasedVariableService },
      },
    });
    const number = ++this.dialogs;
    dialog.content.onClosed = result => {
      // What was submitted before, and held up on its way, must not undo what has been typed since.
      if (number < this.lastHeard) return;
      this.lastHeard = number;
      this.submit(variableName, dialog, result);
    };
    this.dialog = dialog;
  }

  private submit(variableName: string, dialog: ModalRef<WriteValueModalComponent>, result: WriteValueModalResult): void {
    if (this.isDisposed) return;
    const { refusal } = this.operationGuard;
    if (refusal) {
      // The conditions have changed while the user was typing.
      dialog.content.showValidationErrorInfo(refusal);
      return;
    }
    const { value, showValue, variableRwType, enableNumericalOperation, isNumericalOperation } = result;
    const isWriteOnly = variableRwType === AccessPermission.Write;
    // What is shown may be about to change.
    const isPending = !!this.submission || this.context.variableCommunicator.getExpectedValue(variableName) !== undefined;
    const isSettled = !isWriteOnly && this.isCurrent && !isPending;
    if (isSettled && showValue === this.numericalText.format(this.value)) {
      dialog.hide();
      return;
    }

    const { version, dataType } = this.model;
    const submission: Submission = {
      ...{ dialog, variableName },
      typed: showValue,
      value: this.context.injector.get(DataTypeService).formatToDecimal(version, value, dataType),
      comesBack: !isWriteOnly && !enableNumericalOperation && !isNumericalOperation,
    };
    const textBefore = this.getShownText();
    this.submission = submission;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.endWait(submission), longestWait);
    this.context.variableCommunicator.write(variableName, submission.value).subscribe(outcome => {
      if (outcome !== 'taken') this.fail(submission, outcome === 'unanswered');
      else if (!submission.comesBack) this.settle(submission, textBefore);
    });
  }

  private endWait(submission: Submission): void {
    // A machine that already had the value has nothing new to report.
    if (submission.comesBack && this.isCurrent && this.numericalText.isWritten(this.value, submission))
      this.settle(submission, this.getShownText());
    else submission.dialog.content.showValidationErrorInfo(this.context.localization.writeValueTimeout);
  }

  private fail(submission: Submission, mayArrive: boolean): void {
    if (this.submission !== submission) return;
    clearTimeout(this.timer);
    // Without an answer only the machine can tell.
    if (mayArrive) submission.comesBack = true;
    else this.submission = undefined;
    submission.failure = this.operationGuard.tellFailure(submission.dialog);
  }

  private settle(submission: Submission, textBefore: string): void {
    submission.failure?.unsubscribe();
    if (this.submission === submission) {
      clearTimeout(this.timer);
      this.submission = undefined;
      if (!submission.dialog.content.isEdited) submission.dialog.hide();
    }
    this.operationGuard.record({
      variableName: submission.variableName,
      originValue: textBefore,
      newValue: this.getShownText(submission.value),
    });
  }
}
