import type { Observable } from 'rxjs';
import type { Json } from '../../src/app/core/service-proxies/kit/record';
import type { SignIns, User } from '../data/users';
import type { World } from '../data/world';
import type { Answer } from './answer';
import type { Query } from './query';
import type { Services } from './services';

/** One request, as a route sees it. */
export interface Call<Input = unknown> {
  world: World;
  signIns: SignIns;
  query: Query;
  /** The host and port that were asked, which name the tenant. */
  host: string;
  /** The values of the path's `{places}`. */
  path: Record<string, string>;
  /** The JSON that came along. */
  body<T = Input>(): T;
  /** The fields and files of a multipart request. */
  form(): Promise<FormData>;
}

/** A record as a server sends it: any of its fields may be missing. */
export type Sent<T> = Loose<Json<T>>;
type Loose<T> = T extends (infer Item)[] ? Loose<Item>[] : T extends object ? { [K in keyof T]?: Loose<T[K]> | null } : T;

type Operation = { [S in keyof Services]: { [M in keyof Services[S] & string]: [S, M] }[keyof Services[S] & string] }[keyof Services];
type Client<O extends Operation> = O extends [infer S extends keyof Services, infer M] ? Services[S][M & keyof Services[S]] : never;
type Input<C> = C extends (input: infer I, ...rest: never) => unknown ? Json<NonNullable<I>> : never;
type Result<C> = C extends (...args: never) => Observable<infer R> ? ([R] extends [null] ? void : Sent<R>) : never;

type Route<User, Input, Result> = (call: Call<Input> & User) => Result | undefined | Answer | Promise<Result | Answer>;

/** Operations by service and name, and whole paths for what isn't one. */
type PlatformRoutes<User> = {
  [O in Operation as `${O[0]}/${Capitalize<O[1]>}`]?: Route<User, Input<Client<O>>, Result<Client<O>>>;
} & Record<`/${string}`, Route<User, unknown, unknown>>;

/** Answers for anybody. A token that isn't valid any more counts as none. */
export type OpenRoutes = PlatformRoutes<{ user?: User }>;

/** Answers for signed-in users; everybody else gets a 401. */
export type Routes = PlatformRoutes<{ user: User }>;

/** The ticket service's operations by method and path, such as "GET api/app/ticket/{id}". */
export type TicketRoutes = Record<string, Route<{ user: User }, unknown, unknown>>;
