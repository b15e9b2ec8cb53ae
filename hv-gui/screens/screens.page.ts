import { afterNextRender, Component, computed, ElementRef, signal, viewChild } from '@angular/core';
import { ConfigIsEmptyError, GuiContext, GuiModule, Size, VIDEO_PLAYER } from '../public_api';
import { demoScreens } from './demo-screens';
import { createVariables } from './demo-variables';
import { Machine } from './machine';
import { createContext } from './machine-context';
import { playClock } from './stand-in-player';
import { isChinese, provideTexts } from './texts';

declare global {
  interface Window {
    /** For tests, and for trying things by hand. */
    machine: Machine;
  }
}

const wishes = new URLSearchParams(location.search);

/**
 * Shows the demo screens live. The address names the screen behind its hash; it may ask for `?display=Web`, and with `?still` for a machine
 * that changes nothing by itself.
 */
@Component({
  selector: 'screens-page',
  templateUrl: './screens.page.html',
  styleUrl: './screens.page.scss',
  imports: [GuiModule],
  providers: [provideTexts(), { provide: VIDEO_PLAYER, useValue: playClock }],
  host: { '(window:hashchange)': 'open()' },
})
export class ScreensPage {
  protected readonly screens = demoScreens;
  protected readonly isChinese = isChinese;
  protected readonly displayMode = wishes.get('display') ?? 'Mobile';
  protected readonly context = signal<GuiContext | undefined>(undefined);
  protected readonly resizeMode = computed(() => (this.findScreen()?.isForPhones ? 'HorizontalUniform' : 'Uniform'));
  protected readonly size = signal(new Size());
  protected readonly isLineUp = signal(true);
  protected readonly status = signal('');
  private readonly machine = (window.machine = new Machine(createVariables(), !wishes.has('still')));
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');

  constructor() {
    afterNextRender(() => {
      new ResizeObserver(([{ contentRect }]) => this.size.set(new Size(contentRect.width, contentRect.height))).observe(
        this.area().nativeElement,
      );
      this.open();
    });
  }

  protected choose(code: string) {
    location.hash = code;
  }

  protected open() {
    this.status.set('loading');
    this.context.set(createContext(this.machine, location.hash.slice(1) || 'boiler'));
  }

  protected fail(error: unknown) {
    this.status.set(error instanceof ConfigIsEmptyError ? 'not released' : 'failed');
    // The engine leaves the context of a failed load to whoever made it.
    this.context()?.dispose();
  }

  protected switchLine() {
    if (this.machine.isUp) this.machine.cutLine();
    else this.machine.restoreLine();
    this.isLineUp.set(this.machine.isUp);
  }

  private findScreen() {
    return demoScreens.find(({ code }) => code === this.context()?.configureViewCode);
  }
}
