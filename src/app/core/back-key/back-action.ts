import { EnumTab } from '../../share/enum-tab';

const tabs: string[] = Object.values(EnumTab);

/** What the back key does on a page that nothing covers. */
export type BackAction = 'open sign-in' | 'leave at second press' | 'leave' | 'go back';

/** The query plays no part: it holds names, which can read like anything. */
export function backActionOf(url: string): BackAction {
  const path = url.split('?')[0];
  const parts = path.split('/');
  // The page that demands a new password stands in no address, so the browser knows no way back from it.
  if (parts[1] === 'login' || parts[1] === 'reset-password') return 'open sign-in';
  if (tabs.includes(parts[parts.length - 1])) return 'leave at second press';
  if (path === '/' || path === '/domain') return 'leave';
  return 'go back';
}
