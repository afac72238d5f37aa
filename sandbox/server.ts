/*
 * Builds the Fastify server that stands in for the app's backend, and answers from a world that
 * can be thrown away and built anew. A request passes the check for strangers, the lenient body
 * parser and the fault hook before a route sees it. Posts under "/api/" that no more exact route
 * takes are looked up in the table of routes. All parts share one service object and must read its
 * world at each request, because a reset replaces it. What no route takes ends at the web build or
 * a 404.
 */
import {existsSync} from 'node:fs';
import path from 'node:path';

import cors from '@fastify/cors';
import multipart from '@fastify/multipart';
import fastify, {type FastifyInstance, type FastifyReply, type FastifyRequest} from 'fastify';

import {type Answer, type Body, originOf, Routes} from './api';
import {Faults, plainPath} from './faults';
import {addControl, type RequestRecord} from './routes/control';
import {addContacts} from './routes/contacts';
import {addDocuments} from './routes/documents';
import {addExplorer} from './routes/explorer';
import {addFeatures} from './routes/features';
import {addPages} from './routes/pages';
import {addProviderPages} from './routes/providerPages';
import {addResources} from './routes/resources';
import {addSharePictures} from './routes/sharePictures';
import {addUpdates} from './routes/updates';
import {addUploads} from './routes/uploads';
import {addVideos} from './routes/videos';
import {refuseStrangers} from './strangers';
import {World, type WorldOptions} from './world/world';

export interface ServiceOptions extends WorldOptions {
  /** Folder of the web build, served at "/". */
  web?: string;
}

/**
 * Shared by the hooks and the routes. A reset replaces the world but empties the faults and the
 * requests in place, so only the world must not be held on to.
 */
export interface Service {
  server: FastifyInstance;
  world: World;
  faults: Faults;
  requests: RequestRecord[];
  routes: Routes;
  /** Brings the first world back. Nobody is signed in to it, unless sessions are kept. */
  reset(keepSessions?: boolean): void;
}

const REMEMBERED_REQUESTS = 2000;

export async function createService(options: ServiceOptions = {}): Promise<Service> {
  // Closing must not wait for connections that a silent fault keeps open, hence they are cut.
  // Bodies may have up to 8 MiB.
  const server = fastify({forceCloseConnections: true, bodyLimit: 8 * 1024 * 1024});
  const routes = new Routes();
  addFeatures(routes);
  const service: Service = {
    server,
    routes,
    world: new World(options),
    faults: new Faults(),
    requests: [],
    reset(keepSessions = false) {
      // Taken before the world is replaced, as the old accounts can't be reached through the
      // service afterwards.
      const {accounts} = service.world;
      service.world = new World(options);
      if (keepSessions) service.world.accounts.takeOver(accounts);
      service.faults.clear();
      service.requests.length = 0;
    },
  };

  refuseStrangers(server);
  // Has to come before the multipart plugin: it removes all parsers, and would take the one for
  // uploads along.
  readBodiesLeniently(server);
  await server.register(cors, {origin: true, methods: ['GET', 'POST', 'DELETE', 'OPTIONS'], strictPreflight: false});
  await server.register(multipart);
  // At this stage the body is parsed and can be recorded, while the handler has not run yet.
  server.addHook('preHandler', (request, reply) => disturb(service, request, reply));

  addControl(service);
  addUploads(service);
  addResources(service);
  addVideos(service);
  addDocuments(service);
  addExplorer(service);
  addContacts(service);
  addPages(service);
  addProviderPages(service);
  addUpdates(service);
  addSharePictures(service);
  server.post('/api/*', (request, reply) => answer(service, request, reply));
  await addWebBuild(server, options.web);
  return service;
}

/** An empty or unreadable body is the caller's matter, answered with a code and not with a status. */
function readBodiesLeniently(server: FastifyInstance): void {
  // Fastify's own JSON parser would answer broken JSON with status 400. Here it becomes {}, as
  // does an empty body.
  server.removeAllContentTypeParsers();
  server.addContentTypeParser(/^(?!multipart\/)/, {parseAs: 'string'}, (_request, text, done) => {
    try {
      done(null, text ? JSON.parse(String(text)) : {});
    } catch {
      done(null, {});
    }
  });
}

/**
 * Undefined lets the request go on to its route; a returned reply ends it here. Control paths are
 * exempt, so no fault can bar the way to its own removal.
 */
async function disturb(service: Service, request: FastifyRequest, reply: FastifyReply): Promise<unknown> {
  if (request.url.startsWith('/sandbox/')) return undefined;
  // Recorded before the fault strikes, so tests also see requests that were made to fail.
  if (request.method === 'POST') remember(service, request);
  const fault = service.faults.take(request.url);
  if (!fault) return undefined;
  if (fault.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
  if (fault.silent) {
    // Fastify now leaves the reply alone: nothing is sent, and the caller waits until one side
    // closes the connection.
    reply.hijack();
    return reply;
  }
  // A fault with only a delay goes on to the real answer. Comparing with undefined lets code 0 and
  // an empty body count as faults.
  if (fault.status === undefined && fault.code === undefined && fault.body === undefined) return undefined;
  // The body wins over the code. A status of 500 alone is sent with {"code": -1}, and code 20101
  // alone with status 200.
  const body = fault.body ?? {code: fault.code ?? -1};
  return reply
    .status(fault.status ?? 200)
    .type('application/json')
    .send(typeof body === 'string' ? body : JSON.stringify(body));
}

function remember({requests, world}: Service, request: FastifyRequest): void {
  const authorized = Boolean(request.headers.authorization);
  requests.push({path: plainPath(request.url), body: request.body ?? null, authorized, time: world.clock.milliseconds});
  // One goes in and at most one out, so the list stays at 2000 and loses its oldest entry first.
  if (requests.length > REMEMBERED_REQUESTS) requests.shift();
}

async function answer(service: Service, request: FastifyRequest, reply: FastifyReply): Promise<Answer> {
  const asked = plainPath(request.url);
  const route = service.routes.find(asked);
  if (!route) return reply.status(404).send({code: 10001, message: `no such path: ${asked}`});
  const {world} = service;
  const token = (request.headers.authorization ?? '').replace(/^Bearer\s*/i, '');
  const account = token ? world.accounts.bySession(token) : undefined;
  // Routes that don't check tokens go on without an account, so a login works with an expired
  // token still attached.
  if (token && !account && route.checksToken) return reply.status(401).send({code: 401});
  account?.settle(world.clock.seconds);
  // Handlers can count on an object: null, text and numbers become {}.
  const body = request.body && typeof request.body === 'object' ? (request.body as Body) : {};
  return route.handle(body, {world, account, token, path: asked, origin: originOf(request)});
}

/** Scripts and pictures carry a digest of their contents in their address. The page that names them doesn't. */
function sayHowLongToKeep(reply: FastifyReply): void {
  // "/assets/logo.1a2b.png" may be kept for a year (31536000 seconds), while "/index.html" is
  // asked for again at each use.
  const hasDigest = /^\/(_expo\/static|assets)\/.*\./.test(reply.request.url);
  reply.header('Cache-Control', hasDigest ? 'public, max-age=31536000, immutable' : 'no-cache');
}

/** The web build at "/": unknown addresses belong to the app's own navigation. */
async function addWebBuild(server: FastifyInstance, folder?: string): Promise<void> {
  const root = folder && path.resolve(folder);
  if (root && existsSync(root)) {
    const {default: files} = await import('@fastify/static');
    await server.register(files, {
      root,
      wildcard: true,
      index: 'index.html',
      preCompressed: true,
      setHeaders: sayHowLongToKeep,
    });
  }
  server.setNotFoundHandler((request, reply) => {
    // The prefix must be a whole segment: "/api/x" stays with the service, "/apiary" goes to the
    // app.
    const belongsToApp = request.method === 'GET' && !/^\/(api|res|docs|sandbox|updates)(\/|$)/.test(request.url);
    // "/bots/7" gets the page, but a missing "/main.js" gets a 404, as HTML in place of a script
    // would only fail later and less clearly.
    if (root && existsSync(root) && belongsToApp && !path.extname(plainPath(request.url)))
      return reply.sendFile('index.html');
    return reply.status(404).send({code: 404, message: `not found: ${request.url}`});
  });
}
