import {
  booleanAttribute,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
  OnChanges,
  OnDestroy,
  output,
  SimpleChanges,
} from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LOCALIZATION } from '../localization';
import { LOGGER_SERVICE_TOKEN } from '../logger';
import { ModalService } from '../modal/modal.service';
import { Size } from '../model/size';
import { DisplayMode, GlobalSettings, GuiOptions, ViewResizeMode } from '../settings/settings';
import { AccessPermissionService } from '../utils/access-permission.service';
import { DataTypeService } from '../utils/data-type/data-type.service';
import { HalvaneDataTypeService } from '../utils/data-type/halvane-data-type.service';
import { OstrelDataTypeService } from '../utils/data-type/ostrel-data-type.service';
import { FractionDigitService } from '../utils/fraction-digit.service';
import { Guid } from '../utils/guid';
import { NumericalOperationService } from '../utils/numerical-operation.service';
import { ViewService } from '../view/view.service';
import { GuiContext } from './gui-context';
import { GuiHost } from './gui-host';
import { isEqual } from './is-equal';
import { TouchZoom } from './touch-zoom';

/** Shows the screen of a context and keeps it fitted into the given size. */
@Component({
  selector: 'hv-gui',
  template: '<div><div class="svgView"></div></div>',
  // The outer block is the display. Sideways only fingers move a drawing on it.
  styles: `
    :host,
    :host > div {
      display: block;
      height: 100%;
    }
    :host > div {
      overflow: hidden auto;
    }
    .svgView {
      position: relative;
      display: flex;
      align-items: center;
      justify-content: center;
      min-height: 100%;
    }
  `,
  // Made beside the component, they take the texts that its page has bound.
  providers: [
    AccessPermissionService,
    DataTypeService,
    FractionDigitService,
    HalvaneDataTypeService,
    ModalService,
    NumericalOperationService,
    OstrelDataTypeService,
  ],
})
export class GuiComponent implements OnChanges, OnDestroy {
  readonly context = input<GuiContext>();
  readonly size = input<Size>();
  /** "HorizontalUniform" fills the width; anything else keeps the whole screen visible. */
  readonly resizeMode = input<string>();
  /** "Mobile" for phones. */
  readonly displayMode = input<string>();
  /** Leaves out the large play button over videos; that of their control bar stays. */
  readonly hidesPlayButton = input(false, { transform: booleanAttribute });
  readonly loaded = output<void>();
  readonly loadFailed = output<unknown>();

  private readonly el = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly localization = inject(LOCALIZATION);
  private readonly logger = inject(LOGGER_SERVICE_TOKEN);
  private readonly injector = inject(Injector);
  private readonly modalService = inject(ModalService);
  private readonly globalSettings = inject(GlobalSettings);
  private readonly viewService = inject(ViewService);
  /** The host whose screen is shown or on its way. */
  private host?: GuiHost;
  private isShown = false;
  private hostContainerId = '';
  private zoom?: TouchZoom;

  ngOnChanges({ displayMode, context, size, resizeMode }: SimpleChanges): void {
    // In this order: screens read the display mode while they are built, and a new one takes the size and mode of the moment.
    if (isChanged(displayMode)) this.globalSettings.displayMode = this.isMobileMode ? DisplayMode.Mobile : DisplayMode.Web;
    if (isChanged(context)) this.load(this.context());
    if (!this.isShown) return;
    if (isChanged(size)) this.host?.updateViewSize(this.size());
    if (isChanged(resizeMode)) this.host?.updateViewResizeMode(this.viewResizeMode);
  }

  ngOnDestroy(): void {
    this.end();
  }

  /** Builds the screen that was last toggled to anew; false when there is none. */
  refreshCurrentPage(): boolean {
    const viewIndex = this.isShown ? this.host?.currentViewIndex : undefined;
    const toggle = this.viewService.toggleViews.get(this.el);
    if (viewIndex === undefined || !toggle) return false;
    toggle(viewIndex, this.hostContainerId, this.el).subscribe({
      error: error => this.logger.error('[GUI] The screen could not be refreshed.', error),
    });
    return true;
  }

  /** For a phone's back key: closes the engine's dialog, full-screen video or pop-up that lies on top; false when there is none. */
  closeTopmost(): boolean {
    return this.modalService.closeTopmost() || this.leaveVideo() || !!this.host?.closePopup();
  }

  private leaveVideo(): boolean {
    const video = this.el.nativeElement.querySelector<HTMLElement>('video[popover]');
    video?.click();
    return !!video;
  }

  private get isMobileMode(): boolean {
    return this.displayMode() === 'Mobile';
  }

  private get viewResizeMode(): ViewResizeMode {
    return this.resizeMode() === 'HorizontalUniform' ? ViewResizeMode.HorizontalUniform : ViewResizeMode.Uniform;
  }

  private end(): void {
    this.host?.dispose();
    this.host = undefined;
    this.isShown = false;
    this.zoom?.dispose();
    this.zoom = undefined;
  }

  private load(context?: GuiContext): void {
    this.end();
    const view = this.el.nativeElement.querySelector('.svgView') as HTMLElement;
    view.replaceChildren();
    if (!context) return;
    const guiOptions: GuiOptions = {
      svgRootClass: `S${newId()}`,
      hostContainerId: `H${newId()}`,
      el: this.el,
      hidesPlayButton: this.hidesPlayButton(),
      reveal: part => this.zoom?.reveal(part),
    };
    view.className = `svgView ${guiOptions.svgRootClass}`;
    this.hostContainerId = guiOptions.hostContainerId;
    const host = new GuiHost(this.injector, this.modalService, context, guiOptions, this.el);
    this.host = host;
    const { configureViewCode, configureViewId } = context;
    const load = configureViewCode ? host.loadByConfigureViewCode(configureViewCode) : host.load(configureViewId);
    // A promise, so that the screen is placed before the steps that its elements have put off.
    firstValueFrom(load).then(
      () => this.show(host, view),
      error => this.fail(host, view, error),
    );
  }

  private show(host: GuiHost, view: HTMLElement): void {
    if (this.host !== host) return;
    this.isShown = true;
    try {
      host.resizeView(this.size(), this.viewResizeMode);
    } catch (error) {
      this.showFailure(view, error);
      return;
    }
    view.append(host.element);
    this.zoom = new TouchZoom(view.parentElement!, host.element);
    if (this.isMobileMode) this.zoom.listen();
    this.loaded.emit();
    host.start();
  }

  /** The context of a failed load is left to whoever made it. */
  private fail(host: GuiHost, view: HTMLElement, error: unknown): void {
    if (this.host !== host) return;
    this.host = undefined;
    this.showFailure(view, error);
  }

  private showFailure(view: HTMLElement, error: unknown): void {
    const paragraph = document.createElement('p');
    paragraph.textContent = this.localization.loadFailed;
    view.append(paragraph);
    this.loadFailed.emit(error);
  }
}

function isChanged(change?: SimpleChanges[string]): boolean {
  return !!change && !isEqual(change.previousValue, change.currentValue);
}

function newId(): string {
  return Guid.newGuid().toString('n');
}
