/*
 * Tests the trade log from its requests to the texts of its rows, against a faked service. Most
 * cases drive a log by starting, searching or loading more, reply by hand to the newest request,
 * and then compare the rows or the request's fields. The helpers below read the list of sent
 * requests afresh on every call, so the order of sending and answering is what each case is about.
 * Bots and user live in the shared app model, so cases set what they depend on.
 */
import {AppModel} from '../../core/AppModel';
import {navigationRef} from '../../core/navigation';
import {VVUziriraLog} from '../../model/infoRecords';
import {ReqAction} from '../../net/ReqAction';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {RefreshState} from '../../ui/lists/RefreshState';
import {botOf, botReply, sentTo, shownTexts, startTest} from '../testing';
import {gotoSignalRobot} from './gotoSignalRobot';
import {LogFilter} from './LogFilter';
import {getsymbolName, getGainsPercentMsg, getgainsMsg, groupName, priceText} from './orderTexts';
import {TradeLog} from './TradeLog';

beforeEach(startTest);

/**
 * A timer runs after the pending promise callbacks, so a reply has gone through the log's promise
 * chain by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const asked = () => sentTo(ReqAction.TradingLog);
/**
 * Replies to the newest request only; an older one stays open until a test answers it itself. The
 * rows carry nothing but an id.
 */
const answer = async (...ids: number[]) => {
  asked()
    .at(-1)!
    .reply({code: 0, data: ids.map((id) => ({id})), count: 9, pnl: 1});
  await settle();
};
const idsOf = (log: TradeLog) => log.pages.rows.map(({id}) => id);

describe('the pages of the log', () => {
  // The request for a second page is held back while a search sends a third. Its row 5 arrives
  // first and must vanish, leaving only 8. The exchange in the request is the one startTest gave
  // the user.
  test('belong to the filter in force: the answer to an older one is not shown', async () => {
    const log = new TradeLog({symbol: 'BTCUSDT', strategy: 7});
    log.start();
    await answer(1);
    log.pages.loadMore();
    const [late] = asked().slice(-1);
    log.filter.__btntradeClick(2);
    log.search(log.filter.query);
    late!.reply({code: 0, data: [{id: 5}]});
    await answer(8);
    expect(idsOf(log)).toEqual([8]);
    expect(asked().at(-1)!.json).toMatchObject({
      symbol: 'BTCUSDT',
      strategy: 7,
      exchange: 'binance',
      futures: 'futures',
      pageNum: 0,
    });
  });

  test('go on where the last one ended, though an order has come meanwhile', async () => {
    const log = new TradeLog();
    log.start();
    await answer(3, 2);
    // Moves the service's clock a minute on, so a period worked out anew would end later. The
    // second page must still ask for the first one's start and end. Order 2 comes in both answers
    // and is listed once.
    AppModel.instance.AuthState.userInfo.serverTime = Math.round(Date.now() / 1000) + 60;
    log.pages.loadMore();
    // One of the next seconds belongs to the period.
    await answer(2, 1);
    const [first, second] = asked().map(({json}) => [json.startTime, json.endTime]);
    expect([second, idsOf(log)]).toEqual([first, [3, 2, 1]]);
  });

  test('start again when the first one of a new filter failed', async () => {
    const log = new TradeLog();
    log.start();
    await answer(1);
    log.setDays(7);
    asked().at(-1)!.loseConnection();
    await settle();
    // Asking for more after the failure has to send page 0 of the seven days, not page 1, and row
    // 1 of the old period must not stay.
    log.pages.loadMore();
    await answer(8);
    const {pageNum, startTime, endTime} = asked().at(-1)!.json;
    expect([idsOf(log), pageNum, Math.round((endTime - startTime) / 86400)]).toEqual([[8], 0, 7]);
  });

  test('reach back to the launch of a stopped bot, without changing the days of other logs', () => {
    new TradeLog().setDays(3);
    const launched = (days: number) => Math.floor(Date.now() / 1000) - days * 86400;
    const daysOf = (since?: number) => new TradeLog({strategy: 7, since}).selectedDays;
    // The chosen 3 days hold for a bot launched half a day ago; 8 days ago needs 15, and 400 days
    // ago ends at 90. The undefined comes last to show that the longer periods were not kept for
    // other logs.
    expect([launched(0.5), launched(8), launched(400), undefined].map(daysOf)).toEqual([3, 15, 90, 3]);
  });

  test('are left alone by another log that closes', async () => {
    const [closing, staying] = [new TradeLog({strategy: 7}), new TradeLog()];
    closing.start();
    staying.start();
    closing.pages.stop();
    // The staying log asked last, so this answers its request; the closing one was aborted by its
    // own stop.
    await answer(4);
    expect([asked().map(({isAborted}) => isAborted), idsOf(staying)]).toEqual([[true, false], [4]]);
  });

  test('go with their user, also those still on their way, and so does what he had searched for', async () => {
    const log = new TradeLog();
    log.start();
    await answer(1);
    log.filter.__btntradeClick(1);
    log.search(log.filter.query);
    expect(asked().at(-1)!.json.futures).toBe('spot');
    const {id} = AppModel.instance.AuthState.userInfo;
    // The user is gone before the log is told, and the spot request is answered only afterwards,
    // so row 2 must not appear. Once the id is back, the new request has no market and the filter
    // equals a fresh one.
    AppModel.instance.AuthState.userInfo.id = 0;
    log.__logout();
    await answer(2);
    expect([idsOf(log), log.count, log.pnl, log.pages.refreshState]).toEqual([[], 0, 0, RefreshState.EmptyData]);
    AppModel.instance.AuthState.userInfo.id = id;
    log.start();
    expect([asked().at(-1)!.json.futures, log.filter.markets]).toEqual([undefined, new LogFilter(1).markets]);
  });
});

// Each number stands for a place where the bot is found: 1 is already listed as running, 2 is in
// the history, 3 appears only when the running bots are asked for again, and 4 is nowhere, which
// ends in a message.
test.each([
  [1, 'SignalBotDetail', []],
  [2, 'TradeHistoryBotsDetail', []],
  [3, 'SignalBotDetail', []],
  [4, undefined, ['Bot not found']],
])('an order of the signal bot %i leads to %s', async (strategy, route, texts) => {
  const navigate = jest.fn();
  navigationRef.current = {navigate} as never;
  AppModel.instance.BotModelState.setMyRobots([botOf({id: 1})]);
  FakeHttp.answer = ({url}) => ({code: 0, data: [botReply({id: url.endsWith(ReqAction.HistoryRobots) ? 2 : 3})]});
  await gotoSignalRobot(Object.assign(new VVUziriraLog(), {strategy, strategy_kind_id: 219}));
  expect([navigate.mock.calls[0]?.[0], shownTexts]).toEqual([route, texts]);
});

describe('the filter', () => {
  const withKinds = (bot = {}) => {
    AppModel.instance.HomeState.parseStrategyList({
      data: [
        {id: 13, kind: 6, sort: 2},
        {id: 2, kind: 2, sort: 1},
      ],
    });
    return new LogFilter(7, bot);
  };

  // Undefined stands for everything and an empty array for nothing. With all selected, allCheckox
  // clears the kinds, so a click on 2 leaves [2]; a click on direction 1 takes it out of the four,
  // leaving [0, 2, 3].
  test('tells everything, nothing and a part apart', () => {
    const filter = withKinds();
    expect(filter.query).toEqual({direction: undefined, strategyKindIDs: undefined, futures: undefined});
    filter.allCheckox();
    expect(filter.query.strategyKindIDs).toEqual([]);
    filter.__btnTypeClick(2);
    filter.__btnOrderClick(1);
    filter.__btntradeClick(1);
    expect(filter.query).toEqual({direction: [0, 2, 3], strategyKindIDs: [2], futures: 'spot'});
    // Array items are evaluated in order, so selectedDays is read after the reset.
    expect([filter.resetParams(), filter.selectedDays]).toEqual([
      {direction: '', strategyKindIDs: undefined, futures: undefined},
      1,
    ]);
  });

  // Market 1 is the one a query calls 'spot', and 2 is 'futures'.
  test('offers a bot only its own market', () => {
    expect([
      withKinds({info: {kind: 219}, kind: 24}).offeredMarkets,
      withKinds({info: {kind: 6}}).offeredMarkets,
    ]).toEqual([[1], [2]]);
  });
});

describe('an order', () => {
  const order = (fields: object) => Object.assign(new VVUziriraLog(), {symbol: 'BTCUSDT', kind: 205}, fields);

  // Decimals past the third are cut, not rounded: 1.23456 gives 1.234. Kind 2 opens a position, so
  // its gains of 5 are ignored.
  test.each([
    [{gains: -1.23456}, '-$1.234'],
    [{gains: 2.5}, '+$2.5'],
    [{gains: 0}, '$0.00'],
    [{gains: 5, kind: 2}, '+0'],
  ])('%j has the profit %s', (fields, text) => expect(getgainsMsg(order(fields))).toBe(text));

  // A loss of 1 on 100 × 3 = 300 is 0.333%. A price of 0 makes the order worth nothing, and the
  // early return avoids dividing by it.
  test.each([
    [{gains: -1, price: 100, quantity: 3}, '(-0.333%)'],
    [{gains: 1, price: 0, quantity: 3}, ''],
  ])('%j has the ratio %j', (fields, text) => expect(getGainsPercentMsg(order(fields))).toBe(text));

  test('writes prices without an exponent, and coins as their market does', () => {
    expect([0.0000123456, 2.8e-7].map((price) => priceText(price))).toEqual(['$0.0000123456', '$0.00000028']);
    // Kind 201 counts as futures and keeps the thousand prefix; kind 53 lies below the limit and
    // loses it.
    expect([201, 53].map((kind) => getsymbolName(order({symbol: '1000PEPEUSDT', kind})))).toEqual(['1000PEPE', 'PEPE']);
  });

  // "BTC/ETH/SOL/" fills the twelve characters of a title, so DOGE gives way to dots. A repeated
  // BTC is one key of the map and keeps its first place.
  test.each([
    [['BTC', 'ETH', 'SOL', 'DOGE'], 4, 'BTC/ETH/SOL/...'],
    [['BTC', 'ETH'], 7, 'BTC|ETH'],
    [['BTC', 'ETH', 'BTC'], 107, 'BTC/ETH'],
  ])('a group of %j of kind %i is titled %s', (coins, kind, title) => {
    expect(groupName(coins.map((coin) => order({symbol: `${coin}USDT`, strategy_kind_id: kind})))).toBe(title);
  });
});

test.each([
  [{followId: 3, display: 2}, true],
  [{op: {followId: 3, display: 2}}, true],
  [{followId: 3, display: 1}, false],
  [{display: 2}, false],
])('the conditions of an order of the robot %j are private: %s', (strategy, isPrivate) => {
  const bot = botOf({id: 7, kind: 219, strategy});
  const order = Object.assign(new VVUziriraLog(), {strategy: 7});
  // With no robots listed, only the info handed to the log can tell; two lines on it is the
  // reverse, a log without info that has to find robot 7 in the list.
  AppModel.instance.BotModelState.setMyRobots([]);
  expect(new TradeLog({strategy: 7, info: bot.strategy}).isOfPrivateCopy(order)).toBe(isPrivate);
  AppModel.instance.BotModelState.setMyRobots([bot]);
  expect(new TradeLog().isOfPrivateCopy(order)).toBe(isPrivate);
});

// Neither list nor info knows the robot here, so the order's own factors decide: display 2 is
// private, 1 is not.
test('the conditions of a private copy stay private when its robot is unknown here', () => {
  AppModel.instance.BotModelState.setMyRobots([]);
  const orderOf = (factors: object) => Object.assign(new VVUziriraLog(), {strategy: 7, factors});
  const covers = [2, 1].map((display) => new TradeLog().isOfPrivateCopy(orderOf({followId: 3, display})));
  expect(covers).toEqual([true, false]);
});
