/*
 * Turns a notification into its title, content and time. `lookOf` and `messageOf` decide by its
 * name which property or translation key applies; the text then comes from the properties or
 * through `l`.
 */
import { Injectable } from '@angular/core';
import { DateTime } from 'luxon';
import { AppComponentBase } from '../share/app-component-base';
import { dateTimeText } from '../share/dates';
import { alarmLevelKey, alarmStateKey } from './electronic-fence';
import { lookOf, messageOf, Notified } from './notification-kinds';

/** What a notification says, in the language in force. */
@Injectable({ providedIn: 'root' })
export class NotificationTexts extends AppComponentBase {
  getTitle(notification: Notified): string {
    const { title } = lookOf(notification);
    // `Repair.RepairAccepted` gets the translation of `Repair.Repair`, while
    // `Device.AlarmTriggered` shows its property `0` untranslated.
    return 'key' in title ? this.l(title.key) : property(notification, title.property);
  }

  getContent(notification: Notified): string {
    return property(notification, messageOf(notification).content);
  }

  getFormattedTime(notification: Notified): string {
    const { time } = messageOf(notification);
    // A message that names a time property, as the machine ones do with `2`, is dated by that ISO
    // text; others go by their creation.
    return dateTimeText(time ? DateTime.fromISO(property(notification, time)) : notification.creationTime);
  }

  /** What the page of a notification says: all of it, where the list shows the beginning or only a name. */
  getDetailPageContent(notification: Notified): string {
    if (notification.notificationName !== 'Device.ElectronicFenceAlarmTriggered') return this.getContent(notification);
    const { deviceName, state, alarmLevel, name } = notification.data?.properties ?? {};
    return this.l('Notification.ElectronicFenceAlarmContent', {
      deviceName,
      state: this.l(alarmStateKey(state)),
      alarmLevel: this.l(alarmLevelKey(alarmLevel)),
      name,
    });
  }
}

/**
 * A missing or null property gives the empty text rather than the word "undefined"; a 0 is kept as
 * "0".
 */
function property({ data }: Notified, name: string): string {
  return String(data?.properties?.[name] ?? '');
}
