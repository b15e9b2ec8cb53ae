/*
 * Lists a user's notifications, marks them as read and fetches the texts that go with them. The
 * listings nest: a `UserNotification` holds the user's own read state and wraps a
 * `TenantNotification`, which holds the severity, the time and the data. Neither marking call
 * names a class for its answer, so a caller that shows a list must update its copy or ask again.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { date } from '../kit/date';
import { code, Id, id, json, list, map, number, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class NotificationData extends record({ type: value, properties: map() }) {}
/**
 * The `id` at the end is shorthand: the imported field kind serves as both the name and the kind.
 */
export class TenantNotification extends record({ tenantId: id, notificationName: text, data: one(() => NotificationData), entityType: value, entityTypeName: text, entityId: map(), severity: code<TenantNotificationSeverity>(), creationTime: date, id }) {}
/**
 * `id` is text here, unlike the two ids before it; `EntityDtoOfGuid` carries the same kind of id
 * for marking one notification as read.
 */
export class UserNotification extends record({ tenantId: id, userId: id, state: code<UserNotificationState>(), notification: one(() => TenantNotification), id: text }) {}
export class NotificationListDto extends record({ unreadCount: number, totalCount: number, items: list(() => UserNotification) }) {}
/**
 * Has no counts, unlike `NotificationListDto`, so a caller of `getMyNotifications` can't read from
 * it how many are unread or still to come.
 */
export class ListResultDtoOfUserNotification extends record({ items: list(() => UserNotification) }) {}
export class EntityDtoOfGuid extends record({ id: text }) {}
export class NotificationTypeDto extends record({ type: code<NotificationTypeDtoType>(), displayName: text }) {}
export class ListResultDtoOfNotificationTypeDto extends record({ items: list(() => NotificationTypeDto) }) {}
export class PrivacyContentDto extends record({ content: text }) {}

@Injectable({ providedIn: 'root' })
export class NotificationServiceProxy extends PlatformClient {
  getUserNotifications = this.getBy('Notification/GetUserNotifications', { type: code<Type2>(), notificationType: code<NotificationType>(), state: code<State3>(), maxResultCount: number, skipCount: number }, NotificationListDto);

  /** The empty text asks for all kinds or states. */
  getMyNotifications = this.getBy('Notification/GetMyNotifications', { type: json<Type3 | ''>(), notificationType: code<NotificationType2>(), state: json<State4 | ''>(), maxResultCount: number, skipCount: number }, ListResultDtoOfUserNotification);

  setNotificationAsRead(input: EntityDtoOfGuid) {
    return this.post('Notification/SetNotificationAsRead', input);
  }

  getNotificationTypes() {
    return this.get('Notification/GetNotificationTypes', {}, ListResultDtoOfNotificationTypeDto);
  }

  setAllNotificationsAsRead() {
    return this.post('Notification/SetAllNotificationsAsRead');
  }

  /**
   * Goes through `anonymous`, as the user agreement does. The parameter's own name becomes the key
   * of the query, so renaming it would change the request.
   */
  getPrivacyContent(isZh?: boolean) {
    return this.anonymous.get('Notification/GetPrivacyContent', { isZh }, PrivacyContentDto);
  }

  getUserAgreementContent(isZh?: boolean) {
    return this.anonymous.get('Notification/GetUserAgreementContent', { isZh }, PrivacyContentDto);
  }

  /**
   * The parameter hides the imported `id` inside the method. The answer is plain text, not a
   * record.
   */
  getNotificationGraphicContent(id?: Id) {
    return this.get('Notification/GetNotificationGraphicContent', { Id: id }, text);
  }
}

/** The kinds that `getNotificationTypes` names. */
export enum Type2 {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
  _5 = 5,
  _6 = 6,
  _7 = 7,
}

/**
 * Each value is a single bit, so several fit into one number without clashing: 1 + 4 = 5 can only
 * be `_1` with `_4`.
 */
export enum NotificationType {
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
  _16 = 16,
  _32 = 32,
  _64 = 64,
  _128 = 128,
}

/** 0 unread, 1 read. */
export enum State3 {
  _0 = 0,
  _1 = 1,
}

/** The kinds that `getNotificationTypes` names. */
export enum Type3 {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
  _5 = 5,
  _6 = 6,
  _7 = 7,
}

export enum NotificationType2 {
  _1 = 1,
  _2 = 2,
  _4 = 4,
  _8 = 8,
  _16 = 16,
  _32 = 32,
  _64 = 64,
  _128 = 128,
}

/** 0 unread, 1 read. */
export enum State4 {
  _0 = 0,
  _1 = 1,
}

/** 0 unread, 1 read. */
export enum UserNotificationState {
  _0 = 0,
  _1 = 1,
}

/** 0 info, 1 success, 2 warning, 3 error, 4 fatal. */
export enum TenantNotificationSeverity {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
}

export enum NotificationTypeDtoType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
  _3 = 3,
  _4 = 4,
  _5 = 5,
  _6 = 6,
  _7 = 7,
}
