import {isIP} from 'node:net';

import type {FastifyInstance, FastifyRequest} from 'fastify';

/** Pages that the app opens, on a phone too. All else under "/sandbox/" steers the service or tells what it was sent. */
const PAGES = /^\/sandbox\/(signin|consent)\b/;

const isLoopback = (address: string) => address === '::1' || /^(::ffff:)?127\./.test(address);

/** Any web site can point a name of its own at this computer, and would then count as the service's own origin. */
const isOwnName = (name: string) => name === 'localhost' || isIP(name.replace(/^\[(.*)\]$/, '$1')) !== 0;

function isStranger({headers: {origin, host}, hostname, ip}: FastifyRequest, route: string): boolean {
  if (!isOwnName(hostname) || (origin !== undefined && origin !== `http://${host}`)) return true;
  return !PAGES.test(route) && !isLoopback(ip);
}

/** Keeps "/sandbox/" from other web pages and other computers: the recorded requests hold passwords and exchange keys. */
export function refuseStrangers(server: FastifyInstance): void {
  server.addHook('onRequest', async (request, reply) => {
    // The route that was found, as an address can be spelled in many ways.
    const route = request.routeOptions.url ?? '';
    if (!route.startsWith('/sandbox/') || !isStranger(request, route)) return undefined;
    return reply.status(403).send({code: 403, message: 'only for this computer, by its address or as localhost'});
  });
}
