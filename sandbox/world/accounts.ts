import {Agent} from './agency';
import type {Clock} from './clock';
import {authenticatorSecret, digestOf, newToken} from './digests';
import {STATE, type Bot} from './bots';
import type {Signal} from './signals';
import type {Transfer} from './transfers';

export interface ExchangeKey {
  id: number;
  api: string;
  apikey: string;
  expire: number;
  /** 1 in use, 0 hidden from the list of keys. */
  state: number;
  /** 1 for a spot key where the exchange keeps two kinds. */
  kind: number;
  /** The exchange no longer accepts it. */
  refused?: boolean;
}

export interface Mail {
  id: number;
  title: string;
  content: string;
  time: number;
  read: boolean;
}

/** What the service asks for after a right password. */
export type SecondStep = 'none' | 'mail' | 'sentCode' | 'authenticator' | 'region';

export interface EnergyEntry {
  amount: number;
  kind: number;
  time: number;
  /** What was paid for it. */
  money?: number;
  /** 1 for an item in place of energy, which the next two name. */
  prop_kind?: number;
  strategies?: string;
  prop_name?: string;
}

export const PAYMENT = {DEPOSIT: 0, WITHDRAWAL: 3, COMMISSION_EARNED: 5, COMMISSION_PAID: 10} as const;

/** A movement of the wallet; its kind tells the sign of the amount. */
export interface Payment {
  id: number;
  kind: number;
  money: number;
  time: number;
}

export class Account {
  nickname = '';
  photo = '';
  phone = '';
  contect = '';
  contectType = '';
  contectVisible = 0;
  telegramId = 0;
  googleId = '';
  appleId = '';
  inviter = '';
  vip = 0;
  /** Energy given so far; the bots' gains use it up. */
  energyGranted = 30;
  wallet = 0;
  zone = 'UTC+0';
  fees = {spot: 0.1, futures: 0.05};
  shares = {spot: 0, futures: 0};
  secondStep: SecondStep = 'none';
  /** Every second bot of a kind on a coin is refused, not only a signal bot on the same conditions. */
  refusesTwins = false;
  authenticator = '';
  /** 2 asks the person for an invitation code after the sign-in. */
  activated = 1;
  lastSignIn = {at: 0, device: ''};
  readonly agent = new Agent();
  /** Free USDT on the exchange when no bot holds any. */
  deposit = {spot: 0, futures: 0};
  /** Coins on the exchange's spot market that no bot holds, by their names. */
  readonly coins = new Map<string, number>();
  readonly keys: ExchangeKey[] = [];
  readonly bots: Bot[] = [];
  readonly history: Bot[] = [];
  /** Bots struck from the history; their orders stay in the log. */
  readonly forgotten: Bot[] = [];
  readonly mails: Mail[] = [];
  readonly energyLog: EnergyEntry[] = [];
  readonly payments: Payment[] = [];
  readonly transfers: Transfer[] = [];
  readonly signals: Signal[] = [];
  /** Subscriptions to market warnings, as the app set them. */
  warnings: Record<string, unknown>[] = [];
  readonly globalStrategies = new Map<string, Record<string, unknown>>();
  /** Kinds of push messages: 0 receives them, 1 has switched them off. */
  readonly subscriptions: Record<string, number> = Object.fromEntries(
    Array.from({length: 10}, (_, kind) => [kind + 1, 0]),
  );

  constructor(
    readonly id: number,
    public mail: string,
    public password: string,
    readonly registered: number,
  ) {}

  /** Where its codes go. */
  get codeAddress(): string {
    return this.mail || `telegram:${this.telegramId}`;
  }

  get ownInvite(): string {
    return (this.id * 7919 + 1_000_003).toString(36).toUpperCase().padStart(6, 'K').slice(-6);
  }

  /** The exchange that is in use: that of the newest working key. */
  get exchange(): string {
    return this.keys.findLast(({state}) => state === 1)?.api ?? '';
  }

  /** False once the exchange refuses the key. */
  get keyWorks(): boolean {
    return this.keys.some(({api, refused}) => api === this.exchange && !refused);
  }

  get allBots(): Bot[] {
    return [...this.bots, ...this.history, ...this.forgotten];
  }

  get energy(): number {
    const used = this.allBots.flatMap(({orders}) => orders).reduce((sum, {fee}) => sum + fee, 0);
    return Number((this.energyGranted - used).toFixed(4));
  }

  /** Lets the bots trade until now; those that ended move to the history. The others rest while their key is refused. */
  settle(now: number): void {
    for (const bot of [...this.bots]) {
      bot.advance(now);
      if (bot.stopped > 0) this.retire(bot);
      else if (bot.state === STATE.RUNS && !this.keyWorks) bot.state = STATE.KEY_INVALID;
    }
  }

  pay(amount: number, kind: number, time: number): void {
    this.wallet = Number((this.wallet - amount).toFixed(4));
    this.payments.unshift({id: this.payments.length + 1, kind, money: amount, time});
  }

  earn(amount: number, kind: number, time: number): void {
    this.wallet = Number((this.wallet + amount).toFixed(4));
    this.payments.unshift({id: this.payments.length + 1, kind, money: amount, time});
  }

  retire(bot: Bot): void {
    this.bots.splice(this.bots.indexOf(bot), 1);
    this.history.unshift(bot);
  }

  has(password: string): boolean {
    return this.password !== '' && digestOf(password) === this.password;
  }
}

interface Session {
  account: Account;
  until: number;
}

const SESSION_LIFE = 30 * 86400;

export class Accounts {
  readonly all: Account[] = [];
  private lastId = 10000;
  private readonly sessions = new Map<string, Session>();

  constructor(private readonly clock: Clock) {}

  byMail(mail: unknown): Account | undefined {
    const wanted = String(mail ?? '')
      .trim()
      .toLowerCase();
    return wanted ? this.all.find((account) => account.mail === wanted || account.phone === wanted) : undefined;
  }

  byId(id: number): Account | undefined {
    return this.all.find((account) => account.id === id);
  }

  byInvite(code: unknown): Account | undefined {
    const wanted = String(code ?? '')
      .trim()
      .toUpperCase();
    return this.all.find((account) => account.ownInvite === wanted);
  }

  byProvider(field: 'telegramId' | 'googleId' | 'appleId', value: string | number): Account | undefined {
    return this.all.find((account) => account[field] === value);
  }

  invitedBy(account: Account): Account[] {
    return this.all.filter(({inviter}) => inviter === account.ownInvite);
  }

  add(mail: string, password: string): Account {
    const id = ++this.lastId;
    const address = mail.trim().toLowerCase();
    const account = new Account(id, address, password && digestOf(password), this.clock.seconds);
    account.authenticator = authenticatorSecret(`${id}`);
    this.all.push(account);
    return account;
  }

  remove(account: Account): void {
    this.all.splice(this.all.indexOf(account), 1);
    this.expireSessions(account);
  }

  openSession(account: Account): string {
    const token = newToken();
    account.lastSignIn.at = this.clock.seconds;
    this.sessions.set(token, {account, until: this.clock.seconds + SESSION_LIFE});
    return token;
  }

  bySession(token: string): Account | undefined {
    const session = this.sessions.get(token);
    return session && session.until > this.clock.seconds ? session.account : undefined;
  }

  /** For tests: whoever ever signed in to the world before is signed in to this one. */
  takeOver(before: Accounts): void {
    for (const [token, {account}] of before.sessions) {
      const same = this.byMail(account.mail);
      if (same) this.sessions.set(token, {account: same, until: this.clock.seconds + SESSION_LIFE});
    }
  }

  /** Every session of an account counts as expired from now on. */
  expireSessions(account: Account): void {
    for (const session of this.sessions.values()) {
      if (session.account === account) session.until = 0;
    }
  }
}
