/*
 * Checks the lookups by kind of bot and the rules for holding a take-profit and a stop-loss. The
 * registry is filled with a few guide links and the unit USDT, texts appear as their keys, and
 * toasts land in a mock, so results can be compared as plain strings. The settings object is
 * shared by the tests, while the limits are passed in by each of them.
 */
import {fillRegistry} from '../../core/registry';
import {CTAGainLostType, GainLostName, StrategyGainLostType} from '../../core/tables/enums';
import {showTextKeys} from '../../i18n/testing';
import {catchToasts} from '../toastTesting';
import {StrategySettings} from './StrategySettings';

const {PRICE, LIMIT, PRICE2} = StrategyGainLostType;
const settings = new StrategySettings();
const toast = jest.fn();

beforeEach(() => {
  catchToasts(toast.mockReset());
  showTextKeys();
  fillRegistry({
    NIM_COMMONMANAGER: {docConfig: {dca: 'dca link', aigrid: 'aigrid link', dualgrid: ''}},
    store: {getState: () => ({common: {symbolUnit: 'USDT'}})},
  } as never);
});

test('names and pages of the kinds', () => {
  // Leaving out the second argument means smart is 1, which gives kind 1 another name than 0 does.
  expect([settings.getKindName(1, 0), settings.getKindName(1), settings.getKindName(101, 0)]).toEqual([
    'trade_strategy_name_1',
    'trade_strategy_name_8',
    'trade_strategy_name_5',
  ]);
  expect([settings.getKindNewEditPage(52), settings.getKindDetailPage(52)]).toEqual([
    undefined,
    'TradeSpotCTABotDetail',
  ]);
  expect([3, 13, 15].map((id) => settings.getStrategyGuideURL(id))).toEqual(['dca link', 'aigrid link', 'dca link']);
});

// Kinds 101 and 107 count as futures, so the prefix 1000 is dropped. Kinds 7 and 107 hold several
// coins, and their titles leave out the unit.
test.each([
  ['BTCUSDT', 1, 'BTC/USDT'],
  ['1000PEPEUSDT', 101, 'PEPE/USDT'],
  ['BTCUSDT/ETHUSDT', 7, 'BTC|ETH'],
  ['1000SHIBUSDT/1000PEPEUSDT', 107, 'SHIB/PEPE'],
])('%s of kind %p is titled %s', (symbol, kind, title) => {
  expect(settings.getTitleNameByKind(symbol, kind)).toBe(title);
});

// Equality is refused on both sides. In the first row both limits equal the price, but the
// take-profit is checked first and only its toast appears. The last row passes because only PRICE2
// values are compared with the price.
test.each([
  [PRICE2, 10, PRICE2, 10, GainLostName.GAIN_LIMIT, 'trade_bot_profit_price_morethan 10 USDT'],
  [PRICE2, 11, PRICE2, 10, GainLostName.LOST_LIMIT, 'trade_bot_lost_price_lessthan 10 USDT'],
  [PRICE2, 11, PRICE2, 9, GainLostName.NULL, undefined],
  [PRICE2, 0, PRICE2, 0, GainLostName.NULL, undefined],
  [LIMIT, 1, PRICE, 99, GainLostName.NULL, undefined],
])(
  'checks limits against the price 10: types and values %p, %p, %p, %p',
  (gainType, gain, lostType, lost, result, message) => {
    expect(settings.checkGainLostLimit(gainType, gain, lostType, lost, 10)).toBe(result);
    expect(toast.mock.calls).toEqual(message ? [[message]] : []);
  },
);

test('only the field of the chosen type holds a value', () => {
  // A function, because gainLimitChange writes into the object it is given.
  const fields = () => ({gainPrice: 1, gainLimit: 2, gainPrice2: 3, lostPrice: 0, lostLimit: 5, lostPrice2: 0});
  expect(settings.gainLimitChange(9, LIMIT, fields())).toMatchObject({
    gainPrice: 0,
    gainLimit: 9,
    gainPrice2: 0,
    lostLimit: 5,
  });
});

test('a trend bot stops by a percentage or by the ATR', () => {
  // Both calls change this same object. Each sets both fields, so the second result doesn't depend
  // on the first.
  const stop = {trend: {atrMult: 2}, margin: [4]} as never;
  expect(settings.atrLostLimitChange(3, CTAGainLostType.PERCENT, stop)).toEqual({trend: {atrMult: 0}, margin: [3]});
  expect(settings.atrLostLimitChange(5, CTAGainLostType.ATR, stop)).toEqual({trend: {atrMult: 5}, margin: [0]});
});
