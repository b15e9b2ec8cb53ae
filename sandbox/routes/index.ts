/*
 * Merges the route tables of the modules beside it into four: an open and a regular one for the
 * platform, and the same pair for the ticket service. A module's routes only take effect once they
 * are spread in here. If two modules use the same key, the later spread replaces the earlier one
 * without an error.
 */
import type { OpenRoutes, OpenTicketRoutes, Routes, TicketRoutes } from './kit/route';
import * as account from './account';
import * as attendances from './attendances';
import * as devicePage from './device-page';
import * as devices from './devices';
import * as map from './map';
import * as notifications from './notifications';
import * as records from './records';
import * as repairs from './repairs';
import * as screens from './screens';
import * as serviceRequests from './service-requests';
import * as session from './session';
import * as ticketForms from './ticket-forms';
import * as tickets from './tickets';
import * as workOrders from './work-orders';

/** The platform's operations by service and name; what isn't an operation goes by its whole path. */
export const openRoutes: OpenRoutes = {
  ...account.openRoutes,
  ...repairs.openRoutes,
  ...screens.openRoutes,
  ...serviceRequests.openRoutes,
  ...session.openRoutes,
};
/**
 * Handlers in this table can rely on a `user` in the call, as signing out does.
 */
export const routes: Routes = {
  ...account.routes,
  ...attendances.routes,
  ...devicePage.routes,
  ...devices.routes,
  ...map.routes,
  ...notifications.routes,
  ...records.routes,
  ...repairs.routes,
  ...screens.routes,
  ...serviceRequests.routes,
  ...session.routes,
  ...workOrders.routes,
};

/** The ticket service's. */
export const openTicketRoutes: OpenTicketRoutes = { ...ticketForms.openTicketRoutes };
export const ticketRoutes: TicketRoutes = { ...tickets.ticketRoutes, ...ticketForms.ticketRoutes };
