/*
 * Runs the service on a free local port and lets tests talk to it over real HTTP. The object
 * handed back is the created service itself with the helpers added to it, so a test can check
 * answers and also reach into the service's own state. Requests go out through ask: post adds the
 * api/ prefix for it, and signIn posts a login and takes the session from the answer. Time stands
 * still between requests, because the clock reads a variable that only wait changes.
 */
import http, {type IncomingHttpHeaders} from 'node:http';
import type {AddressInfo} from 'node:net';

import {createService, type Service} from './server';

export const DEMO = {mail: 'demo@korvane.test', password: 'Demo1234!'};

interface Reply {
  status: number;
  text: string;
  headers: IncomingHttpHeaders;
  /** The parsed answer, whatever its shape. */
  body: any;
}

export interface TestService extends Service {
  /** Asks any path of the server. */
  ask(method: string, path: string, body?: object, token?: string): Promise<Reply>;
  /** Posts to the service as the app does. */
  post(path: string, body?: object, token?: string): Promise<Reply>;
  signIn(mail?: string): Promise<string>;
  /** Moves the clock ahead. */
  wait(seconds: number): void;
}

/**
 * Text that isn't JSON gives undefined instead of an error, so the status and the raw text of such
 * a reply can still be checked.
 */
function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** A service with a still clock on a free port. */
export async function startTestService(): Promise<TestService> {
  // In milliseconds, which is why wait multiplies its seconds by 1000.
  let now = Date.UTC(2026, 0, 5, 12);
  const service = await createService({now: () => now});
  await service.server.listen({port: 0, host: '127.0.0.1'});
  // With port 0 the system picks the port, so it is known only once listen has finished.
  const {port} = service.server.server.address() as AddressInfo;

  const ask: TestService['ask'] = (method, path, body, token) =>
    new Promise((resolve, reject) => {
      const headers = {
        ...(path.startsWith('api/') ? {origin: 'http://localhost:8081'} : {}),
        'content-type': 'application/json',
        ...(token ? {authorization: `Bearer ${token}`} : {}),
      };
      const request = http.request({host: '127.0.0.1', port, method, path: `/${path}`, headers}, (reply) => {
        let text = '';
        reply.setEncoding('utf8').on('data', (part: string) => (text += part));
        reply.on('end', () =>
          resolve({status: reply.statusCode ?? 0, text, headers: reply.headers, body: parsed(text)}),
        );
      });
      // Only a failed connection rejects. A reply with an error status resolves like any other, so
      // tests must look at the status or the code.
      request.on('error', reject).end(body && JSON.stringify(body));
    });
  const post: TestService['post'] = (path, body = {}, token) => ask('POST', `api/${path}`, body, token);
  return Object.assign(service, {
    ask,
    post,
    signIn: async (mail = DEMO.mail) =>
      (await post('v2/auth/login', {mail, password: DEMO.password})).body.session as string,
    wait: (seconds: number) => void (now += seconds * 1000),
  });
}
