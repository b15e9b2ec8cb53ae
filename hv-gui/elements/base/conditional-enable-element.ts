import { ConditionItemModel } from '../shared/conditions/condition-records';
import { ConditionalDynamicDisplayModel } from './conditional-dynamic-display-element';
import { StateControlElement } from './state-control-element';

export interface ConditionalEnableModel extends ConditionalDynamicDisplayModel {
  /** Only `false` makes the enable state conditional. */
  isAwaysEnable?: boolean;
  isEnablePermission?: boolean;
  enablePermissionCodes?: string[];
  isEnableControl?: boolean;
  enableItems?: ConditionItemModel[];
}

/** An element that the user may operate while its conditions hold and its permission is granted. */
export abstract class ConditionalEnableElement<M extends ConditionalEnableModel = ConditionalEnableModel> extends StateControlElement<M> {
  /** Known only from version 3 on; older elements always say that the permission is missing. */
  isGrantedPermission = false;
  private areConditionsSure = true;

  override setUp(): void {
    super.setUp();
    this.defer(() => this.initialize());
  }

  /** A condition that hasn't reported may still disable the element: it isn't shown so, but can't be operated either. */
  get awaitsConditions(): boolean {
    return this.isEnable && !this.areConditionsSure;
  }

  protected initialize(): void {
    const { isAwaysEnable, isEnablePermission, isEnableControl, enableItems } = this.model;
    if (isAwaysEnable !== false) return;
    if (!this.isFromVersion(3)) {
      if (enableItems?.length) this.updateEnableStateByCondition();
      else this.disable();
      return;
    }
    this.isGrantedPermission = (isEnablePermission !== undefined && !isEnablePermission) || this.hasPermission();
    if (isEnablePermission && !isEnableControl) this.updateEnableStateByPermission();
    else if (isEnableControl && !isEnablePermission) this.updateEnableStateByCondition();
    else this.updateEnableStateByConditionAndPermission();
    if (!this.isGrantedPermission) this.disable();
  }

  protected updateEnableStateByCondition(): void {
    this.enableByConditions(value => {
      const isRefused = this.isFromVersion(3) && !this.isGrantedPermission;
      this.setEnableByConditionOrPermission(value && !isRefused);
    });
  }

  protected updateEnableStateByConditionAndPermission(): void {
    this.enableByConditions(value => {
      if (value) this.updateEnableStateByPermission();
      else this.setEnableByConditionOrPermission(false);
    });
  }

  protected updateEnableStateByPermission(): void {
    this.setEnableByConditionOrPermission(this.hasPermission());
  }

  /** The one place where conditions and permission decide; kinds override it to react. */
  protected setEnableByConditionOrPermission(isEnable: boolean): void {
    this.isEnable = isEnable;
  }

  private enableByConditions(update: (value: boolean) => void): void {
    this.areConditionsSure = !this.model.enableItems?.length;
    this.followConditions(this.model.enableItems, ({ value, isSure }) => {
      update(value);
      this.areConditionsSure = isSure;
      this.changeStates();
    });
  }

  /** A list that is there is asked for, even an empty one. */
  private hasPermission(): boolean {
    const codes = this.model.enablePermissionCodes;
    return !codes || this.context.permissionChecker.isGranted(codes);
  }

  private disable(): void {
    this.isEnable = false;
    this.changeStates();
  }
}
