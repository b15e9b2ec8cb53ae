import { Component, inject, Injector } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { CommonService } from './core/common/common.service';
import { pageChosen } from './core/common/start-attempt';
import { removeCopies } from './core/file/file-copies';
import { LastingWordsComponent } from './core/message/lasting-words.component';
import { onAndroid } from './core/phone/phone';
import { PhoneBridge } from './core/phone/phone-bridge';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, LastingWordsComponent],
  template: '<ion-app><lasting-words /><ion-router-outlet /></ion-app>',
  // Whoever drives the app by script waits for this: a page shown earlier may still be replaced.
  host: { '[attr.data-page-chosen]': 'pageChosen() || null' },
})
export class AppComponent {
  private readonly common = inject(CommonService);
  private readonly bridge = inject(PhoneBridge);
  private readonly injector = inject(Injector);
  protected readonly pageChosen = pageChosen;

  constructor() {
    // The toolkit hides a covered page only a frame after the next one shows, and not at all where the address stays the same: screen readers and
    // password managers would still find its fields. It shows the page again by itself.
    document.addEventListener('ionViewDidLeave', ({ target }) => (target as Element).classList.add('ion-page-hidden'), true);
    // In place of what browsers show of a picture that can't be had.
    const mark = ({ type, target }: Event) => target instanceof HTMLImageElement && target.classList.toggle('missing', type === 'error');
    for (const event of ['error', 'load']) document.addEventListener(event, mark, true);
    // To browsers, "Enter" of a phone's own keyboard is a key like any other: they would ring whatever has the focus next.
    const { classList } = document.documentElement;
    document.addEventListener('keydown', ({ key }) => key === 'Tab' && classList.add('by-keys'), true);
    document.addEventListener('pointerdown', () => classList.remove('by-keys'), true);
    inject(Platform)
      .ready()
      .then(() => {
        if (onAndroid()) void this.listenToBackKey();
        // Whoever signs out restarts the app, too.
        void removeCopies();
        return this.common.run();
      })
      .catch(failure => console.error(failure));
  }

  private async listenToBackKey(): Promise<void> {
    await this.bridge.loaded;
    const { BackKey } = await import('./core/back-key/back-key');
    await this.injector.get(BackKey).listen();
  }
}
