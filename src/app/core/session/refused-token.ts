import { inject } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { AppHelper } from '../../share/helpers/app-helper';

const key = 'refusedToken';

/**
 * What happens on a 401: the app starts afresh, which asks the user to sign in if the session is over. A server may accept the
 * token there and refuse it elsewhere; the second time the token goes first, or the app would start over for ever.
 */
export function refusedToken(): () => void {
  const credentials = inject(Credentials);
  let isReloading = false;
  return () => {
    // Several calls may be refused before the page is gone.
    if (isReloading) return;
    isReloading = true;
    const token = credentials.accessToken;
    if (token && token === sessionStorage.getItem(key)) credentials.forget();
    else sessionStorage.setItem(key, token ?? '');
    AppHelper.reload();
  };
}
