import {Watched} from '../bots/Watched';
import {NIM_APPMODEL} from '../core/registry';
import type {MarketTab} from '../core/store/slices/home';
import {FirstLoadSpinner} from '../market/FirstLoadSpinner';
import {MarketController, type MarketView} from '../market/MarketController';
import {keptIndex} from './marketTabs';
import {TabLists} from './TabLists';

/** The state of the Markets tab: which list shows, and whether it still waits for its first prices. */
export class MarketsScene extends Watched implements MarketView {
  index = 0;
  isLoading = false;
  /** Whether there is anything to show: without it the screen offers to load again. */
  hasPrices = NIM_APPMODEL.MarketState.marketPrice.length > 0;
  readonly lists = new TabLists<{pricesService(): void}>();

  private readonly controller = new MarketController();
  private readonly spinner = new FirstLoadSpinner({
    isCurrent: (tab) => tab === this.tab,
    show: (isLoading, applied) => {
      this.setLoading(isLoading);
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
    this.lists.get(this.tab)?.pricesService();
    if (this.hasPrices) return;
    this.hasPrices = true;
    this.changed();
  }

  private setLoading(isLoading: boolean): void {
    if (isLoading === this.isLoading) return;
    this.isLoading = isLoading;
    this.changed();
  }

  /** After a failure; resolves when the answer is there or has failed as well. */
  askAgain = async (): Promise<void> => {
    this.setLoading(true);
    await this.controller.getPricesService();
    this.setLoading(false);
  };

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
  setTabs(tabs: MarketTab[]): void {
    if (tabs === this.tabs) return;
    this.index = keptIndex(this.index, this.tabs, tabs);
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

  finishLoading = (tab: string): void => this.spinner.finish(tab);
}
