/*
 * Renders the price lists on a few fixed records and compares the text that a person would read.
 * Before each test the registry is filled and the market state parses one coin, one pair and one
 * board; openList then mounts a list and hands back its handle. Later figures go into the market
 * state first, and the list is told afterwards through pricesService or onSort on that handle, the
 * way the screen around it does.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {createRef} from 'react';
import {Provider} from 'react-redux';

import {fillAppRegistry} from '../../app/fillAppRegistry';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType as Page} from '../../core/tables/markets';
import {catchToasts} from '../../ui/toastTesting';
import {__onMyCollection} from '../prices/favourites';
import {MarketPricePage, type MarketPriceProps} from './MarketPricePage';
import {enumMarketPriceSort} from './sortKeys';
import {VOMarketPrice} from '../../model/VOMarketPrice';

const store = {getState: () => ({common: {symbolUnit: 'USD'}}), subscribe: () => () => {}, dispatch() {}};
const toast = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  catchToasts(toast);
  const market = NIM_APPMODEL.MarketState;
  // Figures come as texts and as numbers. The second record has no symbol, and the expected texts
  // hold nothing of it.
  market.parsePricesServicee([{s: 'BTCUSDT', c: '123.4567', P: '2.5', q: 12345678, ty: 5}, {c: 1}]);
  market.parseHotPricesServices([{s: 'BTC/ETH', c: 0.000123456, P: -1.234, ty: 0}]);
  market.parseCatPricesServices({
    data: {
      2: [
        {s: 'UNIUSDT', c: 6, P: 0},
        {s: 'AAVEUSDT', c: 146, P: 1},
      ],
    },
  });
});

/**
 * The header is left out so that the text holds rows only; props come after it and may bring it
 * back.
 */
function openList(props: MarketPriceProps) {
  const list = createRef<MarketPricePage>();
  render(
    <Provider store={store as never}>
      <MarketPricePage ref={list} isNoRenderHeader {...props} />
    </Provider>,
  );
  return list.current!;
}

test.each<[MarketPriceProps, string]>([
  [{pageType: Page.UsdtMarket, isFuture: true}, 'BTC USDPerp24h Vol $12.35M$123.456+2.50%'],
  [{pageType: Page.UsdtMarket, isSmallMarket: true}, 'BTC/USDPOW$123.456+2.50%'],
  [{pageType: Page.ConvergenceHot}, 'BTC/ETH0.000123 ETH-1.23%'],
  [{pageType: Page.ConvergenceHot, isSmallMarket: true}, 'BTC/ETH0.000123 ETH-1.23%'],
  [{pageType: Page.AllBoard}, 'DeFiUNI0.00%'],
])('the list %j reads %s', (props, text) => {
  openList(props);
  expect(screen.root).toHaveTextContent(text);
});

test('a row follows its figures, but keeps the last price when that drops out', () => {
  const list = openList({pageType: Page.UsdtMarket});
  // The second round sends 0 as the price: the row must go on reading $99.
  for (const c of [99, 0]) {
    NIM_APPMODEL.MarketState.parsePricesServicee([{s: 'BTCUSDT', c, P: -1, q: 5}]);
    act(() => list.pricesService());
    expect(screen.root).toHaveTextContent('BTC USD24h Vol $5.00$99-1.00%');
  }
});

test('boards change places around one that is unfolded', () => {
  NIM_APPMODEL.MarketState.parseCatPricesServices({data: {1: [{s: 'LINKUSDT', c: 1}], 3: [{s: 'FILUSDT', c: 9}]}});
  const list = openList({pageType: Page.AllBoard, isSmallMarket: true});
  fireEvent.press(screen.getByText('DeFi'));
  // DeFi is placed by the 6 of UNI, its first coin, so the prices 9, 6 and 1 give this order. By
  // AAVE's 146 it would lead.
  act(() => list.onSort(enumMarketPriceSort.NewPriceUp));
  expect(screen.root).toHaveTextContent(/^Storage.*DeFi.*Infrastructure$/);
});

test('a board of a chooser unfolds to its coins', () => {
  const onChoose = jest.fn();
  openList({pageType: Page.AllBoard, isSmallMarket: true, onChoose});
  fireEvent.press(screen.getByText('DeFi'));
  fireEvent.press(screen.getByText('$146'));
  expect(onChoose.mock.lastCall[0].s).toBe('AAVEUSDT');
  // A second press on the board folds it again.
  fireEvent.press(screen.getByText('DeFi'));
  expect(screen.queryByText('$146')).toBeNull();
});

test('a pair, which can be no favourite, is not reported as one', () => {
  __onMyCollection(new VOMarketPrice({s: 'BTC/ETH'}));
  __onMyCollection(new VOMarketPrice({s: 'BTCUSDT'}));
  expect(toast.mock.calls).toEqual([['Not available'], ['Operation completed']]);
});
