/*
 * Loads the published screen of a device, builds the engine's context from it and fits the phone
 * around it. A loaded release runs through an effect into `show`, which replaces the context; an
 * error while drawing comes to `fail`, which removes it and keeps the reason. Failures of loading
 * and of drawing meet in `screen`, whose `reload` starts the whole path again. Full screen, the
 * status bar and the way the phone is held are changed together by `toggleFullScreen`, and put
 * back when the page is destroyed.
 */
import {
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  model,
  runInInjectionContext,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ConfigIsEmptyError, GuiComponent, Size } from '@marlune/hv-gui';
import { addIcons } from 'ionicons';
import { contract, expand } from 'ionicons/icons';
import { AbsoluteDragDirective } from '../../../../directives/absolute-drag.directive';
import { closedByBack } from '../../../core/back-key/closed-by-back';
import { ToastService } from '../../../core/message/toast.service';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { failureText } from '../../../share/calls/failure-text';
import { loaded } from '../../../share/calls/loaded';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { createAlert } from '../../../share/overlays/overlays';
import { whenLineIsBack } from '../../../share/virtual-device/when-line-is-back';
import { ReleasedScreen, ReleasedScreens } from '../../shared/released-screens';
import { GuiVersionConsts } from './context/gui-version-consts';
import { GuiContextArgs, VirtualDeviceGuiContext } from './context/virtual-device-gui-context';
import { followTurns, showStatusBar, turnPhone } from './phone-screen';

/** The device's published screen, live. */
@Component({
  selector: 'device-monitor',
  templateUrl: './device-monitor.page.html',
  styleUrl: './device-monitor.page.scss',
  imports: [AbsoluteDragDirective, AwaitedComponent, GuiComponent, IonIcon],
  host: { '[class.full-screen]': 'isFullScreen()' },
})
export class DeviceMonitorPage extends AppComponentBase {
  private readonly screens = inject(ReleasedScreens);
  private readonly injector = inject(Injector);
  private readonly open = opener();
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private readonly gui = viewChild(GuiComponent);
  /**
   * What was last asked of the status bar, by full screen or by a turn of the phone. It tells the
   * page on leaving whether there is a bar to bring back.
   */
  private isBarHidden = false;

  readonly virtualDeviceId = input.required<number>();
  /** Whether the user knows that the screen is newer than the app. */
  readonly version = model(false);
  /**
   * Setting it from outside changes the flag and the host's class alone; the status bar and the
   * phone's turn follow in `toggleFullScreen`.
   */
  readonly isFullScreen = model(false);

  protected readonly size = signal(new Size());
  protected readonly guiContext = signal<VirtualDeviceGuiContext | undefined>(undefined);
  /** Why the screen could not be drawn. */
  private readonly guiError = signal('');
  /** Whether the screen is made for phones. */
  protected readonly isMobileMode = signal(true);

  protected readonly released = loaded(
    () => this.virtualDeviceId(),
    id => this.screens.get(id),
  );
  /** For what stands in place of the screen. */
  protected readonly screen = {
    loading: this.released.loading,
    failure: computed(() => {
      // A failure to load goes before one to draw. If both are empty, the result is the empty
      // string, which means no failure.
      const reason = this.released.failure() || this.guiError();
      return reason && `${this.l('Configure.LoadFailed')}\n${reason}`;
    }),
    reload: () => this.released.reload(),
  };

  constructor() {
    super();
    addIcons({ fullscreen: expand, unfullscreen: contract });
    inject(ToastService).leaveRoom();
    // `show` reads `version` and `virtualDeviceId`. Without `untracked` the effect would depend on
    // them as well, and confirming the update notice, which sets `version`, would build the whole
    // context anew.
    effect(() => {
      const released = this.released.value();
      if (released) untracked(() => this.show(released));
    });
    // The screen's own drawing may have failed by the line, too.
    whenLineIsBack(
      () => this.guiError() !== '',
      () => this.released.reload(),
    );
    // The area can't be read in the constructor itself, as a required query throws before the view
    // exists. The cleanup ends the old observer before the effect runs again and when the page
    // goes.
    effect(onCleanup => {
      const watching = new ResizeObserver(([area]) => {
        const { width, height } = area.contentRect;
        // While its page is covered it has none.
        if (width && height) this.size.set(new Size(width, height));
      });
      watching.observe(this.area().nativeElement);
      onCleanup(() => watching.disconnect());
    });
    // Closes one layer at a time: what lies topmost in the engine, then full screen. The state is
    // read before toggling, because afterwards the signal would be false and the answer would deny
    // that anything was closed.
    closedByBack(() => {
      if (this.gui()?.closeTopmost()) return true;
      const isFullScreen = this.isFullScreen();
      if (isFullScreen) this.toggleFullScreen();
      return isFullScreen;
    });
    // Turning the phone on its side hides the status bar even outside full screen, and turning it
    // upright shows it again.
    const endTurns = followTurns(isUpright => this.hideStatusBar(!isUpright));
    // The bar comes back only if this page last hid it. Portrait is asked for only in full screen
    // with a screen not made for phones, the case in which `toggleFullScreen` turns the phone to
    // landscape.
    inject(DestroyRef).onDestroy(() => {
      endTurns();
      if (this.isBarHidden) void showStatusBar(true);
      if (this.isFullScreen() && !this.isMobileMode()) void turnPhone('portrait');
    });
  }

  protected toggleFullScreen(): void {
    const isFullScreen = !this.isFullScreen();
    this.isFullScreen.set(isFullScreen);
    this.hideStatusBar(isFullScreen);
    // A screen made for phones fills the display without the phone being turned.
    if (!this.isMobileMode()) void turnPhone(isFullScreen ? 'landscape' : 'portrait');
  }

  /**
   * Removes the context, so that the failed screen isn't kept. An empty configuration is no
   * failure: `guiError` stays as it was, and the return of the line then causes no reload on its
   * account.
   */
  protected fail(error: unknown): void {
    this.guiContext()?.dispose();
    this.guiContext.set(undefined);
    if (!(error instanceof ConfigIsEmptyError)) this.guiError.set(failureText(error));
  }

  private show({ info, mainView }: ReleasedScreen): void {
    const released = info?.releasedConfigure;
    this.guiError.set('');
    // A device without a release ends here with neither context nor error.
    if (!released) return this.guiContext.set(undefined);
    this.isMobileMode.set(released.isMobileType);
    const args = new GuiContextArgs(this.virtualDeviceId(), info, released.configurePermissions, mainView);
    // An effect's callback is no injection context, yet the protocols and services call `inject`
    // as they are made. The page's own injector supplies it.
    this.guiContext.set(runInInjectionContext(this.injector, () => new VirtualDeviceGuiContext(args)));
    // With 33 supported, a release of 33 passes silently and one of 34 brings the notice. The
    // screen is shown in either case, as the context is already set.
    if (released.version > GuiVersionConsts.supportVersion && !this.version()) this.tellOfUpdate();
  }

  private tellOfUpdate(): void {
    // Pressing the button is what sets `version`, and with it later releases bring no notice while
    // it stays true.
    const buttons = [{ text: this.l('Known'), handler: () => this.version.set(true) }];
    this.open(() => createAlert({ header: this.l('Tip'), subHeader: this.l('Configure.AppNeedUpdate'), buttons }));
  }

  private hideStatusBar(isHidden: boolean): void {
    // Noted before the phone is asked, since that call isn't awaited and the page may be destroyed
    // meanwhile.
    this.isBarHidden = isHidden;
    void showStatusBar(!isHidden);
  }
}
