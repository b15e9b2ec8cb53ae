import { computed, inject, Injectable, signal } from '@angular/core';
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
  private readonly left = inject(LeftBehind);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly leaver = signal(this.storage.getCookieValue(StorageKeys.leaver));

  /**
   * Whether he has asked to be signed out, and may be by now: the answer can come late, or never. So a session that turns out to be over
   * has ended by his own wish, also at the app's next start.
   */
  readonly isLeaving = computed(() => this.leaver() !== null);

  leaves({ userId, tenantId }: { userId?: number; tenantId?: number }): void {
    const leaver = `${userId}@${tenantId}`;
    this.storage.setCookieValue(StorageKeys.leaver, leaver);
    this.leaver.set(leaver);
  }

  stays(): void {
    this.storage.deleteCookie(StorageKeys.leaver);
    this.leaver.set(null);
  }

  /** For who `leaves`. Done when the app may start afresh: before that, the phone would not hear that no more news are wanted. */
  async remove(): Promise<void> {
    const [userId, tenantId] = (this.leaver() ?? '').split('@').map(Number);
    this.credentials.forget();
    this.left.forget();
    this.storage.deleteCookie(StorageKeys.deviceFilter);
    const told = Promise.allSettled([this.jpush.setBadgeNumber(0), this.jpush.deleteAlias(userId, tenantId)]);
    this.stays();
    await Promise.race([told, new Promise(resolve => setTimeout(resolve, patience))]);
  }
}
