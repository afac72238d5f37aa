/*
 * Feeds raw replies to the state objects and checks what their getters tell afterwards, above all
 * for values that are missing, null or of the wrong type. The account and common states are made
 * anew before each test and handed to the registry, where code that gets no state as an argument
 * can find them. The bot state is a single object for its whole group, so what one of its tests
 * sets is still there in the next.
 */
import {ExStorage} from '../core/ExStorage';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {fillRegistry} from '../core/registry';
import type {Registry} from '../core/registry';
import {AuthModelState} from './AuthModelState';
import {BotModelState} from './BotModelState';
import {CommonState, KEY_NOWDAY_CFG} from './CommonState';
import {MyModelState} from './MyModelState';
import {VOBotStrategy} from './VOBotStrategy';
import {VOStrategy} from './VOStrategy';

const app = {
  AuthState: new AuthModelState(),
  CommonState: new CommonState(),
};

beforeEach(() => {
  app.AuthState = new AuthModelState();
  app.CommonState = new CommonState();
  // The text look-up returns its key, so a test can expect a key such as common_cancel whatever
  // the language. `app` stays the same object while its members are replaced, hence tests must
  // read the states from it anew.
  fillRegistry({NIM_APPMODEL: app, LANAGER_STR: (key: string) => key} as unknown as Partial<Registry>);
});

describe('the account', () => {
  test('takes what fits, and forgets it all at the sign-out', () => {
    const state = app.AuthState;
    state.parseAssets({futuresLongBuyed: 30, futuresShortBuyed: 10, futureBuyed: 50, available: '50', usdt: null});
    // The figures fit a total of 100, the 50 bought plus the 50 available: 30 long, 10 short and
    // their difference of 20. The text "50" has to count as a number for that.
    expect([state.longBuyedRate, state.shortBuyedRate, state.futureRate]).toEqual([0.3, 0.1, 0.2]);
    // A missing reply must not wipe the assets taken before.
    state.parseAssets(undefined);
    expect(state.myAssets.available).toBe(50);
    state.parseLoginInfo({id: 4, api: 'ok', phone: '123', usdt: 7});
    state.twiceAuthCode = '111111';
    // `contect` and `mail` are empty, so the phone number is the last resort; VOUserInfo doesn't
    // declare that field but carries it from the reply.
    expect(state.userInfo.defaultContect).toBe('123');
    expect(state.userAllInfo).toMatchObject({usdt: 7, available: 0, balanceLock: 0});
    state.dispose();
    expect(state).toMatchObject({isHasApi: false, futureRate: 0, twiceAuthCode: '', userInfo: {id: 0}});
  });

  test("tells the server's clock", () => {
    const user = app.AuthState.userInfo;
    user.serverTime = 1000;
    // Moving `localTime` back plays a minute passing since the reply, so the clock should read
    // 1000 + 60. One second more is allowed because the device's clock may tick over in between.
    user.localTime -= 60;
    expect(user.timestamp - 1060).toBeLessThanOrEqual(1);
  });
});

describe('the symbols', () => {
  test('known ones keep their first record', () => {
    const state = app.CommonState;
    state.parseSymbols({ok: [{symbol: 'BTC', leverage: 50}], bybit: null});
    state.parseSymbols({
      ok: [
        {symbol: 'BTC', leverage: 9},
        {symbol: 'ETH', leverageArr: ['1', '10'], accuracy: 4},
      ],
    });
    // Parsing only stores the lists; none is current until an exchange is selected.
    expect(state.allSymbols).toEqual([]);
    // The order matters: "ok" comes last, so that the look-ups below read its symbols. The null
    // list of "bybit" can't be selected.
    expect([state.updateSymbolsByExchange('bybit'), state.updateSymbolsByExchange('ok')]).toEqual([false, true]);
    // BTC keeps 50 from its first record although 9 came later, ETH takes 10 from its list of
    // texts, and an unknown pair gets 20.
    expect(['BTC', 'ETH', 'XYZ'].map((symbol) => state.getLeverage(symbol))).toEqual([50, 10, 20]);
    expect([state.getSpotStep('ETH'), state.getSpotStep('XYZ'), state.getStepPrice('XYZ', 7)]).toEqual([0.0001, 1, 1]);
  });

  test('coins of small price trade futures under another name', () => {
    const state = app.CommonState;
    state.parseSymbols({
      ok: [
        {symbol: '1000SHIB', future: 2},
        {symbol: 'BTC', future: 1},
        {symbol: 'DOGE', future: 0},
      ],
    });
    state.updateSymbolsByExchange('ok');
    // The result is the factor in the futures name, 0 when the name is the same, and -1 when the
    // coin has no futures.
    expect(['shib', 'btc', 'doge'].map((coin) => state.getIsFutureSymbol(coin))).toEqual([1000, 0, -1]);
    expect(['shib', 'btc', 'doge'].map((coin) => state.getIsSpotSymbol(coin))).toEqual([false, true, true]);
    // Unlike the look-ups above, this one tells upper from lower case.
    expect(state.isFutureSymbolExchange('shib', 'ok')).toBe(-1);
    expect(state.isFutureSymbolExchange('SHIB', 'ok')).toBe(1000);
    expect(state.isFutureSymbolExchange('SHIB', 'none')).toBe(-1);
    expect(['SHIB1000', '1000SHIB', 'SHIB'].map((coin) => state.getBySymbol(coin)?.symbol)).toEqual([
      '1000SHIB',
      '1000SHIB',
      undefined,
    ]);
  });
});

test('an exchange that the configuration lacks allows everything but has no page', () => {
  app.CommonState.parseExchange([{name: 'ok', url: 'https://ok.test', dualFuture: false}]);
  expect(app.CommonState.getExchangeUrl('ok')).toBe('https://ok.test');
  expect(app.CommonState.getExchangeUrl('bybit')).toBe('');
  // No exchange is bound yet, so nothing forbids it; once "ok" is bound, its `dualFuture` of false
  // decides.
  expect(CommonState.getUpgradeNeedPeer()).toBe(true);
  app.AuthState.userInfo.api = 'ok';
  expect(CommonState.getUpgradeNeedPeer()).toBe(false);
});

test('popups are counted by the day, over New Year too', () => {
  const today = jest.spyOn(UtilsEx, 'getNowDay').mockReturnValue(365);
  // The stored record outlives the state objects, so it has to be emptied before counting.
  ExStorage.instance.setSSDValue(KEY_NOWDAY_CFG, undefined);
  const state = app.CommonState;
  state.setNowDayCfgPopuNotice(5, 2);
  // The first call finds no record and merely starts the day, so the id 5 and the count 2 are not
  // kept. The second call finds one and writes them.
  expect(state.nowDayCfg).toEqual({nowDay: 365, popuNoticeCount: 0, id: 0});
  state.setNowDayCfgPopuNotice(5, 2);
  expect(state.initNowDayCfg()).toEqual({nowDay: 365, popuNoticeCount: 2, id: 5});
  // The day falls from 365 to 1, so a new day must be recognised by being different, not by being
  // greater.
  today.mockReturnValue(1);
  expect(state.initNowDayCfg()).toEqual({nowDay: 1, popuNoticeCount: 0, id: 0});
  today.mockRestore();
});

test('the charts of a back-test hold the closed orders', () => {
  // An exit time of 0 stands for an order that is still open, as order 2 below.
  const order = (ID: number, time: number, cumProfit: string) => ({ID, exit: {time}, cumProfit, drawdown: '-1'});
  const state = app.CommonState;
  state._hnaldeBaceTestData({
    data: {orders: [order(1, 1700000000, '5'), order(2, 0, '-9'), order(3, 1700000000, '7')]},
  });
  // An empty reply must leave the result before it in place.
  state._hnaldeBaceTestData({});
  // The open order's -9 stays out of the charts. The minimum is 0 although the lowest closed
  // figure is 5, so it starts from zero.
  expect(state).toMatchObject({backtesOders: ['#1', '#3'], cumProfit: ['5', '7'], cumProfitMin: 0});
  expect(state.oders.map(({ID}) => ID)).toEqual([3, 2, 1]);
});

describe('the bots', () => {
  const state = new BotModelState();

  test('the list before stays known', () => {
    state.setMyRobots(state.parseMyRobots([{symbol: 'BTCUSDT', gains_percent: 0.1, strategy: {kind: 1, smart: '1'}}]));
    // The list replaced by the first one was empty, so there is no earlier record yet.
    expect(state.getPreRobots('BTCUSDT')).toBeUndefined();
    expect([state.getRunningRobotsCount(1), state.getRunningRobotsCount(1, true)]).toEqual([0, 1]);
    // Something other than a list counts as an empty one, which moves the first list into the
    // place of the previous.
    state.setMyRobots(state.parseMyRobots({not: 'a list'}));
    expect(state.getPreRobots('BTCUSDT')?.gains_percent).toBe(0.1);
    state.parseMyHistoryRobots([{exchange: 'ok', strategy: {exchange: 'bybit'}}, {exchange: 'bybit'}]);
    // The exchange of the outer record wins over the strategy's own, and an entry without a
    // strategy still gets one that carries it.
    expect(state.myHistory.map(({strategy}) => strategy.exchange)).toEqual(['ok', 'bybit']);
  });

  // The smaller of the two figures is the step, except that a smallest quantity of 0 counts as
  // unknown.
  test.each([
    [0.001, 0.01, 0.001],
    [0.1, 0.01, 0.01],
    [0.1, 0, 0.1],
  ])('with the step %d and the smallest quantity %d the step is %d', (val, minqty, expected) => {
    state.symInfo = {val, minqty, price: 0, atr: 0, accuracy: 2, symbol: 'BTCUSDT'};
    expect(state.getVal()).toBe(expected);
  });

  test('inputs stay within their limits', () => {
    state.marginMin = 0;
    // The method returns the input moved into its range, not a yes or no. A `marginMin` of 0
    // doesn't lower the bound of 0.1.
    expect([state.isValidMargin(80, true), state.isValidMargin(0.05, false)]).toEqual([50, 0.1]);
    expect(state.getMarginLimitsTips(true)).toBe('0.1~50');
    expect([state.getRobotName(0), state.getRobotName(5)]).toEqual(['', '5X']);
  });

  test('each order gets its own entry', () => {
    const record = Object.assign(new VOStrategy(), {orderCount: 5, profit: [3], multiply: [1.6, 2], margin: [8]});
    state.fillMultiplyProfitmargin(record);
    // The last entry is repeated until the list is full. Five orders need five profits but only
    // four multipliers and margins, as those describe the orders after the first.
    expect(record).toMatchObject({profit: [3, 3, 3, 3, 3], multiply: [1.6, 2, 2, 2], margin: [8, 8, 8, 8]});
  });

  test('each strategy has a picture', () => {
    const icons = [-1, 12].map((id) => Object.assign(new VOBotStrategy(), {id}).icon);
    expect(icons).toEqual(['strategy_icon_1', 'strategy_icon_12']);
  });
});

describe("the user's lists", () => {
  let state: MyModelState;

  beforeEach(() => {
    state = new MyModelState();
  });

  test('the rewards of one account are not shown to the next', () => {
    state.parseTopProfit({sum: 3, money: 5, moneyed: 70, isPeer: true, data: [{id: 1}]});
    // Zeros and a missing `isPeer` don't undo the earlier reply, so only dispose clears the
    // rewards when the account changes.
    state.parseTopProfit({money: 0, moneyed: 0});
    expect(state).toMatchObject({topProfitmoney: 5, cumulativeGetMoney: 70, isShowLevelReward: true});
    state.parseUnderstrapper({sum: 2, sumActivated: 1, data: []});
    state.dispose();
    expect(state).toMatchObject({
      topProfitmoney: 0,
      cumulativeGetMoney: 0,
      isShowLevelReward: false,
      understrappersumActivated: 0,
    });
  });

  test('exchange keys', () => {
    state.parseApiKeys({
      data: [
        {id: 1, state: 0},
        {id: 2, state: 1},
        {id: 3, state: 1},
      ],
    });
    // The first key with state 1 is reported, and after its removal the next one takes over.
    expect(state.ApiExpire?.id).toBe(2);
    state.delAPIById(2);
    expect(state.ApiExpire?.id).toBe(3);
    expect(state.parseApiKeys({data: 'broken'})).toEqual([]);
    expect([MyModelState.exchaneIsOpen('kraken'), MyModelState.exchaneIsOpen('')]).toEqual([true, false]);
    app.AuthState.userInfo.api = 'bybit';
    // The bound exchange moves to the front, and names come in capitals.
    expect(MyModelState.getAllExchange().slice(0, 3)).toEqual(['BYBIT', 'BINANCE', 'OK']);
  });

  test('the languages can be chosen or left', () => {
    const {name, value} = state.getLangActionSheets();
    // The names have one entry more than the values: the closing cancel button, which selects no
    // language.
    expect([name.length, value.length, value[0], name.at(-1)]).toEqual([17, 16, 'en', 'common_cancel']);
  });
});
