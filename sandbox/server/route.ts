import type { SignIns, User } from '../data/users';
import type { World } from '../data/world';
import type { Query } from './query';

/** One request, as a route sees it. */
export interface Call {
  world: World;
  signIns: SignIns;
  query: Query;
  /** The host and port that were asked, which name the tenant. */
  host: string;
  /** The values of the path's `{places}`. */
  path: Record<string, string>;
  /** The JSON that came along. */
  body<T>(): T;
  /** The fields and files of a multipart request. */
  form(): Promise<FormData>;
}

/** Answers for anybody. A token that isn't valid any more counts as none. */
export type OpenRoutes = Record<string, (call: Call & { user?: User }) => unknown>;

/** Answers for signed-in users; everybody else gets a 401. */
export type Routes = Record<string, (call: Call & { user: User }) => unknown>;
