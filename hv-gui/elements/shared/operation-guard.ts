import { filter, Observable, of, Subscription, switchMap } from 'rxjs';
import { OperationRecord } from '../../gui/gui-context';
import { AlertModalComponent } from '../../modal/alert/alert-modal.component';
import { ConfirmOperationModalComponent } from '../../modal/confirm-operation/confirm-operation-modal.component';
import { VerifyPasswordModalComponent } from '../../modal/verify-password/verify-password-modal.component';
import { ConditionalEnableElement, ConditionalEnableModel } from '../base/conditional-enable-element';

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

  constructor(
    private readonly element: ConditionalEnableElement<OperableModel>,
    /** Says why the value of the moment can't be changed, if it can't. */
    private readonly findObstacle: () => string | undefined = () => undefined,
  ) {}

  /** Why the element mustn't act now; nothing when it may. */
  get refusal(): string | undefined {
    const { isEnable, isGrantedPermission, context } = this.element;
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
    if (!this.element.isInitialized) return false;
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

  /** Records a write that the line has taken, and says so when it hasn't. */
  report(isSent: Observable<boolean>, variable: OperationRecord['variableOptionModel']): void {
    isSent.subscribe(sent => {
      if (sent) this.record(variable);
      else this.alert(this.element.context.localization.writeValueTimeout);
    });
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

  alert(alermMessage: string): void {
    this.dialogs.add(this.element.context.modalService.ask(AlertModalComponent, { alermMessage }).subscribe());
  }
}

/** Shows that a node can be tapped, also to those who can't see it. */
export function markAsButton(node: SVGGraphicsElement, cursor = 'pointer'): void {
  node.setAttribute('role', 'button');
  node.style.cursor = cursor;
  // A long touch must not select its text.
  node.style.userSelect = node.style.webkitUserSelect = 'none';
}
