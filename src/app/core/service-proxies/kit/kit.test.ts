/*
 * Runs the client kit against a real HTTP server on the loopback address and checks both
 * directions: what a call puts on the wire, and what value or failure comes of an answer. Small
 * records and clients declared here stand for the real ones. A case sets the shared `answer`,
 * makes its call, then looks at `received`, the last request the server saw. Because both are
 * shared, as are the `reload` mock and localStorage, the cases must run one after another.
 */
import { Injectable, Injector } from '@angular/core';
import { DateTime, Settings } from 'luxon';
import { createServer, IncomingMessage } from 'node:http';
import { AddressInfo } from 'node:net';
import { firstValueFrom, Observable } from 'rxjs';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { ON_UNAUTHORIZED } from '../../../../abp/http/abp-ionic-http';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { StorageKeys } from '../../../../abp/storage/storage-keys';
import { platformClients } from '../../../../testing/platform-clients';
import { date } from './date';
import { boolean, list, map, named, needed, number, one, RecordType, text, value } from './field';
import { FieldServiceClient, PlatformClient, TicketClient } from './families';
import { record } from './record';
import { path, required } from './request';
import { rows } from './rows';

class PartDto extends record({ id: number, name: text }) {}
/**
 * Has a field of nearly every kind, one of them under another name on the wire. The order of the
 * fields matters: the record test further down compares the written JSON as text.
 */
class DeviceDto extends record({
  id: number,
  name: text,
  isOpen: boolean,
  configId: named('ConfigId', text),
  creationTime: date,
  model: one(() => PartDto),
  parts: list(() => PartDto),
  tags: list(text),
  data: map(),
}) {}
/**
 * The arrow's return type is spelled out because the class refers to itself in its own base;
 * without it the compiler would have to infer the type from itself.
 */
class GroupDto extends record({ id: number, subGroups: list((): RecordType<GroupDto> => GroupDto) }) {}

@Injectable({ providedIn: 'root' })
class Devices extends PlatformClient {
  /**
   * A plain `get` sends the keys as they are written, so `from` stays small beside `Filter`.
   */
  find = (filter?: string | null, states?: number[], from?: DateTime, size?: number) =>
    this.get('Device/Find', { Filter: filter, States: states, from, Size: size }, DeviceDto);
  /**
   * Here `getBy` puts a capital on the names, name becoming Name, while a name given by `named` is
   * sent as it stands: isOpen travels as open.
   */
  search = this.getBy('Device/Search', { name: needed(text), states: list(number), from: date, isOpen: named('open', boolean) }, DeviceDto);
  count = () => this.get('Device/Count', {}, number);
  groups = () =>
    this.get(
      'Device/Groups',
      {},
      list(() => GroupDto),
    );
  anything = () => this.get('Device/Anything', {}, value);
  save = (device?: DeviceDto) => this.post('Device/Save', device);
  allow = (user: string) => this.post('Device/Allow', undefined, boolean, { userName: user });
  /**
   * `required` throws while the query is being built, so no observable comes into being.
   */
  history = (variable?: string) => this.get('Device/History', { variableName: required('variableName', variable) }, PartDto);
}

@Injectable({ providedIn: 'root' })
class Tickets extends TicketClient {
  step = (id: string, stepId: string | undefined, body: object) =>
    this.patch(path('ticket/{id}/step/{stepId}', { id, stepId }), body, PartDto);
  /**
   * The body comes last for a DELETE, after the query and the kind of answer, which is left out
   * here.
   */
  remove = (ids: string[]) => this.delete('ticket', {}, undefined, ids);
  callback = () => this.post('/api/alarm/callback');
}

@Injectable({ providedIn: 'root' })
class Requests extends FieldServiceClient {
  list = () => this.get('ServiceRequest/List', {}, PartDto);
}

interface Answer {
  status?: number;
  type?: string;
  body?: string;
}
let answer: Answer = {};
let received: IncomingMessage & { body?: string };
/**
 * The whole body is collected before the answer goes out, so `received.body` is complete by the
 * time the client's promise settles. Without a status or type of its own, an answer is a 200 of
 * JSON.
 */
const server = createServer(async (request, response) => {
  received = request;
  received.body = '';
  for await (const chunk of request) received.body += chunk;
  response.writeHead(answer.status ?? 200, { 'Content-Type': answer.type ?? 'application/json; charset=utf-8' }).end(answer.body);
});
const reload = vi.fn();
const clientsAt = (address: string) =>
  platformClients({ platformUrl: address, ticketUrl: address }, { provide: ON_UNAUTHORIZED, useValue: reload });
let injector: Injector;

beforeAll(async () => {
  // Port 0 lets the system pick a free one. The port is known only once the server listens, so the
  // injector has to be made after this.
  await new Promise<void>(listening => server.listen(0, '127.0.0.1', listening));
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  injector = clientsAt(address);
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
});
afterAll(() => server.close());

/**
 * A function, not a constant: the tables below are built before `beforeAll` has made the injector.
 * Their calls are wrapped in arrows for the same reason.
 */
const devices = () => injector.get(Devices);
const tickets = () => injector.get(Tickets);
const mobile = '/api/services/mobile/Device';
/**
 * Keeps its +08:00 offset, so the expected 12:30 in the query proves the change to UTC.
 */
const noon = DateTime.fromISO('2020-05-01T20:30:00+08:00', { setZone: true });

describe('requests', () => {
  test.each<[string, () => Observable<unknown>, string, string?]>([
    ['no values', () => devices().find(), `GET ${mobile}/Find`],
    [
      'empty text, list and time',
      () => devices().find('', [0, 2], noon),
      `GET ${mobile}/Find?Filter=&States=0&States=2&from=2020-05-01T12%3A30%3A00.000Z`,
    ],
    ['null and an empty list', () => devices().find(null, [], undefined, 0), `GET ${mobile}/Find?Filter=null&Size=0`],
    ['marks and Chinese', () => devices().find('a&b=c/+? (1)~'), `GET ${mobile}/Find?Filter=a%26b%3Dc%2F%2B%3F%20(1)~`],
    [
      'named values, in the order of the wire',
      () => devices().search({ isOpen: false, states: [0, 2], name: '' }),
      `GET ${mobile}/Search?Name=&States=0&States=2&open=false`,
    ],
    [
      'a body',
      () => devices().save(new DeviceDto({ name: 'P', parts: [new PartDto({ id: 1 })] })),
      `POST ${mobile}/Save`,
      '{"name":"P","parts":[{"id":1}]}',
    ],
    ['an absent body', () => devices().save(), `POST ${mobile}/Save`, ''],
    ['only a query on a POST', () => devices().allow('泵'), `POST ${mobile}/Allow?userName=%E6%B3%B5`, ''],
    ['values in the path', () => tickets().step('a/b', '2', { ok: true }), 'PATCH /api/app/ticket/a%2Fb/step/2', '{"ok":true}'],
    ['a body on a DELETE', () => tickets().remove(['x']), 'DELETE /api/app/ticket', '["x"]'],
    ['a path of its own', () => tickets().callback(), 'POST /api/alarm/callback'],
    ['the field service', () => injector.get(Requests).list(), 'GET /api/services/fsm/ServiceRequest/List'],
  ])('%s', async (_, call, line, body) => {
    // Status 204 gives null whatever the operation reads, so the cases can look at the request
    // alone.
    answer = { status: 204 };
    await firstValueFrom(call());
    expect(`${received.method} ${received.url}`).toBe(line);
    // A row without a body leaves it unchecked; an empty text demands that none was sent.
    if (body !== undefined) expect(received.body).toBe(body);
  });

  test('carry session, language and tenant as they are when the call is made', async () => {
    answer = { body: '1' };
    await firstValueFrom(devices().count());
    expect(received.headers).toMatchObject({ 'x-requested-with': 'XMLHttpRequest', accept: 'application/json' });
    // Holds only while no token is stored, so it must come before the lines that store one.
    expect(received.headers).not.toHaveProperty('authorization');
    localStorage.setItem(StorageKeys.authToken, 'T');
    localStorage.setItem(StorageKeys.culture, 'zh-Hans');
    localStorage.setItem(StorageKeys.tenantId, '1');
    await firstValueFrom(devices().save());
    expect(received.headers).toMatchObject({
      authorization: 'Bearer T',
      fixedculture: 'c=zh-Hans|uic=zh-Hans',
      'accept-language': 'zh-Hans',
      'abp.tenantid': '1',
      'content-type': 'application/json',
    });
    // `save` names no kind of answer, and the client asks for JSON only where there is one to
    // read.
    expect(received.headers.accept).not.toBe('application/json');
  });

  test('are refused at once when a value is missing that they need', () => {
    // Nothing subscribes here: the error comes from the call itself, not through the observable.
    expect(() => devices().history()).toThrow("The parameter 'variableName' must be defined and cannot be null.");
    expect(() => devices().search()).toThrow("The parameter 'name' must be defined and cannot be null.");
    expect(() => tickets().step('1', undefined, {})).toThrow("The parameter 'stepId' must be defined.");
  });
});

describe('replies', () => {
  // The platform's wrapping, from which the client takes `result`. Cases that send a bare body
  // show that answers without it are read as well.
  const enveloped = (result: unknown) => JSON.stringify({ __abp: true, success: true, result, error: null });
  const refused = (error: unknown) => JSON.stringify({ __abp: true, success: false, result: null, error });
  const unexpected = { message: 'An unexpected server error occurred.' };

  // Zero and false must survive, as only null and undefined turn into null. An object where a list
  // is due reads as undefined and so ends as null, while a null inside a list becomes an empty
  // record.
  test.each<[string, () => Observable<unknown>, Answer, unknown]>([
    ['a record in an envelope', () => devices().find(), { body: enveloped({ id: 3, more: 1 }) }, { id: 3 }],
    ['a record without', () => devices().find(), { body: '{"id":3}' }, { id: 3 }],
    ['an empty body', () => devices().find(), {}, {}],
    ['status 204', () => devices().find(), { status: 204 }, null],
    ['zero', () => devices().count(), { body: enveloped(0) }, 0],
    ['false', () => devices().allow(''), { body: enveloped(false) }, false],
    ['markup', () => devices().anything(), { body: enveloped('<b>"</b>') }, '<b>"</b>'],
    ['a list', () => devices().groups(), { body: enveloped([{ id: 1 }, null]) }, [{ id: 1 }, {}]],
    ['no list', () => devices().groups(), { body: enveloped({}) }, null],
    ['anything, where nothing is read', () => devices().save(), { body: 'done', type: 'text/plain' }, null],
    ['nothing, said to be markup', () => devices().save(), { type: 'text/html' }, null],
  ])('%s', async (_, call, given, expected) => {
    answer = given;
    const read = await firstValueFrom(call());
    // The trip through JSON turns records into plain objects and drops undefined fields, so they
    // can be compared with literals.
    expect(JSON.parse(JSON.stringify(read))).toEqual(expected);
  });

  // The expected object is matched in part, and the last number counts the calls of `reload`: one
  // for each 401, whether its body is a refusal, broken or empty.
  test.each<[string, () => Observable<unknown>, Answer, object, number]>([
    [
      "the platform's refusal",
      () => devices().find(),
      { status: 500, body: refused({ code: 1, message: 'No' }) },
      { code: 1, message: 'No' },
      0,
    ],
    ['a refusal with status 200', () => devices().save(), { body: refused({ message: 'No' }) }, { message: 'No' }, 0],
    ['a refusal without words', () => devices().find(), { status: 400, body: refused(null) }, unexpected, 0],
    [
      'a page of markup',
      () => devices().find(),
      { status: 502, type: 'text/html', body: '<p>' },
      { ...unexpected, status: 502, response: '<p>' },
      0,
    ],
    [
      "a page of markup in the ticket service's place",
      () => tickets().remove([]),
      { status: 500, type: 'text/html', body: '<p>' },
      { ...unexpected, status: 500, response: '<p>' },
      0,
    ],
    ["a network's own sign-in page", () => devices().save(), { type: 'text/html', body: '<p>' }, { mayHaveArrived: false }, 0],
    ['another good status', () => devices().save(), { status: 201 }, { ...unexpected, status: 201 }, 0],
    ['an answer that is no JSON', () => devices().find(), { body: '{"id":' }, { message: expect.stringContaining('JSON') }, 0],
    ['an expired session', () => devices().find(), { status: 401, body: refused({ message: 'Who?' }) }, { message: 'Who?' }, 1],
    ['an expired session, body broken', () => devices().find(), { status: 401, body: '{' }, { ...unexpected, status: 401 }, 1],
    ['an expired session, ticket service', () => tickets().remove([]), { status: 401 }, {}, 1],
    [
      "the ticket service's refusal",
      () => tickets().remove([]),
      { status: 403, body: '{"error":{"code":"T001","message":"Taken"}}' },
      { error: { code: 'T001', message: 'Taken' } },
      0,
    ],
  ])('failure: %s', async (_, call, given, expected, reloads) => {
    answer = given;
    // The mock is shared by all cases, and calls left from an earlier one would spoil the count.
    reload.mockClear();
    // Turns a success into a text, so that either outcome reaches the comparisons.
    const failure = await firstValueFrom(call()).then(
      () => 'no failure',
      failed => failed,
    );
    expect(failure).toMatchObject(expected);
    expect(reload).toHaveBeenCalledTimes(reloads);
  });

  test('a refused session is the one that was sent, whoever has signed in since', async () => {
    answer = { status: 401 };
    localStorage.setItem(StorageKeys.authToken, 'old');
    // `firstValueFrom` subscribes at once, so the request takes the token 'old' before the next
    // line replaces it. The handler must be told that one, or the newer session would be taken for
    // the refused one.
    const refused = firstValueFrom(devices().count());
    localStorage.setItem(StorageKeys.authToken, 'new');
    await expect(refused).rejects.toThrow();
    expect(reload).toHaveBeenLastCalledWith('old');
  });

  test('a lost connection is told from other failures', async () => {
    // An injector of its own, with an address where no server is expected to listen, leaves the
    // shared clients untouched.
    const nowhere = clientsAt('http://127.0.0.1:1');
    await expect(firstValueFrom(nowhere.get(Devices).count())).rejects.toThrow(LostConnection);
  });

  test('a question whose answer is lost is broken off; an order is not', () => {
    // The fake clock must be in place before the calls, so that their time limits are set on it.
    vi.useFakeTimers();
    const signals: AbortSignal[] = [];
    // This fetch never settles; it just keeps the signals, in the order of the calls: first the
    // GET, then the POST.
    vi.stubGlobal('fetch', (_: string, { signal }: { signal: AbortSignal }) => new Promise(() => signals.push(signal)));
    const failed = vi.fn();
    devices().count().subscribe({ error: failed });
    devices().save().subscribe({ error: failed });
    vi.advanceTimersByTime(60_000);
    vi.useRealTimers();
    vi.unstubAllGlobals();
    // Of the two calls just the GET has failed after a minute. The POST is still waiting and its
    // signal is not aborted, for the server may already be acting on it.
    expect(failed).toHaveBeenCalledExactlyOnceWith(expect.any(LostConnection));
    expect(signals.map(({ aborted }) => aborted)).toEqual([true, false]);
  });
});

test('a record keeps what it knows, in its order and with its names', () => {
  // Must be set before reading, where a time without zone gets its meaning: 08:30 at UTC+8 is
  // written as 00:30Z.
  Settings.defaultZone = 'UTC+8';
  // The data goes through `JSON.parse` because in a literal `__proto__` would set the prototype,
  // not make a key. The number given for `model` yields an empty record, and `configId` is passed
  // over because that field is read under its wire name.
  const device = DeviceDto.fromJS({
    tags: ['a', 1],
    parts: [null, { id: 1, extra: 2 }],
    model: 5,
    creationTime: '2020-05-01T08:30:00',
    ConfigId: 'c',
    configId: 'ignored',
    isOpen: null,
    id: 'text',
    data: JSON.parse('{"k":{"time":"2020-01-01"},"__proto__":{"bad":1}}'),
  });
  Settings.defaultZone = 'system';
  expect(JSON.stringify(device)).toBe(
    '{"id":"text","isOpen":null,"ConfigId":"c","creationTime":"2020-05-01T00:30:00.000Z","model":{},"parts":[{},{"id":1}],"tags":["a",1],"data":{"k":{"time":"2020-01-01"}}}',
  );
  // Values of the wrong shape leave their fields undefined, and JSON leaves those out.
  expect(JSON.stringify(DeviceDto.fromJS({ parts: {}, tags: null, creationTime: '', data: null }))).toBe('{}');
  // Nulls assigned after construction are dropped in writing too, by the kinds that convert. A
  // plain kind such as `isOpen` keeps its null, as shown above.
  expect(JSON.stringify(Object.assign(new DeviceDto({ name: 'P' }), { creationTime: null, model: null, parts: null, data: null }))).toBe(
    '{"name":"P"}',
  );
  class StockDto extends record({ values: map(() => PartDto) }) {}
  expect(JSON.stringify(StockDto.fromJS({ values: { a: null, b: { id: 2, extra: 1 } } }))).toBe('{"values":{"a":{},"b":{"id":2}}}');
  expect(JSON.stringify(StockDto.fromJS([]))).toBe('{}');
  expect(GroupDto.fromJS({ subGroups: [{ subGroups: [{ id: 3 }] }] }).subGroups?.[0].subGroups?.[0].id).toBe(3);
  // The cast hides a plain object from the compiler; having no `toJSON`, it throws in writing.
  expect(() => JSON.stringify(new DeviceDto({ parts: [{ id: 1 } as PartDto] }))).toThrow();
});

// The row [0, null] shows that missing entries are dropped by being null, not by being falsy: the
// zero stays.
test.each<[string, Parameters<typeof rows>[0], unknown[]]>([
  ['a page', { items: [1] }, [1]],
  ['a page without rows', { items: null }, []],
  ['a page with an empty one', { items: [0, null] }, [0]],
  ['a bare list', [1], [1]],
  ['no answer', null, []],
])('the rows of %s', (_, reply, expected) => expect(rows(reply)).toEqual(expected));
