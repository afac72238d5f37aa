import {createRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {onAccountChange} from '../../core/accountGuard';
import {Logger} from '../../core/helpers/Logger';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {BaseView, type BaseViewProps} from '../../ui/BaseView';
import type {ThemeName} from '../../ui/theme/colours';
import {DarkLightContext} from '../../ui/theme/useColours';
import {markChanges} from '../prices/changeMarks';
import {__onMyCollection} from '../prices/favourites';
import {MarketController} from '../prices/MarketController';
import {openPriceChart} from '../priceChart';
import {PriceFeed} from './PriceFeed';
import {PriceHeadTitlePanel} from './PriceHeadTitlePanel';
import {_sortMarketPriceList} from './priceOrder';
import {ROW_HEIGHT} from './priceRow';
import {PriceRows, type PriceRowsHandle} from './PriceRows';
import {enumMarketPriceSort} from './sortKeys';
import {VOMarketPrice} from '../../model/VOMarketPrice';

export interface MarketPriceProps extends BaseViewProps {
  /** A value of `MarketPricePageType`; it stays the same for the life of the list. */
  pageType: string;
  /** The text of a `Search` list. */
  searchSymbol?: string;
  /** The owner's sort key; without one the list keeps its own. */
  sortType?: number | null;
  /** No header and no pull to refresh: the owner draws them. */
  isNoRenderHeader?: boolean;
  /** Compact rows, for a side menu. */
  isSmallMarket?: boolean;
  /** False for a list as high as its rows inside the owner's scroller, which then calls `showFrom`. */
  isScrollEnabled?: boolean;
  /** What `showFrom` will be told first, so that no rows are drawn only to be dropped. */
  initialTop?: number;
  /** The market whose rows it shows; without it, those that came last. */
  isFuture?: boolean;
  /** A pull to refresh asks for the symbols of this kind of strategy. */
  CTAStrategyKindId?: number;
  /** Symbols at the head of the list that the market doesn't quote, such as "USDT". */
  addManualSymbol?: string[];
  /** Brought into view at the first delivery. */
  selectedSymbol?: string;
  /** A row was chosen; without it the price chart of the symbol opens. */
  onChoose?: (record: VOMarketPrice) => void;
  /** Runs once, after the first delivery. */
  initFinish?: (pageType: string) => void;
  /** The number of rows changed. */
  onLayout?: (contentHeight: number, pageType: string) => void;
  currentTheme?: ThemeName;
}

interface MarketPriceState {
  sortType: number;
  refreshing: boolean;
  currSelectboard?: string;
  /** Prices have arrived, so that an empty list may say that it is empty. */
  isDelivered: boolean;
}

/** Time for an unfolded board to be laid out before it is brought into view. */
const UNFOLD_TIME = 50;

/**
 * The sortable price list that market pages, searches and choosers embed. It doesn't poll: its owner fetches
 * prices into the model and calls `pricesService`.
 */
export class MarketPricePage extends BaseView<MarketPriceProps, MarketPriceState> {
  static displayName = 'MarketPricePage';

  private readonly list = createRef<PriceRowsHandle>();
  private readonly feed: PriceFeed;
  /** The model's list and the key that the rows were last arranged from. */
  private shown: VOMarketPrice[] | undefined;
  private shownKey = 0;
  private isFirstDelivery = true;
  private isInitFinished = false;
  private unfolding: ReturnType<typeof setTimeout> | undefined;
  private stopWatchingAccount: (() => void) | undefined;

  constructor(props: MarketPriceProps) {
    super(props);
    const records = this.readRecords();
    this.state = {
      ...this.state,
      sortType: enumMarketPriceSort.InitValue,
      refreshing: false,
      // A search asks for nothing: what it doesn't find now it won't find later.
      isDelivered: records.length > 0 || props.pageType === MarketPricePageType.Search,
    };
    this.feed = new PriceFeed(this.arrange(records, this.sortKey));
  }

  onBackPress = () => {
    NIM_COMMONMANAGER.onBackAndroid(`${MarketPricePage.displayName}_${this.props.pageType}`);
    return true;
  };

  componentDidMount() {
    super.componentDidMount();
    this.stopWatchingAccount = onAccountChange(this.forgetRows);
    if (this.state.isDelivered) this.delivered(0);
    else if (this.props.pageType === MarketPricePageType.AllBoard) this.finishInit();
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    this.stopWatchingAccount?.();
    clearTimeout(this.unfolding);
  }

  componentFocus() {
    super.componentFocus();
    this.setState({refreshing: false});
  }

  // For the owner

  /** Reads the model again and shows what it holds. */
  pricesService = () => {
    const before = this.feed.ids.length;
    const records = this.readRecords();
    // Owners show the prices at hand before they ask for new ones: mostly nothing is new then.
    if (records !== this.shown || this.sortKey !== this.shownKey) this.feed.show(this.arrange(records, this.sortKey));
    if (this.state.isDelivered && !this.state.refreshing) this.delivered(before);
    else this.setState({refreshing: false, isDelivered: true}, () => this.delivered(before));
  };

  /** Sorts the rows shown and goes to the first. The header's owner keeps the key. */
  onSort = (key: number) => {
    this.feed.show(this.arrange(this.marketRows, key));
    this.list.current?.scrollToRow(0);
  };

  scrollToIndex(index: number) {
    if (index <= 0 || index >= this.feed.ids.length) return;
    this.list.current?.scrollToRow(index);
  }

  /** How far an unscrolled list has moved up in the owner's scroller: only the rows in sight are drawn. */
  showFrom = (top: number) => this.list.current?.showFrom(top);

  getContentHeight = (): number => this.contentHeight;
  get contentHeight(): number {
    return this.feed.ids.length * ROW_HEIGHT;
  }
  get isHasRecord(): boolean {
    return this.contentHeight > 0;
  }
  /** The row of `selectedSymbol`, or -1. */
  get scrollIndex(): number {
    return this.feed.list.findIndex(({s}) => s === this.props.selectedSymbol);
  }

  // Rows

  private get sortKey(): number {
    return this.props.sortType ?? this.state.sortType;
  }

  /** The rows that come from the market, without those added by hand. */
  private get marketRows(): VOMarketPrice[] {
    return this.feed.list.slice(this.props.addManualSymbol?.length ?? 0);
  }

  private readRecords(): VOMarketPrice[] {
    const {MarketState} = NIM_APPMODEL;
    const {pageType, searchSymbol, isFuture} = this.props;
    const records = MarketState.getCurrMakePrice(pageType, searchSymbol, undefined, isFuture);
    if (records !== this.shown) markChanges(records, MarketState.preMarketPrice);
    return records;
  }

  private arrange(records: VOMarketPrice[], key: number): VOMarketPrice[] {
    this.shown = records;
    this.shownKey = key;
    const added = (this.props.addManualSymbol ?? []).map((s) => new VOMarketPrice({s, c: 1}));
    return [...added, ..._sortMarketPriceList(records, this.props.pageType, key)];
  }

  private delivered(rowsBefore: number) {
    const {onLayout, pageType} = this.props;
    if (rowsBefore !== this.feed.ids.length) onLayout?.(this.contentHeight, pageType);
    if (this.isFirstDelivery) this.scrollToIndex(this.scrollIndex);
    this.isFirstDelivery = false;
    this.finishInit();
  }

  /** After a change of account the rows are another one's. The list is empty until the next prices come. */
  private forgetRows = () => {
    this.feed.show(this.arrange([], this.sortKey));
    this.isInitFinished = false;
    this.setState({refreshing: false, isDelivered: false});
  };

  private finishInit() {
    if (this.isInitFinished) return;
    this.isInitFinished = true;
    this.props.initFinish?.(this.props.pageType);
  }

  private onRefresh = async () => {
    const {CTAStrategyKindId, isFuture} = this.props;
    this.setState({refreshing: true});
    if (CTAStrategyKindId === undefined) {
      await MarketController.getPricesService(this.pricesService, isFuture);
    } else {
      await this.loadStrategySymbols(CTAStrategyKindId);
    }
    this.setState({refreshing: false});
  };

  private async loadStrategySymbols(kindId: number) {
    try {
      const reply = await MarketController.getCTAPricesService(kindId);
      if (!reply?.data) return;
      NIM_APPMODEL.MarketState.parsePricesServicee(reply.data, this.props.isFuture);
      this.pricesService();
    } catch (error) {
      Logger.Warn(`getCTAPricesService failed: ${String(error)}`);
    }
  }

  // What rows report

  private choose = (record: VOMarketPrice) => (this.props.onChoose ?? openPriceChart)(record);

  private toggleFavourite = (record: VOMarketPrice) => {
    const isOwnList = this.props.pageType === MarketPricePageType.MyMarket;
    __onMyCollection(record, isOwnList || this.props.isSmallMarket);
    // No message here: the person sees the row disappear.
    if (isOwnList) this.pricesService();
  };

  private __onMoreChange = (record?: VOMarketPrice) => {
    this.setState({currSelectboard: record?.board});
    clearTimeout(this.unfolding);
    if (!record) return;
    this.unfolding = setTimeout(() => {
      const index = this.feed.list.findIndex(({board}) => board === record.board);
      this.list.current?.scrollToRow(Math.max(0, index));
    }, UNFOLD_TIME);
  };

  private sort = (sortType: number) => this.setState({sortType}, () => this.onSort(sortType));

  render() {
    const {pageType, isSmallMarket, isNoRenderHeader, isFuture, currentTheme, isScrollEnabled} = this.props;
    const {refreshing, currSelectboard, isDelivered} = this.state;
    const content = (
      <View style={isScrollEnabled === false ? undefined : styles.list}>
        {!isNoRenderHeader && (
          <PriceHeadTitlePanel
            pageType={pageType}
            isSmallMarket={isSmallMarket}
            sortType={this.sortKey}
            sortFun={this.sort}
            currentTheme={currentTheme}
          />
        )}
        <PriceRows
          ref={this.list}
          feed={this.feed}
          pageType={pageType}
          isCompact={isSmallMarket}
          isFuture={isFuture}
          currSelectboard={currSelectboard}
          isEmptyShown={isDelivered}
          isScrollEnabled={isScrollEnabled}
          initialTop={this.props.initialTop}
          refreshing={refreshing}
          onRefresh={isNoRenderHeader ? undefined : this.onRefresh}
          onPress={this.choose}
          onPressKLine={openPriceChart}
          onValueChange={this.toggleFavourite}
          onMoreChange={this.__onMoreChange}
        />
      </View>
    );
    return currentTheme ? <DarkLightContext value={currentTheme}>{content}</DarkLightContext> : content;
  }
}

const styles = StyleSheet.create({
  list: {flex: 1, alignSelf: 'stretch'},
});
