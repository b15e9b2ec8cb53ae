import { inject, Injectable } from '@angular/core';
import { Credentials } from '../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { JpushService } from '../core/jpush/j-push-service';
import { AppSessionService } from '../core/session/app-session.service';
import { LeftBehind } from '../core/session/left-behind';

/** How long the push service may keep a user from leaving, in milliseconds. */
const patience = 1000;

/** What the phone keeps of the user who is signed in. */
@Injectable({ providedIn: 'root' })
export class UserTraces {
  private readonly credentials = inject(Credentials);
  private readonly jpush = inject(JpushService);
  private readonly left = inject(LeftBehind);
  private readonly session = inject(AppSessionService);
  private readonly storage = inject(LocalStorageUtilsService);

  /** Done when the app may start afresh: before that, the phone would not hear that no more news are wanted. */
  async remove(): Promise<void> {
    this.credentials.forget();
    this.left.forget();
    this.storage.deleteCookie(StorageKeys.deviceFilter);
    const { userId, tenantId } = this.session;
    const told = Promise.allSettled([this.jpush.setBadgeNumber(0), this.jpush.deleteAlias(userId, tenantId)]);
    await Promise.race([told, new Promise(resolve => setTimeout(resolve, patience))]);
  }
}
