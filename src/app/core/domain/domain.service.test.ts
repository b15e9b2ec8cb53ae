/*
 * Checks DomainService against real localStorage: what one instance writes, a fresh one must find
 * when its constructor reads the keys. The tests therefore make new services instead of asking the
 * same one again.
 */
import { NavController } from '@ionic/angular/nav-controller';
import { expect, test } from 'vitest';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { rootInjector } from '../../../testing/root-injector';
import { JpushService } from '../jpush/j-push-service';
import { AppSessionService } from '../session/app-session.service';
import { schemeOf } from './domain-addresses';
import { DomainService } from './domain.service';

const acme = {
  domain: 'acme.halvane.example',
  remoteServiceBaseUrl: 'https://{TENANCY_NAME}.api.halvane.example',
  // With the scheme that this build speaks, or the domain would not be one of its own.
  appBaseUrl: `${schemeOf()}{TENANCY_NAME}.halvane.example`,
  communicationServiceBaseUrl: 'https://hub.halvane.example',
};

/** A service as the next start of the app, or another area, makes it. */
function domainService(): DomainService {
  // Empty objects satisfy the injector; a call to a method on one of them would throw.
  const unused = [NavController, JpushService, AppSessionService].map(provide => ({ provide, useValue: {} }));
  return rootInjector(DomainService, ...unused).get(DomainService);
}

test('a domain outlasts the run, until it is reset', () => {
  domainService().setDomainCore(acme);
  const next = domainService();
  expect(next).toMatchObject({ hasDomain: true, domain: acme.domain });
  expect(next.addresses).toMatchObject({
    remoteServiceBaseUrl: 'https://acme.api.halvane.example',
    communicationServiceBaseUrl: acme.communicationServiceBaseUrl,
  });
  // Resetting sets an empty domain, which deletes the domain's key and those of all its addresses.
  // The count of the whole storage below would also show a key that is written but not deleted.
  next.reset();
  expect(domainService().hasDomain).toBe(false);
  expect(localStorage).toHaveLength(0);
});

test.each([
  ['another domain', { ...acme, domain: 'other.halvane.example' }, 0],
  ['the same domain', acme, 4],
])('%s and what is kept of who signed in', (_, domain, kept) => {
  const domains = domainService();
  domains.setDomainCore(acme);
  // Stored only after the first setDomainCore, which already counts as a change of domain and
  // would have deleted them. Setting acme again finds the same domain in storage and keeps all
  // four; the other domain leaves none.
  const signs = [StorageKeys.authToken, StorageKeys.encryptedAuthToken, StorageKeys.tenantId, StorageKeys.deviceFilter];
  for (const key of signs) localStorage.setItem(key, '1');
  domains.setDomainCore(domain);
  expect(signs.filter(key => localStorage.getItem(key) !== null)).toHaveLength(kept);
});

test('a configuration that cannot be read leaves the domain in force', () => {
  const domains = domainService();
  domains.setDomainCore(acme);
  // The brace that is never closed makes addressesOf throw before anything is assigned or stored.
  // Hence both are looked at below: the instance's own state, and the storage through a fresh
  // service.
  expect(() => domains.setDomainCore({ ...acme, domain: 'other.example', appBaseUrl: 'https://{TENANCY_NAME}.{x' })).toThrow();
  expect([domains.domain, domainService().domain]).toEqual([acme.domain, acme.domain]);
});
