import { DestroyableInjector, Injector, Provider, ɵINJECTOR_SCOPE } from '@angular/core';

/** The app's root container for tests of services: finds whatever is provided in the root, without a page. */
export function rootInjector(...providers: Provider[]): DestroyableInjector {
  return Injector.create({ providers: [{ provide: ɵINJECTOR_SCOPE, useValue: 'root' }, ...providers] });
}
