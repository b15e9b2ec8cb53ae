/*
 * Loads a first screen into a container of its own making and later swaps screens inside it. A
 * load method creates the container at once and yields the host when the screen is built; the
 * caller places the container and then calls start. Toggles arrive through the handler registered
 * with ViewService, and the remembered size and resize mode are applied to each screen toggled to.
 * After disposal, answers still on their way build nothing.
 */
import { ElementRef, Injector } from '@angular/core';
import { defer, map, Observable, takeWhile, tap } from 'rxjs';
import { ViewModel } from '../config/view';
import { showVideos } from '../elements/shared/hidden-videos';
import { LOGGER_SERVICE_TOKEN, LoggerService } from '../logger';
import { ModalService } from '../modal/modal.service';
import { Size } from '../model/size';
import { GuiOptions, ViewResizeMode } from '../settings/settings';
import { ConfigIsEmptyError } from '../shared';
import { ViewService } from '../view/view.service';
import { GuiContext } from './gui-context';
import { GuiView } from './gui-view';

/** Owns the screen that a component shows for one context, and replaces it when an element asks for another. */
export class GuiHost {
  /** The screen last toggled to; the first one doesn't count. */
  currentViewIndex?: number;
  private readonly logger: LoggerService;
  /**
   * Set as soon as a load method is called, before the configuration has come, so the element can
   * be had while the screen is still loading.
   */
  private containerEl?: HTMLElement;
  private currentView?: GuiView;
  /**
   * Size and mode of the last successful resize, kept because a toggled screen is a new GuiView
   * that knows neither.
   */
  private currentViewSize?: Size;
  private currentViewReiszeMode?: ViewResizeMode;
  private isDisposed = false;

  constructor(
    private readonly injector: Injector,
    private readonly modalService: ModalService,
    readonly context: GuiContext,
    private readonly guiOptions: GuiOptions,
    el: ElementRef<HTMLElement>,
  ) {
    this.logger = injector.get(LOGGER_SERVICE_TOKEN);
    // Registered under the component's element, by which a toggle finds the host that has to carry
    // it out.
    injector
      .get(ViewService)
      .toggleViews.set(el, (viewIndex, containerId, toggledEl) => this.toggleView(viewIndex, containerId, toggledEl));
  }

  get element(): HTMLElement {
    if (!this.containerEl) throw new Error('Gui Host not loaded yet.');
    return this.containerEl;
  }

  /** Yields the host once the screen stands, or nothing when the host has been disposed meanwhile. */
  load(configureViewId?: number): Observable<GuiHost> {
    // An id of 0 counts as none and leads to the main screen, as an empty code does in the method
    // below.
    const { viewStore } = this.context.configStore;
    return this.loadFirst('flex', () =>
      configureViewId ? viewStore.getViewConfigByConfigureViewId(configureViewId) : viewStore.getMainViewConfig(),
    );
  }

  loadByConfigureViewCode(configureViewCode: string): Observable<GuiHost> {
    const { viewStore } = this.context.configStore;
    return this.loadFirst('inline-block', () =>
      configureViewCode ? viewStore.getViewConfigByConfigureViewCode(configureViewCode) : viewStore.getMainViewConfig(),
    );
  }

  /** Comes once the host's container stands in the page. */
  start(): void {
    this.currentView?.start();
  }

  resizeView(size: Size | undefined, resizeMode: ViewResizeMode): void {
    if (!this.currentView) return;
    // Throws on a size that isn't real, before anything is remembered. An undefined size leaves
    // the screen as it is, but is remembered.
    this.currentView.resize(size, resizeMode);
    this.currentViewSize = size;
    this.currentViewReiszeMode = resizeMode;
  }

  updateViewSize(size: Size | undefined): void {
    this.resizeView(size, this.currentViewReiszeMode ?? ViewResizeMode.Uniform);
  }

  updateViewResizeMode(resizeMode: ViewResizeMode): void {
    this.resizeView(this.currentViewSize, resizeMode);
  }

  /** Closes the pop-up on top; false when none is open. */
  closePopup(): boolean {
    // Pop-ups can be nested; the innermost of the one opened last is closed, one for each call.
    const isClosed = !!this.currentView?.closeTopmost();
    if (isClosed) showVideos(this.element);
    return isClosed;
  }

  dispose(): void {
    // Set first, so that takeWhile ends pending loads and toggles. The view goes before the
    // context, whose communicator its elements still need for their last writes.
    this.isDisposed = true;
    this.currentView?.dispose();
    this.context.dispose();
    this.logger.debug('[GUI] GuiHost disposed.');
  }

  private loadFirst(display: string, fetch: () => Observable<ViewModel>): Observable<GuiHost> {
    // The container stays set after a failed load too, so a load method can be called only once
    // for each host.
    if (this.containerEl) throw new Error('The GuiHost already loaded.');
    const container = document.createElement('div');
    container.className = 'svg-content';
    container.id = this.guiOptions.hostContainerId;
    container.style.cssText = `position: relative; display: ${display}; contain: paint`;
    this.containerEl = container;
    // The fetch starts on subscription. As tap stands before map, it logs failures of the fetch,
    // while an error from buildView goes to the subscriber alone.
    return defer(fetch).pipe(
      tap({ error: error => this.logger.error(`[GUI] Load failed: ${error?.stack ?? error?.message ?? error}`) }),
      takeWhile(() => !this.isDisposed),
      map(config => {
        this.currentView = this.buildView(config, this.guiOptions);
        container.replaceChildren(this.currentView.element);
        this.logger.debug('[GUI] Host loaded.');
        return this;
      }),
    );
  }

  /** The shown screen stays alive until the next one stands. */
  private toggleView(viewIndex: number, hostContainerId: string, el: ElementRef<HTMLElement>): Observable<void> {
    // Noted at the call, not at the answer: if 5 is asked for while 3 is still loading, the answer
    // for 3 finds 5 here and is dropped.
    this.currentViewIndex = viewIndex;
    return defer(() => this.context.configStore.viewStore.getViewConfig(viewIndex)).pipe(
      takeWhile(() => !this.isDisposed),
      map(config => {
        // A later toggle has been made while this one was on its way.
        if (this.currentViewIndex !== viewIndex) return;
        const view = this.buildView(config, { ...this.guiOptions, hostContainerId, el });
        // Done before the old screen is disposed, so an error in building or resizing leaves that
        // one in place.
        view.resize(this.currentViewSize, this.currentViewReiszeMode);
        this.currentView?.dispose();
        this.currentView = view;
        // The asking element may name another container, which then becomes the host's; if it
        // isn't found, the present one is kept.
        this.containerEl = el.nativeElement.querySelector<HTMLElement>(`#${hostContainerId}`) ?? this.containerEl;
        this.containerEl?.replaceChildren(view.element);
        this.guiOptions.reveal(view.element);
        // Unlike the first screen, this one is already in its container and needs no start from
        // outside.
        view.start();
        this.logger.debug(`[GUI] Toggle View(${viewIndex}) successed.`);
      }),
    );
  }

  /**
   * Returns a loaded view or throws. An absent or empty configuration is refused before a view is
   * created.
   */
  private buildView(config: ViewModel | undefined, guiOptions: GuiOptions): GuiView {
    if (!config?.config) throw new ConfigIsEmptyError();
    const view = new GuiView(this.injector, this.modalService, this.context);
    try {
      view.load(config, guiOptions);
    } catch (error) {
      // Elements built before the failure may be alive already, and no caller gets this view to
      // dispose it.
      view.dispose();
      throw error;
    }
    return view;
  }
}
