import {NIM_APPMODEL} from '../core/registry';
import type {MarketTab} from '../core/store/slices/home';
import {FirstLoadSpinner} from '../market/FirstLoadSpinner';
import {MarketController, type MarketView} from '../market/MarketController';
import {Watched} from '../ui/Watched';
import {getCurrSelectIndex} from './marketTabs';
import {TabLists} from './TabLists';

/** The state of the Markets tab: which list shows, and whether it still waits for its first prices. */
export class MarketsScene extends Watched implements MarketView {
  index = 0;
  isLoading = false;
  /** No prices have come, and a request for them has failed: the screen offers to load again. */
  hasFailed = false;
  readonly lists = new TabLists<{pricesService(): void}>();

  private hasPrices = NIM_APPMODEL.MarketState.marketPrice.length > 0;
  private readonly controller = new MarketController();
  private readonly spinner = new FirstLoadSpinner({
    isCurrent: (tab) => tab === this.tab,
    show: (isLoading, applied) => {
      this.isLoading = isLoading;
      this.changed();
      applied?.();
    },
  });

  constructor(public tabs: MarketTab[]) {
    super();
    this.controller.setup(this, NIM_APPMODEL.MarketState);
  }

  private get tab(): string {
    return this.tabs[this.index]!.key;
  }

  /** What the controller polls for. */
  get state() {
    return {_currPageType: this.tab};
  }

  getIsFuture = (): boolean => true;

  pricesService(): void {
    this.hasPrices = true;
    this.lists.get(this.tab)?.pricesService();
    this.hasFailed = false;
    this.changed();
  }

  pricesFailed(): void {
    this.hasFailed = !this.hasPrices;
    this.hideInitLoading(this.tab);
  }

  askAgain = (): Promise<void> => this.controller.getPricesService();

  // Visits

  focus(): void {
    this.spinner.start(this.tab);
    this.controller.startTimeRequst();
    void this.controller.getPricesService();
  }

  blur(): void {
    this.controller.stopTimeRequest();
  }

  dispose(): void {
    this.controller.dispose();
    this.spinner.stop();
  }

  // Tabs

  /** Another choice of tabs; the one on show stays. */
  updateDynamicTabs(tabs: MarketTab[]): void {
    if (tabs === this.tabs) return;
    this.index = getCurrSelectIndex(this.index, this.tabs, tabs);
    this.tabs = tabs;
    this.changed();
  }

  select(index: number): void {
    if (index === this.index || !this.tabs[index]) return;
    this.index = index;
    this.changed();
    this.spinner.start(this.tab);
    void this.controller.getPricesService();
  }

  hideInitLoading = (tab: string): void => this.spinner.finish(tab);
}
