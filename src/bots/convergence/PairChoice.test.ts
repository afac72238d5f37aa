/*
 * Tests how PairChoice turns typed or tapped coins into a pair, and how it loads prices while its
 * panel is open. Each test begins with a new market that the registry hands to PairChoice, and
 * with mocked answers of MarketController. Toasts and chosen pairs are collected in shared
 * variables, which are emptied before each test.
 */
import {fillRegistry} from '../../core/registry';
import {showTextKeys} from '../../i18n/testing';
import {MarketController} from '../../market/prices/MarketController';
import {MarketModelState} from '../../market/prices/MarketModelState';
import {VOMarketPrice} from '../../model/VOMarketPrice';
import {catchToasts} from '../../ui/toastTesting';
import {PairChoice} from './PairChoice';

const toasts: string[] = [];
const chosen = jest.fn();
let market: MarketModelState;

beforeEach(() => {
  toasts.length = 0;
  chosen.mockClear();
  showTextKeys();
  catchToasts((text) => toasts.push(text));
  market = new MarketModelState();
  // PairChoice looks coins up through the registry, so the market has to be in place before a
  // choice is used.
  fillRegistry({NIM_APPMODEL: {isLogin: true, AuthState: {userInfo: {id: 3}}, MarketState: market} as never});
  market.parsePricesServicee(['BTC', 'ETH', '1000PEPE'].map((coin) => ({s: `${coin}USDT`, c: 1})));
  // The spot market's come last, and don't count.
  market.parsePricesServicee([{s: 'SHIBUSDT', c: 1}], false);
  answer(['BTC', 'ETH', '1000PEPE']);
});

/** What the market answers when the tickers are loaded anew; nothing for a lost answer. */
const answer = (coins?: string[]) =>
  jest.spyOn(MarketController, 'getPricesService').mockImplementation(async (done) => {
    // Without coins the callback stays uncalled though the promise resolves, which is how
    // PairChoice tells a lost answer from one that came.
    if (coins) {
      market.parsePricesServicee(coins.map((coin) => ({s: `${coin}USDT`, c: 1})));
      done?.();
    }
    return true;
  });

const open = () => new PairChoice({onItemSelected: chosen});

// The columns are the two typed texts, the pair, the toast and what the fields hold afterwards.
// With "nope" and "shib" both are unknown, but only the second field is emptied, as the second
// coin is judged first.
test.each([
  ['eth', 'btc', 'ETH/BTC', undefined, ['', '']],
  ['BTC/USDT', '1000pepe ', 'BTC/1000PEPE', undefined, ['', '']],
  ['pepe', 'btc', '1000PEPE/BTC', undefined, ['', '']],
  ['BTC', 'btcusdt', undefined, 'trade_custom_crypto_same', ['BTC', '']],
  ['nope', 'shib', undefined, 'trade_bot_choose_nosymbol', ['nope', '']],
  ['nope', 'eth', undefined, 'trade_bot_choose_nosymbol', ['', 'eth']],
  ['', '', undefined, 'trade_bot_choose_nosymbol', ['', '']],
])('"%s" and "%s" give the pair %s', async (firstSymbol, secSymbol, result, toast, left) => {
  const choice = open();
  choice.fill({firstSymbol, secSymbol});
  await choice.__ok();
  expect(chosen.mock.calls).toEqual(result ? [[{result}]] : []);
  expect([toasts, [choice.firstSymbol, choice.secSymbol]]).toEqual([toast ? [toast] : [], left]);
});

test('no coin is called unknown by the tickers of one band alone, or without any', async () => {
  // From here the futures market knows BTC alone, so "eth" can't be judged before a new load.
  market.parsePricesServicee([{s: 'BTCUSDT', c: 1}]);
  const choice = open();
  choice.fill({firstSymbol: 'btc', secSymbol: 'eth'});
  answer();
  await choice.__ok();
  expect([toasts, choice.secSymbol]).toEqual([['home_webview_loading_fail'], 'eth']);
  answer(['BTC', 'ETH']);
  // The lost answer left both texts in their fields, so the same press succeeds once the tickers
  // come.
  await choice.__ok();
  expect(chosen).toHaveBeenCalledTimes(1);
});

test('single coins fill the two fields in turn; a hot pair is chosen at once', () => {
  jest.useFakeTimers();
  jest.spyOn(MarketController, 'getPricesService').mockResolvedValue(true);
  const choice = open();
  const tap = (s: string) => choice.__itemClick2(new VOMarketPrice({s}));
  choice.setPageIndex(1);
  // The first tap fills the first field and the second tap the other. The third finds both full,
  // so it starts a new pair and empties the second field.
  const texts = ['BTCUSDT', 'ETHUSDT', '1000PEPEUSDT'].map((s) => {
    tap(s);
    return `${choice.firstSymbol}/${choice.secSymbol}`;
  });
  expect(texts).toEqual(['BTC/', 'BTC/ETH', '1000PEPE/']);
  choice.pageIndex = 0;
  tap('ETH/BTC');
  // A hot pair is handed over by a timer, after the row has shown its press.
  jest.runAllTimers();
  expect(chosen).toHaveBeenCalledWith({result: 'ETH/BTC', marketInfo: expect.objectContaining({s: 'ETH/BTC'})});
});

test('one timer loads the tab in sight, until the panel closes', () => {
  jest.useFakeTimers();
  const all = jest.spyOn(MarketController, 'getPricesService').mockResolvedValue(true);
  const hot = jest.spyOn(MarketController, 'gethotPricesService').mockResolvedValue(undefined);
  // Spying again on a method that is already mocked returns the same mock, so calls counted
  // earlier have to be dropped.
  all.mockClear();
  const choice = open();
  choice.__open();
  choice.__open();
  choice.setPageIndex(1);
  hot.mockClear();
  jest.advanceTimersByTime(10_000);
  // One load comes from the change of the tab and two from the timer. Had the second __open
  // started a timer of its own, there would be five. The hot list stays at 0, as each tick loads
  // the tab that is in sight at that moment.
  expect([all.mock.calls.length, hot.mock.calls.length]).toEqual([3, 0]);
  choice.__close();
  jest.advanceTimersByTime(10_000);
  expect(all).toHaveBeenCalledTimes(3);
});
