import type {Account} from './accounts';
import type {Bot} from './bots';

/** What a link offers: bots to follow for a commission, or their parameters to take over. */
export const SHARE = {FOLLOW: 0, PACKAGE: 1} as const;
export type ShareKind = (typeof SHARE)[keyof typeof SHARE];

export interface Terms {
  /** A fraction of the follower's gains. */
  commission_rate: number;
  /** 1 shows the parameters to followers, 2 hides them. */
  display: number;
  /** How often others may still open the link. */
  see_count: number;
}

/** A bot under a link. Bots of one link share its terms. */
export interface Share extends Terms {
  readonly id: number;
  readonly kind: ShareKind;
  readonly bot: Bot;
  readonly owner: Account;
  /** 1 while the bot stands on the follow market. */
  show_market: 0 | 1;
  /** When it was first shared. */
  time: number;
}

const FIRST_TERMS: Terms = {commission_rate: 0, display: 1, see_count: 100};

/** All bots that are shared; each at most once as a bot to follow and once as parameters. */
export class Shares {
  readonly all: Share[] = [];

  of(bot: Bot, kind: ShareKind): Share | undefined {
    return this.all.find((share) => share.bot === bot && share.kind === kind);
  }

  byId(id: number): Share | undefined {
    return this.all.find((share) => share.id === id);
  }

  /** The share of a bot; a new one begins with these terms. */
  open(owner: Account, bot: Bot, kind: ShareKind, time: number, terms: Partial<Terms> = {}): Share {
    const existing = this.of(bot, kind);
    if (existing) return existing;
    const share = {id: this.all.length + 1, kind, bot, owner, show_market: 0 as const, time, ...FIRST_TERMS, ...terms};
    this.all.push(share);
    return share;
  }
}
