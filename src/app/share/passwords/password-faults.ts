import type { PasswordComplexitySetting } from '../../core/service-proxies/platform/profile.service-proxy';

export type PasswordFault =
  'requireDigit' | 'requireLowercase' | 'requireUppercase' | 'requireNonAlphanumeric' | 'requiredLength' | 'containsSpaces';

/** The sign-in page cuts white space off both ends, so a password with some could never be entered again. */
export function containsSpaces(password: string): boolean {
  return !/^\S(.*\S)?$/.test(password);
}

/** The tenant's rules that a password breaks, in the order in which they are told. An empty one breaks none yet. */
export function passwordFaults(password: string, rules: Partial<PasswordComplexitySetting>): PasswordFault[] {
  if (!password) return [];
  const broken: Record<PasswordFault, boolean | undefined> = {
    requireDigit: rules.requireDigit && !/[0-9]/.test(password),
    requireLowercase: rules.requireLowercase && !/[a-z]/.test(password),
    requireUppercase: rules.requireUppercase && !/[A-Z]/.test(password),
    requireNonAlphanumeric: rules.requireNonAlphanumeric && /^[0-9a-zA-Z]*$/.test(password),
    requiredLength: password.length < (rules.requiredLength ?? 0),
    containsSpaces: containsSpaces(password),
  };
  return (Object.keys(broken) as PasswordFault[]).filter(fault => broken[fault]);
}
