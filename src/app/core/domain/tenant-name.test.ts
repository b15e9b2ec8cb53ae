/*
 * Checks which tenant a typed domain names under one template, and that a name goes into the
 * template unchanged.
 */
import { expect, test } from 'vitest';
import { getTenantNameByUrlSegment, withTenantName } from './tenant-name';

/**
 * Without placeholder, scheme, port and path this leaves `api.example.com`, the host that names no
 * tenant.
 */
const template = 'https://{TENANCY_NAME}.api.example.com:8443/v1';

test.each([
  ['acme.example.com:8080', 'acme'],
  ['https://acme.example.com', 'acme'],
  ['api.example.com', ''],
  ['localhost:8080', 'localhost'],
  ['192.168.1.20', ''],
  ['10cc.example.com', '10cc'],
  ['.example.com', '.example.com'],
  ['', ''],
])('%j names the tenant %j', (domain, name) => expect(getTenantNameByUrlSegment(domain, template)).toBe(name));

test('the name stands in the address as it is', () => {
  // As a plain replacement string, `$&` would put the placeholder itself back in.
  expect(withTenantName(template, '$&')).toBe('https://$&.api.example.com:8443/v1');
});
