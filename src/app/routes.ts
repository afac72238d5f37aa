/*
 * Maps route names to the code and header settings of their screens. Nothing is imported up front:
 * an entry holds a load function, which screenOf wraps in a LazyComponent, and a title key, which
 * is looked up at drawing time and so follows a change of language. The mapped types tie a name to
 * its own parameters, so a missing entry or a screen with unfitting props fails the type check.
 * Some pages stand under two names, such as WebView and WebView2; navigating to one name doesn't
 * return to an open screen of the other.
 */
import type {JSXElementConstructor} from 'react';

import {isKORVEX} from '../core/config';
import type {DevelopmentRoute, StackRoute, TabRoute} from '../core/routeParams';
import type {TextKey} from '../i18n/textKey';
import type {ScreenProps} from '../ui/navigationTypes';

/** A screen's module: its default export is the screen. */
export type ScreenLoader<Props> = () => Promise<{default: JSXElementConstructor<Props>}>;

/** `Props` is what the screen is given; without it, this is a route of any screen. */
export interface Route<Props = never> {
  /** Key of the title text, for the header of a screen that isn't loaded yet. The parameter `title` wins over it. */
  title?: TextKey;
  /**
   * Has to be a function and not a promise, as a bare `import()` in the table would start fetching
   * the screen as soon as this module runs. The module it resolves to needs a default export; one
   * with a named export has to be wrapped, as registerPanels does for BeginnerLauncherPnl.
   * screenOf casts this to a loader of plain ScreenProps, so the tables below are the last place
   * where a screen's props are checked against its route.
   */
  load: ScreenLoader<Props>;
  /** The screen draws its own header. */
  headerShown?: false;
  /** No line parts the header from the page. */
  hasLine?: false;
  /** A swipe from the edge belongs to the screen, and doesn't close it. */
  gestureEnabled?: false;
}

/**
 * A route that also has a button in the tab bar. With the default `never`, a tab of any screen can
 * be assigned to it, which lets tabOf return one type for all names. A tab gets no header from its
 * route: screenOf turns it off for tabs, whether or not the load has failed, unless the screen
 * sets `headerShown` itself.
 */
export interface Tab<Props = never> extends Route<Props> {
  /**
   * Required, unlike `title`, since tabOf also uses it as the title when the entry has none.
   */
  label: TextKey;
  icon: string;
}

/** The bottom tabs of every edition. */
const TABS: {[R in TabRoute]: Tab<ScreenProps<R>>} = {
  Home: {label: 'Home', icon: 'tab_home', load: () => import('../home/HomePage')},
  Markets: {label: 'Markets', icon: 'tab_quotes', load: () => import('../home/MarketsPage')},
  Trades: {label: 'Trades', icon: 'tab_trade', load: () => import('../trades/TradeView')},
  Assets: {label: 'Assets', icon: 'tab_assets', load: () => import('../assets/tab/AssetsView')},
  Signal: {label: 'backtest_order_letter', icon: 'my_signal', load: () => import('../signals/list/SignalBottomTab')},
  Charts: {label: 'candle', icon: 'tab_charts', load: () => import('../candles/Charts')},
};

export {tabNames} from '../core/config';

/**
 * Fills in the title that the entries of TABS leave out. The label comes first and the entry is
 * spread over it, so a title of its own would win. For example, tabOf('Signal') gives the title
 * and label 'backtest_order_letter' with the icon 'my_signal'. Each call returns a new object, so
 * changing the result doesn't change the table.
 */
export const tabOf = (name: TabRoute): Tab => ({title: TABS[name].label, ...TABS[name]});

/** Every stacked screen by its route name. */
export const ROUTES: {[R in StackRoute]: Route<ScreenProps<R>>} & {[R in DevelopmentRoute]?: Route<ScreenProps<R>>} = {
  Login: {title: 'auth_login', load: () => import('../auth/signIn/LoginPage')},
  Register: {title: 'auth_register_tip', load: () => import('../auth/register/RegisterPage')},
  ResetPwd: {title: 'auth_forget_pwd_title', load: () => import('../auth/passwords/ResetPasswordPage')},
  SafeAuth: {title: 'auth_safe_pwd', load: () => import('../auth/twoStep/SafeAuthPage')},
  ManagerPassword: {title: 'auth_manager_password', load: () => import('../auth/passwords/ManagerPasswordPage')},
  WebView2: {load: () => import('../ui/WebViewPage'), gestureEnabled: false},
  DebugSetSrvUrl2: {title: 'Edit server url', load: () => import('./DebugSetSrvUrlPage')},
  InfoNewsDetail: {title: 'info_notice', load: () => import('../inbox/notices/InfoNewsDetailPage')},
  MyWaterBills: {title: 'trade_history_withedraw', load: () => import('../assets/records/MyWaterBillsPage')},
  MyAbout: {title: 'my_about_us', load: () => import('../personal/about/MyAboutPage')},
  MyInfo: {title: 'my_info_title', load: () => import('../personal/profile/MyInfoPage')},
  EditNickName: {title: 'my_edit_nickname', load: () => import('../personal/profile/EditNickNamePage')},
  Share: {title: 'home_share_reward', load: () => import('../follow/posters/SharePage')},
  Agency: {title: 'my_agent_rewards_list', load: () => import('../agency/team/AgencyPage')},
  TeamLogPage: {load: () => import('../agency/team/TeamLogPage')},
  Poster: {title: 'trade_bot_poster_strategys', load: () => import('../agency/poster/PosterPage')},
  AgencyDetail: {title: 'my_profit_details', load: () => import('../agency/member/AgencyDetailPage')},
  MyAccountSet: {title: 'auth_account_safe', load: () => import('../auth/account/AccountSafeSetPage')},
  Recharge: {title: 'my_recharge', load: () => import('../assets/wallet/RechargePage')},
  Withdraw: {title: 'my_withdraw', load: () => import('../assets/wallet/WithdrawPage')},
  Scanner: {title: 'my_scan_name', load: () => import('../apikeys/ScannerPanel')},
  ProfitLossLog: {title: 'home_income_statistics', load: () => import('../personal/profit/ProfitLossLogPage')},
  ResetPwd2: {title: 'auth_forget_pwd_title', load: () => import('../auth/passwords/ResetPasswordPage')},
  SafeAuth2: {title: 'auth_safe_pwd', load: () => import('../auth/twoStep/SafeAuthPage')},
  ManagerPassword2: {title: 'auth_manager_password', load: () => import('../auth/passwords/ManagerPasswordPage')},
  BinanceAPIEdit: {title: 'my_binance', load: () => import('../apikeys/BinanceAPIEditPage')},
  KrakenSpotAPIEdit: {title: 'my_kraken_spot', load: () => import('../apikeys/KrakenSpotAPIEditPage')},
  KrakenFutureAPIEdit: {title: 'my_kraken_future', load: () => import('../apikeys/KrakenFutureAPIEditPage')},
  MySet: {title: 'my_set', load: () => import('../personal/settings/MySetPage')},
  SearcSymbols: {title: 'common_searching', load: () => import('../market/search/SearcSymbolsPage')},
  ChooseSymbols: {title: 'trade_bot_pls_choose_symbols', load: () => import('../market/choosers/ChooseSymbolsScreen')},
  Robots: {title: 'home_strategy_runing', load: () => import('../trades/RobotsPage')},
  HistroyRobots: {title: 'trade_bot_history_title', load: () => import('../history/TradeStrategyHistroyPage')},
  TradeLog: {title: 'trade_history_log', load: () => import('../trades/TradeLogScreen')},
  TradeMartingaleSpotDetail: {
    title: 'trade_strategy_name_8',
    // The form and the detail of this bot are separate routes with the same title key, a pattern
    // that recurs for the other bots below. Only the route name tells them apart, so a caller must
    // pick the right one.
    load: () => import('../bots/martingale/detail/TradeMartingaleSpotDetail'),
  },
  WebView: {load: () => import('../ui/WebViewPage'), gestureEnabled: false},
  TradeMartingaleBot: {title: 'trade_strategy_name_8', load: () => import('../bots/martingale/TradeMartingaleBot')},
  Engry: {title: 'my_energy_title', load: () => import('../assets/energy/HomeEngryPage')},
  EngryDetail: {title: 'my_energy_detail', load: () => import('../assets/energy/EngryDetailPage')},
  APIManagered: {title: 'my_api_manager', load: () => import('../apikeys/APIManageredPage')},
  TradeHistoryBotsDetail: {
    title: 'trade_bot_history_title',
    // Shares its title key with HistroyRobots, which loads a different page.
    load: () => import('../history/TradeHistoryBotsDetailPage'),
  },
  ShareBot: {
    title: 'home_share_reward',
    // The title isn't idle although the header is off. screenOf shows the header again when the
    // load has failed, so that the user can read where they are and go back; otherwise only the
    // retry message would be left. While the page loads there is no header, just the spinner.
    load: () => import('../follow/posters/TradeShareBotPage'),
    headerShown: false,
  },
  ShareRobot: {title: 'follow_share_strategy', load: () => import('../follow/links/ShareRobotPage')},
  FollowShare: {title: 'follow_share_strategy', load: () => import('../follow/strategy/FollowSharePage')},
  ReleasePage: {title: 'follow_share_strategy', load: () => import('../follow/strategy/ReleasePage')},
  ReleaseTradeList: {title: 'follow_market', load: () => import('../follow/scan/TradeListPage')},
  TradePack: {title: 'my_trade_packing', load: () => import('../follow/links/TradePackPage')},
  MyAboutUs: {title: 'my_about_us', load: () => import('../personal/about/MyAboutUsPage')},
  OkAPIEdit: {title: 'OKXV5', load: () => import('../apikeys/OkexAPIBindPage')},
  KucoinAPIEdit: {title: 'my_kucoin', load: () => import('../apikeys/KucoinAPIEditPage')},
  AgencyMore: {title: 'common_details', load: () => import('../agency/member/AgencyMorePage')},
  EditConnec: {title: 'my_edit_contect', load: () => import('../personal/profile/EditConnectPage')},
  DebugSetSrvUrl: {title: 'Edit server url', load: () => import('./DebugSetSrvUrlPage')},
  TradeGridBot: {title: 'trade_strategy_name_13', load: () => import('../bots/grid/TradeGridBot')},
  TradeGridBotDetail: {title: 'trade_strategy_name_13', load: () => import('../bots/grid/TradeGridBotDetail')},
  TradeFunnelGridBot: {title: 'trade_strategy_name_4', load: () => import('../bots/grid/funnel/TradeFunnelGridBot')},
  TradeFunnelGridBotDetail: {
    title: 'trade_strategy_name_4',
    load: () => import('../bots/grid/funnel/TradeFunnelGridBotDetail'),
  },
  TradeBetaBot: {title: 'trade_strategy_name_17', load: () => import('../bots/trend/TradeBetaBot')},
  TradeBetaBotDetail: {title: 'trade_strategy_name_17', load: () => import('../bots/trend/TradeBetaBotDetail')},
  ShareProfit: {
    title: 'home_share_reward',
    // With no header, Frame adds no padding for the bottom inset, and LowerEdge is told that the
    // edge isn't kept clear. The page has to keep its own content off the window's edges.
    load: () => import('../follow/posters/TradeShareProfitPage'),
    headerShown: false,
  },
  ShareNotice: {
    title: 'home_share_reward',
    // This is only the starting value. Frame prefers what the screen passes to `setOptions`, so a
    // screen can still bring the header back with `headerShown: true`.
    load: () => import('../follow/posters/ShareNoticePage'),
    headerShown: false,
  },
  EditConnectType: {title: 'my_connact_type', load: () => import('../personal/profile/EditConnectTypePage')},
  Account: {title: 'auth_switch_account', load: () => import('../personal/accounts/AccountPage')},
  BybitAPIEdit: {title: 'my_bybit', load: () => import('../apikeys/BybitAPIBindPage')},
  FeedBack: {title: 'my_customer', load: () => import('../inbox/feedback/FeedBackPage')},
  FeedBackTrading: {title: 'my_feedback_give', load: () => import('../inbox/feedback/FeedBackTradingPage')},
  HomeGuideVideos: {title: 'home_guide_videos', load: () => import('../inbox/videos/GuideVideosPage')},
  FeedBackRecordsPage: {title: 'my_feedback_record', load: () => import('../inbox/feedback/MyFeedBackRecordsPage')},
  FeedBackDetailPage: {title: 'my_feedback_details', load: () => import('../inbox/feedback/MyFeedBackDetailPage')},
  Globalagent: {
    title: 'my_partner',
    // The edition is asked when the screen is loaded, not when this table is built, so isKORVEX
    // may depend on something that is settled after start-up. Only the chosen page is imported.
    // Both paths are written out as literals because the bundler has to see them to include the
    // modules. Both pages must accept the props of this one route, and they share its title.
    load: () =>
      isKORVEX() ? import('../agency/levels/KorvexGlobalagentPage') : import('../agency/levels/MyGlobalagentPage'),
  },
  HuobiAPIEdit: {title: 'my_huobi', load: () => import('../apikeys/HuobiAPIEditPage')},
  GateioAPIEdit: {title: 'my_gateio', load: () => import('../apikeys/GateioAPIEditPage')},
  BitgetAPIEdit: {title: 'my_bitget', load: () => import('../apikeys/BitgetAPIBindPage')},
  AgencyProfitAnalysis: {
    title: 'my_agent_profit_analysis',
    load: () => import('../agency/analysis/AgencyProfitAnalysisPage'),
  },
  TradeClassicGridBot: {title: 'trade_strategy_name_2', load: () => import('../bots/grid/classic/TradeClassicGridBot')},
  TradeClassicGridBotDetail: {
    title: 'trade_strategy_name_2',
    // A notification about a paused classic grid leads to this route, with the robot's ID in its
    // data; pushRoads.test.tsx expects the name. A renamed route has to be changed there as well.
    load: () => import('../bots/grid/classic/TradeClassicGridBotDetail'),
  },
  Rebalancing: {title: 'trade_strategy_name_14', load: () => import('../bots/rebalancing/RebalancingPage')},
  RebalancingDetail: {
    title: 'trade_strategy_name_14',
    // RebalancingPage and this page are imported separately, so opening the detail from elsewhere
    // doesn't need the form's screen to be loaded first.
    load: () => import('../bots/rebalancing/RebalancingDetailPage'),
  },
  TradeDualGridBot: {title: 'trade_strategy_name_15', load: () => import('../bots/dualGrid/TradeDualGridBot')},
  TradeDualGridBotDetail: {
    title: 'trade_strategy_name_15',
    load: () => import('../bots/dualGrid/TradeDualGridBotDetail'),
  },
  HomeMore: {title: 'my_serve', load: () => import('../home/HomeMorePage')},
  UpAndDonw: {title: 'Markets', load: () => import('../market/boards/BoardPricePage'), gestureEnabled: false},
  HomeSearch: {title: 'common_searching', load: () => import('../market/search/HomeSreachPage')},
  HomeNotice: {title: 'home_notice', load: () => import('../inbox/notices/HomeNoticePage')},
  apiPlatform: {title: 'my_api_platform', load: () => import('../apikeys/MyApiPlatformPage')},
  TradeConvergenceDCA: {
    title: 'trade_strategy_name_16',
    load: () => import('../bots/convergence/TradeConvergenceDCA'),
  },
  TradeConvergenceDCADetail: {
    title: 'trade_strategy_name_16',
    load: () => import('../bots/convergence/TradeConvergenceDCADetail'),
  },
  MySocialService: {title: 'my_feedback_type7', load: () => import('../inbox/community/MySocialServicePage')},
  MyAgencyRules: {title: 'my_agency_rules', load: () => import('../agency/MyAgencyRulesPage')},
  HomeConsumeEngryLog: {title: 'assets_energy_record', load: () => import('../assets/energy/HomeConsumeEngryLog')},
  HomePrestoreEngryLog: {title: 'assets_consume_record', load: () => import('../assets/energy/HomePrestoreEngryLog')},
  TrandingViewBackTest: {title: 'backtest_overview', load: () => import('../backtest/trend/TrandingViewBackTest')},
  MyWithdrawDetail: {title: 'withdrawal_detail', load: () => import('../assets/records/MyWithdrawDetail')},
  Candlestick: {title: 'candle', load: () => import('../candles/KLinePage'), headerShown: false, gestureEnabled: false},
  TradeSpotCTABot: {title: 'trade_strategy_name_19', load: () => import('../bots/cta/TradeSpotCTABot')},
  TradeSpotCTABotDetail: {title: 'trade_strategy_name_19', load: () => import('../bots/cta/TradeSpotCTABotDetail')},
  HomeSlideMore: {title: 'home_menu_more', load: () => import('../personal/menu/HomeSlideMore'), headerShown: false},
  PushMessage: {title: 'push_notice', load: () => import('../personal/settings/PushMessage')},
  GridTitleManager: {title: 'market_grid_manager', load: () => import('../home/GridTitleManager')},
  ExchangeFeePage: {title: 'tradeing_ex_fee_name', load: () => import('../personal/settings/ExchangeFeePage')},
  AppearanceToggler: {title: 'mode_appearance', load: () => import('../personal/settings/AppearanceToggler')},
  TestNimbra: {load: () => import('../personal/about/NimbraTest')},
  LogoutAccountPage: {title: 'account_logout_title', load: () => import('../personal/accounts/LogoutAccountPage')},
  MySignal: {title: 'my_indicator', load: () => import('../signals/list/MySignal')},
  IndicatorsignalPage: {title: 'indicator_signal', load: () => import('../signals/form/IndicatorsignalPage')},
  MyIndicatorSignalRecord: {
    title: 'indicator_signal_record',
    // The event 'signal.push.indicator' opens this route, so it can be reached from outside the
    // app's own menus, with no list screen opened before it.
    load: () => import('../signals/log/MyIndicatorSignalRecord'),
  },
  MyBillingStatement: {title: 'assets_wallets_record', load: () => import('../assets/records/MyBillingStatementPage')},
  GoogleBinding: {title: 'auth_Two_Authentication', load: () => import('../auth/twoStep/GoogleBindingPage')},
  SafegooglePage: {title: 'auth_google_safe', load: () => import('../auth/twoStep/SafegooglePage')},
  CreateSignalRobot: {
    title: 'trade_strategy_name_24',
    load: () => import('../signalRobots/form/CreateSignalRobot'),
  },
  SignalBackTest: {title: 'backtest_overview', load: () => import('../backtest/signal/SignalBackTest')},
  SignalBotDetail: {
    title: 'trade_strategy_name_24',
    // Has the same title key as CreateSignalRobot. A caller that wants the header to tell more can
    // pass a `title` parameter, which replaces the looked-up text.
    load: () => import('../signalRobots/detail/SignalBotDetailPage'),
  },
  FollowMarketDetail: {title: 'follow_market_detail', load: () => import('../follow/earnings/FollowMarketDetailPage')},
  SetRefCode: {title: 'auth_invite_tip', load: () => import('../auth/register/SetRefCodePage')},
  ChatPage: {title: 'my_chat', load: () => import('../inbox/chat/ChatPage')},
  IndicatorMenuPanel: {
    title: 'my_indicator',
    // `hasLine` below is passed to the header before the options that the screen sets, so the
    // screen's own value would win. Leaving it out passes undefined, not true, and leaves the
    // choice to ScreenHeader.
    load: () => import('../signals/picker/IndicatorMenuPanel'),
    hasLine: false,
  },
  BackTestAIAnalysisPanel: {
    title: 'backtest_ai_analysis',
    load: () => import('../backtest/signal/BackTestAIAnalysisPanel'),
  },
  CTABotSharePanel: {title: '', load: () => import('../follow/posters/CTABotSharePanel')},
  OrderSharePanel: {title: '', load: () => import('../follow/posters/OrderSharePanel')},
  BindCreateAccount: {title: 'my_bind_email', load: () => import('../auth/mail/BindCreateAccount')},
  BindAccountPanel: {title: 'my_link_email', load: () => import('../auth/mail/BindAccountPanel')},
  BindAccountSuccessPanel: {title: 'my_link_email', load: () => import('../auth/mail/BindAccountSuccessPanel')},
  CreateAccountPanel: {title: 'my_bind_email', load: () => import('../auth/mail/CreateAccountPanel')},
  EmailDisplayPage: {title: 'my_contectType_email', load: () => import('../auth/mail/EmailDisplayPage')},
  EditAccountPanel: {title: 'my_edit_email', load: () => import('../auth/mail/EditAccountPanel')},
  GlobalStrategyPage: {
    title: 'signal_global_title',
    load: () => import('../signalRobots/global/GlobalStrategyPage'),
  },
  MarkdownViewerPanel: {
    title: 'my_agency_rules',
    // The title is that of MyAgencyRules and serves as the fallback here. To show another document
    // under its own name, pass `title` as a parameter or have the screen set it.
    load: () => import('../inbox/guides/MarkdownViewerPanel'),
    hasLine: false,
  },
};

// For those who work on the app: every control and picture, and pages that nothing else opens.
if (__DEV__) {
  // These names are optional in the type of ROUTES, so code that reads them must allow for
  // undefined outside development. They are assigned while the module is evaluated, so an importer
  // already finds them in the table. Without a title, the header text is empty until a parameter
  // or the screen gives one.
  ROUTES.InfoNewsVideosPage = {load: () => import('../inbox/videos/InfoNewsVideosPage')};
  // Assigning by name keeps the check of the screen against its parameters, just as in the table
  // above.
  ROUTES.SignalChoosePage = {title: 'my_indicator', load: () => import('../signalRobots/choose/SignalChoosePage')};
  ROUTES.KitPage = {title: 'Controls', load: () => import('../ui/gallery/KitPage')};
  // A stacked screen in spite of its name: it is not part of TABS, so it opens on top with a
  // header and a way back.
  ROUTES.AllMarketTabs = {title: 'Markets', load: () => import('../home/AllMarketTabs')};
  ROUTES.BackTestLauncher = {title: 'common_backTest', load: () => import('../home/BackTestLauncherPage')};
  ROUTES.SelectionBubblePage = {
    title: 'trade_strategy_mutiplie_op',
    // The path stays a literal here too, so that the bundler can find the module.
    load: () => import('../history/SelectionBubblePage'),
  };
  ROUTES.PicturePage = {title: 'Pictures', load: () => import('../ui/gallery/PicturePage')};
}
