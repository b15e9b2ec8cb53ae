import { Component, inject } from '@angular/core';
import { IonApp, IonRouterOutlet, Platform } from '@ionic/angular';
import { LocalStorageUtilsService } from '../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../abp/storage/storage-keys';
import { AppPreBootstrap } from './app-pre-bootstrap';
import { BackKey } from './core/back-key/back-key';
import { showAppView } from './core/common/app-view';
import { pageChosen } from './core/common/start-attempt';
import { DomainService } from './core/domain/domain.service';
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
  private readonly backKey = inject(BackKey);
  protected readonly pageChosen = pageChosen;

  constructor() {
    inject(Platform)
      .ready()
      .then(() => this.start())
      .catch(failure => console.error(failure));
  }

  private start(): void {
    this.backKey.install();
    if (this.storage.getCookieValue(StorageKeys.privacyAgreed) !== 'true' || !this.domains.hasDomain) {
      this.domains.initDomainPage();
      return;
    }
    Object.assign(AppConsts, this.domains.addresses);
    void showAppView();
    void this.checks.run(() => this.domains.navigateDomainPage());
  }
}
