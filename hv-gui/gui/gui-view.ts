import { Injector } from '@angular/core';
import { defer, map, Observable, takeWhile } from 'rxjs';
import { VariableValue } from '../communication/variable/variable-records';
import { ViewModel } from '../config/view';
import { PopupViewService } from '../elements/base/element-context';
import { Painter } from '../elements/base/painter';
import { MainElement } from '../elements/main-element';
import { PerViewVariableCommunicator } from '../elements/per-view-variable-communicator';
import { followVariable } from '../elements/shared/follow-variable';
import { createSvg, setAttributes } from '../elements/shared/svg';
import { LOGGER_SERVICE_TOKEN, LoggerService } from '../logger';
import { ModalService } from '../modal/modal.service';
import { ViewPopupBackdropType, ViewPopupLocationType } from '../model/element-model';
import { Size } from '../model/size';
import { DisplayMode, GlobalSettings, GuiOptions, ViewResizeMode } from '../settings/settings';
import { ConfigIsEmptyError } from '../shared';
import { Guid } from '../utils/guid';
import { GuiContext } from './gui-context';

/** One shown screen: the one in the host's container, or a pop-up inside another. */
export class GuiView implements PopupViewService {
  /** The pop-ups opened from this screen. */
  readonly childViews: GuiView[] = [];
  readonly viewId = Guid.newGuid().toString('n');
  readonly signalRAppId = Guid.newGuid().toString('n');
  private readonly logger: LoggerService;
  private readonly isMobileMode: boolean;
  private readonly perViewVariableCommunicator: PerViewVariableCommunicator;
  /** A pop-up is painted together with the screen under it. */
  private readonly painter: Painter;
  private readonly mainElement: MainElement;
  private guiOptions!: GuiOptions;
  private muskElement?: SVGRectElement;
  /** Leads back to where a pop-up was opened from. */
  private goBack?: () => void;
  /** What the outermost screen is fitted into. */
  private area?: Size;
  private isDisposed = false;

  constructor(
    private readonly injector: Injector,
    private readonly modalService: ModalService,
    private readonly context: GuiContext,
    private readonly parentView?: GuiView,
  ) {
    parentView?.childViews.push(this);
    this.logger = injector.get(LOGGER_SERVICE_TOKEN);
    this.isMobileMode = injector.get(GlobalSettings).displayMode === DisplayMode.Mobile;
    this.perViewVariableCommunicator = new PerViewVariableCommunicator(context.variableCommunicator);
    this.painter = parentView?.painter ?? new Painter(this.logger);
    this.mainElement = new MainElement(
      injector,
      modalService,
      context,
      this.perViewVariableCommunicator,
      this,
      this.signalRAppId,
      this.painter,
    );
  }

  get element(): SVGSVGElement {
    return this.mainElement.rootElement;
  }

  get isPopup(): boolean {
    return !!this.parentView;
  }

  get rawWidth(): number {
    return this.mainElement.rawWidth;
  }

  get rawHeight(): number {
    return this.mainElement.rawHeight;
  }

  /** Builds the screen, which is then to be placed and started. A failed one is to be disposed: its first elements may live already. */
  load({ config }: ViewModel, guiOptions: GuiOptions): void {
    this.guiOptions = guiOptions;
    this.mainElement.load(config ?? '', this.isPopup, guiOptions);
    this.logger.debug('[GUI] View loaded.');
  }

  /** Brings the screen to life, before the browser first draws it: what it asks the machine for is on its way meanwhile. */
  start(): void {
    if (this.isDisposed) return;
    this.mainElement.initElementState();
    if (!this.parentView) this.mainElement.separateStillNodes();
    const names = this.mainElement.getVariableNames();
    const communicator = this.perViewVariableCommunicator;
    if (names.length) communicator.subscribeVariableStates(names).subscribe(states => this.mainElement.reportVariableStates(states));
    const showValue = (value: VariableValue) => this.mainElement.reportVariableValues([value]);
    names.forEach(name => followVariable(communicator, name, this.signalRAppId, showValue));
    this.painter.flush();
  }

  resize(size: Size | undefined, resizeMode: ViewResizeMode | undefined): void {
    if (!size) return;
    if (!size.isReal()) throw new Error('invalid size.');
    if (resizeMode === ViewResizeMode.HorizontalUniform) this.mainElement.horizontalStretch(size);
    else this.mainElement.uniformStretch(size);
    this.area = size;
    this.fitPopups();
  }

  popView(viewIndex: number, hostContainerId: string, el: GuiOptions['el']): Observable<void> {
    return defer(() => this.context.configStore.viewStore.getViewConfig(viewIndex)).pipe(
      // A screen that has closed meanwhile opens nothing more.
      takeWhile(() => !this.isDisposed),
      map(config => {
        if (!config?.config) throw new ConfigIsEmptyError();
        const child = new GuiView(this.injector, this.modalService, this.context, this);
        try {
          child.load(config, { ...this.guiOptions, hostContainerId, el });
          this.place(child);
        } catch (error) {
          child.end();
          throw error;
        }
      }),
    );
  }

  showMusk(): void {
    this.muskElement ??= createSvg('rect', { width: this.rawWidth, height: this.rawHeight, fill: '#081625', 'fill-opacity': '0.4' });
    this.element.append(this.muskElement);
  }

  hideMusk(): void {
    this.muskElement?.remove();
    this.muskElement = undefined;
  }

  showShadow(): void {
    const id = `dropshadow-${this.viewId}`;
    const filter = createSvg('filter', { id, x: 0, y: 0, 'color-interpolation-filters': 'sRGB', filterUnits: 'userSpaceOnUse' });
    filter.append(
      createSvg('feDropShadow', { stdDeviation: '6', 'flood-color': 'rgba(69,65,78,.3)' }),
      createSvg('feOffset', { dx: 0, dy: 0, result: 'shadow' }),
      createSvg('feComposite', { in: 'SourceGraphic', in2: 'shadow', operator: 'over' }),
    );
    const definitions = createSvg('defs');
    definitions.append(filter);

    const [background] = this.element.children;
    background?.setAttribute('filter', `url(#${id})`);
    background?.setAttribute('x', '6');
    background?.setAttribute('y', '6');
    this.element.querySelectorAll(':scope > g').forEach(group => {
      group.setAttribute('transform', `matrix(1, 0, 0, 1, 6, 6) ${group.getAttribute('transform') ?? ''}`);
    });
    this.element.append(definitions);
  }

  /** Closes a pop-up; the screen in the host's container stays. */
  closeView(): void {
    if (!this.parentView || this.isDisposed) return;
    this.parentView.hideMusk();
    this.end();
  }

  /** Closes the pop-up on top; false when none is open. */
  closeTopmost(): boolean {
    const child = this.childViews.at(-1);
    if (child && !child.closeTopmost()) child.closeView();
    return !!child;
  }

  moveView(movementX: number, movementY: number): void {
    this.element.setAttribute('x', String(Number(this.element.getAttribute('x')) + movementX));
    this.element.setAttribute('y', String(Number(this.element.getAttribute('y')) + movementY));
  }

  dispose(): void {
    this.isDisposed = true;
    this.childViews.forEach(view => view.dispose());
    this.mainElement.dispose();
    // After the last writes, for which it must still know how the machine stands.
    this.perViewVariableCommunicator.dispose();
    this.logger.debug('[GUI] View disposed.');
  }

  /** Disposes a pop-up and takes it out of the screen that it belongs to. */
  private end(): void {
    this.dispose();
    this.mainElement.rootElement?.remove();
    this.goBack?.();
    this.parentView?.childViews.splice(this.parentView.childViews.indexOf(this), 1);
  }

  private place(child: GuiView): void {
    const popup = child.mainElement.settings?.popup;
    if (!popup) {
      child.end();
      return;
    }
    const { locationType, location, backdropType } = popup;
    const { x, y } =
      locationType === ViewPopupLocationType.Custom && location
        ? location
        : { x: (this.rawWidth - child.rawWidth) / 2, y: (this.rawHeight - child.rawHeight) / 2 };
    if (backdropType === ViewPopupBackdropType.Shadow && !this.isMobileMode) child.showShadow();
    if (backdropType === ViewPopupBackdropType.Musk) this.showMusk();
    // One without a size of its own would else fill this screen.
    setAttributes(child.element, { x, y, width: child.rawWidth || undefined, height: child.rawHeight || undefined });
    this.element.append(child.element);
    this.fit(child);
    child.goBack = this.guiOptions.reveal(child.element);
    child.start();
  }

  private fitPopups(): void {
    for (const child of this.childViews) {
      this.fit(child);
      child.fitPopups();
    }
  }

  /**
   * Keeps a pop-up wholly within the outermost screen, and no higher than the display, on which a long screen scrolls. It is as large as if
   * that screen had opened it: this one may be scaled down itself.
   */
  private fit({ element: popup, rawWidth, rawHeight }: GuiView): void {
    const { element: screen, area } = this.outermost;
    const { x, y, width, height } = screen.viewBox.baseVal;
    const unit = screen.width.baseVal.value / width;
    const toOwnUnits = this.element.getScreenCTM()?.inverse().multiply(screen.getScreenCTM()!);
    // A hidden page measures nothing, and fits all again when it comes back.
    if (!toOwnUnits || !unit || !rawWidth || !rawHeight) return;
    const shownHeight = Math.min(height, area ? area.height / unit : height);
    const scale = toOwnUnits.a * Math.min(1, width / rawWidth, shownHeight / rawHeight);
    const start = new DOMPoint(x, y).matrixTransform(toOwnUnits);
    const end = new DOMPoint(x + width, y + height).matrixTransform(toOwnUnits);
    setAttributes(popup, {
      x: keepWithin(start.x, end.x, popup.x, popup.width, rawWidth * scale),
      y: keepWithin(start.y, end.y, popup.y, popup.height, rawHeight * scale),
      width: rawWidth * scale,
      height: rawHeight * scale,
    });
  }

  private get outermost(): GuiView {
    return this.parentView?.outermost ?? this;
  }
}

/** Where something begins that gets a new length about its middle, and then moves no further than it must to lie within its limits. */
function keepWithin(least: number, most: number, start: SVGAnimatedLength, length: SVGAnimatedLength, newLength: number): number {
  const middle = start.baseVal.value + length.baseVal.value / 2;
  return Math.max(Math.min(middle - newLength / 2, most - newLength), least);
}
