import type { OpenRoutes, Routes } from '../server/route';
import * as account from './account';
import * as session from './session';

/** The platform's operations by service and name; what isn't an operation goes by its whole path. */
export const openRoutes: OpenRoutes = { ...account.openRoutes, ...session.openRoutes };
export const routes: Routes = { ...account.routes, ...session.routes };

/** The ticket service's operations by method and path. */
export const ticketRoutes: Routes = {};
