import {Keyboard} from 'react-native';

import {typedSymbol} from '../../core/helpers/copiedTexts';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {loadPairsOrBoards, MarketController} from '../../market/prices/MarketController';
import {PricePoll} from '../../market/prices/PricePoll';
import type {VOMarketPrice} from '../../model/VOMarketPrice';
import type {TextInputHandle} from '../../ui/TextInput';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';

interface ChosenPair {
  /** "ETH/BTC". */
  result: string;
  /** The market's row of a hot pair. */
  marketInfo?: VOMarketPrice;
}

interface PairChoiceProps {
  onItemSelected: (chosen: ChosenPair) => void;
  /** The tab to begin on. */
  pageIndexSymbols?: number;
  /** Hears of each change of the tab. */
  setPageIndexSymbols?: (index: number) => void;
}

export const PAIR_TABS = [
  {key: MarketPricePageType.ConvergenceHot, name: 'home_hot'},
  {key: MarketPricePageType.UsdtMarket, name: 'home_recommend'},
  {key: MarketPricePageType.AllBoard, name: 'trade_strategy_board'},
] as const;

type PairTab = (typeof PAIR_TABS)[number]['key'];
type Place = 'firstSymbol' | 'secSymbol';

const FOCUS_DELAY = 50;
/** The chosen row shows its press before the panel goes. */
const CHOICE_DELAY = 100;

const coinOf = (text: string): string => typedSymbol(text).toUpperCase().replace('USDT', '');

/** The two coins that are being chosen for a convergence bot. It outlives the panel, which keeps its texts and its tab. */
export class PairChoice extends Watched {
  firstSymbol = '';
  secSymbol = '';
  pageIndex: number;
  /** The coins that were typed wait for the tickers. */
  isChecking = false;
  readonly inputs: Record<Place, {current: TextInputHandle | null}> = {
    firstSymbol: {current: null},
    secSymbol: {current: null},
  };
  /** The lists on the screen. */
  readonly lists: Partial<Record<PairTab, {pricesService(): void} | null>> = {};
  private readonly failed = new Set<PairTab>();
  private readonly poll = new PricePoll(() => this.getPricesService());
  private timer: ReturnType<typeof setTimeout> | undefined;
  private closings = 0;

  constructor(private readonly props: PairChoiceProps) {
    super();
    this.pageIndex = props.pageIndexSymbols ?? 0;
  }

  // The panel

  __open(): void {
    void this.getPricesService();
    this.poll.start();
  }

  __close(): void {
    this.closings += 1;
    this.poll.stop();
    clearTimeout(this.timer);
    Keyboard.dismiss();
  }

  /** Another screen has come in front of the host. */
  reset(): void {
    this.__close();
    this.fill({firstSymbol: '', secSymbol: ''});
  }

  readonly setPageIndex = (index: number): void => {
    this.pageIndex = index;
    this.changed();
    void this.getPricesService();
    this.props.setPageIndexSymbols?.(index);
  };

  // Prices

  rowsOf(tab: PairTab): 'there' | 'awaited' | 'failed' {
    if (NIM_APPMODEL.MarketState.getCurrMakePrice(tab, undefined, undefined, true).length > 0) return 'there';
    return this.failed.has(tab) ? 'failed' : 'awaited';
  }

  /** Loads the tab in sight. */
  readonly getPricesService = async (): Promise<void> => {
    const tab = PAIR_TABS[this.pageIndex]!.key;
    const show = () => this.lists[tab]?.pricesService();
    if (tab === MarketPricePageType.UsdtMarket) await MarketController.getPricesService(show, true);
    else await loadPairsOrBoards(tab, show);
    this.failed.add(tab);
    this.changed();
  };

  readonly loadAgain = (): void => {
    this.failed.clear();
    this.changed();
    void this.getPricesService();
  };

  // The two coins

  fill(texts: Partial<Record<Place, string>>): void {
    Object.assign(this, texts);
    this.changed();
  }

  /** A hot pair is chosen at once; other rows are one coin each, and wait for "Ok". */
  readonly __itemClick2 = (row: VOMarketPrice): void => {
    if (PAIR_TABS[this.pageIndex]!.key === MarketPricePageType.ConvergenceHot) {
      this.later(CHOICE_DELAY, () => this.props.onItemSelected({result: row.s, marketInfo: row}));
      return;
    }
    const coin = coinOf(row.s);
    if (this.firstSymbol === '') this.fill({firstSymbol: coin});
    else if (this.secSymbol === '') this.fill({secSymbol: coin});
    else this.fill({firstSymbol: coin, secSymbol: ''});
  };

  /** The second coin is looked at first. */
  readonly __ok = async (): Promise<void> => {
    const typed = [coinOf(this.firstSymbol), coinOf(this.secSymbol)];
    if (!(await this.canJudge(...typed))) return;
    const [first, second] = typed.map((coin) => this.listedName(coin));
    if (!second) this.refuse('secSymbol');
    else if (first === second) this.refuse('secSymbol', 'trade_custom_crypto_same');
    else if (!first) this.refuse('firstSymbol');
    else {
      this.fill({firstSymbol: '', secSymbol: ''});
      this.props.onItemSelected({result: `${first}/${second}`});
    }
  };

  /** The return key in the first field leads on to the second, unless its coin is unknown. */
  readonly endFirst = async (): Promise<void> => {
    const coin = coinOf(this.firstSymbol);
    if (!(await this.canJudge(coin))) return;
    if (coin === '' || this.isListed(coin)) this.inputs.secSymbol.current?.focus();
    else this.refuse('firstSymbol');
  };

  /**
   * Before a coin is called unknown, the tickers are loaded anew: the market may hold none yet, or only those that
   * another screen has asked for. False when they don't come, which is told, or come after the panel has closed.
   */
  private async canJudge(...coins: string[]): Promise<boolean> {
    if (this.isChecking) return false;
    if (coins.every((coin) => coin === '' || this.isListed(coin))) return true;
    const {closings} = this;
    let hasCome = false;
    this.setChecking(true);
    await MarketController.getPricesService(() => (hasCome = true), true);
    this.setChecking(false);
    if (closings !== this.closings) return false;
    if (!hasCome) Toast.show(LANAGER_STR('home_webview_loading_fail'));
    return hasCome;
  }

  private setChecking(isChecking: boolean): void {
    this.isChecking = isChecking;
    this.changed();
  }

  /** Futures list some coins by the thousand: "PEPE" is "1000PEPE" there. */
  private listedName(coin: string): string | undefined {
    if (coin === '') return undefined;
    return [coin, `1000${coin}`].find((name) => NIM_APPMODEL.MarketState.fullQuery(name, true));
  }

  private isListed(coin: string): boolean {
    return this.listedName(coin) !== undefined;
  }

  private refuse(place: Place, text: TextKey = 'trade_bot_choose_nosymbol'): void {
    this.fill({[place]: ''});
    Toast.show(LANAGER_STR(text));
    this.later(FOCUS_DELAY, () => this.inputs[place].current?.focus());
  }

  private later(delay: number, run: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(run, delay);
  }
}
