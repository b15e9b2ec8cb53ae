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
  /** Whether the enable state is settled. Before that a touch does nothing. */
  isInitialized = false;

  override setUp(): void {
    super.setUp();
    this.defer(() => this.initialize());
  }

  protected initialize(): void {
    const { isAwaysEnable, isEnablePermission, isEnableControl } = this.model;
    if (isAwaysEnable !== false) {
      this.isInitialized = true;
      return;
    }
    if (!this.isFromVersion(3)) {
      this.updateEnableStateByCondition();
      // A variable that is followed already has settled the state by now.
      if (!this.isInitialized || !this.model.enableItems?.length) this.disable();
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
    this.isInitialized = true;
  }

  /** The one place where conditions and permission decide; kinds override it to react. */
  protected setEnableByConditionOrPermission(isEnable: boolean): void {
    this.isEnable = isEnable;
  }

  private enableByConditions(update: (value: boolean) => void): void {
    const hasConditions = this.followConditions(this.model.enableItems, ({ value }) => {
      update(value);
      this.isInitialized = true;
      this.changeStates();
    });
    if (!hasConditions) this.isInitialized = true;
  }

  /** A list that is there is asked for, even an empty one. */
  private hasPermission(): boolean {
    const codes = this.model.enablePermissionCodes;
    return !codes || this.context.permissionChecker.isGranted(codes);
  }

  private disable(): void {
    this.isInitialized = true;
    this.isEnable = false;
    this.changeStates();
  }
}
