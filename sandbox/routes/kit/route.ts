import type { Observable } from 'rxjs';
import type { Json } from '../../../src/app/core/service-proxies/kit/record';
import type { Answer } from '../../answer';
import type { SignIns, User } from '../../data/users';
import type { World } from '../../data/world';
import type { Query } from './query';
import type { Services, TicketServices } from './services';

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

/** Every operation of these clients, with its name. */
type Operation<Clients> = {
  [C in keyof Clients]: { [M in keyof Clients[C]]: { client: C; name: M; call: Clients[C][M] } }[keyof Clients[C]];
}[keyof Clients];

/** What answers an operation: it is sent what its last parameter holds, and gives what its caller gets. */
type RouteOf<User, Call> = Call extends (...given: infer Given) => Observable<infer Result>
  ? Route<User, Required<Given> extends [...unknown[], infer Body] ? Json<Body> : never, [Result] extends [null] ? void : Sent<Result>>
  : never;
type Route<User, Input, Result> = (call: Call<Input> & User) => Result | undefined | Answer | Promise<Result | Answer>;

/** Operations by service and name, and whole paths for what isn't one. */
type PlatformRoutes<User> = {
  [O in Operation<Services> as `${O['client']}/${Capitalize<O['name']>}`]?: RouteOf<User, O['call']>;
} & Record<`/${string}`, Route<User, unknown, unknown>>;

/** Operations by client, name and address, such as "App/ticketGet: GET ticket/{id}", and method and whole path for what isn't one. */
type TicketServiceRoutes<User> = {
  [O in Operation<TicketServices> as `${O['client']}/${O['name']}: ${Method} ${string}`]?: RouteOf<User, O['call']>;
} & Record<`${Method} /${string}`, Route<User, unknown, unknown>>;
type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** Answers for anybody. A token that isn't valid any more counts as none. */
export type OpenRoutes = PlatformRoutes<{ user?: User }>;
export type OpenTicketRoutes = TicketServiceRoutes<{ user?: User }>;

/** Answers for signed-in users; everybody else gets a 401. */
export type Routes = PlatformRoutes<{ user: User }>;
export type TicketRoutes = TicketServiceRoutes<{ user: User }>;
