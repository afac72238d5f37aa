/*
 * Keeps the strategy catalogue, the user's profit figures and the profit chart in one state
 * object, next to fixed banners and share pictures. Replies enter through the two parse methods
 * and leave through the getters; the narrower catalogue lists come from one filter method. A
 * change of account empties what was loaded, after which the same object can be filled again.
 * Until the catalogue has arrived, a screen can draw placeholder entries, which are built without
 * touching the state.
 */
import {onAccountChange} from '../../core/accountGuard';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {PlainRoute} from '../../core/routeParams';
import {STRATEGY_DIRECTION_TYPE, StrategyID, StrategyType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {strategyName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {entriesOf, toRecords} from '../../model/parsing';
import type {ProfitLineOption} from '../../model/ProfitLineOption';
import {VOBase} from '../../model/VOBase';
import {VOBotStrategy} from '../../model/VOBotStrategy';
import {getExFeeRate, setExFeeRate} from '../../net/feeRequests';
import {
  catalogueEntry,
  creationPage,
  getBotLaunchParam,
  getInitDefaultStrategyInfo,
  gotoBotPage,
  gotoConvergencePage,
} from '../botLauncher';

/** The pages of the strategy catalogue. */
export enum BotStrategyPageType {
  ALL = 0,
  AI = 1,
  HOT = 2,
  NEW = 3,
  SPOT = 4,
  FUTURE = 5,
  CTA = 6,
  SPOTCTA = 7,
}

/** What a new user does next: the strip on the home screen shows it. */
export enum GUIDE_STEP_STATUS {
  DONE = 0,
  REG = 1,
  BIND_API = 2,
  START_BOT = 3,
}

export class VOHomeMenus {
  showName = '';
  imageName = '';
  /** The route that opens. */
  clickName: PlainRoute | '' = '';
  key = '';
  isMustLogin = false;
}

/** The profit of one day. */
export class VOProfit extends VOBase {
  spot = 0;
  future = 0;
  time = 0;
  /** The row's position. */
  id = 0;

  constructor() {
    super();
    this.setClassName('VOProfit');
  }
}

/**
 * A function, so that each reset gets arrays of its own instead of sharing one pair.
 */
const noProfitLine = (): ProfitLineOption => ({xAxisData: [], seriesData: [], totalGains: 0});

export interface HomeBanner {
  /** The name of the picture. */
  name: string;
  /** Keys of the words on it. */
  title: TextKey;
  note: TextKey;
  /**
   * Nothing in this module checks it: onPress runs whatever its value.
   */
  isLogin: boolean;
  onPress(): void;
}

/**
 * Length of the flag array of a placeholder. A label numbered 16 or above would find no place in
 * it and be dropped.
 */
const FLAG_COUNT = 16;
const SHARE_IMAGES = ['share_ban_1', 'share_ban_2', 'share_ban_3', 'share_ban_4'];

/** Opens at once: the form itself asks for a key when the robot starts. */
function openSignalRobot() {
  const detailInfo = catalogueEntry({id: StrategyID.SignalBot, kind: StrategyType.StrategySignalBot});
  const info = getInitDefaultStrategyInfo(detailInfo);
  rootNavigate('CreateSignalRobot', {title: strategyName(detailInfo.id), detailInfo, info});
}

/** Entries shown until the catalogue has loaded: market, id, kind and the labels that are set. */
const PLACEHOLDERS: [number, StrategyID, StrategyType, STRATEGY_DIRECTION_TYPE[]][] = [
  [2, StrategyID.SignalBot, StrategyType.StrategySignalBot, [STRATEGY_DIRECTION_TYPE.ONESIDED]],
  [2, StrategyID.MartinFutrueAI, StrategyType.StrategyFuturesMartin, [STRATEGY_DIRECTION_TYPE.SIDEWAYS]],
  [2, StrategyID.RelativeValue, StrategyType.StrategyConvergenceDCA, [STRATEGY_DIRECTION_TYPE.ALL]],
  [1, StrategyID.SignalBotSpot, StrategyType.StrategySignalBotSpot, [STRATEGY_DIRECTION_TYPE.ONESIDED]],
  [1, StrategyID.Martin, StrategyType.StrategyMartin, [STRATEGY_DIRECTION_TYPE.SIDEWAYS, STRATEGY_DIRECTION_TYPE.UP]],
  [1, StrategyID.Rebalancing, StrategyType.StrategyRebalancing, [STRATEGY_DIRECTION_TYPE.ALL]],
];

/** What the home and catalogue screens show besides prices. */
export class HomeModeState {
  private _profitList: VOProfit[] = [];
  private _totalProfit = new VOProfit();
  private _profitLineOption = noProfitLine();
  private _strategyList: VOBotStrategy[] = [];

  private readonly korrvaneBannerList: HomeBanner[] = [
    {
      name: 'banner0',
      title: 'trade_strategy_name_5',
      note: 'banner_futures_dca',
      isLogin: true,
      onPress: () =>
        gotoBotPage(
          getBotLaunchParam(
            catalogueEntry({type: 2, id: StrategyID.MartinFutrue, kind: StrategyType.StrategyFuturesMartin}),
          ),
        ),
    },
    {
      name: 'banner1',
      title: 'trade_bot_FAQ',
      note: 'banner_questions',
      isLogin: false,
      // Title and address are looked up on the tap, so the registry need not be filled when this
      // object is built.
      onPress: () =>
        rootNavigate('WebView', {title: LANAGER_STR('trade_bot_FAQ'), url: NIM_COMMONMANAGER.guideDocs('frequently')}),
    },
    {
      name: 'banner6',
      title: 'trade_strategy_name_24',
      note: 'banner_signals',
      isLogin: true,
      onPress: openSignalRobot,
    },
    {
      name: 'banner5',
      title: 'trade_strategy_name_16',
      note: 'banner_pair',
      isLogin: true,
      onPress: () => gotoConvergencePage('BTC/ETH'),
    },
  ];

  constructor() {
    // Ties the loaded data to one account: without this, the next user would see the former one's
    // profits and robots until new replies came.
    onAccountChange(() => this.dispose());
  }

  /** Rebuilds the catalogue; a reply without one empties it. */
  parseStrategyList(reply?: {data?: unknown} | null): void {
    this._strategyList = entriesOf(reply?.data)
      .map((row) => {
        // The creation page depends on the kind, so it is worked out from the raw row before the
        // entry is filled.
        const entry = catalogueEntry({pageName: creationPage(row?.kind)});
        entry.fill(row, entry);
        // Has to follow the fill: before it, the entry does not have the row's id yet.
        entry.name = strategyName(entry.id);
        return entry;
      })
      .sort((a, b) => b.sort - a.sort);
  }

  get strategyList(): VOBotStrategy[] {
    // The live list, not a copy: sorting it in place would reorder the catalogue pages too.
    // parseStrategyList assigns a new array, so a list fetched before a reply goes stale.
    return this._strategyList;
  }

  /**
   * Looks up the test for the page and runs it over the catalogue, which keeps the order by sort.
   * A page without a test, such as ALL or an unknown 99, gets everything. The array is new each
   * time, so a caller may sort it, but its entries are the state's own.
   */
  getCurrStrategyList(pageType: BotStrategyPageType | number): VOBotStrategy[] {
    const fits: Partial<Record<number, (entry: VOBotStrategy) => boolean>> = {
      // Number() lets a 1 that arrives as text pass as well.
      [BotStrategyPageType.AI]: ({smart}) => Number(smart) === 1,
      [BotStrategyPageType.HOT]: ({flags}) => flags[STRATEGY_DIRECTION_TYPE.HOT],
      [BotStrategyPageType.NEW]: ({flags}) => flags[STRATEGY_DIRECTION_TYPE.NEW],
      // Kinds are split by their number: of 219, 61, 51, 56 and 107, those below FUTURE_VALUE are
      // 61, 51 and 56. A kind equal to it is on neither page.
      [BotStrategyPageType.SPOT]: ({kind}) => kind < StrategyType.FUTURE_VALUE,
      [BotStrategyPageType.FUTURE]: ({kind}) => kind > StrategyType.FUTURE_VALUE,
      // A part of the futures page: 219 passes both tests, 107 only the one above.
      [BotStrategyPageType.CTA]: ({kind}) => kind > 2 * StrategyType.FUTURE_VALUE,
      // Both ends count. The range is a stretch of the spot kinds: 51 and 56 lie in it, 61 does
      // not.
      [BotStrategyPageType.SPOTCTA]: ({kind}) =>
        kind >= StrategyType.StrategySpotSuperTrend && kind <= StrategyType.StrategySpotMomentum,
    };
    const fit = fits[pageType];
    return fit ? this._strategyList.filter(fit) : this._strategyList.slice();
  }

  get spotStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.SPOT);
  }
  get futureStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.FUTURE);
  }
  get ctaStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.CTA);
  }
  get ctaSpotStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.SPOTCTA);
  }
  get newStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.NEW);
  }
  get hotStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.HOT);
  }
  get aiStrategyList(): VOBotStrategy[] {
    return this.getCurrStrategyList(BotStrategyPageType.AI);
  }

  /** The entry with the highest yield; an empty one when none yields anything. */
  getHighStrategyApy(): VOBotStrategy {
    // The empty entry is the starting value, so an empty catalogue gives it back instead of
    // throwing. The comparison is strict: of two equal yields, the entry placed first wins.
    return this._strategyList.reduce((best, entry) => (entry.apy > best.apy ? entry : best), new VOBotStrategy());
  }

  static getBotLaunchParam = getBotLaunchParam;

  /**
   * Builds new entries on each call. The list of labels becomes an array of booleans: a
   * placeholder with the labels 4 and 5 gets sixteen values, of which only those two are true.
   */
  static mockStrategyData(isBackTest = false): VOBotStrategy[] {
    if (isBackTest) return [];
    return PLACEHOLDERS.map(([type, id, kind, labels]) =>
      getBotLaunchParam(
        catalogueEntry({
          type,
          id,
          kind,
          // The usual martingale has the same kind: a tap would open that one.
          smart: Number(id === StrategyID.MartinFutrueAI),
          isMock: true,
          flags: Array.from({length: FLAG_COUNT}, (_, label) => labels.includes(label)),
        }),
      ),
    );
  }

  getBannerList(): HomeBanner[] {
    // The same array on each call, unlike getShareList, which gives a copy.
    return this.korrvaneBannerList;
  }

  getShareList(): string[] {
    return SHARE_IMAGES.slice();
  }

  parseProfitList(reply?: {data?: unknown; total?: object | null} | null): void {
    // Tests for the field, not for its length: an empty array passes and clears the rows, while a
    // reply without data leaves rows and total as they were.
    if (!reply?.data) return;
    this._profitList = toRecords(reply.data, VOProfit);
    // Counted from 0 again on each reply, so an id is a position and does not identify a day
    // across replies.
    this._profitList.forEach((row, index) => (row.id = index));
    // Filled in place, so a holder of totalProfit sees the new figures; dispose replaces the
    // object instead.
    this._totalProfit.fill(reply.total, this._totalProfit);
  }

  get profitList(): VOProfit[] {
    return this._profitList;
  }

  get totalProfit(): VOProfit {
    return this._totalProfit;
  }

  /** The chart that the profit page hands to its share page. */
  get profitLineOption(): ProfitLineOption {
    return this._profitLineOption;
  }
  set profitLineOption(option: ProfitLineOption) {
    this._profitLineOption = option;
  }

  static readonly getExFeeRate = getExFeeRate;
  static readonly setExFeeRate = setExFeeRate;

  /**
   * Assigns new objects instead of emptying the old ones, so a list that a page still holds keeps
   * its rows. Banners and share pictures stay, as they belong to no user.
   */
  dispose(): void {
    this._profitList = [];
    this._totalProfit = new VOProfit();
    this._profitLineOption = noProfitLine();
    // The catalogue counts the user's running bots.
    this._strategyList = [];
  }
}
