import { inject, Injectable } from '@angular/core';
import { LocalStorageUtilsService } from '../storage/local-storage-utils.service';
import { StorageKeys } from '../storage/storage-keys';

/** What tells the servers who asks. It stays on the phone until the user leaves. */
@Injectable({ providedIn: 'root' })
export class Credentials {
  private readonly storage = inject(LocalStorageUtilsService);

  /** One that no request can carry is none. */
  get accessToken(): string | null {
    const token = this.storage.getCookieValue(StorageKeys.authToken);
    return token !== null && /^[\t\x20-\x7e\x80-\xff]*$/.test(token) ? token : null;
  }

  keep(accessToken: string, encryptedAccessToken: string | undefined): void {
    this.storage.setCookieValue(StorageKeys.authToken, accessToken);
    this.storage.setCookieValue(StorageKeys.encryptedAuthToken, encryptedAccessToken);
  }

  /** For a token that the server takes no longer. An empty one in its place tells the sign-in page that a session has ended. */
  expire(token: string): void {
    if (token === this.accessToken) this.keep('', '');
  }

  /** Both tokens go together: the encrypted one opens the hub all the same. */
  forget(): void {
    this.storage.deleteCookie(StorageKeys.authToken);
    this.storage.deleteCookie(StorageKeys.encryptedAuthToken);
  }

  /** Only local platforms need it; elsewhere the address names the tenant. */
  get tenantId(): number {
    return Number(this.storage.getCookieValue(StorageKeys.tenantId) ?? 0);
  }

  set tenantId(id: number) {
    this.storage.setCookieValue(StorageKeys.tenantId, String(id));
  }
}
