import type {Ref} from 'react';

import type {RouteName} from '../core/SetManager';
import type {ScreenNavigation} from '../ui/navigationTypes';

/** What the page of a market tab gets of the screen around it: Home or Markets. */
export interface MarketTabPageProps {
  ref?: Ref<MarketTabPageHandle>;
  /** The type of the tab; it stays the same for the life of the page. */
  pageType: string;
  /** The tab is chosen and its screen in front. A page loads anew whenever this becomes true. */
  isShown: boolean;
  /**
   * False on Home, which scrolls its header and the page as one, shows the titles of the columns and has the pull to
   * refresh. The page is then as high as its content, and drags on it belong to Home.
   */
  isScrollEnabled: boolean;
  /** The order chosen under Home's titles, an `enumMarketPriceSort`. Without it the page has titles of its own. */
  sortType?: number;
  /** Call it once the first load has ended, also when it failed: the screen then takes its spinner away. */
  initFinish: (pageType: string) => void;
  /** Call it with each new height of the content. */
  onLayout?: (height: number, pageType: string) => void;
  /** Where a visitor who signs in comes back to. */
  routeName: RouteName;
  navigation: ScreenNavigation;
  /** Offers the strategies for a coin such as "BTCUSDT" to a person who is signed in, without a way to its chart. */
  openLauncher: (symbol: string) => void;
}

/** What the screen asks of the page. */
export interface MarketTabPageHandle {
  /** A step of the poll, every five seconds and at each change of tab. */
  pricesService?(): void;
  /** Another order was chosen under Home's titles. */
  onSort?(sortType: number): void;
  /** Home was pulled to refresh; `done` ends its spinner. Without it the pull asks for the tickers as well. */
  loadingData?(done: () => void): void;
  /** How far the page has moved up on Home, for a list that draws only the rows in sight. */
  showFrom?(top: number): void;
}
