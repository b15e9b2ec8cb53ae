/*
 * Runs an HTTP server for a service and takes each request through the same steps. A request is
 * read whole and offered to the sandbox's controls; if none takes it, it is journaled and matched
 * with a fault. The answer then comes from the fault or from the service, and may be delayed or
 * cut before it is sent. The service decides only what to answer and how results and refusals are
 * wrapped.
 */
import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, normalize } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { Answer, Refusal } from '../answer';
import type { Fault } from './faults';
import type { RequestEntry } from './journal';
import type { Sandbox } from './sandbox';

/** One request with what was read of it. */
export interface Request {
  method: string;
  url: URL;
  headers: IncomingMessage['headers'];
  /**
   * The whole body, read before anything looks at the request; empty if none came.
   */
  content: Buffer;
}

/** A server of the sandbox: how it finds its answers and how it wraps them. */
export interface Service {
  /**
   * May throw a Refusal, which the server hands to `refuse`. Any other error is reported as a
   * failure of the sandbox.
   */
  answer(request: Request): Promise<Answer>;
  /** A result as the service sends it. */
  wrap(result: unknown): Answer;
  refuse(refusal: Refusal): Answer;
}

/**
 * Spelled out because browsers don't take `*` as a wildcard here when a request carries
 * credentials.
 */
const allowedHeaders = [
  'Authorization',
  'X-Requested-With',
  'FixedCulture',
  'Accept-Language',
  'Abp.TenantId',
  'Pragma',
  'Cache-Control',
  'Expires',
  'Content-Type',
  'X-SignalR-User-Agent',
].join(', ');

/** Listens for a service and adds what every answer needs: cross-origin headers, the faults asked for and a line in the journal. */
export async function listen(sandbox: Sandbox, service: Service, port: number, host: string): Promise<Server> {
  const server = createServer((incoming, response) => {
    // Nobody awaits this promise, so without the catch a failure would be an unhandled rejection,
    // and the client would wait on an open connection.
    respond(sandbox, service, incoming, response).catch(error => {
      console.error(error);
      response.destroy();
    });
  });
  // The error handler is set before listening begins, so a port in use rejects instead of leaving
  // the caller waiting.
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host, resolve));
  return server;
}

/**
 * Tells the real port when 0 was asked for. It works only once the server listens, which `listen`
 * waits for.
 */
export function portOf(server: Server) {
  return (server.address() as AddressInfo).port;
}

async function respond(sandbox: Sandbox, service: Service, incoming: IncomingMessage, response: ServerResponse) {
  // Browsers refuse `*` for requests with credentials, so the origin is sent back by name. `Vary`
  // then keeps caches from giving one origin's answer to another.
  response.setHeader('Access-Control-Allow-Origin', incoming.headers.origin ?? '*');
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Vary', 'Origin');
  // A preflight ends here, so it takes no fault and leaves no line in the journal.
  if (incoming.method === 'OPTIONS') {
    response.setHeader('Access-Control-Allow-Headers', allowedHeaders);
    response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
    response.setHeader('Access-Control-Max-Age', '600');
    response.writeHead(204).end();
    return;
  }

  const request = await read(incoming);
  // Controls come before journal and faults, so that a test's own calls neither show up in the log
  // nor use up a fault.
  const control = sandbox.control(request);
  if (control) return send(response, control);

  // Added before the answer is known, so a request that still waits is listed too. `note` and
  // `status` are filled in later on the same object.
  const entry = sandbox.journal.add(describe(request));
  const fault = sandbox.faults.take(request.url.pathname);
  // The service does its work before any delay or cut. An order whose answer is cut has therefore
  // been carried out, unless the fault brought an answer of its own.
  const answer = await answerOrFail(service, request, fault, entry);
  if (fault?.delay) await sleep(fault.delay);
  await fault?.until;
  if (fault?.cut) {
    // Before an answer has begun, browsers send the request once more by themselves, and an order would be carried out twice.
    response.write(' ', () => response.destroy());
    return;
  }
  entry.status = answer.status;
  send(response, answer);
}

/**
 * The first that is set wins: body, result, then status. A fault with only a delay or a cut has
 * none of these, so the service answers as usual.
 */
async function answerOrFail(service: Service, request: Request, fault: Fault | undefined, entry: RequestEntry): Promise<Answer> {
  if (fault?.body !== undefined) {
    return typeof fault.body === 'string' ? new Answer(fault.body, undefined, fault.status) : Answer.json(fault.body, fault.status);
  }
  // Compared with undefined, so that a fault can also ask for null as the result.
  if (fault?.result !== undefined) return service.wrap(fault.result);
  if (fault?.status) return service.refuse(new Refusal(fault.message ?? 'This answer was asked to fail.', { status: fault.status }));
  try {
    return await service.answer(request);
  } catch (error) {
    if (error instanceof Refusal) {
      entry.note = error.message;
      return service.refuse(error);
    }
    console.error(error);
    entry.note = String(error);
    return service.refuse(new Refusal('The sandbox itself failed; its console says more.'));
  }
}

async function read(incoming: IncomingMessage): Promise<Request> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk);
  return {
    method: incoming.method ?? 'GET',
    url: new URL(incoming.url ?? '/', `http://${incoming.headers.host ?? 'localhost'}`),
    headers: incoming.headers,
    content: Buffer.concat(chunks),
  };
}

function describe({ method, url, headers, content }: Request): RequestEntry {
  const query = Object.fromEntries(
    [...new Set(url.searchParams.keys())].map(key => {
      // `DeviceState=1&DeviceState=4` is noted as a list of both values, a key given once as a
      // plain string.
      const values = url.searchParams.getAll(key);
      return [key, values.length > 1 ? values : values[0]];
    }),
  );
  return { kind: 'request', method, path: url.pathname, query, headers, body: bodyText(headers, content) };
}

function bodyText(headers: IncomingMessage['headers'], content: Buffer): unknown {
  if (!content.length) return undefined;
  // Uploads and other content are noted by size alone, such as "512 bytes". JSON that can't be
  // parsed is kept as text.
  if (!headers['content-type']?.includes('json')) return `${content.length} bytes`;
  try {
    return JSON.parse(content.toString());
  } catch {
    return content.toString();
  }
}

function send(response: ServerResponse, answer: Answer) {
  response.writeHead(answer.status, { 'Content-Type': answer.type, 'Cache-Control': 'no-store' });
  response.end(answer.body);
}

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
};

/** A file of `sandbox/assets/`, or nothing. */
export async function asset(path: string): Promise<Answer | undefined> {
  // Decoded and normalized before the prefix is checked: `/assets/../settings.json` becomes
  // `/settings.json` and is turned down below.
  const file = normalize(decodeURIComponent(path));
  const type = types[extname(file)];
  if (!type || !file.startsWith('/assets/')) return undefined;
  try {
    return new Answer(await readFile(join(import.meta.dirname, '..', file)), type);
  } catch {
    // A file that can't be read counts as none, so the platform goes on to its 404.
    return undefined;
  }
}
