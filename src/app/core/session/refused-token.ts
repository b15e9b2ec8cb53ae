import { inject } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { AppHelper } from '../../share/helpers/app-helper';

const key = 'refusedToken';

/** Enough to know a token again, not to use it. */
function markOf(token: string): string {
  return String([...token].reduce((mark, character) => (mark * 31 + character.charCodeAt(0)) | 0, 0));
}

/**
 * What happens on a 401: the app starts afresh, which asks the user to sign in if the session is over. A server may accept the
 * token there and refuse it elsewhere; the second time the token goes first, or the app would start over for ever.
 */
export function refusedToken(): () => void {
  const credentials = inject(Credentials);
  let isReloading = false;
  return () => {
    const token = credentials.accessToken;
    // Several calls may be refused before the page is gone. Nobody gets further by starting afresh who has no token, or none any more.
    if (isReloading || !token) return;
    isReloading = true;
    const mark = markOf(token);
    // Kept for as long as the window is open, so it outlives the reload and no more.
    if (sessionStorage.getItem(key) === mark) credentials.forget();
    else sessionStorage.setItem(key, mark);
    AppHelper.reload();
  };
}
