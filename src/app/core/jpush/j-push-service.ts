import { Injectable } from '@angular/core';
import { onPhone } from '../phone/phone';

const sequence = 1;

/** Notifications that reach the phone while the app sleeps. The platform sends them to an alias that names the user. */
@Injectable({ providedIn: 'root' })
export class JpushService {
  async initJPush(): Promise<void> {
    if (!onPhone()) return;
    const { JPush } = await import('capacitor-plugin-jpush');
    await JPush.startJPush();
    await JPush.addListener('notificationOpened', () => void JPush.setBadgeNumber({ badge: 0 }));
    // Newer phones show no notification before the user has allowed them. He may take his time: the alias only needs the service.
    if ((await JPush.checkPermissions()).permission !== 'granted') await JPush.requestPermissions();
  }

  async setAlias(userId: number | undefined, tenantId: number | undefined): Promise<void> {
    await this.request('setAlias', userId, tenantId);
  }

  async deleteAlias(userId: number | undefined, tenantId: number | undefined): Promise<void> {
    await this.request('deleteAlias', userId, tenantId);
  }

  async setBadgeNumber(badge: number): Promise<void> {
    if (!onPhone()) return;
    const { JPush } = await import('capacitor-plugin-jpush');
    await JPush.setBadgeNumber({ badge });
  }

  /** An alias that can't be set or deleted costs notifications, not the app. */
  private async request(operation: 'setAlias' | 'deleteAlias', userId: number | undefined, tenantId: number | undefined): Promise<void> {
    if (!onPhone() || !userId || !tenantId) return;
    const alias = `user${userId}@${tenantId}`;
    const { JPush } = await import('capacitor-plugin-jpush');
    try {
      await JPush[operation]({ alias, sequence });
      console.log(`${operation} ${alias}`);
    } catch (failure) {
      console.error(`${operation} ${alias}`, failure);
    }
  }
}
