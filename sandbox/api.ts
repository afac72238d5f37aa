import type {FastifyRequest} from 'fastify';

import type {Account} from './world/accounts';
import {RESULT} from './world/codes';
import type {World} from './world/world';

/** A request body as it came: nothing about it is sure until a route has looked. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Body = Record<string, any>;
export type Answer = {code: number} & Record<string, unknown>;

export interface Call {
  world: World;
  /** Address under which the caller reached this service, without a path. */
  origin: string;
  token: string;
  path: string;
}
export type VisitorCall = Call & {account?: Account};
export type MemberCall = Call & {account: Account};

type Handler<C> = (body: Body, call: C) => Answer;

interface Route {
  /** Whether a bad token is refused here. */
  checksToken: boolean;
  handle: Handler<VisitorCall>;
}

/** The paths that the service answers. */
export class Routes {
  private readonly table = new Map<string, Route>();

  /** For everyone; a token isn't looked at, so that an old one can't bar the way to a new one. */
  open(path: string, handle: Handler<Call>): void {
    this.table.set(path, {checksToken: false, handle});
  }

  /** For visitors and members. */
  post(path: string, handle: Handler<VisitorCall>): void {
    this.table.set(path, {checksToken: true, handle});
  }

  /** For members only; a visitor gets a result code, never a refused token. */
  member(path: string, handle: Handler<MemberCall>): void {
    this.post(path, (body, call) =>
      call.account ? handle(body, {...call, account: call.account}) : {code: RESULT.NO_SUCH_ACCOUNT},
    );
  }

  find(path: string): Route | undefined {
    return this.table.get(path);
  }

  get paths(): string[] {
    return [...this.table.keys()];
  }
}

export const ok = (fields: Record<string, unknown> = {}): Answer => ({code: RESULT.OK, ...fields});
export const result = (code: number, fields: Record<string, unknown> = {}): Answer => ({code, ...fields});

/** A list however it was sent: missing, single or whole. */
export function listOf<T>(value: T[] | T | undefined | null): T[] {
  if (value === undefined || value === null) return [];
  return Array.isArray(value) ? value : [value];
}

export function numberOf(value: unknown, fallback = 0): number {
  const number = typeof value === 'string' && value.trim() === '' ? NaN : Number(value ?? NaN);
  return Number.isFinite(number) ? number : fallback;
}

export function pageOf<T>(rows: readonly T[], pageNum: unknown, size = 20): T[] {
  const page = Math.max(0, Math.floor(numberOf(pageNum)));
  return rows.slice(page * size, (page + 1) * size);
}

/** The address under which a caller reached this service; answers carry it, so that they suit phone and browser alike. */
export function originOf(request: FastifyRequest): string {
  return `${request.protocol}://${request.headers.host ?? 'localhost'}`;
}
