import { inject, Injectable, signal } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { JpushService } from '../jpush/j-push-service';
import { LeftBehind } from './left-behind';

/** How long the push service may keep a user from leaving, in milliseconds. */
const patience = 1000;

/** What the phone keeps of its user, for as long as he is or comes back. */
@Injectable({ providedIn: 'root' })
export class UserTraces {
  private readonly credentials = inject(Credentials);
  private readonly jpush = inject(JpushService);
  private readonly leftBehind = inject(LeftBehind);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly leaving = signal(this.storage.getCookieValue(StorageKeys.leaver) !== null);

  /** Whether he waits to be signed out: a session that is over has ended by his own wish then, and the next start forgets one that isn't. */
  readonly isLeaving = this.leaving.asReadonly();

  leaves({ userId, tenantId }: { userId?: number; tenantId?: number }): void {
    this.storage.setCookieValue(StorageKeys.leaver, [userId, tenantId].join('@'));
    this.leaving.set(true);
  }

  stays(): void {
    this.storage.deleteCookie(StorageKeys.leaver);
    this.leaving.set(false);
  }

  /** For who `leaves`. Done when the app may start afresh: before that, the phone would not hear that no more news are wanted. */
  async remove(): Promise<void> {
    const [userId, tenantId] = (this.storage.getCookieValue(StorageKeys.leaver) ?? '').split('@').map(Number);
    this.credentials.forget();
    this.leftBehind.forget();
    this.storage.deleteCookie(StorageKeys.deviceFilter);
    const told = Promise.allSettled([this.jpush.setBadgeNumber(0), this.jpush.deleteAlias(userId, tenantId)]);
    this.stays();
    await Promise.race([told, new Promise(resolve => setTimeout(resolve, patience))]);
  }
}
