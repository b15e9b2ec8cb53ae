import { inject, Injectable, Injector } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { JpushService } from '../jpush/j-push-service';
import { PhoneBridge } from '../phone/phone-bridge';
import { AppSessionService } from '../session/app-session.service';

/** What waits until the app has settled. */
@Injectable({ providedIn: 'root' })
export class LaterSteps {
  private readonly credentials = inject(Credentials);
  private readonly bridge = inject(PhoneBridge);
  private readonly jpush = inject(JpushService);
  private readonly session = inject(AppSessionService);
  private readonly injector = inject(Injector);
  private timer?: ReturnType<typeof setTimeout>;

  /** Push begins; then the platform learns how to reach the user and on which phone, and the push service who has left it. */
  async begin(): Promise<void> {
    await this.bridge.load();
    clearTimeout(this.timer);
    const { userId, tenantId } = this.session;
    if (!userId && !this.jpush.hasLeftAlias) return;
    this.timer = setTimeout(() => {
      void (userId ? this.jpush.initJPush() : this.jpush.startJPush());
      this.timer = setTimeout(() => {
        if (!userId) return void this.jpush.deleteLeftAlias();
        // Whoever has removed his account meanwhile reads so for a moment, before the app starts afresh.
        if (!this.credentials.accessToken) return;
        void this.jpush.setAlias(userId, tenantId);
        this.reportPhone().catch(failure => console.warn('The phone could not be reported.', failure));
      }, 8000);
    }, 5000);
  }

  private async reportPhone(): Promise<void> {
    const { PhoneReport } = await import('./phone-report');
    await this.injector.get(PhoneReport).sendDeviceInfo();
  }
}
