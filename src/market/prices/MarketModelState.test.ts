/*
 * Checks the ticker model: favourites kept on the device, snapshots for the change marks, the
 * ordered and searched lists, and the boards. Rows go in through the parse methods and come out
 * through the getters, with a fresh model and an empty favourites store for each test.
 */
import {ExStorage} from '../../core/ExStorage';
import {fillRegistry} from '../../core/registry';
import {MarketModelState, MarketPricePageType} from './MarketModelState';

const userInfo = {id: 12};
const row = (s: string, c = 1, P = 0) => ({s, c, P, q: 1});
let market: MarketModelState;
let key: string;

beforeEach(() => {
  const hot = ['BTC'];
  fillRegistry({
    NIM_APPMODEL: {
      isLogin: true,
      AuthState: {userInfo},
      CommonState: {getHotSymbol: (coin: string) => (hot.includes(coin) ? {} : undefined)},
    } as never,
  });
  market = new MarketModelState();
  // The storage key is private to the model, so it is read from a write. The spy lets that write
  // through, which is why the key is cleared below: otherwise the default favourites would already
  // be stored.
  const store = jest.spyOn(ExStorage.instance, 'setSSDValue');
  market.writeMyMarketPrice();
  key = store.mock.lastCall![0];
  store.mockRestore();
  ExStorage.instance.setSSDValue(key, null);
});

const symbols = (type: string, text?: string) => market.getCurrMakePrice(type, text).map(({s}) => s);
const stored = () => JSON.parse(ExStorage.instance.getSSDValue<string>(key)!).map(({s}: {s: string}) => s);

test('favourites outside a partial list survive a change', () => {
  ExStorage.instance.setSSDValue(key, '[{"s":"ETHUSDT","isCollection":true}]');
  market.parsePricesServicee([row('XRPUSDT')]);
  market.setMyMarketPrice({s: 'XRPUSDT', isCollection: true});
  // ETHUSDT is not among the tickers, so it is carried over from the store, behind the listed
  // favourites.
  expect(stored()).toEqual(['XRPUSDT', 'ETHUSDT']);
  market.setMyMarketPrice({s: 'XRPUSDT', isCollection: false});
  expect(stored()).toEqual(['ETHUSDT']);
  expect(key).toMatch(/myMarketPrice12$/);
});

test.each([
  ['nothing stored', null, ['BTCUSDT', 'SOLUSDT']],
  ['an empty list', '[]', ['BTCUSDT', 'SOLUSDT']],
  ['a broken text', '[{', ['BTCUSDT', 'SOLUSDT']],
  ['a listed symbol', '[{"s":"XRPUSDT","isCollection":true}]', ['XRPUSDT']],
])('shows as favourites with %s', (_what, value, expected) => {
  ExStorage.instance.setSSDValue(key, value);
  market.parsePricesServicee([row('BTCUSDT'), row('XRPUSDT'), row('SOLUSDT')]);
  expect(symbols(MarketPricePageType.MyMarket)).toEqual(expected);
});

test('keeps the figures and marks of the last fill for the change marks', () => {
  market.parsePricesServicee([row('BTCUSDT', 1)]);
  expect(market.preMarketPrice).toEqual({});
  // Set on the model's own entry, which moves into the snapshot at the next fill and takes the
  // mark along.
  market.marketPrice[0]!.isChange = true;
  market.parsePricesServicee([row('BTCUSDT', 2)]);
  expect(market.preMarketPrice.BTCUSDT).toMatchObject({c: 1, isChange: true});
  market.dispose();
  market.parsePricesServicee([row('BTCUSDT', 3)]);
  expect(market.preMarketPrice).toEqual({});
});

test('orders, searches and filters the tickers', () => {
  market.parsePricesServicee([row('BTCUSDT', 1, 3), row('WBTCUSDT', 1, 9), row('ETHUSDT', 1, -2)]);
  expect(symbols(MarketPricePageType.Gainer)).toEqual(['WBTCUSDT', 'BTCUSDT', 'ETHUSDT']);
  expect(symbols(MarketPricePageType.Loser)).toEqual(['ETHUSDT', 'BTCUSDT', 'WBTCUSDT']);
  // WBTC is not hot: the whole coin name has to match, not a part of it.
  expect(symbols(MarketPricePageType.Hot)).toEqual(['BTCUSDT']);
  for (const typed of ['btc', 'BTC ', '\u2068Btc/USDT\u2069']) {
    expect(symbols(MarketPricePageType.Search, typed)).toEqual(['BTCUSDT', 'WBTCUSDT']);
  }
  // The bracket is plain text, not a pattern, so it finds nothing and does not throw.
  expect(symbols(MarketPricePageType.Search, 'BTC(')).toEqual([]);
  expect([market.fullQuery('ethusdt'), market.fullQuery('ETH'), market.fullQuery('DOGE')]).toEqual([true, true, false]);
});

test('merges boards, and gives copies of their entries', () => {
  market.parseCatPricesServices({data: {2: [row('AUSDT'), row('BUSDT')], 10: [row('CUSDT')], 3: []}});
  // BUSDT is replaced where it stands, DUSDT is added at the end, and AUSDT stays although this
  // reply lacks it.
  market.parseCatPricesServices({data: {2: [row('BUSDT', 5), row('DUSDT')]}});
  expect(market.getBoardPriceList(2).map(({s, c}) => [s, c])).toEqual([
    ['AUSDT', 1],
    ['BUSDT', 5],
    ['DUSDT', 1],
  ]);
  // Board 3 came without rows and gets no title. The order is by number; as text, 10 would precede
  // 2.
  expect(market.allBoardPriceTitle.map(({board}) => board)).toEqual(['2', '10']);
  market.getBoardPriceList(2)[0]!.isChange = true;
  expect(market.getBoardPriceList(2)[0]!.isChange).toBe(false);
  // The ticker list is empty here, so the coin is found on board 2.
  expect(market.fullQuery('d')).toBe(true);
});
