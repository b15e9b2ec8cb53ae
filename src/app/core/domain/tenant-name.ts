const placeholder = /\{\w*\}/;

/** The platform's address with the tenant's name in it. */
export function withTenantName(template: string, tenantName: string): string {
  return template.replace(placeholder, () => tenantName);
}

const withoutScheme = (address: string) => address.replace('https://', '').replace('http://', '');

/**
 * The tenant that a typed domain names, empty when it names none: `acme.example.com` names acme where the platforms are at
 * `https://{TENANCY_NAME}.example.com`, while `example.com` is the host itself.
 */
export function getTenantNameByUrlSegment(domain: string, remoteServiceServerUrlTemplate: string): string {
  const segment = withoutScheme(domain).split(':')[0];
  const label = segment.split('.')[0];
  if (!label || label === segment) return segment;
  const host = withoutScheme(remoteServiceServerUrlTemplate.replace(/\{\w*\}./, '')).split(/[/:]/)[0];
  return segment === host || /^\d+$/.test(label) ? '' : label;
}
