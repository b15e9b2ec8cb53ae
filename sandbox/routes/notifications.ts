/*
 * Answers the notification list, its unread count and the marking as read. Notifications are
 * shared by all users, and what differs per user is whether their id is in a notification's
 * `readBy`. The two marking routes add to it, and `stateFor` turns it into the state that the list
 * is filtered by and `write` sends.
 */
import type { UserNotification } from '../../src/app/core/service-proxies/platform/notification.service-proxy';
import { NotificationType, type Notification } from '../data/notifications';
import type { User } from '../data/users';
import { tenant } from '../data/world';
import { page } from './kit/paging';
import type { Routes, Sent } from './kit/route';

const types = [
  { type: NotificationType.Alarm, displayName: 'Alarm 报警' },
  { type: NotificationType.Event, displayName: 'Event 事件' },
  { type: NotificationType.Repair, displayName: 'Repair 报修' },
  { type: NotificationType.WorkOrder, displayName: 'Work order 工单' },
  { type: NotificationType.Maintenance, displayName: 'Maintenance 保养' },
  { type: NotificationType.Message, displayName: 'Message 消息' },
  { type: NotificationType.Fence, displayName: 'Electronic fence 电子围栏' },
  { type: NotificationType.System, displayName: 'System 系统' },
];

export const routes: Routes = {
  'Device/GetUserNotificationsUnreadCount': ({ world, user }) => world.notifications.unread(user).length,
  'Notification/GetNotificationTypes': () => ({ items: types }),
  'Notification/GetMyNotifications': ({ world, user, query }) => {
    const type = query.number('Type');
    // State 0 asks for the unread ones, so the filter compares with undefined; a test for
    // truthiness would take 0 for "not set" and return everything.
    const state = query.number('State');
    const wanted = world.notifications.all.filter(
      notification => (type === undefined || notification.type === type) && (state === undefined || stateFor(user, notification) === state),
    );
    return { items: page(wanted, query, notification => write(user, notification)).items };
  },
  'Notification/SetNotificationAsRead': ({ world, user, body }) => {
    const { id } = body();
    // An id that isn't found changes nothing and raises no error.
    world.notifications.all.find(notification => notification.id === id)?.readBy.add(user.id);
  },
  'Notification/SetAllNotificationsAsRead': ({ world, user }) => {
    for (const { readBy } of world.notifications.all) readBy.add(user.id);
  },
  'Notification/GetNotificationGraphicContent': () => graphicContent,
};

/**
 * Gives 1 once this user has read it and 0 before. The same notification can be 1 for one user and
 * 0 for another.
 */
function stateFor(user: User, { readBy }: Notification) {
  return readBy.has(user.id) ? 1 : 0;
}

/**
 * The client expects a user's entry wrapped around the notification itself. Both levels carry the
 * same `id`, so whichever one the client sends back to 'Notification/SetNotificationAsRead' finds
 * its notification.
 */
function write(user: User, notification: Notification): Sent<UserNotification> {
  const { id, name, properties, creationTime } = notification;
  return {
    tenantId: tenant.id,
    userId: user.id,
    state: stateFor(user, notification),
    notification: {
      tenantId: tenant.id,
      notificationName: name,
      data: { type: 'Message', properties },
      severity: 0,
      creationTime: new Date(creationTime).toISOString(),
      id,
    },
    id,
  };
}

/** Written by an author with bad intentions: the script and the handler must not run, all else must show. */
const graphicContent = `<h3>Power cut on Saturday 周六停电</h3>
<p>From <b>08:00</b> to <b>14:00</b> the grid operator works on the feeder. <span style="color:#d33">Shut all boilers down before.</span></p>
<img src="/no/such/picture.png" onerror="document.title='picture handler ran'" alt="">
<script>document.title = 'script ran'</script>
<table border="1"><tr><th>Hall</th><th>Off from</th></tr><tr><td>North</td><td>07:30</td></tr><tr><td>二号车间</td><td>07:45</td></tr></table>`;
