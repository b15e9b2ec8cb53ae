import { Provider } from '@angular/core';
import { ON_UNAUTHORIZED } from '../abp/http/abp-ionic-http';
import { API_BASE_URL, CUSTOM_API_BASE_URL, FSM_API_BASE_URL, Work_API_BASE_URL } from '../app/core/service-proxies/kit/families';
import { rootInjector } from './root-injector';

/** The app's clients of a platform and its ticket service. Whatever is provided beside them comes first. */
export function platformClients({ platformUrl, ticketUrl }: { platformUrl: string; ticketUrl: string }, ...providers: Provider[]) {
  return rootInjector(
    { provide: ON_UNAUTHORIZED, useValue: () => undefined },
    { provide: API_BASE_URL, useValue: platformUrl },
    { provide: CUSTOM_API_BASE_URL, useValue: platformUrl },
    { provide: FSM_API_BASE_URL, useValue: platformUrl },
    { provide: Work_API_BASE_URL, useValue: ticketUrl },
    ...providers,
  );
}
