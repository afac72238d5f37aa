/*
 * Lets a user pick a trading pair, either from the full price list or from the results of a search
 * made on another screen. The host drives it through `__open`, `__close` and `reset`, which start
 * and stop the polling of prices. Loaded tickers go into the shared market state; `loadPrices`
 * then checks that state and tells whichever list is mounted to read it again. A choice travels
 * back through `onItemSelected`, and a search text comes in through the `setParams` callback given
 * to the search screen.
 */
import {createRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {BaseView, type BaseViewProps} from '../../ui/BaseView';
import {SvgImg} from '../../ui/images/SvgImg';
import {ClearButton} from '../../ui/kit/ClearButton';
import {Pressable} from '../../ui/kit/Pressable';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import {Text} from '../../ui/Text';
import {coloursOf, type ThemeName} from '../../ui/theme/colours';
import {MarketController} from '../prices/MarketController';
import {MarketPricePage} from '../list/MarketPricePage';
import {PricePoll} from '../prices/PricePoll';
import {symbolName} from '../list/priceTexts';
import {insertSearch} from '../search/searchHistory';
import type {ChosenSymbol, VOMarketPrice} from '../../model/VOMarketPrice';

export interface ChooseSymbolsProps extends BaseViewProps {
  currentTheme?: ThemeName;
  /** The host's kind of strategy: above 100 it trades futures. */
  kind?: number;
  /** Wins over `kind`. */
  isFuture?: boolean;
  selectedSymbol?: string;
  addManualSymbol?: string[];
  onItemSelected?: (chosen: ChosenSymbol) => void;
  /** False when the search screen opens, true when it has closed. */
  onSearchSymbol?: (isClosed: boolean) => void;
}

interface ChooseSymbolsState {
  txtSymbol: string;
  visibleSub: boolean;
  /** The tickers of the chooser's own market; those of the other one are never offered in their place. */
  prices: 'there' | 'awaited' | 'failed';
}

const FIRST_LOAD_DELAY = 50;
const CHOICE_DELAY = 10;
/** The host has no focus yet when the search screen hands its text back. */
const HISTORY_DELAY = 500;

/** A search field over the price list, held by a host that opens and closes it. */
export default class ChooseSymbolsPage extends BaseView<ChooseSymbolsProps, ChooseSymbolsState> {
  static displayName = 'ChooseSymbolsPage';

  /**
   * The drawing mounts one of the two lists at most, so either ref can be null and is called with
   * `?.`.
   */
  private readonly fullList = createRef<MarketPricePage>();
  private readonly searchList = createRef<MarketPricePage>();
  /**
   * The arrow is needed: `loadPrices` is a field that gets its value further down, so it can't be
   * read yet when this line runs.
   */
  private readonly poll = new PricePoll(() => this.loadPrices());
  /**
   * Timers that are still pending, kept so that unmounting can cancel them.
   */
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();

  constructor(props: ChooseSymbolsProps) {
    super(props);
    // The spread keeps what the base class put into the state. With tickers already in the market
    // state, the list can be drawn without waiting for a load.
    this.state = {...this.state, txtSymbol: '', visibleSub: false, prices: this.hasPrices ? 'there' : 'awaited'};
  }

  componentDidMount() {
    super.componentDidMount();
    this.later(FIRST_LOAD_DELAY, () => void this.loadPrices());
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    this.poll.stop();
    // Drops a first load, a choice or a history entry that is still waiting, so that none of them
    // runs on an unmounted chooser.
    this.timers.forEach(clearTimeout);
  }

  /** The host lost the focus: a search doesn't outlast its visit. */
  reset() {
    // `visibleSub` stays as it is: the full list remains in place, without polling until the next
    // `__open`.
    this.setState({txtSymbol: ''});
    this.poll.stop();
  }

  /** Shows the list and keeps its prices fresh. */
  __open() {
    this.setState({visibleSub: true});
    this.poll.start();
  }

  __close() {
    this.setState({visibleSub: false});
    this.poll.stop();
  }

  private get isFuture(): boolean {
    // An `isFuture` of false wins even over a kind of 201, as `??` passes on only null and
    // undefined. A kind of 100, or none at all, means the spot market.
    return this.props.isFuture ?? (this.props.kind ?? 0) > 100;
  }

  private get hasPrices(): boolean {
    return NIM_APPMODEL.MarketState.tickersOf(this.isFuture).length > 0;
  }

  /**
   * A timer takes itself out of the set before it runs, so the set holds just those that can still
   * be cancelled.
   */
  private later(delay: number, run: () => void) {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      run();
    }, delay);
    this.timers.add(timer);
  }

  private loadPrices = async () => {
    await MarketController.getPricesService(undefined, this.isFuture);
    // Success is judged by the tickers that are there, not by the service's answer. A refresh that
    // brings nothing leaves the state at 'there' as long as older tickers remain.
    const prices = this.hasPrices ? 'there' : 'failed';
    if (prices !== this.state.prices) this.setState({prices});
    this.fullList.current?.pricesService();
    this.searchList.current?.pricesService();
  };

  private loadAgain = () => {
    // Puts the waiting view back in place of the failure while the new attempt runs.
    this.setState({prices: 'awaited'});
    void this.loadPrices();
  };

  /**
   * For the record of "ETHUSDT" at 2600 the host gets the result "ETH", the price 2600 and the
   * record itself.
   */
  private choose = (marketInfo: VOMarketPrice) =>
    this.later(CHOICE_DELAY, () =>
      this.props.onItemSelected?.({result: symbolName(marketInfo.s), price: marketInfo.c, marketInfo}),
    );

  private openSearch = () => {
    // The search screen answers through these two callbacks; `onSearchSymbol` is turned round
    // here, so the host hears true on closing and false on opening.
    rootNavigate('SearcSymbols', {
      setParams: ({result}: {result: string}) => this.search(result),
      onSearchSymbol: () => this.props.onSearchSymbol?.(true),
    });
    this.props.onSearchSymbol?.(false);
  };

  private search(txtSymbol: string) {
    // The history has to wait for the callback of `setState`: only then is the result list for the
    // new text mounted and able to say whether it found something.
    this.setState({txtSymbol}, () => {
      const keep = () => {
        // Looks at the state when it runs, not at the text passed in. If the field was cleared
        // during the delay, the result list is gone and nothing is stored.
        if (this.searchList.current?.isHasRecord) insertSearch(this.state.txtSymbol);
      };
      if (this.state.isFocus) keep();
      else this.later(HISTORY_DELAY, keep);
    });
  }

  private clear = () => this.setState({txtSymbol: ''});

  /**
   * Missing prices come before everything else, then a search text, then the full list if the host
   * has opened it. The search list has the text as its key, so each new text starts a fresh list
   * instead of changing the old one.
   */
  render() {
    const {currentTheme = 'light', selectedSymbol, addManualSymbol, navigation} = this.props;
    const {txtSymbol, visibleSub, prices} = this.state;
    const colours = coloursOf(currentTheme);
    const shared = {currentTheme, isFuture: this.isFuture, isSmallMarket: true, onChoose: this.choose};
    return (
      <View style={[styles.body, {backgroundColor: colours.background}]}>
        <View style={[styles.field, {backgroundColor: colours.block}]}>
          <Pressable role="button" style={styles.text} onPress={this.openSearch}>
            <SvgImg source="search" style={styles.icon} svgStyle={{fill: colours.lv3_title}} />
            <Text numberOfLines={1} style={{color: txtSymbol ? colours.lv1_title : colours.lv3_title}}>
              {txtSymbol || LANAGER_STR('common_searching')}
            </Text>
          </Pressable>
          <ClearButton clearProp={{isShowClear: txtSymbol !== '', onClearPress: this.clear}} />
        </View>
        {prices !== 'there' ? (
          <NotYetLoaded hasFailed={prices === 'failed'} reload={this.loadAgain} />
        ) : txtSymbol !== '' ? (
          <MarketPricePage
            {...shared}
            key={txtSymbol}
            ref={this.searchList}
            pageType={MarketPricePageType.Search}
            searchSymbol={txtSymbol}
            isNoRenderHeader
          />
        ) : (
          visibleSub && (
            <MarketPricePage
              {...shared}
              ref={this.fullList}
              navigation={navigation}
              pageType={MarketPricePageType.UsdtMarket}
              selectedSymbol={selectedSymbol}
              addManualSymbol={addManualSymbol}
            />
          )
        )}
      </View>
    );
  }
}

const styles = StyleSheet.create({
  body: {flex: 1, minWidth: Common.OPEN_MENU_OFFSET_WIDTH()},
  field: {flexDirection: 'row', alignItems: 'center', height: 44, margin: 12, borderRadius: 22},
  text: {flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 14},
  icon: {width: 18, height: 18},
});
