/*
 * Shows one notification from the values in its address. Title, content and time arrive as
 * finished texts; only graphic content is fetched, by the notification's id, and only when the
 * address says that there is some.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CustomManualNotificationServiceProxy } from '../core/service-proxies/platform/custom-manual-notification.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { loaded } from '../share/calls/loaded';
import { AwaitedComponent } from '../share/no-data/awaited.component';
import { PageHeaderComponent } from '../share/page-header/page-header.component';
import { SafePipe } from '../share/utils/safe.pipe';

/** A notification that leads nowhere else, whole. Its texts come with the address. */
@Component({
  selector: 'notification-detail',
  templateUrl: './notification-detail.page.html',
  styleUrl: './notification-detail.page.scss',
  imports: [AwaitedComponent, IonContent, PageHeaderComponent, SafePipe],
})
export class NotificationDetailPage extends AppComponentBase {
  private readonly notifications = inject(CustomManualNotificationServiceProxy);

  readonly title = input<string>();
  readonly content = input<string>();
  readonly time = input<string>();
  /** That of a notification written by hand. */
  readonly id = input<string>();
  /**
   * A flag in an address is text, and the text `false` would count as true in a condition, so it
   * is compared with the word `true`.
   */
  readonly hasGraphicContent = input<string>();

  /**
   * For any other flag, or none, the id is withheld, even if the address holds one.
   */
  protected readonly graphicContent = loaded(
    () => (this.hasGraphicContent() === 'true' ? this.id() : undefined),
    id => this.notifications.getNotificationGraphicContent(id),
  );
}
