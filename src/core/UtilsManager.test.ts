import {APP_TYPE, EDITION_CFG} from './config';
import {navigationRef, type RootNavigation} from './navigation';
import {fillRegistry} from './registry';
import {UtilsManager} from './UtilsManager';

const manager = UtilsManager.ins;

beforeEach(() => {
  fillRegistry({
    // Other keys come back as they are, so a translated text can be compared by its key.
    LANAGER_STR: (key: string) => ({date_day2: 'd', timer_hour_short: 'h', timer_minute_short: 'm'})[key] ?? key,
  });
});
afterEach(() => jest.useRealTimers());

test('shortens thousands', () => {
  expect([manager.getUnitThound(-2500), manager.getUnitThound(-250), manager.getUnitThound(-250, 2, true)]).toEqual([
    '2.5k',
    '-250',
    '250',
  ]);
});

test('writes the sign before the unit', () => {
  // Zero and a missing value get no currency sign either, just an empty text.
  expect([5, -5, 0, undefined].map((value) => manager.preMoneySymbol(value))).toEqual(['+$', '-$', '', '']);
  expect([5, -5, 0].map((value) => manager.preMoneySymbolAr(value))).toEqual(['$5+', '$5-', '']);
  expect(UtilsManager.addTokenBeforeNumber(0, '$', 4)).toBe('$0.00');
  // Digits are cut here, as rounding would give 3.46. With `fixed`, the text 1.005 is rounded up
  // to 1.01, where plain `toFixed(2)` on the number gives 1.00.
  expect(UtilsManager.addTokenBeforeNumber(-3.456, '$')).toBe('-$3.45');
  expect(UtilsManager.addTokenBeforeNumber('1.005', '', 2, {withPlus: false, fixed: true})).toBe('1.01');
});

// 90061 seconds are 86400 + 3600 + 60 + 1, and the odd second is dropped. Minutes at zero show
// only when they stand alone, and a start in the future puts a minus before the hours.
test.each([
  [90061, '1d 1h 1m '],
  [30, '0m'],
  [-30, '0m'],
  [-3600, '-1h '],
])('a bot that started %p seconds ago has run for %j', (ago, text) => {
  // The clock counts in milliseconds, the start of the bot in seconds.
  jest.useFakeTimers({now: 1_700_000_000_000});
  expect(manager.getMinute(1_700_000_000 - ago)).toBe(text);
});

test.each([
  [APP_TYPE.KORVEX, 'Home', 'Candlestick'],
  [APP_TYPE.VESPRA, 'Home', 'Charts'],
  [APP_TYPE.VESPRA, 'TradeBot', 'Candlestick'],
])('in the edition %s the chart that is opened from %s is %s', (edition, screen, chart) => {
  const navigate = jest.fn();
  const ownEdition = jest.replaceProperty(EDITION_CFG, 'APP_NAME', edition);
  navigationRef.current = {state: {routes: [{name: screen}]}, navigate} as Partial<RootNavigation> as RootNavigation;
  manager.gotoKLines({symbol: 'BTCUSDT'});
  expect(navigate).toHaveBeenCalledWith(chart, {symbol: 'BTCUSDT'});
  ownEdition.restore();
  navigationRef.current = null;
});

test('names the signals of trend strategies', () => {
  // The second argument reads differently for the two methods: 2 is a stop loss on opening but a
  // take profit on closing.
  expect(manager.getCTAOpenPostion(21, 0)).toBe('trade_take_profit_dkama');
  expect(manager.getCTAOpenPostion(11, 2)).toBe('trade_stop_losses_dkama');
  expect(manager.getCTAClosePostion(7, 1)).toBe('trade_stop_losses_super_trend');
  expect(manager.getCTAClosePostion(7, 2)).toBe('trade_take_profit_super_trend');
  expect(manager.getCTAClosePostion(10, 1)).toBe('');
  expect(manager.getCTAClosePostion(11, 5)).toBe('');
});

// The last column lists the ids of each expected request. One that fails for bot 3 is followed by
// one request per bot, so that 1 and 4 still run on.
test.each([
  ['an invalid key', {isInvalid: true, owing: 0, paused: 0}, []],
  ['a valid key', {isInvalid: false, owing: 0, paused: 0}, [[1, 3, 4]]],
  ['a copy that owes a commission', {isInvalid: false, owing: 3, paused: 0}, [[1, 3, 4], [1], [3], [4]]],
  ['a bot that is paused meanwhile', {isInvalid: false, owing: 0, paused: 3}, [[1, 4]]],
])('looks once whether resting bots may run on, with %s', async (_, {isInvalid, owing, paused}, asked) => {
  const bots = [1, 2, 3, 4].map((id) => ({id, state: id === 2 ? 102 : 103}));
  const checkAPIBindingValidity = jest.fn(async () => {
    // The state changes while the key is being checked, so the bots have to be read again
    // afterwards: 3 must not be among those asked for.
    for (const bot of bots) if (bot.id === paused) bot.state = 102;
    return isInvalid;
  });
  const pauseRunRobot = jest.fn(async (ids: number[], _enable: number) =>
    ids.includes(owing) ? {code: 555007, failure: 'Pay first'} : {code: 0, failure: ''},
  );
  class Dialogs {
    static showInvalidAPIBinding = jest.fn();
    static hideInvalidAPIBinding = jest.fn();
  }
  const Toast = {show: jest.fn()};
  fillRegistry({
    NIM_SERVERINTERFACEMANAGER: {checkAPIBindingValidity, pauseRunRobot},
    NIM_ERRORHANDLEMANAGER: new Dialogs(),
    Toast,
  } as never);
  // Bots are handed over as a function, which gives their present state at each call.
  const check = (ids: number[]) =>
    UtilsManager.checkAPIBindingValidity(() => bots.filter(({id}) => ids.includes(id)) as never);

  // Bot 2 is in state 102, not 103, so there is nothing to ask and the key isn't checked.
  await check([2]);
  expect(checkAPIBindingValidity).not.toHaveBeenCalled();
  await check([1, 2, 3, 4]);
  expect(checkAPIBindingValidity).toHaveBeenCalledTimes(1);
  expect(pauseRunRobot.mock.calls).toEqual(asked.map((ids) => [ids, 0]));
  expect(Dialogs.showInvalidAPIBinding).toHaveBeenCalledTimes(isInvalid ? 1 : 0);
  expect(Dialogs.hideInvalidAPIBinding).toHaveBeenCalledTimes(isInvalid ? 0 : 1);
  expect(Toast.show.mock.calls).toEqual(owing ? [['Pay first']] : []);
});
