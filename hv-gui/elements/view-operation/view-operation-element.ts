/*
 * Turns presses on a button into changes of the view. A press that ends as a tap without having
 * moved anything goes through the operation guard, and then the operation type picks toggling,
 * popping up or closing; a button that can drag moves its pop-up while the press lasts. Toggling
 * and popping up share one opening routine, which shows a waiting sign, reports failures and lets
 * only one opening run at a time.
 */
import { finalize, Subscription } from 'rxjs';
import { GraphSetting } from '../../config/graph';
import { ViewOperationType } from '../../model/element-model';
import { catchSecondTap } from '../../shared/catch-second-tap';
import { showWaiting } from '../../shared/show-waiting';
import { ToggleView, ViewService } from '../../view/view.service';
import { ConditionalEnableElement } from '../base/conditional-enable-element';
import { followPress, isFinger, onPress, Press } from '../shared/follow-press';
import { GraphStateElement } from '../shared/graph-state-element';
import { hideVideos, showVideos } from '../shared/hidden-videos';
import { getUnit } from '../shared/measure';
import { markAsButton, OperableModel, OperationGuard } from '../shared/operation-guard';
import { createStateFrame } from '../shared/state-tip';
import { followDrag } from './follow-drag';

interface ViewOperationModel extends OperableModel {
  useGraph?: boolean;
  graphSetting?: GraphSetting;
  label?: { font?: { fontStyle?: string } };
  /** Read from version 5 on. Whoever names none toggles. */
  operationType?: ViewOperationType;
  /** The screen to toggle to or to pop up. */
  viewIndex?: number;
}

/** The states of the button's picture. */
const [released, pressed] = [0, 1];

/** A button that changes what is shown: another screen, a pop-up over this one, or this one closed or moved when it is a pop-up. */
export class ViewOperationElement extends ConditionalEnableElement<ViewOperationModel> {
  private readonly operationGuard = new OperationGuard(this);
  private picture?: GraphStateElement;
  /** The press has become a drag. */
  private hasMoved = false;
  /**
   * Kept after it has ended: its `closed` flag tells whether another opening may start.
   */
  private opening?: Subscription;

  override setUp(): void {
    super.setUp();
    const { size, useGraph, graphSetting, label } = this.model;
    const { width = 0, height = 0 } = size ?? {};
    if (useGraph === true && graphSetting) {
      this.picture = new GraphStateElement(this.context, graphSetting, width, height);
      this.picture.switchToState(released);
      // SVG paints in document order, so the picture goes first to lie beneath the caption, and
      // the state frame appended next lies on top.
      this.element.prepend(this.picture.Element);
    }
    this.element.append(createStateFrame({ width, height }));
    const caption = [...this.element.querySelectorAll('text')].at(-1);
    const fontStyle = label?.font?.fontStyle;
    if (caption && fontStyle) caption.style.font = `${fontStyle},msyh,sans-serif`;
    markAsButton(this.element, this.canDrag ? 'move' : 'pointer');
    onPress(this.element, press => this.press(press), this.canDrag);
  }

  override dispose(): void {
    super.dispose();
    this.operationGuard.dispose();
    this.picture?.dispose();
  }

  private get canDrag(): boolean {
    return this.model.operationType === ViewOperationType.ControlView && this.context.popupViewService.isPopup;
  }

  private press(press: Press): void {
    const end = (isTap: boolean) => {
      this.picture?.switchToState(released);
      if (isTap && !this.hasMoved) this.tap(press);
    };
    if (!followPress(press, end, this.canDrag ? () => true : undefined)) return;
    this.picture?.switchToState(pressed);
    // Cleared before dragging can set it; left over from an earlier drag, it would swallow the
    // next tap.
    this.hasMoved = false;
    if (this.canDrag) this.drag(press);
    // A finger is checked in `tap` instead, once it has lifted without moving the view.
    if (!isFinger(press)) this.operationGuard.check();
  }

  private tap(press: Press): void {
    // A mouse has been told as it came down.
    if (isFinger(press) ? !this.operationGuard.check() : this.operationGuard.refusal) return;
    catchSecondTap(press);
    this.operationGuard.pass(() => this.executeViewOperation());
  }

  private executeViewOperation(): void {
    // A model from before version 5 toggles whatever type it carries: one of version 4 that names
    // PopupView still toggles. ControlView has no branch below, as its work is done by dragging.
    const operation = (this.isFromVersion(5) && this.model.operationType) || ViewOperationType.ToggleView;
    if (operation === ViewOperationType.ToggleView) this.toggleView();
    else if (operation === ViewOperationType.PopupView) this.popView();
    else if (operation === ViewOperationType.CloseView) this.closeView();
  }

  private toggleView(): void {
    const { guiOptions, injector } = this.context;
    const toggle = injector.get(ViewService).toggleViews.get(guiOptions.el);
    this.open('ToggleView', toggle);
  }

  private popView(): void {
    // The videos go before the pop-up is asked for and come back when its stream ends, whether it
    // completes or fails.
    this.open('PopView', (...place) => {
      if (this.container) hideVideos(this.container);
      return this.context.popupViewService.popView(...place).pipe(finalize(() => this.showVideos()));
    });
  }

  private closeView(): void {
    this.context.popupViewService.closeView();
    this.showVideos();
    this.operationGuard.record();
  }

  private open(name: string, open?: ToggleView): void {
    const { guiOptions, logger, localization } = this.context;
    const { viewIndex } = this.model;
    // Only null and undefined are refused; index 0 is a screen like any other.
    if (viewIndex == null) {
      logger.error('[GUI]Toggle View:invalid view index');
      return;
    }
    // A second tap must not open the screen twice.
    if (!open || this.opening?.closed === false) return;
    // Made after the early returns, because only the end of the opening takes it away again.
    const waiting = showWaiting(localization.loading);
    this.operationGuard.dialogs.add(waiting);
    this.opening = open(viewIndex, guiOptions.hostContainerId, guiOptions.el)
      .pipe(finalize(() => waiting.unsubscribe()))
      .subscribe({
        // Recorded when the opening emits, so a failure before that leaves no record.
        next: () => this.operationGuard.record(),
        error: error => {
          logger.error(`${name}(${viewIndex}) failed. `, error);
          this.operationGuard.alert(localization.loadFailed);
        },
      });
  }

  private showVideos(): void {
    if (this.container) showVideos(this.container);
  }

  private get container(): HTMLElement | null {
    return document.getElementById(this.context.guiOptions.hostContainerId);
  }

  private drag(press: Press): void {
    const { container } = this;
    // A refused user gets no drag, and the cursor stops promising one.
    if (this.operationGuard.refusal) this.element.style.cursor = 'pointer';
    else if (container) followDrag(press, container, (x, y) => this.moveView(x, y));
  }

  /**
   * A move of nothing, as when the pointer is held at the edge of the area, doesn't count, so the
   * press can still end as a tap.
   */
  private moveView(x: number, y: number): void {
    if (!x && !y) return;
    this.hasMoved = true;
    // The screen lies in a drawing that is scaled to its place, and must stay under the finger.
    const screen = this.element.ownerSVGElement?.ownerSVGElement;
    // Pointer distances are divided by the unit: at 0.5, a move of 10 shifts the view by 20.
    // Without an outer drawing they count as they are.
    const unit = screen ? getUnit(screen) : 1;
    this.context.popupViewService.moveView(x / unit, y / unit);
    this.operationGuard.record();
  }
}
