/*
 * Tests the price list and the symbol chooser against a real market state, with the registry, the
 * store and the price service replaced by small fakes. Timers are fake too, so delays and polling
 * are moved on by hand with `pass`. Every test starts with the same three spot tickers; those that
 * need other data replace or add to them first.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {createRef} from 'react';
import {Provider} from 'react-redux';

import {navigationRef} from '../../core/navigation';
import {fillRegistry, NIM_APPMODEL, type Registry} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {pass} from '../../ui/testing';
import ChooseSymbolsPage, {type ChooseSymbolsProps} from './ChooseSymbolsPage';
import {MarketController} from '../prices/MarketController';
import {MarketModelState, MarketPricePageType} from '../prices/MarketModelState';
import {MarketPricePage, type MarketPriceProps} from '../list/MarketPricePage';
import {clearSearchHistory, readSearchHistory} from '../search/searchHistory';

const toasts: string[] = [];
/**
 * Just enough of a store for the components' selectors; it never reports a change.
 */
const store = {
  getState: () => ({common: {symbolUnit: 'USDT'}}),
  subscribe: () => () => {},
  dispatch: jest.fn(),
};
let market: MarketModelState;

beforeEach(() => {
  jest.useFakeTimers();
  toasts.length = 0;
  market = new MarketModelState();
  fillRegistry({
    NIM_APPMODEL: {isLogin: true, AuthState: {userInfo: {id: 3}}, MarketState: market},
    NIM_COMMONMANAGER: {getUpDownColor: () => 'grey'},
    LANAGER_STR: (key: string) => key,
    Toast: {show: (text: string) => toasts.push(text)},
  } as unknown as Partial<Registry>);
  // The volumes 9, 5 and 1 already fall in this order, which is the order the first test expects
  // before any sorting.
  market.parsePricesServicee(
    [
      {s: 'BTCUSDT', c: 60000, P: 1, q: 9},
      {s: 'ETHUSDT', c: 2600, P: 2, q: 5},
      {s: 'ETCUSDT', c: 18, P: 3, q: 1},
    ],
    false,
  );
});

function openList(props: Partial<MarketPriceProps>) {
  const list = createRef<MarketPricePage>();
  render(
    <Provider store={store as never}>
      <MarketPricePage ref={list} pageType={MarketPricePageType.UsdtMarket} isSmallMarket {...props} />
    </Provider>,
  );
  return list.current!;
}

/**
 * Reads the coin names from top to bottom; a name's text has the coin as its first child, with
 * more after it.
 */
const names = () => screen.getAllByText(/^(USDT|BTC|ETH|ETC)/).map((text) => text.props.children[0]);

test('symbols added by hand stand once at the head, whatever the order', () => {
  const list = openList({addManualSymbol: ['USDT']});
  expect(names()).toEqual(['USDT', 'BTC', 'ETH', 'ETC']);
  // Sorting by price puts 18 before 2600 and 60000, while the added USDT stays first; the reload
  // after it must keep that order.
  fireEvent.press(screen.getByText('Latest Price'));
  expect(names()).toEqual(['USDT', 'ETC', 'ETH', 'BTC']);
  act(() => list.pricesService());
  expect(names()).toEqual(['USDT', 'ETC', 'ETH', 'BTC']);
});

test('of a long list only the rows around the chosen symbol are drawn', () => {
  // Volumes fall from 500 to 1, so C300 stands at place 300, far below what the first screen would
  // show.
  market.parsePricesServicee(Array.from({length: 500}, (_, place) => ({s: `C${place}USDT`, c: 1, q: 500 - place})));
  openList({selectedSymbol: 'C300USDT'});
  const drawn = screen.getAllByText(/^C\d+/).map((text) => text.props.children[0]);
  expect(drawn).toEqual(expect.arrayContaining(['C300', 'C315']));
  expect(drawn.length).toBeLessThan(40);
});

function openChooser(props: ChooseSymbolsProps = {}) {
  const load = jest.spyOn(MarketController, 'getPricesService').mockResolvedValue(true);
  // The spy outlives a single test, so calls counted earlier have to be wiped.
  load.mockClear();
  const chooser = createRef<ChooseSymbolsPage>();
  render(
    <Provider store={store as never}>
      <ChooseSymbolsPage ref={chooser} {...props} />
    </Provider>,
  );
  return {chooser: chooser.current!, load};
}

test('a choice tells the coin, its price and its record', async () => {
  const onItemSelected = jest.fn();
  const {chooser} = openChooser({onItemSelected, addManualSymbol: ['USDT']});
  act(() => chooser.__open());
  // $2600 is the ETH row and $1 the USDT row added by hand, which the market doesn't quote.
  for (const price of ['$2600', '$1']) {
    fireEvent.press(screen.getByText(price));
    await pass(10);
  }
  expect(onItemSelected.mock.calls.map(([{result, price}]) => [result, price])).toEqual([
    ['ETH', 2600],
    ['USDT', 1],
  ]);
  expect(onItemSelected.mock.calls[0][0].marketInfo).toBe(market.getMarketPriceBySymbol('ETHUSDT'));
});

test('a chooser never offers the other market’s coins: it waits for its own, and tells when they fail', async () => {
  // Leaves futures tickers only, while a kind of 6 asks for the spot market.
  market.dispose();
  market.parsePricesServicee([{s: '1000PEPEUSDT', c: 1}], true);
  const {chooser, load} = openChooser({kind: 6});
  act(() => chooser.__open());
  expect(screen.queryByText(/PEPE/)).toBeNull();
  // The first load runs after 50 ms and succeeds without bringing tickers, which the chooser must
  // show as a failure.
  await pass(50);
  load.mockImplementation(async () => {
    market.parsePricesServicee([{s: 'BTCUSDT', c: 1}], false);
    return true;
  });
  fireEvent.press(screen.getByText(LANAGER_STR('common_try_again')), {nativeEvent: {}});
  await pass(0);
  expect([names(), screen.queryByText(/PEPE/)]).toEqual([['BTC'], null]);

  openList({isFuture: true});
  expect([screen.queryByText(/PEPE/) !== null, screen.queryByText(/BTC/)]).toEqual([true, null]);
});

test('prices are loaded once at first, then every 5 seconds while it is open', async () => {
  const {chooser, load} = openChooser({kind: 201});
  await pass(20000);
  expect(load).toHaveBeenCalledTimes(1);
  act(() => chooser.__open());
  await pass(3000);
  act(() => chooser.__close());
  act(() => chooser.__open());
  // Closing after 3 seconds threw that wait away: the 5 seconds count anew from the second
  // opening, so nothing is loaded at 4999 ms.
  await pass(4999);
  expect(load).toHaveBeenCalledTimes(1);
  // Brings the time since reopening to 10000 ms, with loads at 5000 and 10000; together with the
  // first one that makes three.
  await pass(5001);
  expect(load.mock.calls.map(([, isFuture]) => isFuture)).toEqual([true, true, true]);
  act(() => chooser.__close());
  await pass(20000);
  expect(load).toHaveBeenCalledTimes(3);
});

test('a search that found something is remembered, for this account only', async () => {
  clearSearchHistory();
  const navigate = jest.fn();
  navigationRef.current = {navigate} as never;
  openChooser();
  // " eth" and "eth" end up as one entry, "xyz" finds nothing and isn't kept, and the second "btc"
  // moves to the front without a duplicate.
  for (const result of ['btc', ' eth', 'eth', 'xyz', 'btc']) {
    fireEvent.press(screen.getByText(/Search|btc|eth|xyz/));
    act(() => navigate.mock.lastCall![1].setParams({result}));
    // Long enough for the delayed history entry to be written.
    await pass(500);
  }
  expect(readSearchHistory()).toEqual(['btc', 'eth']);
  expect(toasts).toEqual([]);
  NIM_APPMODEL.AuthState.userInfo.id = 4;
  expect(readSearchHistory()).toEqual([]);
});
