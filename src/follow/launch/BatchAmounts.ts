import {Decimal} from 'decimal.js';

import {add, div, minus, mul, round} from '../../core/helpers/decimals';
import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {botKinds, FITTED_BAND} from '../../core/tables/strategyKinds';
import {UtilsManager} from '../../core/UtilsManager';
import {entriesOf, fitted, type ServerObject} from '../../model/fitting';
import {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {launchOfItsForm} from '../../bots/batch/ownForm';
import {isCopy} from '../../bots/detail/privateCopy';
import {fieldsWith} from '../../bots/fieldMeanings';
import {refusalOfSize} from '../../bots/lastLook';
import {keepChosenProfit} from '../../bots/indicators/trendStrategies';
import {amountsFor, amountsWithin, costOf, mostOf, ordersOf, type Amounts, type PricedCoin} from '../../bots/orderSize';
import {keepsItsSide, lacksSide, ownSide} from '../../bots/sides';
import {V1_S_KLINES_INDICATORS} from '../../bots/klineRequests';
import {ErrorCode} from '../../core/tables/errorCodes';
import {isFixedParamSignal} from '../../signals/indicatorNames';
import {showCode, showFailure} from '../../net/standardCourse';
import {Watched} from '../../ui/Watched';
import type {Res_Data_V1_Follow} from '../market/records';
import {differences, likenessOfConditions} from './fit';
import type {Funds} from './funds';
import {leastInvestment, renewPrices, sharedOrderOf, type SharedOrder} from './sharedOrder';
import {convertedFor, getAssets, getConverSymbol, pairsOf, plainCoin, scaleOf} from './symbols';

/** How the investment is divided: by what each publisher invested, equally, or more to the calmer coins. */
export enum FundSplitMode {
  SCALE = 0,
  AVERAGE = 1,
  ATR = 2,
}

/** A coin with its average true range. */
interface AtrRow {
  s: string;
  a: number;
}

const pick = (strategy: VOStrategy, fields: readonly (keyof VOStrategy)[]): Partial<VOStrategy> =>
  Object.fromEntries(fields.map((field) => [field, strategy[field]]));

const isSignalBot = ({kind}: Pick<VOStrategy, 'kind'>): boolean => UtilsManager.ins.isNewCTA(kind);

/** A limit in dollars for a bot of another size, in cents. One that is set never vanishes. */
const limitFor = (limit: number, size: number, sharedSize: number): number =>
  limit > 0 ? Math.max(0.01, round(div(mul(limit, size), sharedSize), 2)) : limit;

/** Whether the exits of a signal bot hold a take-profit or a stop-loss. Each operand ends with its rule's name. */
const hasLimits = (exitExpr: string): boolean =>
  (exitExpr.match(/\w+/g) ?? []).some((word) => isFixedParamSignal(word.split('_').at(-1)));

/** Only what says something; lists and maps also when they are empty. */
const withoutBlanks = (body: ServerObject): ServerObject =>
  Object.fromEntries(Object.entries(body).filter(([, value]) => Boolean(value)));

/** Divides an investment over shared bots, and makes the requests that launch them on the user's exchange. */
export class BatchAmounts extends Watched {
  mode = FundSplitMode.SCALE;
  /** Each bot's share of the investment, by its place in the list. */
  weights: number[] = [];
  /** The mode that the weights are of: for a while, or after a failure, another one than was chosen. */
  private weighedBy: FundSplitMode | undefined;
  private atrs: AtrRow[] = [];
  private askingAtrs: Promise<void> | undefined;
  private orders: SharedOrder[];

  constructor(
    readonly infos: readonly Res_Data_V1_Follow[],
    readonly isFollow: boolean,
  ) {
    super();
    this.orders = infos.map(sharedOrderOf);
  }

  /** Whether today's prices have come. */
  async renewPrices(): Promise<boolean> {
    const hasCome = await renewPrices(this.infos);
    this.orders = this.infos.map(sharedOrderOf);
    this.getSportRatio(this.tource());
    return hasCome;
  }

  // The division

  /** All that the publishers' bots may hold. */
  tource(): number {
    return this.orders.reduce((total, {size}) => add(total, size), 0);
  }

  /** The least that starts all bots, in whole dollars. */
  get leastOfAll(): number {
    return leastInvestment(this.orders);
  }

  scaleRatio(total: number): number[] {
    return this.orders.map(({size}) => (total > 0 ? div(size, total) : 0));
  }

  averageRatio(): number[] {
    return this.orders.map(() => div(1, this.orders.length));
  }

  /** A bot on several coins counts with their mean range, and one without a known range as an average one. */
  atrRatio(): number[] {
    const ranges = new Map(this.atrs.filter(({a}) => a > 0).map(({s, a}) => [plainCoin(s), a]));
    const inverses = this.infos.map(({symbol}) => {
      const known = pairsOf(symbol).flatMap((pair) => ranges.get(plainCoin(pair)) ?? []);
      return known.length > 0 ? div(known.length, known.reduce(add)) : undefined;
    });
    const known = inverses.filter((inverse) => inverse !== undefined);
    const average = known.length > 0 ? div(known.reduce(add), known.length) : 1;
    const sum = mul(average, inverses.length);
    return inverses.map((inverse = average) => div(inverse, sum));
  }

  /** Computes the weights of the mode. Without the coins' ranges they stay as they are until these have come. */
  getSportRatio(total: number): void {
    if (this.mode === FundSplitMode.ATR && this.atrs.length === 0) {
      void this.askAtrs();
      return;
    }
    if (this.mode === FundSplitMode.ATR) this.weights = this.atrRatio();
    else this.weights = this.mode === FundSplitMode.AVERAGE ? this.averageRatio() : this.scaleRatio(total);
    this.weighedBy = this.mode;
    this.changed();
  }

  /** Whether the weights are those of the chosen mode. Waits for the ranges that it needs; a failure is told. */
  async isWeighed(): Promise<boolean> {
    if (this.weighedBy !== this.mode) await this.askAtrs();
    return this.weighedBy === this.mode;
  }

  setMode(mode: FundSplitMode): void {
    this.mode = mode;
    this.getSportRatio(this.tource());
    this.changed();
  }

  private askAtrs(): Promise<void> {
    this.askingAtrs ??= this.loadAtrs().finally(() => (this.askingAtrs = undefined));
    return this.askingAtrs;
  }

  private async loadAtrs(): Promise<void> {
    try {
      const {code, data} = await V1_S_KLINES_INDICATORS({exchange: boundExchange(), future: true});
      if (code !== ErrorCode.OK) {
        showCode(code);
        return;
      }
      this.atrs = entriesOf(data).map(({s, a}) => ({s: fitted('', s), a: fitted(0, a)}));
      if (this.mode !== FundSplitMode.ATR) return;
      // Without rows all bots are average ones: asking again at once would never end.
      this.weights = this.atrRatio();
      this.weighedBy = this.mode;
      this.changed();
    } catch (error) {
      showFailure(error);
    }
  }

  /**
   * What each bot gets of the amount, by its place; nothing for one without a price, which can't start. A bot whose share
   * is too small gets its least, and the others divide the rest: so those that need the most come first. They are also
   * the ones whose coins trade in large steps, and what rounding leaves goes on to the others.
   */
  divide(amount: number): (Amounts | undefined)[] {
    const parts: (Amounts | undefined)[] = [];
    const need = (place: number) =>
      this.weights[place] ? div(this.orders[place]!.least, this.weights[place]) : Infinity;
    let rest = amount;
    let weights = this.weights.reduce(add, 0);
    let leasts = this.leastOfAll;
    for (const place of [...this.orders.keys()].sort((a, b) => (need(a) === need(b) ? a - b : need(b) - need(a)))) {
      const {order, coins, least} = this.orders[place]!;
      const weight = this.weights[place] ?? 0;
      const share = Math.max(least, weight > 0 ? div(mul(rest, weight), weights) : 0);
      leasts -= least;
      const part = this.partFor(order, coins, share, Math.max(share, minus(rest, leasts)));
      parts[place] = part;
      rest = minus(rest, part ? costOf(order, coins, part) : share);
      weights = minus(weights, weight);
    }
    return parts;
  }

  /** The amounts next to a share, or under it where the other bots need the difference. */
  private partFor(order: VOStrategy, coins: PricedCoin[], share: number, most: number): Amounts | undefined {
    const first = div(share, ordersOf(order));
    const nearest = amountsFor(order, first, coins, Decimal.ROUND_HALF_UP);
    const within = amountsWithin(order, first, coins);
    if (!nearest || !within) return undefined;
    const cost = costOf(order, coins, nearest);
    return cost > most || cost - share > share - costOf(order, coins, within) ? within : nearest;
  }

  /** What these bots may take from the accounts. One that can't start takes nothing. */
  needOf(parts: readonly (Amounts | undefined)[], infos = this.infos): Funds {
    const need = {spot: 0, futures: 0};
    for (const [place, {order, coins}] of this.orders.entries()) {
      const part = parts[place];
      if (!part || lacksSide(order) || !infos.includes(this.infos[place]!)) continue;
      const {isSpot, leverage} = isSignalBot(order) ? {isSpot: order.isSpot, leverage: order.op.leverage} : order;
      const most = costOf(order, coins, part);
      if (isSpot) need.spot = add(need.spot, most);
      else need.futures = add(need.futures, div(most, Math.max(1, leverage)));
    }
    return {spot: Math.round(need.spot), futures: Math.round(need.futures)};
  }

  /** The last look: why what is `launched` comes to more than the bot's part of the investment; nothing for a sound one. */
  refusalOfLaunch(info: Res_Data_V1_Follow, part: Amounts, launched: object): string | undefined {
    const {order, coins} = this.orders[this.infos.indexOf(info)]!;
    const record = order.cloneTo();
    Object.assign(isSignalBot(order) ? record.op : record, launched);
    return refusalOfSize(record, costOf(order, coins, part), coins);
  }

  // The requests

  /** The launch of a signal bot. */
  getParams(info: Res_Data_V1_Follow, {usdt = 0, qty = 0}: Amounts): ServerObject {
    return this.signalBody(info, {usdt, qty});
  }

  private signalBody(info: Res_Data_V1_Follow, {usdt, qty}: {usdt: number; qty: number}): ServerObject {
    const {strategy, strategyKind, symbol} = info;
    const {op} = convertedFor(info, boundExchange());
    return withoutBlanks({
      assets: getAssets(strategyKind, op.assets[0]?.symbol ?? symbol, boundExchange()),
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
      side: ownSide(strategy),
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
  getOldParams(info: Res_Data_V1_Follow, part: Amounts): VOStrategy {
    const order = convertedFor(info, boundExchange());
    const {usdt = part.USDTLimit ?? 0} = part;
    const price = mul(info.price, scaleOf(info.symbol, order.kind, boundExchange()));
    const sharedSize = mostOf(order);
    Object.assign(order, {usdt, qty: price > 0 ? div(usdt, price) : 0, qtys: []}, part);
    for (const key of sharedSize > 0 ? fieldsWith('dollarLimit') : []) {
      order[key] = limitFor(order[key], mostOf(order), sharedSize);
    }
    order.followId = this.isFollow ? info.strategy.followId : 0;
    order.side = ownSide(order);
    // The coins that a shared basket was made of are its publisher's: this one is bought.
    order.volumes = [];
    keepChosenProfit(order);
    return order;
  }

  /**
   * Gives a grid the floor and the ceiling that its own form would launch now: its publisher's lie around the price of
   * another day. False when the service doesn't tell them.
   */
  async fitBand(order: VOStrategy): Promise<boolean> {
    if (!FITTED_BAND.includes(order.kind)) return true;
    const own = await launchOfItsForm(order);
    if (own) Object.assign(order, {high: own.high, low: own.low});
    return own !== undefined;
  }

  // Bots that run already

  /** The user's running bots of the same kind on the same coins, and on the same side where the kind keeps to one. */
  twinsOf({strategy}: Res_Data_V1_Follow): VORobots[] {
    const {kind, side, op, symbols} = strategy;
    const named = (symbol = '') => getConverSymbol(symbol, kind, boundExchange());
    const isSame = ({strategy: running}: VORobots): boolean => {
      if (isSignalBot(strategy) !== isSignalBot(running)) return false;
      if (isSignalBot(strategy)) {
        return named(op.assets[0]?.symbol) === named(running.op.assets[0]?.symbol) && op.kind === running.op.kind;
      }
      return (
        // A basket of other coins is another bot, though it may begin with the same one.
        symbols.map(named).join() === running.symbols.map(named).join() &&
        kind === running.kind &&
        (!keepsItsSide(strategy) || Number(side || 0) === Number(running.side || 0))
      );
    };
    return NIM_APPMODEL.BotModelState.myRobots.filter(isSame);
  }

  isRunning(info: Res_Data_V1_Follow): boolean {
    return this.twinsOf(info).length > 0;
  }

  /** How well a running bot fits the shared one. One that follows another leader never fits better than the user's own. */
  fitOf(info: Res_Data_V1_Follow, robot: VORobots): number {
    const {strategy} = robot;
    if (this.followsAnother(info, robot)) return -Infinity;
    if (isSignalBot(strategy)) return likenessOfConditions(info.strategy.op, strategy.op);
    return -differences(strategy, this.getOldEditParams(info, robot));
  }

  /** Its parameters are those of the bot that it follows. */
  followsAnother({strategy: {followId}}: Res_Data_V1_Follow, {strategy}: VORobots): boolean {
    return isCopy(strategy) && followId !== (strategy.followId || strategy.op.followId);
  }

  /**
   * The running bot that fits best; one with the id -1 when there is none. Where several do, it is rather one that gets its
   * leader's changes in no other way, and one that isn't paused.
   */
  findRunBotInfo(info: Res_Data_V1_Follow): VORobots {
    const twins = this.twinsOf(info).map((robot) => {
      return {robot, fit: this.fitOf(info, robot), follows: Number(isCopy(robot.strategy))};
    });
    const [best] = twins.sort(
      (one, other) => other.fit - one.fit || one.follows - other.follows || one.robot.state - other.robot.state,
    );
    return best?.robot.cloneTo() ?? new VORobots();
  }

  /**
   * Gives a running signal bot the shared conditions. It keeps its amounts, leverage and follow settings, and its exits
   * if a take-profit or a stop-loss of its own is among them.
   */
  getEditParams(info: Res_Data_V1_Follow, {id, strategy}: VORobots): ServerObject {
    const {qty, usdt, USDTLimit, leverage, followClose, followUpdate, exitExpr, exitParams} = strategy.op;
    const own = {
      // No parameter, but the side of what it holds.
      side: strategy.side,
      ...{id, qty, usdt, USDTLimit, leverage, followId: strategy.followId, followClose, followUpdate},
      ...(hasLimits(exitExpr) && {exitExpr, exitParams}),
    };
    return withoutBlanks({...this.signalBody(info, {usdt, qty}), ...own});
  }

  /** The same for the other families: the shared parameters in the running bot's record, whose own form updates it. */
  getOldEditParams(info: Res_Data_V1_Follow, {strategy}: VORobots): VOStrategy {
    const shared = convertedFor(info, boundExchange());
    const {isCTA, isSpotCTA, kind} = strategy;
    const isTrend = isCTA || isSpotCTA;
    const {atrMult, lossType} = strategy.trend;
    const stale = botKinds[kind]?.staleInterval;
    if (isTrend) Object.assign(shared.trend, {atrMult, lossType});
    const own = [
      ...fieldsWith('own', 'terms', 'amount', 'bought', 'limit'),
      ...(isTrend ? fieldsWith('trendLimit') : []),
      ...(FITTED_BAND.includes(kind) ? (['high', 'low'] as const) : []),
      ...(stale ? [stale] : []),
    ];
    return Object.assign(strategy.cloneTo(), shared, pick(strategy.cloneTo(), own));
  }
}
