import {setAccountTimeout} from '../../core/accountGuard';
import {isVESPRA} from '../../core/config';
import {Common} from '../../core/helpers/Common';
import {Logger} from '../../core/helpers/Logger';
import {hp} from '../../core/helpers/screen';
import {knownUser} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {RouteName, SetManager} from '../../core/SetManager';
import {MarketPricePageType} from '../../core/tables/markets';
import {NetManager, type Reply} from '../../net/NetManager';
import {ReqAction} from '../../net/ReqAction';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {isAndroid} from '../../platform/appInfo';
import {isDialogOpen} from '../../ui/overlay/overlayHost';
import {showLoginRegisterPanel} from '../../ui/panels/showLoginRegisterPanel';
import {_handleLaucher, getInitSymbols, gotoBotPage, gotoConvergencePage, launchParameters} from '../botLauncher';
import {FirstLoadSpinner} from './FirstLoadSpinner';
import {GUIDE_STEP_STATUS, type HomeBanner, type HomeModeState} from './HomeModeState';
import {homeMenus, type HomeMenu} from '../homeMenus';
import {loadPairsOrBoards} from './MarketController';
import {PricePoll} from './PricePoll';
import {loadFirstTickers, loadTickers} from './priceRequests';
import {openBoard, openHotPair} from '../list/priceTaps';

/** What the controller changes on the home screen. */
export interface HomeViewChange {
  tabIndex: number;
  tabBarHeight: number;
  /** The lines of the notice marquee. */
  marqueList: string[];
  /** Pull to refresh. */
  refreshing: boolean;
  /** The spinner of a tab that has shown no data yet. */
  initLoading: boolean;
}

/** What the controller needs of the home screen. */
export interface HomeView {
  /** `routes` are the market tabs: each key is a `MarketPricePageType`. */
  state: {routes: {key: string}[]; tabIndex: number; isFuture: boolean};
  setState(change: Partial<HomeViewChange>, applied?: () => void): void;
  /** The page of the tab shown, when it loads its own data. */
  currPage?: {loadingData?(done: () => void): void} | null;
  /** Reads the prices from the model again. */
  pricesService(): void;
  /** A request for the tickers brought none. */
  pricesFailed?(): void;
}

export interface Notice {
  title: string;
  time: number;
  /** HTML. */
  content: string;
}

const MARQUEE_LINES = 3;
const POPUP_DELAY = 800;
const MAX_POPUPS_A_DAY = 2;
const TAB_BAR_HEIGHT = 50;
const LIST_HEADER_HEIGHT = 32;

/** Tabs that load their own data, and only when asked to. */
const OWN_DATA: string[] = [MarketPricePageType.Fluctuate, MarketPricePageType.Index];

/** The language of the notices at hand. It outlives the screen, which a change of language draws anew. */
let noticeLanguage: string | undefined;

/** The rules of the home screen: its prices and notices, and where its taps lead. */
export class HomeController {
  private _view: HomeView | undefined;
  private _mode: HomeModeState | undefined;
  private _noticeList: Notice[] = [];
  /** A banner's action that waits for the user to sign in. */
  private _clickCallback: (() => void) | undefined;
  private refreshTimer: ReturnType<typeof setTimeout> | undefined;
  private mailTimer: ReturnType<typeof setTimeout> | undefined;
  private readonly poll = new PricePoll(() => this.getPricesService());
  private readonly spinner = new FirstLoadSpinner({
    isCurrent: (tab) => tab === this.currTabName,
    show: (initLoading, applied) => this._view?.setState({initLoading}, applied),
  });

  setup(view: HomeView, model: HomeModeState): void {
    this._view = view;
    this._mode = model;
    this.initEvent();
  }

  initEvent(): void {
    NIM_APPMODEL.addEventListener(ReqAction.Notice, this.__notice);
    // The start may have brought them before the screen was there.
    this.handleNotice(NIM_APPMODEL.InfoModelState.noticeList);
  }

  get view(): HomeView | undefined {
    return this._view;
  }
  get mode(): HomeModeState | undefined {
    return this._mode;
  }
  get isLogin(): boolean {
    return NIM_APPMODEL.isLogin;
  }
  private get currTabName(): string | undefined {
    const state = this._view?.state;
    return state?.routes[state.tabIndex]?.key;
  }

  /** For the creation of the screen, its focus and a change of language. */
  loadData(): void {
    const {initialRouteName, lang} = SetManager.instance;
    noticeLanguage ??= lang;
    if (initialRouteName !== RouteName.Home || lang !== noticeLanguage) void this.getNotice(0);
    void this.getPricesService();
  }

  /** Pull to refresh. The screen ends the spinner with the request for prices, or the time-out does. */
  refreshData(): void {
    void this.getNotice(0);
    this._view?.setState({refreshing: true});
    this.fixRefreshingTimeOut();
    void this.getPricesService(true);
  }

  private fixRefreshingTimeOut(): void {
    clearTimeout(this.refreshTimer);
    this.refreshTimer = setTimeout(() => this._view?.setState({refreshing: false}), NetManager.TIME_OUT);
  }

  // Prices

  startTimeRequst(): void {
    this.poll.start();
  }

  stopTimeRequest(): void {
    this.poll.stop();
  }

  /** One step of the poll: what the tab shown needs. */
  async getPricesService(force = false): Promise<void> {
    const view = this._view;
    const tab = this.currTabName;
    if (!view || !tab) return;
    const show = () => view.pricesService();
    if (OWN_DATA.includes(tab)) {
      if (force) view.currPage?.loadingData?.(show);
    } else if (tab === MarketPricePageType.ConvergenceHot || tab === MarketPricePageType.AllBoard) {
      await loadPairsOrBoards(tab, show);
    } else if (tab === MarketPricePageType.Atr || tab === MarketPricePageType.Range) {
      show();
    } else {
      await this._getPricesService();
    }
  }

  _getPricesService(): Promise<true> {
    const view = this._view;
    return loadTickers(
      {future: view?.state.isFuture},
      () => view?.pricesService(),
      () => view?.pricesFailed?.(),
    );
  }

  /** The first prices of a start, of the user's exchange. Resolves with nothing when the service refuses. */
  static getInitNewPricesService(): Promise<Reply | undefined> {
    return loadFirstTickers();
  }

  showInitLoading(tab: string): void {
    this.spinner.start(tab);
  }

  /** The tab has shown its first data. */
  hideInitLoading(tab: string): void {
    this.spinner.finish(tab);
  }

  resetInitLoading(): void {
    this.spinner.reset();
  }

  isLoadingFinish(tab: string): boolean {
    return this.spinner.isFinished(tab);
  }

  /** Changes the market tab; `done` runs when the screen has drawn it. */
  jumpTab(from: number, to: number, done?: () => void): void {
    const routes = this._view?.state.routes ?? [];
    const next = routes[to]?.key;
    if (!next) {
      Logger.Error(`No market tab ${to}`);
      return;
    }
    this.hideInitLoading((routes[from] ?? routes[0]).key);
    this.showInitLoading(next);
    const tabBarHeight = this.defaultTabbarHeight + this.getTabBarOffsetHeight(next);
    this._view?.setState({tabIndex: to, tabBarHeight}, done);
  }

  // Notices and mails

  private __notice = ({data}: {data?: Notice[]}) => this.handleNotice(data ?? []);

  async getNotice(page: number): Promise<void> {
    const {lang} = SetManager.instance;
    // Until it is answered, each visit asks again.
    noticeLanguage = '';
    const reply = await WebInterfaceManager.getNotice(page, SetManager.instance.currlangOrder);
    if (reply.code !== 0) return;
    noticeLanguage = lang;
    this.handleNotice(NIM_APPMODEL.InfoModelState.noticeList);
  }

  /** Newest first. */
  get noticeList(): Notice[] {
    return this._noticeList;
  }

  private handleNotice(notices: readonly Notice[]): void {
    this._noticeList = notices.slice().sort((a, b) => b.time - a.time);
    const marqueList = this._noticeList.slice(0, MARQUEE_LINES).map(({title}) => title.replaceAll('\n', ''));
    if (marqueList.length) this._view?.setState({marqueList});
  }

  /** Pops up the first mail, the same one at most twice a day. Behind an open dialog it waits for another visit. */
  checkEmailPopu(): void {
    const [mail] = NIM_APPMODEL.InfoModelState.messageList;
    if (!mail) return;
    const {id, popuNoticeCount} = NIM_APPMODEL.CommonState.initNowEmailDayCfg();
    const count = mail.id === id ? popuNoticeCount + 1 : 1;
    if (count > MAX_POPUPS_A_DAY) return;
    clearTimeout(this.mailTimer);
    this.mailTimer = setAccountTimeout(() => {
      if (!isDialogOpen()) NIM_APPMODEL.showunReadEmailPopu(mail, count);
    }, POPUP_DELAY);
  }

  // Taps

  __bannerClick({isLogin, onPress}: Pick<HomeBanner, 'name' | 'isLogin' | 'onPress'>): void {
    if (!isLogin || this.isLogin) {
      onPress?.();
      return;
    }
    this._clickCallback = onPress;
    void showLoginRegisterPanel(RouteName.Home, this._handleFinishFun);
  }

  /** Goes on with the banner for which the user has signed in. */
  _handleFinishFun = (): void => {
    const waiting = this._clickCallback;
    this._clickCallback = undefined;
    waiting?.();
  };

  __itemClick = openHotPair;
  /** The poll stops as the screen loses the focus. */
  __boardItemClick = openBoard;

  get HomeMenus(): HomeMenu[] {
    return homeMenus();
  }

  // Layout

  readonly defaultTabbarHeight = TAB_BAR_HEIGHT;

  /** The price lists have a header under the tabs. */
  getTabBarOffsetHeight(tab: string): number {
    return OWN_DATA.includes(tab) ? 0 : LIST_HEADER_HEIGHT;
  }

  /** What scrolls away above the tabs: top bar and banners, the strip of first steps, the menus. */
  getCollapsableBarHeight(step: GUIDE_STEP_STATUS): number {
    return 184 + (step > GUIDE_STEP_STATUS.DONE ? 110 : 0) + (isVESPRA() ? 0 : 75) + 8;
  }

  getPageHeight(contentHeight: number, tab: string): number {
    const tabs = this.defaultTabbarHeight + this.getTabBarOffsetHeight(tab);
    const visible = hp(100) - Common.TAB_BAROPTIONS_HEIGHT() - Common.STATUSBARHEIGHT() - tabs - (isAndroid ? 0 : 40);
    return Math.max(contentHeight, visible);
  }

  /** What the user should do next. */
  static checkGuideStep(): GUIDE_STEP_STATUS {
    if (isVESPRA()) return GUIDE_STEP_STATUS.DONE;
    const user = knownUser();
    if (!user) return GUIDE_STEP_STATUS.REG;
    if (!user.api) return GUIDE_STEP_STATUS.BIND_API;
    return user.robots > 0 ? GUIDE_STEP_STATUS.DONE : GUIDE_STEP_STATUS.START_BOT;
  }

  static gotoBotPage = gotoBotPage;
  static gotoConvergencePage = gotoConvergencePage;
  static getInitDefaultStrategyInfo = launchParameters;
  static getInitSymbols = getInitSymbols;
  static _handleLaucher = _handleLaucher;

  /** Ends the screen's requests too: their answers have no one to go to. */
  dispose(): void {
    this.stopTimeRequest();
    clearTimeout(this.refreshTimer);
    clearTimeout(this.mailTimer);
    this.spinner.stop();
    NIM_APPMODEL.removeEventListener(ReqAction.Notice, this.__notice);
    NetManager.removeReqActions([ReqAction.Notice, ReqAction.PricesService], true);
  }
}
