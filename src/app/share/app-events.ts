/** What areas tell each other over the event bus. */
export const AppEvents = {
  /** The user's notifications have changed, or may have. */
  notificationsReceived: 'abp.notifications.received',
  /** Tickets wait for the user that didn't before, or no longer do. With the id of one that he has just done himself, or passed on. */
  toDoChanged: 'abp.todoPage.updateCount',
  /** Somebody who isn't signed in has set a new password. */
  passwordReset: 'passwordReset',
} as const;
