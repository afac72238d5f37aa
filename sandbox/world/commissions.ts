import type {Bot} from './bots';

/** What copied bots owe the person whose bot they follow. */
export class Commissions {
  private readonly paid = new Map<number, number>();

  /** Unpaid share of the gains so far. */
  dueOf({id, realised, strategy}: Bot): number {
    const rate = Number(strategy.followId) > 0 ? Number(strategy.commission_rate) || 0 : 0;
    return Number(Math.max(0, realised * rate - (this.paid.get(id) ?? 0)).toFixed(4));
  }

  pay(bot: Bot): void {
    this.paid.set(bot.id, (this.paid.get(bot.id) ?? 0) + this.dueOf(bot));
  }
}
