import {settlePeople} from '../people/people';
import {Accounts} from './accounts';
import type {orderResult} from './backtest';
import type {Chat} from './chats';
import {Clock} from './clock';
import {SentCodes} from './codes';
import {Commissions} from './commissions';
import {Consents} from './consents';
import type {Feedback} from './feedback';
import {Market} from './market';
import {firstNotices, type Notice} from './notices';
import {Shares} from './shares';

export interface WorldOptions {
  seed?: number;
  /** Milliseconds of the outside clock. */
  now?: () => number;
  /** Where codes and other news for the person at the console go. */
  tell?: (line: string) => void;
}

export interface Picture {
  type: string;
  data: Buffer;
}

/** Everything that the service knows, from its first state on. */
export class World {
  readonly clock: Clock;
  readonly market: Market;
  readonly accounts: Accounts;
  readonly codes: SentCodes;
  readonly consents = new Consents();
  readonly commissions = new Commissions();
  readonly shares = new Shares();
  readonly notices: Notice[];
  readonly feedback: Feedback[] = [];
  readonly chats: Chat[] = [];
  readonly uploads = new Map<string, Picture>();
  /** Results of signal tests, by their key. */
  readonly analyses = new Map<string, ReturnType<typeof orderResult>>();
  private lastId = 1000;

  constructor({seed = 7, now, tell = () => undefined}: WorldOptions = {}) {
    this.clock = new Clock(now);
    this.market = new Market(this.clock, seed);
    this.accounts = new Accounts(this.clock);
    this.codes = new SentCodes(this.clock, tell);
    this.notices = firstNotices(this.clock.seconds);
    settlePeople(this);
  }

  nextId(): number {
    return ++this.lastId;
  }
}
