import {Animated} from 'react-native';

import {onAccountChange} from '../core/accountGuard';
import {viewportHeight} from '../core/helpers/screen';
import {NIM_APPMODEL} from '../core/registry';
import type {MarketTab} from '../core/store/slices/home';
import type {MarketTabPageHandle} from '../market/marketTabPage';
import {HomeController, type HomeView, type HomeViewChange} from '../market/prices/HomeController';
import {enumMarketPriceSort} from '../market/list/sortKeys';
import {Watched} from '../ui/Watched';
import {getCurrSelectIndex, listsPrices} from './marketTabs';
import {TabLists} from './TabLists';

/** 1.5 is half-way from the second page to the third. */
export type PagePosition = Animated.AnimatedInterpolation<number>;

interface HomeState extends HomeViewChange {
  routes: MarketTab[];
  isFuture: boolean;
  /** The order chosen under each tab. */
  sortTypes: Record<string, number>;
  /** How high the rows of each list are. */
  contentHeights: Record<string, number>;
  /** How far down the lists beside the one on show begin. */
  neighboursTop: number;
  /** No prices have come, and a request for them has failed: the screen offers to load again. */
  hasFailed: boolean;
}

/** Where banners and notices end. */
const NEWS_END = 184;

/**
 * The state of the home screen: which market tab shows, how its list is sorted and which part of it is in sight.
 * Header, tab bar and list scroll as one, so the list itself doesn't know where it stands.
 */
export class HomeScene extends Watched implements HomeView {
  readonly controller = new HomeController();
  state: HomeState;
  position: PagePosition = new Animated.Value(0);

  /** Scrolls the whole screen. */
  scrollTo: (top: number) => void = () => {};
  /** Everything above the tab bar, which scrolls away. */
  private headerHeight = this.controller.getCollapsableBarHeight(HomeController.checkGuideStep());
  private viewHeight = viewportHeight;
  private scrollTop = 0;
  private isInSight = false;
  private hasPrices = NIM_APPMODEL.MarketState.tickersOf(true).length > 0;

  readonly lists = new TabLists<MarketTabPageHandle>((tab) => {
    if (tab === this.tab.key) this.showRows();
  });

  constructor(routes: MarketTab[]) {
    super();
    this.state = {
      routes,
      tabIndex: 0,
      tabBarHeight: this.barHeight(routes[0]!.key),
      isFuture: true,
      sortTypes: {},
      contentHeights: {},
      neighboursTop: 0,
      marqueList: [],
      refreshing: false,
      initLoading: false,
      hasFailed: false,
    };
  }

  setState(change: Partial<HomeState>, applied?: () => void): void {
    this.state = {...this.state, ...change};
    this.changed();
    applied?.();
  }

  // Visits

  /** Begins with the first display of the screen; gives the function that ends it. */
  open(): () => void {
    this.controller.setup(this, NIM_APPMODEL.HomeState);
    if (!this.hasPrices) this.controller.showInitLoading(this.tab.key);
    const stopWatching = onAccountChange(this.forgetPrices);
    return () => {
      stopWatching();
      this.controller.dispose();
    };
  }

  private readonly forgetPrices = (): void => {
    this.hasPrices = false;
    this.controller.resetInitLoading();
    this.setState({refreshing: false, hasFailed: false});
    if (!this.isInSight) return;
    this.controller.showInitLoading(this.tab.key);
    // After all resets, as only then the next account is known, whose exchange the request names.
    void Promise.resolve().then(() => this.controller.getPricesService());
  };

  /** Gives the function that ends the visit. */
  readonly visit = (): (() => void) => {
    const {InfoModelState, AuthState} = NIM_APPMODEL;
    this.isInSight = true;
    this.setState({refreshing: false});
    if (!this.hasPrices) this.controller.showInitLoading(this.tab.key);
    this.controller.startTimeRequst();
    this.controller.loadData();
    // Counts the screens that still have to load a changed photo: this one does so now.
    if (AuthState.userInfo.updateImg > 0) AuthState.userInfo.updateImg -= 1;
    if (InfoModelState.sumUnRead > 0) this.controller.checkEmailPopu();
    return () => {
      this.isInSight = false;
      this.controller.stopTimeRequest();
      this.setState({refreshing: false});
    };
  };

  // Tabs

  get tab(): MarketTab {
    return this.state.routes[this.state.tabIndex] ?? this.state.routes[0]!;
  }

  /** The page of the tab on show, once it is there. */
  get currPage(): MarketTabPageHandle | undefined {
    return this.lists.get(this.tab.key);
  }

  private barHeight = (tab: string): number =>
    this.controller.defaultTabbarHeight + this.controller.getTabBarOffsetHeight(tab);

  /** Another choice of tabs; the one on show stays. */
  updateDynamicTabs(routes: MarketTab[]): void {
    if (routes === this.state.routes) return;
    const tabIndex = getCurrSelectIndex(this.state.tabIndex, this.state.routes, routes);
    this.setState({routes, tabIndex, tabBarHeight: this.barHeight(routes[tabIndex]!.key)});
  }

  select(index: number): void {
    if (index === this.state.tabIndex || !this.state.routes[index]) return;
    // The list that is left goes back to its top.
    this.currPage?.showFrom?.(0);
    this.controller.jumpTab(this.state.tabIndex, index);
    if (!listsPrices(this.tab.key)) void this.controller.getPricesService();
    // Prices may have come while this list was out of sight.
    else if (this.hasPrices) this.currPage?.pricesService?.();
    this.toListTop();
    this.setState({neighboursTop: 0});
  }

  /** A swipe uncovers the next list from its beginning, however far this one has been scrolled. */
  alignNeighbours = (): void => this.setState({neighboursTop: Math.max(0, this.scrollTop - this.headerHeight)});

  follow = (position: PagePosition): void => {
    this.position = position;
    this.changed();
  };

  get sortTypeid(): number {
    return this.state.sortTypes[this.tab.key] ?? enumMarketPriceSort.InitValue;
  }

  sort = (key: number): void => {
    this.setState({sortTypes: {...this.state.sortTypes, [this.tab.key]: key}});
    this.currPage?.onSort?.(key);
    this.toListTop();
  };

  // Prices

  pricesService(): void {
    this.hasPrices ||= listsPrices(this.tab.key);
    this.currPage?.pricesService?.();
    this.setState({refreshing: false, hasFailed: false});
  }

  pricesFailed(): void {
    // The start, or another screen, may have had more luck.
    if (NIM_APPMODEL.MarketState.tickersOf(true).length > 0) {
      this.pricesService();
      return;
    }
    this.controller.hideInitLoading(this.tab.key);
    this.setState({refreshing: false, hasFailed: !this.hasPrices});
  }

  // Scrolling

  updateTabContentHeight = (height: number, tab: string): void => {
    this.setState({contentHeights: {...this.state.contentHeights, [tab]: height}});
  };

  /** Also a short list fills the screen, so that the header can scroll away above it. */
  get pageHeight(): number {
    const {key} = this.tab;
    const rows = this.controller.getPageHeight(this.state.contentHeights[key] ?? 0, key);
    return Math.max(rows, this.viewHeight - this.state.tabBarHeight);
  }

  setHeights({header = this.headerHeight, view = this.viewHeight}: {header?: number; view?: number}): void {
    // A browser takes all height from a covered screen.
    if (view === 0 || (header === this.headerHeight && view === this.viewHeight)) return;
    this.headerHeight = header;
    this.viewHeight = view;
    this.showRows();
    this.changed();
  }

  scrolled(top: number): void {
    const wasInSight = this.isNewsInSight;
    this.scrollTop = top;
    this.showRows();
    if (this.isNewsInSight !== wasInSight) this.changed();
  }

  /** Whether banners and notices are in sight. They stop moving otherwise. */
  get isNewsInSight(): boolean {
    return this.isInSight && this.scrollTop < NEWS_END;
  }

  /** Another list, or another order, is read from its beginning. */
  private toListTop(): void {
    if (this.scrollTop > this.headerHeight) this.scrollTo(this.headerHeight);
    this.showRows();
  }

  /** How far the list has moved up; negative while the header shows. */
  get listTop(): number {
    return this.scrollTop - this.headerHeight;
  }

  private showRows(): void {
    this.currPage?.showFrom?.(this.listTop);
  }
}
