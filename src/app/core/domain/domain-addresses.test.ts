/*
 * Runs addressesOf over a table of domains and templates, compares the service and app addresses,
 * and then feeds each result back in as input.
 */
import { expect, test } from 'vitest';
import { addressesOf } from './domain-addresses';

const api = '{TENANCY_NAME}.api.halvane.example';

// In the first row the app template's http is raised to https to match the domain, `acme` is
// found, and it fills both templates. Where no name is found, the placeholder goes together with
// its dot, so no host begins with one. In the last row `$&` is a pattern that a plain replacement
// string would turn back into the placeholder; a replacer function leaves it as it is.
test.each([
  {
    name: 'the label before the platform host names the tenant',
    given: { domain: 'acme.halvane.example', remoteServiceBaseUrl: `https://${api}`, appBaseUrl: 'http://{TENANCY_NAME}.halvane.example' },
    service: 'https://acme.api.halvane.example',
    app: 'https://acme.halvane.example',
  },
  {
    name: 'the platform host alone names none',
    given: { domain: 'halvane.example', remoteServiceBaseUrl: `https://${api}`, appBaseUrl: 'https://{TENANCY_NAME}.halvane.example' },
    service: 'https://api.halvane.example',
    app: 'https://halvane.example',
  },
  {
    name: 'a local domain stays with http and names none',
    given: { domain: '192.168.1.5:8080', remoteServiceBaseUrl: `http://${api}`, appBaseUrl: 'http://{TENANCY_NAME}.halvane.example' },
    service: 'http://api.halvane.example',
    app: 'http://halvane.example',
  },
  {
    name: 'without a web-app address the domain serves',
    given: { domain: 'acme.example', remoteServiceBaseUrl: 'https://server.example' },
    service: 'https://server.example',
    app: 'https://acme.example',
  },
  {
    name: 'without a web-app address the domain names the tenant all the same',
    given: { domain: 'acme.halvane.example', remoteServiceBaseUrl: `https://${api}` },
    service: 'https://acme.api.halvane.example',
    app: 'https://acme.halvane.example',
  },
  {
    name: 'a name is filled in as it stands',
    given: { domain: '$&.halvane.example', remoteServiceBaseUrl: `https://${api}`, appBaseUrl: 'https://{TENANCY_NAME}.halvane.example' },
    service: 'https://$&.api.halvane.example',
    app: 'https://$&.halvane.example',
  },
])('$name', ({ given, service, app }) => {
  // The scheme is passed in, so the outcome doesn't hang on the build's environment. Only the
  // local row comes out with http despite it.
  const addresses = addressesOf(given, true);
  expect(addresses).toMatchObject({ remoteServiceBaseUrl: service, appBaseUrl: app });
  // What is stored is derived anew at each start, and must come out the same.
  expect(addressesOf({ domain: given.domain, ...addresses }, true)).toEqual(addresses);
});
