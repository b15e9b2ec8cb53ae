import { inject, NgModule, provideAppInitializer } from '@angular/core';
import { REMOVE_STYLES_ON_COMPONENT_DESTROY } from '@angular/platform-browser';
import { RouteReuseStrategy } from '@angular/router';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { initialize, type IonicConfig } from '@ionic/core/components';
import { ON_UNAUTHORIZED } from '../abp/http/abp-ionic-http';
import { AppRoutingModule } from './app-routing.module';
import { CoreModule } from './core/core.module';
import { DomainService } from './core/domain/domain.service';
import { LocalizationService } from './core/localization/localization.service';
import { API_BASE_URL, CUSTOM_API_BASE_URL, FSM_API_BASE_URL, Work_API_BASE_URL } from './core/service-proxies/kit/families';
import { SessionCheck } from './core/session/session-check';
import { AppConsts } from './share/app-consts';

const toolkit: IonicConfig & { useSetInputAPI: boolean } = {
  mode: 'ios',
  animated: false,
  backButtonText: '',
  tabButtonLayout: 'icon-top',
  spinner: 'dots',
  loadingSpinner: 'dots',
  infiniteLoadingSpinner: 'dots',
  refreshingIcon: 'dots',
  refreshingSpinner: 'dots',
  hardwareBackButton: false,
  // The toolkit's gesture moves pages by an animation, and never ends without one. Back buttons have their own.
  swipeBackEnabled: false,
  // Overlays hand their properties to components as inputs, which signals need.
  useSetInputAPI: true,
};

const platformAddress = () => AppConsts.remoteServiceBaseUrl;

@NgModule({
  imports: [CoreModule, AppRoutingModule],
  providers: [
    // What the toolkit's own function provides, without the dialogs and pop-overs that it brings along: no first page shows one.
    { provide: ConfigToken, useValue: toolkit },
    provideAppInitializer(() => initialize(toolkit)),
    provideComponentInputBinding(),
    AngularDelegate,
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    // Styles taken off with each page that goes would have the next one's whole document styled anew.
    { provide: REMOVE_STYLES_ON_COMPONENT_DESTROY, useValue: false },
    // A page built before the texts are there would show their keys.
    provideAppInitializer(() => inject(LocalizationService).initDefaultLanguage()),
    // Before the first page is made, whose API clients keep the address they find.
    provideAppInitializer(() => void Object.assign(AppConsts, inject(DomainService).addresses)),
    { provide: API_BASE_URL, useFactory: platformAddress },
    { provide: CUSTOM_API_BASE_URL, useFactory: platformAddress },
    { provide: FSM_API_BASE_URL, useFactory: platformAddress },
    { provide: Work_API_BASE_URL, useFactory: () => AppConsts.remoteWorkServiceUrl },
    { provide: ON_UNAUTHORIZED, useFactory: () => inject(SessionCheck).refused },
  ],
})
export class AppModule {}
