import { inject } from '@angular/core';
import { Credentials } from '../../../abp/auth/credentials';
import { AppHelper } from '../../share/helpers/app-helper';

const key = 'refusedToken';

/** How long a refusal is remembered, in milliseconds: two that lie further apart have nothing to do with each other. */
const memory = 60_000;

/** Enough to know a token again, not to use it. */
function markOf(token: string): string {
  return String([...token].reduce((mark, character) => (mark * 31 + character.charCodeAt(0)) | 0, 0));
}

/**
 * What happens on a 401: the app starts afresh, which asks the user to sign in if the session is over. A server may accept the
 * token there and refuse it elsewhere; the second time the token goes first, or the app would start over for ever.
 */
export function refusedToken(): (token: string | undefined) => void {
  const credentials = inject(Credentials);
  let isReloading = false;
  return token => {
    // Several calls may be refused before the page is gone. A late refusal of an older token says nothing about the one in force.
    if (isReloading || !token || token !== credentials.accessToken) return;
    isReloading = true;
    const mark = markOf(token);
    // Kept by the window, so it outlives the reload.
    const [refused, time] = sessionStorage.getItem(key)?.split(' ') ?? [];
    if (refused === mark && Date.now() - Number(time) < memory) credentials.expire(token);
    else sessionStorage.setItem(key, `${mark} ${Date.now()}`);
    AppHelper.reload();
  };
}
