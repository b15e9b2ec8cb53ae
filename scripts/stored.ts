// What the app finds in a phone's storage when an earlier run has led somewhere, for those who test and measure what comes after.
import { signIn } from '../sandbox/server/testing';
import { StorageKeys } from '../src/abp/storage/storage-keys';

interface Platform {
  domain: string;
  platformUrl: string;
}

/** The user has agreed and named his tenant. */
export function storedDomain({ domain, platformUrl }: Platform): Record<string, string> {
  return {
    [StorageKeys.privacyAgreed]: 'true',
    [StorageKeys.domain]: domain,
    [StorageKeys.serviceUrl]: platformUrl,
    [StorageKeys.appUrl]: platformUrl,
    [StorageKeys.hubUrl]: platformUrl,
  };
}

/** He has also signed in. */
export async function storedSignIn(platform: Platform, userName = 'demo') {
  const { accessToken, encryptedAccessToken } = await signIn(platform.platformUrl, userName);
  const tokens = { [StorageKeys.authToken]: accessToken, [StorageKeys.encryptedAuthToken]: encryptedAccessToken };
  return { accessToken, encryptedAccessToken, stored: { ...storedDomain(platform), ...tokens } };
}
