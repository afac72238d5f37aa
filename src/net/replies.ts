/*
 * Defines the records that requests fill from replies, with the values they hold before that. The
 * response classes built on `RespVOBase` start with a code of -1, so that a record nobody has
 * filled can't pass for a success, which is 0. Lists start empty and sums at 0, which lets a
 * reader use them without checks. The initializers run for each instance, so two records never
 * share a starting list.
 */
import {PlatformApi} from '../core/tables/platformApi';
import type {VOMessage, VONews, VONotice, VOWarnings} from '../model/infoRecords';
import {BeckTestOV} from '../model/backTestRecords';
import type {HistoryRobot} from '../model/HistoryRobot';
import type {API} from '../model/VOApiKey';
import type {ServerObject} from '../model/VOBase';
import type {VOBotStrategy} from '../model/VOBotStrategy';
import type {VORobots} from '../model/VORobots';
import {VOStrategy} from '../model/VOStrategy';
import {VOUserInfo} from '../model/VOUserInfo';
import {VOWallet} from '../model/VOWallet';

export {Price24hVo, Price24hVO} from '../model/Price24h';

/** In place of a result code, until a reply was read. */
export const NO_ANSWER: number = -1;

/** What the older request methods resolve with. */
export class RespVOBase {
  code = NO_ANSWER;
}

export class RespexFeeRate extends RespVOBase {
  /**
   * In percent, like the reply's fields of the same names, which feeRequests.ts divides by 100:
   * 0.04 becomes the fraction 0.0004.
   */
  exSpotRate = 0;
  exFutureRate = 0;
}

export class RespBotStrategy extends RespVOBase {
  data: VOBotStrategy[] = [];
}

export class RespMessage extends RespVOBase {
  data: VOMessage[] = [];
  sumUnRead = 0;
  sum = 0;
}

export class RespNotice extends RespVOBase {
  noticeList: VONotice[] = [];
}

/**
 * Adds nothing to the code, which is the whole outcome here.
 */
export class RespViewNotice extends RespVOBase {}

export class RespNews extends RespVOBase {
  NewsList: VONews[] = [];
}

export class RespWarnings extends RespVOBase {
  data: VOWarnings[] = [];
}

export class RespUserInfo extends RespVOBase {
  userInfo = new VOUserInfo();
}

export class RespAddKey extends RespVOBase {
  api: string = PlatformApi.EMPTY;
}

export class RespApiKeys extends RespVOBase {
  apis: API[] = [];
}

export class RespFund extends RespVOBase {
  spot = 0;
  future = 0;
}

export class RespEnergy extends RespVOBase {
  /** Absent unless the service has told it. */
  energy: number | undefined;
}

export class RespWallet extends RespVOBase {
  wallet = new VOWallet();
}

/** One day's profit, or the total of all. */
export interface DayProfit {
  spot: number;
  future: number;
  time: number;
  id: number;
}

export class RespProfit extends RespVOBase {
  data: DayProfit[] = [];
  /**
   * Has the form of a single day, so `time` and `id` must be given although a sum belongs to no
   * day.
   */
  total: DayProfit = {spot: 0, future: 0, time: 0, id: 0};
  totalSpotProfit = 0;
  totalSpotUsdt = 0;
  totalSpotImmobilize = 0;
  totalSpotFloating = 0;
  totalFutureProfit = 0;
  totalFutureUsdt = 0;
  totalFutureImmobilize = 0;
  totalFutureFloating = 0;
}

export class RespVOSimulate extends RespVOBase {
  profit = 0;
}

export class RespVOCfg extends RespVOBase {
  symbols: ServerObject[] = [];
  exchange: ServerObject[] = [];
}

export class RespVORobots extends RespVOBase {
  total_profit = 0;
  total_immobilize = 0;
  total_floating = 0;
  tradingPairData: VORobots[] = [];
}

export class RespVOInvite extends RespVOBase {
  invitedNum = 0;
  activatedNum = 0;
}

export class RespVORobotData extends RespVOBase {
  data: HistoryRobot[] = [];
}

export class RespVOAIStrategy extends RespVOBase {
  /**
   * A fresh strategy instead of null, so its fields can be read whatever the code says; the code
   * alone tells whether they came from a reply.
   */
  strategy = new VOStrategy();
  price = 0;
  atr = 0;
  brackets: ServerObject[] = [];
}

export class RespVOStrategyFuture extends RespVOBase {
  strategy = new VOStrategy();
  price = 0;
  atr = 0;
}

export class RespVOSupport extends RespVOBase {
  price = 0;
  atr = 0;
  high = 0;
  low = 0;
  symbol = '';
}

export class RespVOSupports extends RespVOBase {
  data: ServerObject[] = [];
}

export class RespPosition extends RespVOBase {
  /**
   * The capital letter is the reply's own key, which `getPostions` reads too. The entries are
   * typed loosely here, whereas that method shapes them into `Position` records.
   */
  Positions: ServerObject[] = [];
}

/**
 * Class and field share their name: `PriceChange` on an instance is the list of counts, not
 * another record.
 */
export class PriceChange extends RespVOBase {
  /** How many coins stand in each band of the day's change. */
  PriceChange: number[] = [];
}

export class RespVOState extends RespVOBase {
  state = '';
}

export class RespNoviceRecommendation extends RespVOBase {
  data: ServerObject[] = [];
}

export class RespVORobotsByids extends RespVOBase {
  data: ServerObject[] = [];
}

export class RespVOSymbolDetail extends RespVOBase {
  data: ServerObject[] = [];
}

export class RespVOBaceTest extends RespVOBase {
  data = new BeckTestOV();
}

/** A user record that tells whether its reply has come. */
export class CreatedUserResponse extends VOUserInfo {
  /**
   * Declared anew because this class extends the user record and not `RespVOBase`; the value is
   * that of `NO_ANSWER`.
   */
  code = -1;
}
