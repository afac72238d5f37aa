/** Every route with its parameters. Types only: the screens and titles stand in `app/routes.ts`. */
import type {VOTopProfit} from '../model/agencyRecords';
import type {HistoryRobot} from '../model/HistoryRobot';
import type {VVUziriraLog} from '../model/infoRecords';
import type {SignalLogEntry} from '../model/signals/SignalLogEntry';
import type {ProfitLineOption} from '../model/ProfitLineOption';
import type {API} from '../model/VOApiKey';
import type {VOBotStrategy} from '../model/VOBotStrategy';
import type {ChosenSymbol, VOMarketPrice} from '../model/VOMarketPrice';
import type {VORobots} from '../model/VORobots';
import type {BackTestBody} from '../model/backTestRecords';
import type {VOStrategy} from '../model/VOStrategy';
import type {withDrawalRecord} from '../model/walletRecords';
import type {PlatformWebViewProps, WebSource} from '../platform/webview';
import type {BackTestBody as SignalTestBody, SignalBackTestState} from './store/slices/signalBackTest';
import type {AssetsType, StrategyWindowType, TradeStatus, TRADE_TYPE} from './tables/enums';
import type {MarketPricePageType} from './tables/markets';

/** Where a sign-in leads: a route with a callback, or the start tab. */
export interface EnterOptions {
  nextRouteName?: PlainRoute;
  handleFinishFun?: () => void;
}

/** What every route takes. A sign-in hands its options on to the screen that it leads to. */
interface CommonParams extends EnterOptions {
  /** Wins over the title in the route table. */
  title?: string;
}

/** The route takes the common parameters only. */
type None = object;

interface MailParams {
  /** The mail address to begin with. */
  userName?: string;
  /** The address can't be changed. */
  unEdit?: boolean;
}

interface SecondStepParams {
  email?: string;
  password?: string;
  /** The result code that asked for the step. */
  kind?: number;
  telegramId?: number;
  /** Takes the typed code, in place of a sign-in. */
  setParams?: (code: string) => void;
}

interface WebPageParams {
  url?: string;
  /** Wins over `url`. */
  source?: WebSource;
  webViewProps?: Partial<PlatformWebViewProps>;
}

export interface ChartParams {
  /** A pair such as "BTCUSDT". Without any parameter the chart shows BTC. */
  symbol?: string;
  price?: number;
  marketInfo?: VOMarketPrice | VORobots;
  /** The market, where the opener knows it. */
  symbolKind?: TRADE_TYPE;
  /** The exchange of what the chart is opened from. Without it the chart shows the one last chosen on a chart. */
  exchange?: string;
}

interface BotFormParams {
  /** The parameters that the form begins with. */
  info: VOStrategy;
  type?: StrategyWindowType;
  /** The running bot of an edit or a hedge, else the catalogue's entry. */
  detailInfo?: VORobots | VOBotStrategy;
  /** One bot is launched for each coin; `botStrategy` is the catalogue's entry then. */
  isBatch?: boolean;
  botStrategy?: VOBotStrategy;
  /** `info` is a copy, which suggestions leave as it is. */
  isCopyInfo?: boolean;
  /** The bot is looked at as one of a package, whose copies follow nobody. */
  isPackage?: boolean;
  isHedge?: boolean;
  symbol?: string;
  /** Hears after a launch which page of the Trades tab to show. */
  setParams?: (params: {initialRouteName: TradeStatus}) => void;
  /** Hears of an update that the service took. */
  callback?: (result: {info: VOStrategy}) => void;
  /** The stored result of a signal back-test outlives the form, as the page below it can open it again. */
  notClearData?: boolean;
}

interface BotDetailParams {
  info: VORobots;
  /** Given for a team member's bot, which can only be looked at. */
  isRead?: boolean;
}

/** What the result page of a signal's back-test names, and runs again. */
export interface SignalBackTestInfo {
  symbol: string;
  period: string;
  backTestDays: number;
  /** Both are the body that was tested. */
  params: Partial<SignalTestBody>;
  backTestParams: Partial<SignalTestBody>;
  /** The entry tree as JSON text. */
  entryFactorIds: string;
  windowType: StrategyWindowType;
  /** The key of the result, for its AI analysis. */
  hash?: string;
  /** The robot's publisher keeps its parameters private, the candle period among them. */
  isHideParams?: boolean;
  /** Without it the newest result in the store is shown. */
  backTestDatas?: SignalBackTestState['backTestDatas'];
}

/** What the result page of a signal's back-test tells its opener: what a person changed there, and tested again. */
export interface SignalBackTestChange {
  symbol?: string;
  period?: string;
  /** Percent, as text. */
  exFeeRate?: string;
  backTestDays?: number | string;
  backTestParams?: Partial<SignalTestBody>;
  /** Present once the page has run a back-test: with false, the result is that of `backTestParams`. */
  paramsChanged?: boolean;
}

/** The pages that create or edit a bot. */
export type BotFormRoute =
  | 'TradeGridBot'
  | 'TradeClassicGridBot'
  | 'TradeFunnelGridBot'
  | 'TradeMartingaleBot'
  | 'TradeDualGridBot'
  | 'TradeSpotCTABot'
  | 'TradeBetaBot'
  | 'TradeConvergenceDCA'
  | 'Rebalancing'
  | 'CreateSignalRobot';

/** The pages of running bots. */
export type BotDetailRoute =
  | 'TradeGridBotDetail'
  | 'TradeClassicGridBotDetail'
  | 'TradeFunnelGridBotDetail'
  | 'TradeMartingaleSpotDetail'
  | 'TradeDualGridBotDetail'
  | 'TradeSpotCTABotDetail'
  | 'TradeBetaBotDetail'
  | 'TradeConvergenceDCADetail'
  | 'RebalancingDetail'
  | 'SignalBotDetail';

/** The pages that make a picture of a running bot. */
export type BotShareRoute = 'ShareBot' | 'ShareRobot' | 'CTABotSharePanel';

/** The pages that bind an exchange's key; `api` is the key to replace. */
export type KeyRoute =
  | 'BinanceAPIEdit'
  | 'KrakenSpotAPIEdit'
  | 'KrakenFutureAPIEdit'
  | 'OkAPIEdit'
  | 'KucoinAPIEdit'
  | 'BybitAPIEdit'
  | 'HuobiAPIEdit'
  | 'GateioAPIEdit'
  | 'BitgetAPIEdit';

interface TabParams {
  Home: None;
  /** The market tab that a notification is about. */
  Markets: {initialRouteName?: `${MarketPricePageType}`};
  Trades: {initialRouteName?: TradeStatus; tab?: TradeStatus; symbols?: string[]};
  Assets: {initialRouteName?: AssetsType};
  Signal: None;
  Charts: ChartParams;
}

interface StackParams
  extends Record<BotFormRoute, BotFormParams>, Record<BotDetailRoute, BotDetailParams>, Record<KeyRoute, {api?: API}> {
  Login: {invite_code?: string};
  Register: {invite_code?: string};
  ResetPwd: MailParams;
  SafeAuth: SecondStepParams;
  ManagerPassword: None;
  WebView2: WebPageParams;
  DebugSetSrvUrl2: None;
  InfoNewsDetail: {isHtml?: boolean; contentTitle: string; formatContent?: string; content: string; time: number};
  MyWaterBills: {isWithdraw?: boolean};
  MyAbout: None;
  MyInfo: None;
  EditNickName: None;
  Share: None;
  Agency: None;
  TeamLogPage: None;
  /** `info` is an AI strategy of the catalogue; `state` the running mode. */
  Poster: {info?: {id: number; kind: number; state?: number}};
  AgencyDetail: {info: VOTopProfit; type?: number};
  MyAccountSet: None;
  Recharge: None;
  Withdraw: None;
  Scanner: {setParams: (code: {result: string}) => void};
  ProfitLossLog: None;
  ResetPwd2: MailParams;
  SafeAuth2: SecondStepParams;
  ManagerPassword2: None;
  MySet: None;
  SearcSymbols: {setParams: (found: {result: string}) => void; onSearchSymbol?: (isClosed: boolean) => void};
  ChooseSymbols: {setParams: (chosen: ChosenSymbol) => void; kind?: number; selectedSymbol?: string};
  Robots: None;
  HistroyRobots: None;
  /** `since`, in seconds, is what the log reaches back to when it opens; without it, the days chosen last. */
  TradeLog: {symbol?: string; strategy?: number; kind?: number; info?: VOStrategy; logId?: string; since?: number};
  WebView: WebPageParams;
  Engry: None;
  EngryDetail: None;
  APIManagered: None;
  /** A stopped bot, or the record of a running one. */
  TradeHistoryBotsDetail: {info: HistoryRobot | VORobots};
  ShareBot: {info: VORobots};
  ShareRobot: {info: VORobots};
  /**
   * `info` is a shared bot; `type` "release" comes from a scanned link, `isPackage` says which sort of link that was, and
   * `market_kind` 1 copies the parameters.
   */
  FollowShare: {info: unknown; type?: string; isPackage?: boolean; market_kind?: number};
  /** The same for the bot's owner; `reloadCallBack` hears when it was taken off the market. */
  ReleasePage: {info: unknown; market_kind?: number; reloadCallBack?: () => void};
  ReleaseTradeList: {infos: unknown[]; share_kind: unknown};
  TradePack: {info: (VORobots | HistoryRobot)[]; type: number};
  MyAboutUs: None;
  AgencyMore: {info: VOTopProfit};
  EditConnec: None;
  DebugSetSrvUrl: None;
  ShareProfit: {info: ProfitLineOption};
  ShareNotice: {mainTitle: string; content: string; time: number};
  EditConnectType: {connectType?: string; setParams?: (chosen: {result: string}) => void};
  Account: None;
  FeedBack: None;
  FeedBackTrading: {type: number};
  HomeGuideVideos: None;
  FeedBackRecordsPage: None;
  FeedBackDetailPage: {info: {id: number}};
  Globalagent: None;
  AgencyProfitAnalysis: None;
  HomeMore: None;
  UpAndDonw: {pageType?: MarketPricePageType; Board?: string; rangeIndex?: number};
  HomeSearch: None;
  HomeNotice: {initialRouteName?: 'Notice' | 'Message' | 'Chat'};
  apiPlatform: None;
  MySocialService: None;
  MyAgencyRules: {content?: string};
  HomeConsumeEngryLog: None;
  HomePrestoreEngryLog: None;
  TrandingViewBackTest: {info: VOStrategy; backTestParms: BackTestBody};
  MyWithdrawDetail: {info: withDrawalRecord; isWithdraw?: boolean};
  Candlestick: ChartParams;
  HomeSlideMore: None;
  PushMessage: None;
  GridTitleManager: None;
  ExchangeFeePage: None;
  AppearanceToggler: None;
  TestNimbra: None;
  LogoutAccountPage: None;
  MySignal: None;
  /** `logInfo`: the entry of the log whose signal is gone. */
  IndicatorsignalPage: {logInfo?: SignalLogEntry};
  /** The log of one signal, or of all with the entry `info` marked. */
  MyIndicatorSignalRecord: {signalRobotId?: number; info?: {id: number}};
  MyBillingStatement: None;
  GoogleBinding: {userName?: string};
  SafegooglePage: SecondStepParams;
  SignalBackTest: {
    entryFactorIds?: string;
    symbol?: string;
    kind?: number;
    info?: SignalBackTestInfo;
    callBack?: (change: SignalBackTestChange) => void;
    /** What the opener's form would propose for another pair, in coins. Rejects with the text to show. */
    quantityFor?: (symbol: string) => Promise<number>;
  };
  FollowMarketDetail: None;
  SetRefCode: None;
  ChatPage: {other_id: number; chat_id?: number; to_player_name: string};
  IndicatorMenuPanel: {
    /** An `OpenCloseType`: entry unless given. */
    openClose?: number;
    /** The rows of the exit condition, whose exit-only factors aren't offered again. */
    factorIds?: readonly {leftValue: {value: string | number}}[];
    setParams?: (factor: {signal_id: number; des: string}) => void;
  };
  BackTestAIAnalysisPanel: {markdownContent?: string};
  CTABotSharePanel: {info: VORobots | HistoryRobot};
  OrderSharePanel: {info: VVUziriraLog};
  BindCreateAccount: None;
  BindAccountPanel: MailParams;
  BindAccountSuccessPanel: None;
  CreateAccountPanel: MailParams;
  EmailDisplayPage: None;
  EditAccountPanel: MailParams & {authCode?: string};
  GlobalStrategyPage: {info: VOBotStrategy};
  MarkdownViewerPanel: {key?: string};
}

/** Pages that only development builds have. */
interface DevelopmentParams {
  InfoNewsVideosPage: None;
  SignalChoosePage: None;
  KitPage: None;
  PicturePage: None;
  AllMarketTabs: None;
  BackTestLauncher: None;
  SelectionBubblePage: None;
}

type OwnParams = TabParams & StackParams & DevelopmentParams;

export type TabRoute = keyof TabParams;
export type StackRoute = keyof StackParams;
export type DevelopmentRoute = keyof DevelopmentParams;
export type AnyRoute = keyof OwnParams;

/** The routes that open without parameters. */
export type PlainRoute = {[R in AnyRoute]: {} extends OwnParams[R] ? R : never}[AnyRoute];

/** What a screen reads on the route; without a route, what it can read on any. */
export type RouteParams<R extends AnyRoute = never> = CommonParams & ([R] extends [never] ? unknown : OwnParams[R]);

/** Where the name may be one of several, the parameters must suit each of them. */
type ParamsForEach<R extends AnyRoute> = (R extends unknown ? (params: OwnParams[R]) => void : never) extends (
  params: infer All,
) => void
  ? CommonParams & All
  : never;

/** Opens a route. The parameters may be left out only where none is required. */
export type OpenRoute = <R extends AnyRoute>(
  routeName: R,
  ...params: [R] extends [PlainRoute] ? [params?: ParamsForEach<R>] : [params: ParamsForEach<R>]
) => void;
