import { Component, inject, Injector } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { LocalStorageUtilsService } from '../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../abp/storage/storage-keys';
import { AppPreBootstrap } from './app-pre-bootstrap';
import { showAppView } from './core/common/app-view';
import { pageChosen } from './core/common/start-attempt';
import { DomainService } from './core/domain/domain.service';
import { onAndroid } from './core/phone/phone';
import { PhoneBridge } from './core/phone/phone-bridge';
import { AppConsts } from './share/app-consts';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: '<ion-app><ion-router-outlet /></ion-app>',
  // Whoever drives the app by script waits for this: a page shown earlier may still be replaced.
  host: { '[attr.data-page-chosen]': 'pageChosen() || null' },
})
export class AppComponent {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly domains = inject(DomainService);
  private readonly checks = inject(AppPreBootstrap);
  private readonly bridge = inject(PhoneBridge);
  private readonly injector = inject(Injector);
  protected readonly pageChosen = pageChosen;

  constructor() {
    inject(Platform)
      .ready()
      .then(() => this.start())
      .catch(failure => console.error(failure));
  }

  private start(): void {
    if (onAndroid()) void this.listenToBackKey();
    if (this.storage.getCookieValue(StorageKeys.privacyAgreed) !== 'true' || !this.domains.hasDomain) {
      this.domains.initDomainPage();
      return;
    }
    Object.assign(AppConsts, this.domains.addresses);
    void showAppView();
    void this.checks.run(() => this.domains.navigateDomainPage());
  }

  private async listenToBackKey(): Promise<void> {
    await this.bridge.loaded;
    const { BackKey } = await import('./core/back-key/back-key');
    await this.injector.get(BackKey).listen();
  }
}
