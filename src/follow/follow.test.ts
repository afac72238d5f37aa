/*
 * Exercises the follow features without a network: links, scanned bots, forms, curves, market
 * requests and earnings. FakeHttp holds each request until the test answers the last one, and
 * settle then lets the waiting code run before the state is checked. Bodies that were sent are
 * compared through bodies. AppModel and the store are shared objects, so a test puts into them the
 * symbols, exchange or kinds that it needs.
 */
import {AppModel} from '../core/AppModel';
import * as navigation from '../core/navigation';
import {NIM_COMMONMANAGER, store} from '../core/registry';
import {setDetailFilterSearchDays} from '../core/store/slices/followMarket';
import {Symbol as ExchangeSymbol} from '../model/SymbolInfo';
import {FakeHttp} from '../net/testing/fakeHttp';
import {botReply, sentTo, shownTexts, startTest} from '../trades/testing';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {Earnings} from './earnings/Earnings';
import * as dialog from './launch/CreateTradeDialog';
import {BotLink} from './links/BotLink';
import {shareableOf} from './links/useShareable';
import {gainsLine} from './market/gainsLine';
import {gainPointsOf, sharedBotOf} from './market/records';
import {onOffLine} from './market/requests';
import {SharedSelection} from './scan/SharedSelection';
import {openStrategyForm} from './strategy/openStrategyForm';

beforeEach(startTest);

/**
 * A timeout of 0 runs after the promise callbacks that are queued already and those that they
 * queue in turn. Without it the checks would see the state before the reply took effect.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
/**
 * The parsed bodies sent to a path, oldest first, so an index tells which request is meant.
 */
const bodies = (path: string) => sentTo(path).map(({json}) => json);
const LINK = 'v1/follow/link';
/**
 * The URL has an empty entry between its ids, and the second row lacks most fields, so both the
 * parsing and the defaults are put to the test.
 */
const LINK_REPLY = {
  code: 0,
  URL: 'share?ids=12,,15',
  see_count: 40,
  data: [
    {id: 3, commission_rate: 0.125, display: 2, see_count: 30, show_market: 1, min_usdt: 10.4, usdt_limit: 100.2},
    {id: 4, usdt: 20.3, usdt_limit: 50},
  ],
};

describe('a link', () => {
  test('shows what is set, and takes changes in their order', async () => {
    const link = new BotLink([3, 4], 30, 0);
    void link.init();
    FakeHttp.last.reply(LINK_REPLY);
    await settle();
    // The second row has no min_usdt, so its usdt counts: 10.4 + 20.3 = 30.7 gives 31. The limits
    // 100.2 + 50 = 150.2 give 150. The views are the 40 of the whole reply, not the 30 of a row,
    // and display 2 means hidden parameters.
    expect(link).toMatchObject({
      followLink: 'https://service.test/share?ids=12,,15',
      commission: '12.5',
      showParams: false,
      see_count: '40',
      min_tource_money: 31,
      total_tource_money: 150,
    });
    // The ids come from the returned URL and not from the constructor: '12,,15' gives 12 and 15,
    // and the empty part is dropped.
    expect(FakeHttp.last.json).toEqual({duration: 30, ids: [12, 15], kind: 1});
    link.set({commission: '8.5'});
    link.set({commission: '9'});
    await settle();
    // Both changes were made in one go, but only the first is out: 8.5 percent as 0.085. The
    // second waits for its answer.
    expect(bodies(LINK)).toEqual([
      {robotIDs: [3, 4], commission_rate: 0.085, display: 2, see_count: 40, type: 0, id: 3},
    ]);
    // A refused change sets errMsg, yet doesn't hold up the next one, which is sent as 0.09.
    FakeHttp.last.reply({code: 10001});
    await settle();
    expect([bodies(LINK)[1].commission_rate, link.errMsg]).toEqual([0.09, expect.stringMatching(/./)]);
  });

  test('to one bot can’t be changed before its figures have come', async () => {
    const link = new BotLink([3], 30);
    void link.init();
    FakeHttp.last.reply(LINK_REPLY);
    await settle();
    // Too early: the request for the bot's figures is still open. This change must leave no trace,
    // so the only body expected below is that of 31.
    link.set({see_count: '0'});
    FakeHttp.last.reply({code: 0, data: [{maxFollow: 100}]});
    await settle();
    link.set({see_count: '31'});
    await settle();
    expect(bodies(LINK)).toEqual([{robotIDs: [3], commission_rate: 0.125, display: 2, see_count: 31}]);
  });

  // In the last row the code is 0, but the link has 300 times 9, so over 2700 characters, which
  // counts as a failure too. The single request shows that no ids were asked about afterwards.
  test.each([
    ['refused', (request: FakeHttp) => request.reply({code: 540002})],
    ['lost', (request: FakeHttp) => request.loseConnection()],
    ['empty', (request: FakeHttp) => request.reply({code: 0, data: []})],
    ['too long', (request: FakeHttp) => request.reply({...LINK_REPLY, URL: `share?ids=${'12345678,'.repeat(300)}`})],
  ])('that is %s says so, and asks for nothing more', async (_what, answer) => {
    const link = new BotLink([3], 30);
    void link.init();
    answer(FakeHttp.last);
    await settle();
    expect([link.followLink, link.errMsg !== '', FakeHttp.sent.length]).toEqual(['', true, 1]);
  });
});

describe('scanned bots', () => {
  // The kind is set on the record and in its strategy. The extra strategy is spread last, so a
  // test can override the defaults.
  const shared = (kind: number, minUsdt: number, strategy: object = {}) =>
    sharedBotOf({symbol: 'BTCUSDT/ETHUSDT', strategyKind: kind, minUsdt, strategy: {kind, followId: 9, ...strategy}});

  // The sum is rounded up, not each amount: 10000.2 + 2345.1 = 12345.3 gives 12346, whereas 10001
  // + 2346 would give 12347.
  test.each([
    [[250.5], '251'],
    [[999.6], '1000'],
    [[10000.2, 2345.1], '12346'],
  ])('that need at least %j cost $%s', (amounts, text) => {
    const selection = new SharedSelection(
      amounts.map((amount) => shared(6, amount)),
      true,
    );
    expect(selection.CheckedMinTour).toBe(text);
  });

  test('name the commissions of those that are ticked', () => {
    const bots = [0, 0.08, 0.125].map((commission_rate) => shared(6, 20, {commission_rate}));
    const selection = new SharedSelection(bots, true);
    const before = selection.commission;
    // Unticking the lowest and the highest rate leaves 0.08 alone, so the range shrinks to a
    // single figure. A selection that isn't for following, as in the last check, names no
    // commission.
    selection.toggle(bots[0]!);
    selection.toggle(bots[2]!);
    expect([before, selection.commission]).toEqual(['0% – 12.5%', '8%']);
    expect(new SharedSelection(bots, false).commission).toBeUndefined();
  });

  test('are all ticked but the baskets that the user runs already, which only "all" ticks', async () => {
    const [basket, signals] = [shared(7, 20, {USDTLimit: 300}), shared(219, 10, {op: {usdt: 50, orderCount: 2}})];
    const selection = new SharedSelection([basket, signals], false);
    // The basket may hold its USDTLimit of 300, the signal bot 2 orders of 50: 400 together.
    expect(selection.CheckedMinTotal).toBe('400');
    void selection.findDuplicates();
    // The running bot has the basket's kind and coins, so findDuplicates unticks the basket. The
    // toggle that follows is turned down with a message, and toggleAll ticks it nevertheless.
    FakeHttp.last.reply({code: 0, data: [botReply({id: 1, kind: 7, symbol: 'BTCUSDT/ETHUSDT'})]});
    await settle();
    selection.toggle(basket);
    expect([[...selection.ticked.keys], shownTexts.length]).toEqual([[signals], 1]);
    selection.toggleAll();
    expect(selection.ticked.size).toBe(2);
  });
});

test('a list of scanned bots that people come back to takes today’s prices, and names them to the dialog', async () => {
  const info = sharedBotOf({symbol: 'BTCUSDT', price: 100, strategyKind: 101, strategy: {kind: 101, leverage: 1}});
  const {CommonState} = AppModel.instance;
  // The smallest step of 0.1 coins costs 10 at the old price of 100 and 20 at the new one of 200.
  // Both lie above the minimum of 5, so the step decides.
  const step = {symbol: 'BTC', min_qty_future: 0.1, val: 0.1, notional_future: 5};
  CommonState.setSymbols([Object.assign(new ExchangeSymbol(), step)]);
  // Says that a key is bound, or launch would stop at asking for one. The dialog is replaced as
  // well, so only what it is given is checked.
  jest.spyOn(NIM_COMMONMANAGER, 'account_not_set_yet').mockReturnValue(false);
  const open = jest.spyOn(dialog, 'showCreateTradeDialog').mockResolvedValue();
  const selection = new SharedSelection([info], false);
  const before = selection.CheckedMinTour;
  selection.renew();
  await settle();
  FakeHttp.last.reply({code: 0, data: [{s: 'BTCUSDT', c: 200}]});
  await settle();
  selection.launch();
  // info.price has changed too: renewing writes the new price into the shared record itself.
  expect([before, selection.CheckedMinTour, info.price]).toEqual(['10', '20', 200]);
  expect(open).toHaveBeenCalledWith({minMoney: 20, infos: [info], isFollow: false});
});

test('a copy is a bot of one’s own, a follower keeps its leader, and neither touches the shared record', () => {
  const opened = jest.spyOn(navigation, 'rootNavigate').mockImplementation(() => {});
  Object.assign(AppModel.instance.AuthState.userInfo, {api: 'bybit'});
  // The leader stands in the strategy and in op, and a copy has to clear both. The exchange
  // differs from the user's, so a follower's coins need the names used there.
  const strategy = {kind: 101, followId: 9, symbols: ['1000SHIBUSDT'], op: {followId: 9}, exchange: 'binance'};
  const info = sharedBotOf({symbol: '1000SHIBUSDT', strategyKind: 101, strategy});
  openStrategyForm(info, 'copy');
  openStrategyForm(info, 'follow');
  // Calls are recorded in order: the copy was opened first, the follower second.
  const [copy, follower] = opened.mock.calls.map(([, params]) => params as any);
  expect(copy).toMatchObject({type: 0, isCopyInfo: true, info: {followId: 0, op: {followId: 0}}});
  expect(follower).toMatchObject({type: 3, isCopyInfo: false, info: {followId: 9, exchange: 'bybit'}});
  expect(follower.info.symbols).toEqual(['SHIB1000USDT']);
  // Forms work on a copy of their own, so the shared strategy keeps its exchange after both were
  // opened.
  expect(info.strategy.exchange).toBe('binance');
});

test('a form for a pair by the thousand asks for as many coins as the publisher’s bot', () => {
  const opened = jest.spyOn(navigation, 'rootNavigate').mockImplementation(() => {});
  Object.assign(AppModel.instance.AuthState.userInfo, {api: 'binance'});
  const open = (symbol: string, strategy: object) => {
    openStrategyForm(sharedBotOf({symbol, strategy}), 'copy');
    return (opened.mock.lastCall![1] as any).info;
  };
  // One unit of the converted pair is 1000 coins: 5000 coins become 5 units, 7000 in op become 7,
  // and a price of 0.004 becomes 4.
  expect(open('PEPEUSDT', {kind: 201, qty: 5000, low: 0.004, op: {qty: 7000}})).toMatchObject({
    symbols: ['1000PEPEUSDT'],
    qty: 5,
    low: 4,
    op: {qty: 7},
  });
  // In a basket each coin has its own scale: the 0.1 BTC stay, while 5000 PEPE become 5.
  expect(open('BTCUSDT/PEPEUSDT', {kind: 107, qtys: [0.1, 5000]}).qtys).toEqual([0.1, 5]);
});

test.each([{display: 2}, {strategy: {display: 2}}, {strategy: {op: {display: 2}}}])(
  'parameters are hidden if %j says so',
  (record) => expect(sharedBotOf(record).strategy.display).toBe(2),
);

// The columns are the strategy, the record's word, the side shown and the side launched. The kind
// decides what the same input means: side 2 with 'long' is both for 106, but long for 219. A
// missing side gives -1 where the kind needs one and 0 where it follows the market.
test.each([
  ['trades both sides', {kind: 106, side: 2}, 'long', 'both', 2],
  ['is short without a word for it', {kind: 101, side: 1}, undefined, 'short', 1],
  ['is short by the word alone', {kind: 101}, 'short', 'short', 1],
  ['tells no side, and needs one', {kind: 101}, undefined, undefined, -1],
  ['follows the market, and holds something', {kind: 219, side: 2}, 'long', 'long', 2],
  ['follows the market, and holds nothing', {kind: 201}, undefined, undefined, 0],
  ['follows a falling market only', {kind: 201, direction: 2}, undefined, 'short', 0],
])('a shared bot that %s names the side on which it opens', (_what, strategy, word, side, launched) => {
  expect(sharedBotOf({side: word, strategy})).toMatchObject({side, strategy: {side: launched}});
});

test('a copy with private parameters isn’t shared on', () => {
  // A bot is left out only if it has a leader and hidden parameters. The first has no leader, the
  // second shows its parameters, and the third is left out because op counts as well.
  const bots = [{followId: 0, display: 2}, {followId: 7, display: 1}, {op: {followId: 7, display: 2}}, {followId: 7, display: 2}]; // prettier-ignore
  expect(shareableOf(bots.map((strategy) => sharedBotOf({strategy}))).map(({strategy}) => strategy.followId)).toEqual([0, 7]); // prettier-ignore
});

test('a curve adds up its gains, and without any it is level over 15 days', () => {
  // Times are in seconds and may be strings: 86400 is the second of January, with the day written
  // first. The point without a time is dropped. The series is rounded to cents, 3.23, while the
  // total keeps 3.234.
  const points = gainPointsOf([{time: '86400', gains: '1.234'}, {time: 172800, gains: 2}, {gains: 5}]);
  expect(gainsLine(points)).toEqual({xAxisData: ['02/01', '03/01'], seriesData: [1.23, 3.23], totalGains: 3.234});
  expect(gainsLine([]).seriesData).toEqual(Array(15).fill(0));
});

test('nothing is taken off the market without a yes', async () => {
  const question = jest.spyOn(Alert, 'alert').mockResolvedValueOnce(ALERT_BTN_TYPE.CANCEL);
  expect(await onOffLine([4])).toBeUndefined();
  question.mockResolvedValueOnce(ALERT_BTN_TYPE.OK);
  // Answers requests by itself from here on. The one body below shows that the cancelled question
  // sent nothing.
  FakeHttp.answer = () => ({code: 0});
  expect(await onOffLine([4])).toBeDefined();
  expect(bodies('v1/follow/unPublish')).toEqual([{ids: [4]}]);
});

describe('earnings', () => {
  const PATH = 'v1/follow/profit';
  // All rows share one robotID, so only shareStrategyID tells them apart.
  const row = (shareStrategyID: number) => ({shareStrategyID, robotID: 7, showMarket: 0});
  const page = (from: number, count: number) => ({
    code: 0,
    data: {list: Array.from({length: count}, (_, place) => row(from + place)), totalGains: 5},
  });

  test('a failed page is asked for again, and another period starts anew and is remembered', async () => {
    store.dispatch(setDetailFilterSearchDays(90));
    const earnings = new Earnings();
    const {list} = earnings;
    list.refresh();
    FakeHttp.last.reply(page(1, 10));
    await settle();
    list.loadMore();
    // The lost page must not advance the count: page 1 is asked for twice, hence 0, 1, 1, and the
    // 10 + 3 rows arrive without a gap.
    FakeHttp.last.loseConnection();
    await settle();
    list.loadMore();
    FakeHttp.last.reply(page(11, 3));
    await settle();
    expect([list.rows.length, bodies(PATH).map(({pageNum}) => pageNum)]).toEqual([13, [0, 1, 1]]);
    earnings.setDays(7);
    // Checked without a reply: the old rows vanish at once, and page 0 is requested for 7 days. A
    // new Earnings then starts with 7, which has replaced the 90 in the store.
    expect([list.rows, bodies(PATH)[3]]).toEqual([[], expect.objectContaining({duration: 7, pageNum: 0})]);
    expect(new Earnings().days).toBe(7);
  });

  test('the filter asks for what is chosen, whatever the drawer does meanwhile', () => {
    // Kind 1 comes twice but may be listed only once, and the falling sort numbers keep the order
    // 6, 2, 1.
    AppModel.instance.HomeState.parseStrategyList({
      data: [6, 2, 1, 1].map((kind, place) => ({kind, id: place + 1, sort: 9 - place})),
    });
    const {filter} = new Earnings();
    // With everything chosen, the market is asked for as an empty string and the state as 0.
    expect(filter.query).toMatchObject({assetKind: '', runKind: 0, strategyKinds: [6, 2, 1]});
    filter.__btntradeClick('futures');
    filter.onRunKind(2);
    // Each click toggles: 6 goes, 2 goes, 6 comes back. It returns to its old place, giving 6, 1.
    for (const kind of [6, 2, 6]) filter.__btnTypeClick(kind);
    expect(filter.query).toMatchObject({assetKind: 'spot', runKind: 1, strategyKinds: [6, 1]});
    // Now no market is left, which makes assetKind undefined, and JSON leaves such a field out.
    // That differs from the empty string sent for all markets.
    filter.__btntradeClick('spot');
    filter.allCheckox();
    // The first call ticks all kinds, since some were missing; this one clears them.
    filter.allCheckox();
    expect(JSON.parse(JSON.stringify(filter.query))).not.toHaveProperty('assetKind');
    expect(filter.query.strategyKinds).toEqual([]);
  });
});

test('whoever has no key is asked to bind one before a launch', () => {
  // The answer true means that no key is bound. The earlier launch test answers false to get as
  // far as the dialog.
  const ask = jest.spyOn(NIM_COMMONMANAGER, 'account_not_set_yet').mockReturnValue(true);
  new SharedSelection([sharedBotOf({strategy: {kind: 6}})], false).launch();
  expect(ask).toHaveBeenCalledWith(true);
});
