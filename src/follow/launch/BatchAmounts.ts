import {add, div, mul, round} from '../../core/helpers/decimals';
import {NIM_APPMODEL, NIM_UTILSMANAGER} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {changedFields} from '../../model/strategyChanges';
import {cloneDataParams} from '../../model/cloneDataParams';
import {entriesOf, fitted, type ServerObject} from '../../model/fitting';
import {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {calcFutureMinQty, calcSpotMinQty, getFutrueStep} from '../../bots/quantities';
import {V1_S_KLINES_INDICATORS} from '../../bots/klineRequests';
import {ErrorCode} from '../../core/tables/errorCodes';
import {showCode, showFailure} from '../../net/standardCourse';
import {Watched} from '../../ui/Watched';
import type {Res_Data_V1_Follow} from '../market/records';
import {coinOfPair, convertedFor, getAssets, getConverSymbol, getPriceScale, pairsOf, scaleOf} from './symbols';

/** How the investment is divided: by what each publisher invested, equally, or more to the calmer coins. */
export enum FundSplitMode {
  SCALE = 0,
  AVERAGE = 1,
  ATR = 2,
}

/** A bot's share of the investment, in thousandths: "0.333"; 0 when its coin has no known range. */
type Weight = string | 0;

/** A coin with its average true range. */
interface AtrRow {
  s: string;
  a: number;
}

/** What names a running bot, and its money: an update carries them as they are. */
const OWN = ['id', 'symbols', 'qty', 'qtys', 'usdt', 'USDTLimit', 'firstUSDT', 'followId'] as const;
/** These say whose bot it is and whom it follows: no shared parameter takes their place. */
const UNSHARED = [
  'playerID',
  'assets',
  'volumes',
  'followUpdate',
  'followClose',
  'commission_rate',
  'display',
] as const;

const pick = (strategy: VOStrategy, fields: readonly (keyof VOStrategy)[]): ServerObject =>
  Object.fromEntries(fields.map((field) => [field, strategy[field]]));

/** Kinds whose money is `USDTLimit`, of which `margin` percent begin as coins. */
const FUNNELS: readonly number[] = [StrategyType.StrategyInfiniteGrid, StrategyType.StrategyFunnelGrid];

const thousandths = (value: number): string => round(value, 3).toFixed(3);

/** A quantity of a futures coin as the exchange takes it. */
function inSteps({coin, quantity}: {coin: string; quantity: number}): number {
  const step = getFutrueStep(coin);
  return step > 0 ? mul(Math.max(1, round(div(quantity, step), 0)), step) : quantity;
}

const isSignalBot = ({kind}: Pick<VOStrategy, 'kind'>): boolean => NIM_UTILSMANAGER.isNewCTA(kind);

/** Only what says something; lists and maps also when they are empty. */
const withoutBlanks = (body: ServerObject): ServerObject =>
  Object.fromEntries(Object.entries(body).filter(([, value]) => Boolean(value)));

/** Divides an investment over shared bots, and makes the requests that launch them on the user's exchange. */
export class BatchAmounts extends Watched {
  mode = FundSplitMode.SCALE;
  /** By the place in the list; empty before the first computation. */
  weights: Weight[] = [];
  private atrs: AtrRow[] = [];
  private isAskingAtrs = false;
  /** The launch has begun: late ranges would divide the rest in another way. */
  isFixed = false;

  constructor(
    readonly infos: readonly Res_Data_V1_Follow[],
    readonly isFollow: boolean,
  ) {
    super();
  }

  private get exchange(): string {
    return NIM_APPMODEL.AuthState.userInfo.api;
  }

  // The division

  /** What the publisher invested. */
  private baseOf({strategy}: Res_Data_V1_Follow): number {
    if (strategy.kind === StrategyType.StrategyRebalancing) return strategy.USDTLimit;
    return isSignalBot(strategy) ? strategy.op.usdt : strategy.usdt;
  }

  tource(): number {
    return Math.round(this.infos.reduce((total, info) => add(total, this.baseOf(info) || 0), 0));
  }

  scaleRatio(total: number): Weight[] {
    return this.infos.map((info) => thousandths(div(this.baseOf(info) || 0, total)));
  }

  averageRatio(): Weight[] {
    return this.infos.map(() => thousandths(div(1, this.infos.length)));
  }

  atrRatio(): Weight[] {
    const inverses = this.infos.map((info) => {
      const coin = coinOfPair(getConverSymbol(info.symbol, info.strategy.kind, this.exchange)).toUpperCase();
      const atr = this.atrs.find(({s}) => coinOfPair(s.toUpperCase()) === coin)?.a ?? 0;
      return atr > 0 ? div(1, atr) : 0;
    });
    const sum = inverses.reduce(add, 0);
    return inverses.map((inverse) => inverse && thousandths(div(inverse, sum)));
  }

  /** Computes the weights of the mode. Without the coins' ranges they stay as they are until these have come. */
  getSportRatio(total: number): void {
    if (this.mode === FundSplitMode.ATR && this.atrs.length === 0) {
      void this.askAtrs();
      return;
    }
    if (this.mode === FundSplitMode.ATR) this.weights = this.atrRatio();
    else this.weights = this.mode === FundSplitMode.AVERAGE ? this.averageRatio() : this.scaleRatio(total);
    this.changed();
  }

  setMode(mode: FundSplitMode): void {
    this.mode = mode;
    this.getSportRatio(this.tource());
    this.changed();
  }

  private async askAtrs(): Promise<void> {
    if (this.isAskingAtrs) return;
    this.isAskingAtrs = true;
    try {
      const {code, data} = await V1_S_KLINES_INDICATORS({exchange: this.exchange, future: true});
      if (code !== ErrorCode.OK) {
        showCode(code);
        return;
      }
      this.atrs = entriesOf(data).map(({s, a}) => ({s: fitted('', s), a: fitted(0, a)}));
      if (this.mode !== FundSplitMode.ATR || this.isFixed) return;
      // No rows, no weights: asking again at once would never end.
      this.weights = this.atrs.length > 0 ? this.atrRatio() : [];
      this.changed();
    } catch (error) {
      showFailure(error);
    } finally {
      this.isAskingAtrs = false;
    }
  }

  // One bot's part

  private priceOf({symbol, strategy, price}: Res_Data_V1_Follow): number {
    return mul(price, scaleOf(symbol, strategy.kind, this.exchange));
  }

  /** The least that the exchange takes for the bot, in whole dollars. */
  private leastOf(info: Res_Data_V1_Follow): number {
    const {symbol, strategy, minUsdt} = info;
    // No exchange has a rule for several coins together, but a bot on two buys at least the smallest order of each.
    if (pairsOf(symbol).length > 1) {
      const legs = this.legsOf(info, strategy.usdt).map(({coin, quantity}) => {
        const price = div(strategy.usdt, mul(2, quantity));
        return mul(2, mul(price, calcFutureMinQty(coin, price)));
      });
      return Math.ceil(Math.max(minUsdt, ...legs));
    }
    const coin = coinOfPair(getConverSymbol(symbol, strategy.kind, this.exchange));
    const price = this.priceOf(info);
    const quantity = strategy.isSpot ? calcSpotMinQty(coin, price) : calcFutureMinQty(coin, price);
    return Math.ceil(mul(price, quantity));
  }

  /** What is invested in the bot at a place; nothing when that can't be reckoned, and no bot may start then. */
  amountOf(info: Res_Data_V1_Follow, place: number, amount: number): {usdt: number; qty: number} | undefined {
    const price = this.priceOf(info);
    if (!(price > 0)) return undefined;
    const least = this.leastOf(info);
    const share = mul(this.weights[place] ?? 0, amount);
    const usdt = Number.isFinite(share) && share > least ? share : least;
    return usdt > 0 ? {usdt, qty: div(usdt, price)} : undefined;
  }

  // The requests

  /** The launch of a signal bot. */
  getParams(info: Res_Data_V1_Follow, place: number, amount: number): ServerObject | undefined {
    const size = this.amountOf(info, place, amount);
    return size && this.signalBody(info, size);
  }

  private signalBody(info: Res_Data_V1_Follow, {usdt, qty}: {usdt: number; qty: number}): ServerObject {
    const {strategy, strategyKind, symbol} = info;
    const {op} = strategy;
    return withoutBlanks({
      assets: getAssets(strategyKind, op.assets[0]?.symbol ?? symbol, this.exchange),
      period: op.period,
      qty,
      state: op.state,
      orderCount: op.orderCount,
      enterExpr: op.enterExpr,
      enterSide: op.enterSide,
      followId: this.isFollow ? strategy.followId : 0,
      exitExpr: op.exitExpr,
      enterParams: op.enterParams,
      openSide: op.openSide,
      exitParams: op.exitParams,
      usdt,
      side: strategy.side,
      USDTLimit: strategy.USDTLimit,
      open: op.open,
      alert: 1,
      kind: strategy.kind,
      leverage: op.leverage,
      followClose: this.isFollow,
      followUpdate: this.isFollow,
    });
  }

  /** The record that creates a bot of any other family. */
  getOldParams(info: Res_Data_V1_Follow, place: number, amount: number): VOStrategy | undefined {
    const size = this.amountOf(info, place, amount);
    if (!size) return undefined;
    const order = convertedFor(info, this.exchange);
    Object.assign(order, size, {qtys: []});
    order.followId = this.isFollow ? info.strategy.followId : 0;
    if (order.kind === StrategyType.StrategyConvergenceDCA) {
      order.qtys = this.legsOf(info, size.usdt).map(inSteps);
    } else if (order.kind === StrategyType.StrategyRebalancing) {
      Object.assign(order, {USDTLimit: size.usdt, volumes: []});
    } else if (FUNNELS.includes(order.kind)) {
      order.USDTLimit = size.usdt;
      order.usdt = mul(size.usdt, div(order.margin[0] || 100, 100));
    }
    return order;
  }

  /**
   * What a bot on two coins buys of each for an amount: half of it. The publisher's quantities are rounded to whole
   * steps, so a multiple of them only stands in for a coin without a price. Nothing where neither is known.
   */
  private legsOf({symbol, strategy}: Res_Data_V1_Follow, usdt: number): {coin: string; quantity: number}[] {
    const {kind, qtys} = strategy;
    if (kind !== StrategyType.StrategyConvergenceDCA || !(strategy.usdt > 0)) return [];
    const tickers = NIM_APPMODEL.MarketState.tickersOf(true);
    const legs = pairsOf(symbol).map((pair, place) => {
      const name = getConverSymbol(pair, kind, this.exchange);
      const coin = coinOfPair(name);
      const price = tickers.find(({s}) => s === name)?.c ?? 0;
      if (price > 0) return {coin, quantity: div(usdt, mul(2, price))};
      const shared = div(qtys[place] ?? 0, getPriceScale(pair, coin, kind));
      return {coin, quantity: mul(shared, div(usdt, strategy.usdt))};
    });
    return legs.every(({quantity}) => quantity > 0) ? legs : [];
  }

  // Bots that run already

  /** The user's running bot that does the same; one with the id -1 when there is none. */
  findRunBotInfo({strategy}: Res_Data_V1_Follow): VORobots {
    const {kind, side, op, symbols} = strategy;
    const named = (symbol = '') => getConverSymbol(symbol, kind, this.exchange);
    const isSame = ({strategy: running}: VORobots): boolean => {
      if (isSignalBot(strategy) !== isSignalBot(running)) return false;
      if (isSignalBot(strategy)) {
        return named(op.assets[0]?.symbol) === named(running.op.assets[0]?.symbol) && op.kind === running.op.kind;
      }
      return (
        // A basket of other coins is another bot, though it may begin with the same one.
        symbols.map(named).join() === running.symbols.map(named).join() &&
        kind === running.kind &&
        (strategy.isSpot || Number(side || 0) === Number(running.side || 0))
      );
    };
    return NIM_APPMODEL.BotModelState.myRobots.find(isSame)?.cloneTo() ?? new VORobots();
  }

  /** Gives a running signal bot the shared conditions. It keeps its amounts, leverage and follow settings. */
  getEditParams(info: Res_Data_V1_Follow, {id, strategy}: VORobots): ServerObject {
    const {qty, usdt, USDTLimit, leverage, followClose, followUpdate} = strategy.op;
    const own = {id, qty, usdt, USDTLimit, leverage, followId: strategy.followId, followClose, followUpdate};
    return withoutBlanks({...this.signalBody(info, {usdt, qty}), ...own});
  }

  /** The same for the other families: what differs, and what names the bot. */
  getOldEditParams(info: Res_Data_V1_Follow, {strategy}: VORobots): ServerObject {
    const running = {...strategy.cloneTo(), op: {}, trend: {}};
    const shared = {...convertedFor(info, this.exchange), ...pick(strategy, UNSHARED)};
    return cloneDataParams({...changedFields(running, shared), ...pick(strategy, OWN)});
  }
}
