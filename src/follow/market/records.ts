import {keepsItsSide} from '../../bots/sides';
import {FutureSideType} from '../../core/tables/enums';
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

/** A shared bot with its parameters and how it did; `commission_rate` is a fraction, `roi` in percent. */
export type Res_Data_V1_Follow = typeof FIGURES & {
  strategy: VOStrategy;
  side: FollowSide | typeof BOTH_SIDES;
  curve: GainPoint[];
  /** What the bot holds, by symbol. */
  positions: Record<string, number>;
};

/** The service's own word for the side knows no bot that trades both. */
function sideFor(side: unknown, strategy: VOStrategy): Res_Data_V1_Follow['side'] {
  if (keepsItsSide(strategy) && strategy.side === FutureSideType.UPDOWN) return BOTH_SIDES;
  return side === 'short' ? 'short' : 'long';
}

/** Reads a shared bot. Its parameters share nothing with the reply, and its indicators have their own names. */
export function sharedBotOf(src: unknown): Res_Data_V1_Follow {
  const reply: ServerObject = isRecord(src) ? src : {};
  const strategy = new VOStrategy();
  strategy.clone(reply.strategy);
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

export const sharedBotsOf = (list: unknown): Res_Data_V1_Follow[] => entriesOf(list).map(sharedBotOf);
