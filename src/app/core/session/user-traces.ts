import { inject, Injectable, signal } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { JpushService } from '../jpush/j-push-service';
import { LeftBehind } from './left-behind';

/** How long the push service may keep a user from leaving, in milliseconds. */
const patience = 1000;

/** How long the platform may be at a sign-out, in milliseconds. */
const lateness = 10 * 60_000;

/** What the phone keeps of its user, for as long as he is or comes back. */
@Injectable({ providedIn: 'root' })
export class UserTraces {
  private readonly credentials = inject(Credentials);
  private readonly jpush = inject(JpushService);
  private readonly leftBehind = inject(LeftBehind);
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly leaving = signal(false);

  /** Whether he waits to be signed out. */
  readonly isLeaving = this.leaving.asReadonly();

  /**
   * Whether he has asked for that, and may be out by now: the answer can come late, or never. So a session that turns out to be over has
   * ended by his own wish, also at the app's next start. Whoever is found in has stayed, once the platform can't still be at it.
   */
  get isWayOutAsked(): boolean {
    const [, , since, wasFoundIn] = this.leaver;
    return since !== undefined && !(wasFoundIn && Date.now() - since > lateness);
  }

  leaves({ userId, tenantId }: { userId?: number; tenantId?: number }): void {
    this.storage.setCookieValue(StorageKeys.leaver, [userId, tenantId, Date.now()].join('@'));
    this.leaving.set(true);
  }

  stays(): void {
    this.storage.deleteCookie(StorageKeys.leaver);
    this.leaving.set(false);
  }

  /** For a session that the platform still knows. */
  worksOn(): void {
    const [userId, tenantId, since] = this.leaver;
    if (since !== undefined) this.storage.setCookieValue(StorageKeys.leaver, [userId, tenantId, since, 1].join('@'));
  }

  /** For who `leaves`. Done when the app may start afresh: before that, the phone would not hear that no more news are wanted. */
  async remove(): Promise<void> {
    const [userId, tenantId] = this.leaver;
    this.credentials.forget();
    this.leftBehind.forget();
    this.storage.deleteCookie(StorageKeys.deviceFilter);
    const told = Promise.allSettled([this.jpush.setBadgeNumber(0), this.jpush.deleteAlias(userId, tenantId)]);
    this.stays();
    await Promise.race([told, new Promise(resolve => setTimeout(resolve, patience))]);
  }

  /** His id and his tenant's, when he asked, and a 1 if the platform has known him since. */
  private get leaver(): number[] {
    return (this.storage.getCookieValue(StorageKeys.leaver) ?? '').split('@').map(Number);
  }
}
