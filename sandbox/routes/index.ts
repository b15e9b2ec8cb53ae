import type { OpenRoutes, Routes } from '../server/route';
import * as account from './account';
import * as devices from './devices';
import * as map from './map';
import * as notifications from './notifications';
import * as session from './session';

export { ticketRoutes } from './tickets';

/** The platform's operations by service and name; what isn't an operation goes by its whole path. */
export const openRoutes: OpenRoutes = { ...account.openRoutes, ...session.openRoutes };
export const routes: Routes = {
  ...account.routes,
  ...devices.routes,
  ...map.routes,
  ...notifications.routes,
  ...session.routes,
};
