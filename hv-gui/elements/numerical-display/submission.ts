import { Subject } from 'rxjs';
import { WriteOutcome } from '../../communication/variable/write-outcome';
import { OperationRecord } from '../../gui/gui-context';
import { ModalRef } from '../../modal/modal.service';
import { endSubmission, SubmittingDialog } from '../../modal/submitting-dialog';

/** A typed value, which counts as written once the server has taken it and the machine shows it. */
export class Submission {
  /** What has become of it altogether. */
  readonly outcome = new Subject<WriteOutcome>();
  /** The machine's value no longer tells of it. */
  isOver = false;
  private answer?: WriteOutcome;
  private isShown = false;
  /** Nobody sees the machine's values any more. */
  private isLeft = false;

  constructor(
    private readonly dialog: ModalRef<SubmittingDialog<never>>,
    readonly typed: string,
    readonly value: number | string,
    readonly change: Required<OperationRecord>['variableOptionModel'],
  ) {}

  /** It hasn't shown in time, or the line went before an answer came. */
  get isDoubtful(): boolean {
    return this.answer === 'unanswered';
  }

  /** Takes what has become of it on its way to the server. */
  hear(answer: WriteOutcome): void {
    this.answer = answer;
    if (answer === 'refused' || answer === 'unsent') this.end(answer);
    else if (this.isShown || (this.isLeft && answer === 'taken')) this.end('taken');
    else if (answer === 'unanswered') this.outcome.next(answer);
  }

  /** The machine shows it, in the place of another text. */
  show(textBefore: string): void {
    if (this.isShown || this.isOver) return;
    this.isShown = true;
    this.change.originValue = textBefore;
    endSubmission(this.dialog, this.typed);
    if (this.answer) this.end('taken');
  }

  endWait(): void {
    if (this.isOver || this.isDoubtful) return;
    // Who has closed the dialog doesn't wait for it any more.
    if (this.isShown || this.dialog.isOpen) this.hear('unanswered');
    else this.answer = 'unanswered';
  }

  leave(): void {
    this.isLeft = true;
    if (this.answer === 'taken') this.end('taken');
  }

  private end(outcome: WriteOutcome): void {
    if (this.isOver) return;
    this.isOver = true;
    this.outcome.next(outcome);
  }
}
