import { Injector } from '@angular/core';
import { VariableState, VariableValue } from '../communication/variable/variable-records';
import { GuiContext } from '../gui/gui-context';
import { LOCALIZATION } from '../localization';
import { LOGGER_SERVICE_TOKEN } from '../logger';
import { ModalService } from '../modal/modal.service';
import { Size } from '../model/size';
import { DisplayMode, GlobalSettings, GuiOptions } from '../settings/settings';
import { BaseElement } from './base/base-element';
import { ElementContext, PopupViewService } from './base/element-context';
import { Painter } from './base/painter';
import { ReadableElement } from './base/readable-element';
import { confineIds } from './confine-ids';
import { elementKinds } from './element-kinds';
import { parseScreen } from './parse-screen';
import { PerViewVariableCommunicator } from './per-view-variable-communicator';
import { createBackground, ScreenSettings } from './screen-background';
import { parseModel } from './shared/parse-model';
import { StillPicture } from './still-picture';

/** One published screen, brought to life: builds its elements and hands them what the view hears of their variables. */
export class MainElement {
  rootElement!: SVGSVGElement;
  rawWidth = NaN;
  rawHeight = NaN;
  settings?: ScreenSettings;
  private readonly elements: BaseElement[] = [];
  private isLoaded = false;
  /** What waits for the screen to stand in the page; nothing any more once it does. */
  private putOff?: (() => void)[] = [];
  private stillPicture?: StillPicture;
  /** Who shows a variable as its value, and who reads it in any way. */
  private readonly shownBy = new Map<string, ReadableElement[]>();
  private readonly readBy = new Map<string, ReadableElement[]>();

  constructor(
    private readonly injector: Injector,
    private readonly modalService: ModalService,
    private readonly context: GuiContext,
    private readonly variableCommunicator: PerViewVariableCommunicator,
    private readonly popupViewService: PopupViewService,
    private readonly signalRAppId: string,
    private readonly painter: Painter,
    private readonly logger = injector.get(LOGGER_SERVICE_TOKEN),
  ) {}

  load(data: string, overflowVisible: boolean, guiOptions: GuiOptions): void {
    if (this.isLoaded) throw new Error('The Main Element already loaded.');
    this.rootElement = parseScreen(overflowVisible ? confineIds(data, `-${this.signalRAppId}`) : data);
    // Precise letters look the same at every scale, and in a picture of the drawing. Contained, it is painted apart from the page.
    const overflow = overflowVisible ? 'overflow: visible' : 'contain: paint';
    this.rootElement.style.cssText = `margin: 0 auto;display: block;${overflow};text-rendering: geometricPrecision`;
    const { width, height } = this.rootElement.viewBox.baseVal;
    this.rawWidth = parseInt(this.rootElement.getAttribute('width') ?? '', 10) || width;
    this.rawHeight = parseInt(this.rootElement.getAttribute('height') ?? '', 10) || height;
    if (!this.rootElement.hasAttribute('viewBox')) this.addViewBox(!overflowVisible);
    this.settings = readModel(this.rootElement) as ScreenSettings | undefined;

    const context = this.createElementContext(guiOptions);
    this.rootElement.querySelectorAll<SVGGraphicsElement>('[data-model]').forEach(node => this.createElement(node, context));
    this.rootElement.prepend(...createBackground(this.settings?.background ?? {}, context));
    this.isLoaded = true;
    this.logger.debug('[GUI] Main element loaded.');
  }

  /** Comes once the screen stands in the page. */
  initElementState(): void {
    const steps = this.putOff ?? [];
    this.putOff = undefined;
    steps.forEach(step => step());
    for (const element of this.readableElements) {
      element.guard(() => {
        const { readVariableName, maxVariableName, minVariableName } = element;
        if (readVariableName) register(this.shownBy, readVariableName, element);
        new Set([readVariableName, maxVariableName, minVariableName]).forEach(name => name && register(this.readBy, name, element));
        element.init(readVariableName || maxVariableName || minVariableName);
      });
    }
    this.logger.debug('[GUI] Main element enabled.');
  }

  /** Draws what never changes apart from the rest. A pop-up's drawing is part of the screen under it, so it can't. */
  separateStillNodes(): void {
    this.stillPicture = new StillPicture(this.rootElement, this.elements, this.logger);
  }

  /** The variables that the view opens for its elements, each name once. */
  getVariableNames(): string[] {
    const names = this.readableElements.flatMap(element => [element.maxVariableName, element.minVariableName, element.readVariableName]);
    return [...new Set(names.filter(name => !!name))] as string[];
  }

  reportVariableStates(states: VariableState[]): void {
    this.checkIsLoaded();
    for (const state of states) {
      this.shownBy.get(state.variableName)?.forEach(element => element.guard(() => element.reportStateChanged(state)));
    }
  }

  reportVariableValues(values: VariableValue[]): void {
    this.checkIsLoaded();
    for (const value of values) {
      this.readBy.get(value.variableName)?.forEach(element => element.guard(() => element.reportValueChanged(value)));
    }
  }

  dispose(): void {
    this.elements.forEach(element => element.guard(() => element.dispose()));
    this.stillPicture?.dispose();
  }

  /** The largest size that shows the whole screen. */
  uniformStretch(area: Size): void {
    this.stretch(area, Math.min(area.width, area.height * (this.rawWidth / this.rawHeight)));
  }

  /** The full width, however high that makes the screen. */
  horizontalStretch(area: Size): void {
    this.stretch(area, area.width);
  }

  private stretch(area: Size, width: number): void {
    if (!area.isReal()) throw new Error('size is not real.');
    this.checkIsLoaded();
    // Without a size of its own it shows as the browser has it.
    if (!this.rawWidth || !this.rawHeight) return;
    this.rootElement.setAttribute('width', String(width));
    this.rootElement.setAttribute('height', String(width * (this.rawHeight / this.rawWidth)));
  }

  private checkIsLoaded(): void {
    if (!this.isLoaded) throw new Error('The Main Element is not loaded.please call load method first.');
  }

  /** Without one the drawing would keep its size, whatever that of the root. */
  private addViewBox(isStretched: boolean): void {
    if (!this.rawWidth || !this.rawHeight) return;
    this.rootElement.setAttribute('viewBox', `0 0 ${this.rawWidth} ${this.rawHeight}`);
    // Such screens are designed for a first group that is scaled to the page, in place of its own transform.
    const group = this.rootElement.querySelector('g');
    if (isStretched && !group?.hasAttribute('data-model')) group?.removeAttribute('transform');
  }

  private get readableElements(): ReadableElement[] {
    return this.elements.filter(element => element instanceof ReadableElement);
  }

  private createElement(node: SVGGraphicsElement, context: ElementContext): void {
    const model = readModel(node);
    const Kind = elementKinds.get(model?.category);
    if (!model || !Kind) return;
    const element = new Kind(node, context, model as never);
    // Kept before it is set up: what it has begun must end even if it fails half-way.
    this.elements.push(element);
    element.setUp();
  }

  private createElementContext(guiOptions: GuiOptions): ElementContext {
    const { configStore, permissionChecker, operationRecordService, releasedVariableService, securityChecker } = this.context;
    const { graphStore, imageStore, historyDataStore, variableStore, alarmsStore } = configStore;
    return {
      graphStore,
      imageStore,
      historyDataStore,
      variableStore,
      alarmsStore,
      permissionChecker,
      operationRecordService,
      releasedVariableService,
      securityChecker,
      videoService: this.context.videoService,
      weatherService: this.context.weatherService,
      variableCommunicator: this.variableCommunicator,
      injector: this.injector,
      modalService: this.modalService,
      localization: this.injector.get(LOCALIZATION),
      logger: this.logger,
      popupViewService: this.popupViewService,
      isMobileMode: this.injector.get(GlobalSettings).displayMode === DisplayMode.Mobile,
      guiOptions,
      guiSize: new Size(this.rawWidth, this.rawHeight),
      signalRAppId: this.signalRAppId,
      painter: this.painter,
      whenPlaced: step => (this.putOff ? void this.putOff.push(step) : step()),
    };
  }
}

function register(elements: Map<string, ReadableElement[]>, name: string, element: ReadableElement): void {
  const known = elements.get(name);
  if (known) known.push(element);
  else elements.set(name, [element]);
}

/** A node's settings; nothing when they aren't an object. */
function readModel(node: Element): Record<string, unknown> | undefined {
  try {
    const model = parseModel(node.getAttribute('data-model') ?? 'null');
    return model && typeof model === 'object' ? model : undefined;
  } catch {
    return undefined;
  }
}
