import {sureSide} from '../../bots/detail/sureSide';
import {keepsItsSide} from '../../bots/sides';
import {botKinds} from '../../core/tables/strategyKinds';
import {entriesOf, fitted, isRecord, shapedLike, type ServerObject} from '../../model/fitting';
import {VOStrategy} from '../../model/VOStrategy';
import {BOTH_SIDES, E_FOLLOW_MARKET_KIND, type FollowSide} from './tables';

/** The `display` of parameters that only their publisher may see. */
export const HIDDEN = 2;

/** What a shared bot gained at a time, in unix seconds. */
export interface GainPoint {
  time: number;
  gains: number;
}

/** The points of a curve; one without a readable time or gain has no place in it. */
export const gainPointsOf = (list: unknown): GainPoint[] =>
  entriesOf(list)
    .map((entry) => ({time: fitted(NaN, entry.time), gains: fitted(NaN, entry.gains)}))
    .filter(({time, gains}) => Number.isFinite(time) && Number.isFinite(gains));

const FIGURES = {
  commission_rate: 0,
  display: 0,
  createTime: 0,
  symbol: '',
  strategyKind: 0,
  totalReturn: 0,
  immobilizeTotal: 0,
  profitFactor: 0,
  maxDrawdown: 0,
  winPercent: 0,
  position: 0,
  avaliable: 0,
  email: '',
  photo: '',
  isUrlPhoto: false,
  investmentToal: 0,
  investment: 0,
  roi: 0,
  floatGains: 0,
  maxFollow: 0,
  countFollow: 0,
  shareStrategyID: 0,
  seeCount: 0,
  marketKind: E_FOLLOW_MARKET_KIND.COPY_KIND as number,
  /** In USDT, for one unit of the symbol; 0 when the service doesn't know it. */
  price: 0,
  /** The least that the bot can be launched with. */
  minUsdt: 0,
  nickName: '',
  ownInvite: '',
};

type SharedSide = FollowSide | typeof BOTH_SIDES;

/** By the number that a record has for each. */
const SIDES: readonly SharedSide[] = ['long', 'short', BOTH_SIDES];

/** A shared bot with its parameters and how it did; `commission_rate` is a fraction, `roi` in percent. */
export type Res_Data_V1_Follow = typeof FIGURES & {
  strategy: VOStrategy;
  side: SharedSide | undefined;
  curve: GainPoint[];
  /** What the bot holds, by symbol. */
  positions: Record<string, number>;
};

const numberOfSide = (word: unknown): number => SIDES.indexOf(word as SharedSide);

/**
 * The parameters, by which a bot is launched, tell the only side on which it can open. Of one that can open on either,
 * the service's own word names what it holds. That may be missing, and knows no bot that trades both sides.
 */
const sideFor = (word: unknown, strategy: VOStrategy): SharedSide | undefined =>
  SIDES[sureSide({strategy, volume: 0}) ?? numberOfSide(word)];

/** Reads a shared bot. Its parameters share nothing with the reply, and its indicators have their own names. */
export function sharedBotOf(src: unknown): Res_Data_V1_Follow {
  const reply: ServerObject = isRecord(src) ? src : {};
  const strategy = new VOStrategy();
  strategy.clone(reply.strategy);
  // Told nowhere, it is none: the record's own first value would be launched long.
  const isTold = SIDES[fitted(-1, reply.strategy?.side)] !== undefined;
  if (keepsItsSide(strategy) && !isTold) strategy.side = numberOfSide(reply.side);
  const figures = shapedLike(FIGURES, reply);
  // The publisher hides the parameters if any of the three says so.
  if ([figures, strategy.op].some(({display}) => display === HIDDEN)) strategy.display = HIDDEN;
  // The form of a follower names it.
  strategy.commission_rate ||= figures.commission_rate;
  const held = Object.entries(isRecord(reply.positions) ? reply.positions : {});
  return {
    ...figures,
    strategy,
    side: sideFor(reply.side, strategy),
    curve: gainPointsOf(reply.curve),
    positions: Object.fromEntries(held.map(([symbol, volume]) => [symbol, fitted(0, volume)])),
  };
}

/** This version doesn't know every kind of bot: it would launch one without the parameters that it lacks. */
export const isAvailable = ({strategy: {kind}}: Res_Data_V1_Follow): boolean => botKinds[kind]?.edit !== undefined;

export const sharedBotsOf = (list: unknown): Res_Data_V1_Follow[] => entriesOf(list).map(sharedBotOf);
