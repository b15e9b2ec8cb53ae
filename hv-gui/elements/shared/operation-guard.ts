import { filter, finalize, Observable, of, Subscription, switchMap, take, takeUntil, timer } from 'rxjs';
import { WriteOutcome } from '../../communication/variable/write-outcome';
import { OperationRecord } from '../../gui/gui-context';
import { ConfirmOperationModalComponent } from '../../modal/confirm-operation/confirm-operation-modal.component';
import { ModalRef } from '../../modal/modal.service';
import { endSubmission, SubmittingDialog } from '../../modal/submitting-dialog';
import { VerifyPasswordModalComponent } from '../../modal/verify-password/verify-password-modal.component';
import { patience } from '../../shared/show-waiting';
import { ConditionalEnableElement, ConditionalEnableModel } from '../base/conditional-enable-element';
import { showOrderSign } from './order-sign';

export interface OperableModel extends ConditionalEnableModel {
  /** Asks for a confirmation first. */
  useSecurity?: boolean;
  /** Asks for the operation password first. */
  enablePassword?: boolean;
  isRecordOperation?: boolean | null;
  operationDescription?: string;
}

/** What stands between a tap on an element and its effect, and the record that the operation leaves. */
export class OperationGuard {
  /** What the element asks the user; taken away with it. */
  readonly dialogs = new Subscription();
  /** How many orders have been under way for so long that the element says so. */
  private lateOrders = 0;

  constructor(
    private readonly element: ConditionalEnableElement<OperableModel>,
    /** Says why the value of the moment can't be changed, if it can't. */
    private readonly findObstacle: () => string | undefined = () => undefined,
  ) {}

  /** Why the element mustn't act now; nothing when it may. */
  get refusal(): string | undefined {
    const { isShown, awaitsConditions, isEnable, isGrantedPermission, context } = this.element;
    // One can vanish from under the finger, or while its dialog is open.
    if (!isShown || awaitsConditions) return context.localization.conditionIsNotMetTip;
    if (isEnable) return this.findObstacle();
    return isGrantedPermission ? context.localization.conditionIsNotMetTip : context.localization.permissiontip;
  }

  /** Whether the user must answer a dialog before the element acts. */
  get asks(): boolean {
    const { useSecurity, enablePassword } = this.element.model;
    return !!(useSecurity || enablePassword);
  }

  /** Whether the element may act now. Tells the user when it mustn't. */
  check(): boolean {
    if (this.refusal) this.alert(this.refusal);
    return !this.refusal;
  }

  /** Acts once the user has given the confirmation and the password that the element asks for. */
  pass(act: () => void): void {
    const { model, context } = this.element;
    const { modalService, securityChecker } = context;
    const confirmation = model.useSecurity ? modalService.ask(ConfirmOperationModalComponent) : of(true);
    const passed = confirmation.pipe(
      filter(Boolean),
      switchMap(() => (model.enablePassword ? modalService.ask(VerifyPasswordModalComponent, { securityChecker }) : of(true))),
      filter(Boolean),
      // The conditions may have changed while the user was answering.
      filter(() => this.check()),
    );
    this.dialogs.add(passed.subscribe(() => this.element.guard(act)));
  }

  /** Sees a write through: says when it takes long and when it has failed, and records it once it is taken. */
  report(
    outcome: Observable<WriteOutcome>,
    variable: OperationRecord['variableOptionModel'],
    /** What it was typed in. */
    dialog?: ModalRef<SubmittingDialog<never>>,
  ): void {
    const submitted = dialog?.content.submitted;
    let failure: Subscription | undefined;
    outcome.subscribe(outcome => {
      if (outcome !== 'taken') {
        failure ??= this.tellFailure(dialog);
        return;
      }
      if (dialog) endSubmission(dialog, submitted);
      failure?.unsubscribe();
      this.record(variable);
    });
    // A dialog says so itself.
    if (!dialog) this.showWhileLate(outcome);
  }

  /** Says that the machine hasn't got a value: in the dialog that it was typed in, while that is open. */
  private tellFailure(dialog?: ModalRef<SubmittingDialog<never>>): Subscription | undefined {
    const { writeValueTimeout } = this.element.context.localization;
    if (!dialog?.isOpen) return this.alert(writeValueTimeout);
    dialog.content.showValidationErrorInfo(writeValueTimeout);
    return undefined;
  }

  /** Unless the screen says otherwise, writes are recorded, and operations on the screen itself are not. */
  record(variableOptionModel?: OperationRecord['variableOptionModel']): void {
    const { model, context } = this.element;
    const { isRecordOperation = !!variableOptionModel, operationDescription } = model;
    if (!isRecordOperation) return;
    this.element.guard(() => context.operationRecordService.record({ variableOptionModel, operationDescription }));
  }

  /** Takes its dialogs away. */
  dispose(): void {
    this.dialogs.unsubscribe();
  }

  tellUnmet(): void {
    this.alert(this.element.context.localization.conditionIsNotMetTip);
  }

  alert(message: string): Subscription {
    // Over another screen nobody would know what it is about.
    if (this.dialogs.closed) return Subscription.EMPTY;
    const alert = this.element.context.modalService.tell(message).subscribe();
    this.dialogs.add(alert);
    return alert;
  }

  /** Shows on the element that an order is under way, from when the user may wonder until something is known of it. */
  private showWhileLate(outcome: Observable<WriteOutcome>): void {
    const count = (change: number) => {
      this.lateOrders += change;
      this.element.context.painter.paint(this.drawOrderSign, this.element);
    };
    const whileLate = () => {
      count(1);
      return outcome.pipe(
        take(1),
        finalize(() => count(-1)),
      );
    };
    timer(patience).pipe(takeUntil(outcome), switchMap(whileLate)).subscribe();
  }

  private readonly drawOrderSign = () => {
    const { element, context } = this.element;
    showOrderSign(element, this.lateOrders ? context.localization.submitting : undefined);
  };
}

/** Shows that a node can be tapped, also to those who can't see it. */
export function markAsButton(node: SVGGraphicsElement, cursor = 'pointer'): void {
  node.setAttribute('role', 'button');
  node.style.cursor = cursor;
  // A long touch must neither select its text nor offer to save its picture.
  node.style.userSelect = node.style.webkitUserSelect = 'none';
  node.style.setProperty('-webkit-touch-callout', 'none');
}
