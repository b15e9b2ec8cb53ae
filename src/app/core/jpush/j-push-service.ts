import { inject, Injectable } from '@angular/core';
import { EventBus } from '../../../abp/event-bus/event-bus';
import { LocalStorageUtilsService } from '../../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../../abp/storage/storage-keys';
import { AppEvents } from '../../share/app-events';
import { onPhone } from '../phone/phone';

const sequence = 1;

/** Notifications that reach the phone while the app sleeps. The platform sends them to an alias that names the user. */
@Injectable({ providedIn: 'root' })
export class JpushService {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly events = inject(EventBus);

  async startJPush(): Promise<void> {
    if (!onPhone()) return;
    const { JPush } = await import('capacitor-plugin-jpush');
    await JPush.startJPush();
  }

  async initJPush(): Promise<void> {
    if (!onPhone()) return;
    await this.startJPush();
    const { JPush } = await import('capacitor-plugin-jpush');
    await JPush.addListener('notificationOpened', () => this.events.trigger(AppEvents.notificationsReceived));
    // Newer phones show no notification before the user has allowed them. He may take his time: the alias only needs the service.
    if ((await JPush.checkPermissions()).permission !== 'granted') await JPush.requestPermissions();
  }

  async setAlias(userId: number | undefined, tenantId: number | undefined): Promise<void> {
    if (!userId || !tenantId) return;
    // A phone has one alias: this one has taken the place of any other.
    if (await this.request('setAlias', aliasOf(userId, tenantId))) this.storage.deleteCookie(StorageKeys.leftAlias);
  }

  /** Without a line nobody hears of it, and the phone isn't told: a later start says it once more. */
  async deleteAlias(userId: number | undefined, tenantId: number | undefined): Promise<void> {
    if (!userId || !tenantId || !onPhone()) return;
    const alias = aliasOf(userId, tenantId);
    this.storage.setCookieValue(StorageKeys.leftAlias, alias);
    await this.request('deleteAlias', alias);
  }

  /** Whether the phone may still get the notifications of somebody who has left. */
  get hasLeftAlias(): boolean {
    return this.storage.getCookieValue(StorageKeys.leftAlias) !== null;
  }

  async deleteLeftAlias(): Promise<void> {
    const alias = this.storage.getCookieValue(StorageKeys.leftAlias) ?? '';
    if (await this.request('deleteAlias', alias)) this.storage.deleteCookie(StorageKeys.leftAlias);
  }

  async setBadgeNumber(badge: number): Promise<void> {
    if (!onPhone()) return;
    const { JPush } = await import('capacitor-plugin-jpush');
    await JPush.setBadgeNumber({ badge });
  }

  /** Whether the push service has done it. An alias that can't be set or deleted costs notifications, not the app. */
  private async request(operation: 'setAlias' | 'deleteAlias', alias: string): Promise<boolean> {
    if (!onPhone()) return false;
    const { JPush } = await import('capacitor-plugin-jpush');
    try {
      await JPush[operation]({ alias, sequence });
      console.log(`${operation} ${alias}`);
      return true;
    } catch (failure) {
      console.error(`${operation} ${alias}`, failure);
      return false;
    }
  }
}

function aliasOf(userId: number, tenantId: number): string {
  return `user${userId}@${tenantId}`;
}
