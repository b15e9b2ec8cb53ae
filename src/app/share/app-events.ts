/** What areas tell each other over the event bus. None of them carries data. */
export const AppEvents = {
  /** The user's notifications have changed, or may have. */
  notificationsReceived: 'abp.notifications.received',
  /** Tickets wait for the user that didn't before, or no longer do. */
  toDoChanged: 'abp.todoPage.updateCount',
} as const;
