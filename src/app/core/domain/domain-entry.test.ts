/*
 * Enters two domains one after the other and has their configurations arrive in reverse order,
 * through a stubbed fetch that holds each answer until the test releases it.
 */
import { expect, test, vi } from 'vitest';
import { rootInjector } from '../../../testing/root-injector';
import { DomainEntry } from './domain-entry';
import { DomainService } from './domain.service';

test('a domain that answers late leaves the one in force that was named after it', async () => {
  const answers: Record<string, () => void> = {};
  // The addresses answered contain no brace, so the tenant check passes without a second request
  // and one answer per host is enough.
  vi.stubGlobal('fetch', (url: string) => {
    const { host } = new URL(url);
    return new Promise(resolve => (answers[host] = () => resolve(Response.json({ remoteServiceBaseUrl: `https://api.${host}` }))));
  });
  const injector = rootInjector();
  const entry = injector.get(DomainEntry);
  const late = entry.enter('late.example');
  const named = entry.enter('named.example');
  answers['named.example']();
  expect(await named).toBe(true);
  answers['late.example']();
  expect(await late).toBe(false);
  expect(injector.get(DomainService).domain).toBe('named.example');
  vi.unstubAllGlobals();
});
