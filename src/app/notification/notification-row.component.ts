/*
 * Prepares one notification for its row: the look that fits its name, and its content cut to the
 * width of the screen. Both are computed from the inputs, so the row follows when the list
 * replaces its item.
 */
import { Component, computed, inject, input } from '@angular/core';
import { State4, UserNotification } from '../core/service-proxies/platform/notification.service-proxy';
import { lookOf, truncated } from './notification-kinds';
import { NotificationTexts } from './notification-texts';

/** One notification of the list, in plain markup: there can be hundreds. */
@Component({
  selector: 'notification-row',
  templateUrl: './notification-row.component.html',
  styleUrl: './notification-row.component.scss',
})
export class NotificationRowComponent {
  protected readonly texts = inject(NotificationTexts);

  readonly item = input.required<UserNotification>();
  /** In pixels. */
  readonly screenWidth = input.required<number>();

  /**
   * The state to compare an item's own with; it does not tell whether this item is read.
   */
  protected readonly isRead = State4._1;
  /**
   * An entry without a notification becomes an empty object, which gets the system look and an
   * empty content.
   */
  protected readonly notification = computed(() => this.item().notification ?? {});
  protected readonly look = computed(() => lookOf(this.notification()));
  protected readonly content = computed(() => truncated(this.texts.getContent(this.notification()), this.screenWidth()));
}
