import { Component, inject, input, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CustomManualNotificationServiceProxy } from '../core/service-proxies/platform/custom-manual-notification.service-proxy';
import { AppComponentBase } from '../share/app-component-base';
import { PageHeaderComponent } from '../share/page-header/page-header.component';
import { SafePipe } from '../share/utils/safe.pipe';

/** A notification that leads nowhere else, whole. Its texts come with the address. */
@Component({
  selector: 'notification-detail',
  templateUrl: './notification-detail.page.html',
  styleUrl: './notification-detail.page.scss',
  imports: [IonContent, PageHeaderComponent, SafePipe],
})
export class NotificationDetailPage extends AppComponentBase implements OnInit {
  private readonly notifications = inject(CustomManualNotificationServiceProxy);

  readonly title = input<string>();
  readonly content = input<string>();
  readonly time = input<string>();
  /** That of a notification written by hand. */
  readonly id = input<string>();
  readonly hasGraphicContent = input<string>();

  protected readonly graphicContent = signal('');

  ngOnInit(): void {
    if (this.hasGraphicContent() !== 'true' || !this.id()) return;
    this.notifications.getNotificationGraphicContent(this.id()).subscribe({
      next: markup => this.graphicContent.set(markup ?? ''),
      error: failure => console.warn('The notification is shown without its pictures.', failure),
    });
  }
}
