/*
 * Decides whether an element is visible and writes that to its node's style. `initDisplay` hides a
 * conditional element first, then lets condition results, a permission check or both show it.
 * Every decision goes through `setDisplay`, which stores the wanted state in `display` and asks
 * for a paint; the node changes only when that paint runs.
 */
import { ConditionItemModel, ConditionItemsResult } from '../shared/conditions/condition-records';
import { ConditionItemsResultObserver } from '../shared/conditions/condition-items-result-observer';
import { BaseElement, ElementModel } from './base-element';

export interface ConditionalDisplayModel extends ElementModel {
  /** Only `false` makes the element conditional. */
  isAwaysDisplay?: boolean;
  isDisplayControl?: boolean;
  conditionItems?: ConditionItemModel[];
  isDisplayPermission?: boolean;
  displayPermissionCodes?: string[];
}

/** An element that is hidden until its conditions and its permission let it be seen. */
export abstract class ConditionalDisplayElement<M extends ConditionalDisplayModel = ConditionalDisplayModel> extends BaseElement<M> {
  private display = '';

  override setUp(): void {
    super.setUp();
    this.initDisplay();
  }

  protected initDisplay(): void {
    const { isAwaysDisplay, isDisplayControl, isDisplayPermission, conditionItems } = this.model;
    if (isAwaysDisplay !== false) return;
    this.hide();
    if (!this.isFromVersion(3)) {
      this.updateVisibilityByCondition();
      return;
    }
    // From version 3 on, a filled list counts as control even without the flag. With neither
    // control nor permission set, the element stays hidden.
    const hasControl = isDisplayControl || !!conditionItems?.length;
    if (hasControl && isDisplayPermission) this.checkDisplayConditionAndPermission();
    else if (hasControl) this.updateVisibilityByCondition();
    else if (isDisplayPermission) this.updateVisibilityByPermission();
  }

  protected checkDisplayConditionAndPermission(): void {
    // The permission is asked for again at each result that holds, and the conditions alone can
    // hide the element.
    this.followConditions(this.model.conditionItems, ({ value }) => (value ? this.updateVisibilityByPermission() : this.hide()));
  }

  protected updateVisibilityByCondition(): void {
    this.followConditions(this.model.conditionItems, ({ value }) => (value ? this.show() : this.hide()));
  }

  protected updateVisibilityByPermission(): void {
    const codes = this.model.displayPermissionCodes;
    // Without codes the state stays as it was, so an element hidden by `initDisplay` isn't shown.
    if (!codes?.length) return;
    if (this.context.permissionChecker.isGranted(codes)) this.show();
    else this.hide();
  }

  hide(): void {
    this.setDisplay('none');
  }

  show(): void {
    this.setDisplay('block');
  }

  /** Hands on each result of a list of conditions. An empty list has none: the answer is then false. */
  protected followConditions(items: ConditionItemModel[] | undefined, onResult: (result: ConditionItemsResult) => void): boolean {
    if (!items?.length) return false;
    const { variableCommunicator, variableStore, signalRAppId } = this.context;
    const observer = new ConditionItemsResultObserver(items, variableCommunicator, variableStore);
    // Subscribed before the request, so that a result arriving at once isn't missed.
    observer.conditionResultChanged.subscribe(result => this.guard(() => onResult(result)));
    observer.requestData(signalRAppId);
    return true;
  }

  /**
   * Tells the wanted state, which may be ahead of the node until the next paint. The initial empty
   * string counts as shown.
   */
  get isShown(): boolean {
    return this.display !== 'none';
  }

  /** Kinds that show anything outside their node override it. */
  protected drawDisplay(): void {
    this.element.style.display = this.display;
  }

  private setDisplay(display: string): void {
    if (this.display === display) return;
    this.display = display;
    this.paint(this.paintDisplay);
  }

  /**
   * One function for the element's lifetime, as `paint` requires; it draws whatever `display`
   * holds by then.
   */
  private readonly paintDisplay = () => this.drawDisplay();
}
