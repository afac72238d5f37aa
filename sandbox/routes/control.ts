import {numberOf} from '../api';
import {plainPath, type Fault} from '../faults';
import type {Service} from '../server';
import {age} from '../world/ageing';
import {authenticatorCode} from '../world/digests';

/** A request as it arrived, for tests that look at what the app sends. */
export interface RequestRecord {
  path: string;
  body: unknown;
  authorized: boolean;
  time: number;
}

/** Strings that only tests and developers pull; the app never calls these. */
export function addControl(service: Service): void {
  const {server, faults, requests} = service;

  server.post('/sandbox/faults', async (request, reply) => {
    const wanted = [request.body].flat() as Fault[];
    if (!wanted.every((fault) => typeof fault?.path === 'string'))
      return reply.status(400).send({message: 'a fault needs a path'});
    wanted.forEach((fault) => faults.add(fault));
    return {code: 0};
  });

  server.delete('/sandbox/faults', async () => {
    faults.clear();
    return {code: 0};
  });

  server.post<{Body: {keepSessions?: boolean}}>('/sandbox/reset', async ({body}) => {
    service.reset(body?.keepSessions === true);
    return {code: 0};
  });

  /** Leaves nothing that would pop up by itself: no warning among the notices, no unread mail. */
  server.post('/sandbox/quiet', async () => {
    const {notices, accounts} = service.world;
    for (const notice of notices) notice.warn = 0;
    for (const mail of accounts.all.flatMap(({mails}) => mails)) mail.read = true;
    return {code: 0};
  });

  server.get<{Querystring: {path?: string}}>('/sandbox/requests', async ({query}) =>
    requests.filter(({path}) => !query.path || path === plainPath(query.path)),
  );

  server.get<{Querystring: {mail?: string}}>('/sandbox/codes', async ({query}) => {
    const {accounts, codes, clock} = service.world;
    const mail = (query.mail ?? '').trim().toLowerCase();
    const sent = codes.list(mail);
    const account = accounts.byMail(mail);
    return {
      mail,
      codes: sent,
      code: sent.at(-1) ?? null,
      authenticator: account ? authenticatorCode(account.authenticator, clock.seconds) : null,
    };
  });

  /** Lets days of trading pass at once. */
  server.post<{Body: {seconds?: number}}>('/sandbox/clock', async ({body}) => {
    age(service.world, Math.max(0, Math.round(numberOf(body?.seconds))));
    return {code: 0, time: service.world.clock.seconds};
  });

  /** Money comes to somebody's exchange account, or goes with a minus. */
  server.post<{Body: {mail?: string; spot?: number; futures?: number}}>('/sandbox/deposit', async ({body}) => {
    const account = service.world.accounts.byMail(body?.mail);
    if (!account) return {code: 20006};
    account.deposit.spot += numberOf(body.spot);
    account.deposit.futures += numberOf(body.futures);
    return {code: 0};
  });

  /** Ends the sessions of an account: its next request is answered 401. */
  server.post<{Body: {mail?: string}}>('/sandbox/expire', async ({body}) => {
    const account = service.world.accounts.byMail(body?.mail);
    if (account) service.world.accounts.expireSessions(account);
    return {code: account ? 0 : 20006};
  });

  server.get('/sandbox/paths', async () => service.routes.paths);
}
