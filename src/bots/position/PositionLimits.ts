import {rangeText} from '../../core/helpers/amounts';
import {mul, plainDecimal} from '../../core/helpers/decimals';
import {ownExchange} from '../../core/helpers/userExchange';
import {valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {ErrorCode} from '../../core/tables/errorCodes';
import {platformMap, spot_future_map} from '../../core/tables/markets';
import {UtilsManager} from '../../core/UtilsManager';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {shapedLike} from '../../model/fitting';
import type {Range} from '../../model/strategyConfig';
import type {VORobots} from '../../model/VORobots';
import {failureText} from '../../net/NetFailure';
import {v2_nas_auth_signal_ind_default} from '../../signals/signalRequests';
import type {AccountBalance} from '../AccountBalance';
import {ratio} from '../detail/figures';
import {calcFutureMinQty, calcSpotMinQty, getFutrueStep, getSpotStep} from '../quantities';
import {WeightKind} from './WeightKind';

/** What bounds a change of one bot's position by hand: the exchange, the free balance, and what the bot holds. */
export class PositionLimits {
  /** The service's own minimum, for signal bots. */
  private serverMinQty = 0;
  /** How many orders a signal bot may place. */
  orderCounts: Range | undefined;

  constructor(
    /** As the list told it last. */
    public bot: VORobots,
    private readonly balance: Pick<AccountBalance, 'available' | 'isKnown'>,
  ) {}

  /** Asks for the service's minimum. Gives the text of a failure. */
  async load(): Promise<string | undefined> {
    if (!this.isSignalBot) return undefined;
    const market = spot_future_map[this.isSpot ? 'spot' : 'futures'] ?? '';
    const body = {exName: `${platformMap[ownExchange()] ?? ''}${market}`, symbol: `${this.coin}USDT`};
    try {
      const {code, defaults} = await v2_nas_auth_signal_ind_default(body);
      if (code !== ErrorCode.OK) return errorText(code);
      this.serverMinQty = Number(defaults?.min) || 0;
      this.orderCounts = shapedLike({min: 1, max: Infinity}, defaults?.orderCountLimit);
      return undefined;
    } catch (error) {
      return failureText(error);
    }
  }

  get isSpot(): boolean {
    return this.bot.strategy.isSpot;
  }

  get isSignalBot(): boolean {
    return UtilsManager.ins.isNewCTA(this.bot.strategy.kind);
  }

  get coin(): string {
    return this.bot.symbol.replace('USDT', '');
  }

  /** The step in which the exchange trades the coin; 0 while that isn't known. */
  get step(): number {
    return this.isSpot ? getSpotStep(this.coin) : getFutrueStep(this.coin);
  }

  get held(): number {
    return Math.max(0, Number(this.bot.volume) || 0);
  }

  private get least(): number {
    return this.serverMinQty || (this.isSpot ? calcSpotMinQty : calcFutureMinQty)(this.coin, this.bot.c);
  }

  /** What the free balance buys. Without a bound while that isn't known. */
  private get openSymbolCount(): number {
    const {available, isKnown} = this.balance;
    if (!isKnown) return Infinity;
    const {op, leverage} = this.bot.strategy;
    // Only signal bots keep their leverage among their conditions.
    const free = this.isSpot ? available : mul(available, op?.leverage || leverage);
    return Number(UtilsEx.converToFixed(ratio(free, this.bot.c), valStep(this.step))) || 0;
  }

  rangeOf(kind: WeightKind): Range {
    const {least, held} = this;
    if (kind === WeightKind.Over) return {min: least, max: this.openSymbolCount};
    return {min: Math.min(least, held), max: held};
  }

  /** Without the balance for the smallest order, just that one is accepted: the exchange has the last word. */
  accepts(kind: WeightKind, quantity: number): boolean {
    const {min, max} = this.rangeOf(kind);
    return quantity === min || (quantity > min && quantity <= max);
  }

  /** The bound that a quantity has to keep to: the lower one for what is below it or no number, else the upper one. */
  tip(kind: WeightKind, quantity: number): string {
    const {min, max} = this.rangeOf(kind);
    const isBelow = !(quantity >= min && Number.isFinite(max));
    const over = isBelow ? 'trade_cta_over_lessthan' : 'trade_cta_over_morethan';
    const under = isBelow ? 'trade_cta_under_lessthan' : 'trade_cta_under_morethan';
    return LANAGER_STR(kind === WeightKind.Over ? over : under, plainDecimal(isBelow ? min : max), this.coin);
  }

  /** For a part of a step where the coin is traded whole. Nothing where no whole number is in the range. */
  wholeTip(kind: WeightKind): string | undefined {
    const {min, max} = this.rangeOf(kind);
    const whole = {min: Math.ceil(min), max: Math.floor(max)};
    const hasWhole = valStep(this.step) === 0 && whole.min <= whole.max && Number.isFinite(max);
    return hasWhole ? LANAGER_STR('trade_bot_value_whole', rangeText(whole)) : undefined;
  }
}
