import {NIM_APPMODEL} from '../core/registry';
import type {MarketTab} from '../core/store/slices/home';
import type {MarketTabPageHandle} from '../market/marketTabPage';
import {FirstLoadSpinner} from '../market/prices/FirstLoadSpinner';
import {MarketController, type MarketView} from '../market/prices/MarketController';
import {Watched} from '../ui/Watched';
import {getCurrSelectIndex, listsPrices} from './marketTabs';
import {TabLists} from './TabLists';

/** The state of the Markets tab: which list shows, and whether it still waits for its first prices. */
export class MarketsScene extends Watched implements MarketView {
  pageIndex = 0;
  initLoading = false;
  /** No prices have come, and a request for them has failed: the screen offers to load again. */
  hasFailed = false;
  readonly lists = new TabLists<MarketTabPageHandle>();

  private hasPrices = NIM_APPMODEL.MarketState.tickersOf(true).length > 0;
  private readonly controller = new MarketController();
  private readonly spinner = new FirstLoadSpinner({
    isCurrent: (tab) => tab === this.currTabName,
    show: (isLoading, applied) => {
      this.initLoading = isLoading;
      this.changed();
      applied?.();
    },
  });

  constructor(public tabs: MarketTab[]) {
    super();
    this.controller.setup(this, NIM_APPMODEL.MarketState);
  }

  private get currTabName(): string {
    return this.tabs[this.pageIndex]!.key;
  }

  /** What the controller polls for. */
  get state() {
    return {_currPageType: this.currTabName};
  }

  getIsFuture = (): boolean => true;

  pricesService(): void {
    this.hasPrices ||= listsPrices(this.currTabName);
    this.lists.get(this.currTabName)?.pricesService?.();
    this.hasFailed = false;
    this.changed();
  }

  pricesFailed(): void {
    this.hasFailed = !this.hasPrices;
    this.hideInitLoading(this.currTabName);
  }

  /** For a change of account, which empties the lists. */
  forgetPrices = (): void => {
    this.hasPrices = false;
    this.hasFailed = false;
    this.spinner.reset();
    this.changed();
  };

  askAgain = (): Promise<void> => this.controller.getPricesService();

  // Visits

  /** Gives the function that ends the visit. */
  readonly visit = (): (() => void) => {
    this.spinner.start(this.currTabName);
    this.controller.startTimeRequst();
    void this.controller.getPricesService();
    return () => this.controller.stopTimeRequest();
  };

  dispose(): void {
    this.controller.dispose();
    this.spinner.stop();
  }

  // Tabs

  /** Another choice of tabs; the one on show stays. */
  updateDynamicTabs(tabs: MarketTab[]): void {
    if (tabs === this.tabs) return;
    this.pageIndex = getCurrSelectIndex(this.pageIndex, this.tabs, tabs);
    this.tabs = tabs;
    this.changed();
  }

  select(index: number): void {
    if (index === this.pageIndex || !this.tabs[index]) return;
    this.pageIndex = index;
    this.changed();
    this.spinner.start(this.currTabName);
    void this.controller.getPricesService();
  }

  hideInitLoading = (tab: string): void => this.spinner.finish(tab);
}
