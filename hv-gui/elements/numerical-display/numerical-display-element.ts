import { VariableValue } from '../../communication/variable/variable-records';
import { WriteOutcome } from '../../communication/variable/write-outcome';
import { ModalRef } from '../../modal/modal.service';
import { WriteValueModalComponent, WriteValueModalResult } from '../../modal/write-value/write-value-modal.component';
import { DisplayDataType } from '../../model/element-model';
import { HalvaneDataType } from '../../model/shared/data-type/halvane-data-type';
import { AccessPermission } from '../../utils/access-permission.service';
import { DataTypeService } from '../../utils/data-type/data-type.service';
import { NumericalOperationModel } from '../../utils/numerical-operation.service';
import { isRoundedValue } from '../../utils/same-value';
import { TextFont } from '../shared/text-block';
import { readFontStyle, ValueDisplayElement, ValueDisplayModel } from '../shared/value-display-element';
import { NumericalText } from './numerical-text';
import { Submission } from './submission';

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

/** How long a written value may take to show. */
const longestWait = 30000;

/** After how long a value that the machine already showed counts as written, though others were on their way before it. */
const longestWay = 5000;

/** Shows a variable as a number, with its unit. */
export class NumericalDisplayElement extends ValueDisplayElement<NumericalDisplayModel> {
  protected override readonly valueKind = 'number';
  private numericalText!: NumericalText;
  private enableDataParsed = false;
  private dialog?: ModalRef<WriteValueModalComponent>;
  /** How many dialogs there have been, and which of them has last brought a value. */
  private dialogs = 0;
  private lastHeard = 0;
  /** Those that the machine may still be about to show, even after too much time. */
  private submissions: Submission[] = [];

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
    this.dialog?.hide();
    this.element.remove();
    this.submissions.forEach(submission => submission.leave());
  }

  protected override updateVariableValue(value: VariableValue['value']): void {
    const isNew = value !== this.value;
    const isWritten = (submission: Submission) =>
      this.numericalText.isWritten(value, submission) || (isNew && isRoundedValue(submission.value, value));
    this.submissions.filter(isWritten).forEach(submission => submission.show(this.getShownText()));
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
        variableName,
        dataType,
        ostrelDataType,
        integerDigits,
        fractionDigits,
        version,
        numericalOperation,
        enableDataParsed,
        releasedVariableService,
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
    const { value: typedValue, showValue: typed, variableRwType, enableNumericalOperation, isNumericalOperation } = result;
    const { variableCommunicator, injector } = this.context;
    const isWriteOnly = variableRwType === AccessPermission.Write;
    this.submissions = this.submissions.filter(({ isOver }) => !isOver);
    // What is shown may be about to change.
    const isPending = this.submissions.length > 0 || variableCommunicator.getExpectedValue(variableName) !== undefined;
    if (!isWriteOnly && this.isCurrent && !isPending && typed === this.numericalText.format(this.value)) {
      dialog.hide();
      return;
    }

    const { version, dataType } = this.model;
    const value = injector.get(DataTypeService).formatToDecimal(version, typedValue, dataType);
    const change = { variableName, originValue: this.getShownText(), newValue: this.getShownText(value) };
    const answers = variableCommunicator.write(variableName, value);
    // What comes back may be another number, or nothing.
    if (isWriteOnly || enableNumericalOperation || isNumericalOperation) return this.operationGuard.report(answers, change, dialog);

    const submission = new Submission(dialog, typed, value, change);
    this.submissions.push(submission);
    this.operationGuard.report(submission.outcome, change, dialog);
    answers.subscribe({ next: answer => this.hear(submission, answer), complete: () => (submission.isOver = true) });
    this.giveTime(submission, isPending);
  }

  private giveTime(submission: Submission, isPending: boolean): void {
    // A machine that already had the value has nothing new to report.
    const compare = () => {
      if (this.isCurrent && this.numericalText.isWritten(this.value, submission)) submission.show(this.getShownText());
    };
    setTimeout(compare, isPending ? longestWay : 0);
    setTimeout(() => {
      compare();
      submission.endWait();
    }, longestWait);
  }

  private hear(submission: Submission, answer: WriteOutcome): void {
    submission.hear(answer);
    // From now on the value tells of this one, and no longer of those that have failed before.
    if (answer === 'taken') this.submissions.filter(each => each.isDoubtful).forEach(each => (each.isOver = true));
  }
}
