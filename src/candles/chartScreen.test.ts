/** The screen's state with the real host and store; the tests play the page and the service. */
import {fillAppRegistry} from '../app/fillAppRegistry';
import {NIM_APPMODEL, store} from '../core/registry';
import {EDITION_CFG} from '../core/config';
import type {ChartParams} from '../core/routeParams';
import * as slice from '../core/store/slices/candlestick';
import {TRADE_TYPE} from '../core/tables/enums';
import {VOMarketPrice} from '../model/VOMarketPrice';
import {VORobots} from '../model/VORobots';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import {ActionSheet} from '../ui/ActionSheet';
import {catchToasts} from '../ui/toastTesting';
import {ChartHost} from './host/ChartHost';
import type {ToPage} from './protocol/messages';
import {readQuery} from './protocol/query';
import {ChartChoices} from './settings/useKlineChart';
import {KLineState} from './state/KLineState';
import {priceAccuracy, priceScale, scaleFontSize} from './state/precision';
import {getTimeZoneTV} from './state/timeZones';

/**
 * Moves the fake clock and lets promises settle on the way. With 0 it only lets waiting answers be
 * handled.
 */
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
const saved = () => store.getState().candlestick;
/**
 * The code must be in the edition's list; an unknown one would give undefined in spite of the
 * type.
 */
const intervalOf = (code: string) => EDITION_CFG.KLINE_INTERVA_LIST.find(({interval}) => interval === code)!;
/**
 * A choice as the market list hands it over: the price and the row with the day's change.
 */
const ETH = {result: 'ETH', price: 65, marketInfo: new VOMarketPrice({s: 'ETHUSDT', c: 65, P: 2})};
/**
 * Turns {BTC: 1} into [{symbol: 'BTC', future: 1}], the form that parseSymbols is given.
 */
const coins = (futures: Record<string, number>) =>
  Object.entries(futures).map(([symbol, future]) => ({symbol, future}));

/**
 * The store is shared by all the tests, so its first state is kept here and parts of it are put
 * back before each one.
 */
let first: slice.CandlestickState;
/**
 * Does nothing until openChart puts the closing of its own parts here.
 */
let close = () => {};

beforeAll(() => {
  fillAppRegistry();
  first = saved();
  NIM_APPMODEL.CommonState.isAllLoadingSymbol = true;
  // Later cases rest on these lists: binance has both PEPE and 1000PEPE, SATS only as 1000SATS,
  // and OLD is missing from ok.
  NIM_APPMODEL.CommonState.parseSymbols({
    binance: coins({BTC: 1, ETH: 1, PEPE: 0, '1000PEPE': 2, '1000SATS': 1, OLD: 0}),
    ok: coins({BTC: 1, ETH: 1}),
  });
});

beforeEach(() => {
  // The fake clock must be in place before a chart opens, or its polls and watchdogs would run on
  // real time.
  jest.useFakeTimers();
  FakeHttp.install();
  store.dispatch(slice.setCandlestickSet(first.candlestickSet));
  store.dispatch(slice.setCurrIntervalList(first.currIntervalList));
  store.dispatch(slice.setIntervalType(null));
  store.dispatch(slice.setExchangeType('binance'));
  store.dispatch(slice.setSymbolType('spot'));
});

afterEach(() => close());

/**
 * Joins the state, the choices and the host without React. The view is a stub that parses what is
 * posted to the page into sent, and say plays the page's answers. Here messages reach kLine only,
 * not choices.
 */
function openChart(route: ChartParams = {symbol: 'BTCUSDT', price: 60000}) {
  const kLine = new KLineState(route);
  const choices = new ChartChoices(kLine);
  const host = new ChartHost({
    __message: (message) => kLine.__message(message),
    reload: () => kLine.updateKlineChart(),
  });
  const sent: ToPage[] = [];
  host.view.current = {postMessage: (text) => sent.push(JSON.parse(text)), goBack() {}};
  // The state reaches the host through this ref, which is filled before open() is called.
  kLine.kLineRefRef.current = host;
  kLine.open();
  void choices.open();
  close = () => [kLine, host, choices].forEach((part) => part.close());
  const say = (type: string, params?: object) => host.onMessage(JSON.stringify({type, params}));
  const report = (event: string, id: string, name: string, lv: string) => say('STUDY_EVENT', {id, event, name, lv});
  // Plays a page that reports its three studies and then that it is ready. The prefix sets the
  // study ids of one load apart from those of another, such as old1 and new1.
  const getReady = (prefix = '') => {
    report('add', `${prefix}1`, 'Volume', 'volume');
    report('add', `${prefix}2`, 'MA Cross', 'basic');
    report('add', `${prefix}3`, 'MACD', 'advanced');
    say('onChartReady');
  };
  const query = () => readQuery((host.source as {query: string}).query);
  return {kLine, choices, host, sent, say, report, getReady, query};
}

// On binance futures PEPE goes by 1000PEPE, on ok by its plain name, and bybit has the 1000 behind
// SHIB. On the spot market the 1000 is dropped for PEPE but kept for SATS. The page gets a spot
// coin without its quote, while the poll gets the full pair.
test.each([
  ['binance', 'futures', 'PEPEUSDT', '1000PEPEUSDT', '1000PEPEUSDT'],
  ['ok', 'futures', 'PEPEUSDT', 'PEPEUSDT', 'PEPEUSDT'],
  ['bybit', 'futures', 'SHIBUSDT', 'SHIB1000USDT', 'SHIB1000USDT'],
  ['binance', 'spot', '1000PEPEUSDT', 'PEPE', 'PEPEUSDT'],
  ['binance', 'spot', '1000SATSUSDT', '1000SATS', '1000SATSUSDT'],
] as const)('%s %s %s is %s to the page and %s to the poll', (exchange, symbolKind, symbol, ofPage, ofPoll) => {
  // The route names no exchange, so the chart takes the one in the store, which must be set before
  // it opens.
  store.dispatch(slice.setExchangeType(exchange));
  const {query} = openChart({symbol, symbolKind});
  expect(query().symbol).toBe(ofPage);
  expect(FakeHttp.last.json).toEqual({exchange, future: symbolKind === 'futures', symbol: ofPoll});
});

test("a new pair shows its row's price and never the old pair's figures, and nobody polls for a hidden screen", async () => {
  const {kLine} = openChart();
  FakeHttp.last.reply({code: 0, data: {c: '60000', h: 61000}});
  await pass(3000);
  expect(kLine.day.todayKline).toEqual({c: 60000, h: 61000});
  // This request was made for BTC. Its answer comes after the change to ETH, and the 60001 in it
  // must not appear under the new pair.
  const late = FakeHttp.last;
  kLine.onMenuItemSelected(ETH);
  late.reply({code: 0, data: {c: 60001}});
  // The poll for ETH fails as well, so the figures expected below can come only from the chosen
  // row: 65 and 2.
  FakeHttp.last.reply({code: 7});
  await pass(0);
  expect(kLine.day.todayKline).toEqual({c: 65, P: 2});

  kLine.setFocused(false);
  const polls = FakeHttp.sent.length;
  await pass(9000);
  expect(FakeHttp.sent).toHaveLength(polls);
});

test('the spot market shows a coin of the futures under its own name, and not at a thousand times its price', () => {
  // The price of 0.0077 is for a thousand coins. The chart opens on the spot market, where the
  // pair is PEPEUSDT, so the row's price is dropped and the figures stay empty.
  const row = new VOMarketPrice({s: '1000PEPEUSDT', c: 0.0077, P: 2});
  const {kLine} = openChart({symbol: row.s, price: row.c, marketInfo: row});
  expect([kLine.quotedSymbol, kLine.day.todayKline]).toEqual(['PEPEUSDT', {}]);
  kLine.updateChartBySymbolKind('futures');
  expect(kLine.quotedSymbol).toBe('1000PEPEUSDT');
});

// A bot's BTC/USDT is the chart's BTCUSDT in spite of the slash, so its price is taken, with a
// change of 0. A bot of two pairs and a row quoted in ETH share only the coin, and their 23.07 is
// not taken.
test.each([
  [Object.assign(new VORobots(), {symbol: 'BTC/USDT', c: 60001.5}), {c: 60001.5, P: 0}],
  [Object.assign(new VORobots(), {symbol: 'BTCUSDT/ETHUSDT', c: 23.07}), {}],
  [new VOMarketPrice({s: 'BTC/ETH', c: 23.07, P: 2}), {}],
])('a chart of BTC begins with the price of a row only if that is its own: %#', (marketInfo, figures) => {
  const {kLine} = openChart({symbol: 'BTCUSDT', price: 0, marketInfo});
  expect(kLine.day.todayKline).toEqual(figures);
});

test('a page that never comes offers another try within seconds, with the present choices, and still shows late', async () => {
  const {kLine, host, query, getReady} = openChart();
  // Both choices are made while the first load is still under way. That load fails after 10
  // seconds, and the query of the second one must already carry ETH, 5 minutes and the scale for a
  // price of 65.
  kLine.onMenuItemSelected(ETH);
  kLine.__isSelectCycle(intervalOf('5m'), 1);
  await pass(10000);
  expect([host.page.load, host.page.phase]).toEqual([1, 'failed']);
  host.page.tryAgain();
  expect(query()).toMatchObject({symbol: 'ETH', interval: '5', pricescale: '1000'});
  // The second load gets no word for 10 seconds either; a page that is ready only then is still
  // shown.
  await pass(10000);
  getReady();
  await pass(200);
  expect([host.page.load, host.page.phase]).toEqual([2, 'ready']);
});

test('what stands in the place of the page is loaded again once, and then taken away', async () => {
  const {host} = openChart();
  // The load has ended but no message came, so it wasn't the chart's page that loaded. After about
  // two seconds of silence it is loaded once more, and the second time it is given up as lost.
  host.page.loadEnded();
  await pass(2100);
  expect([host.page.load, host.page.phase, host.page.isLost]).toEqual([2, 'loading', false]);
  host.page.loadEnded();
  await pass(60000);
  expect([host.page.load, host.page.phase, host.page.isLost]).toEqual([2, 'failed', true]);
});

test('a slow page that has spoken keeps its place, and another try is offered when it gets no further', async () => {
  const {host, say, getReady} = openChart();
  host.page.loadEnded();
  // Still within the two seconds of silence: the first word, at 1.9 seconds, prevents the second
  // load.
  await pass(1900);
  // Each word starts a new wait of 10 seconds. The page is still loading 9.9 seconds after every
  // one of them, and fails 100 ms later, when the last wait is full. Since it has spoken, it is
  // not lost.
  for (const word of ['waiting', 'waiting', 'onload']) {
    say(word);
    await pass(9900);
    expect([host.page.load, host.page.phase]).toEqual([1, 'loading']);
  }
  await pass(100);
  expect([host.page.load, host.page.phase, host.page.isLost]).toEqual([1, 'failed', false]);
  getReady();
  await pass(200);
  expect([host.page.load, host.page.phase]).toEqual([1, 'ready']);
});

test('a page that worked comes back by itself, however often the phone ends it', async () => {
  const {host, getReady} = openChart();
  // Three rounds, because the single reload of a page that never spoke must not limit one that had
  // been ready.
  for (let time = 0; time < 3; time++) {
    getReady();
    await pass(60000);
    host.page.lose();
    await pass(200);
    expect(host.page.phase).toBe('loading');
  }
});

test('a new load stops the old watchdog, and a page that is ready has none', async () => {
  const {kLine, host, getReady, query} = openChart();
  // 9 seconds here and 5 after the change make 14. Had the watchdog of the first load lived on, it
  // would have struck at 10 and failed the second load.
  await pass(9000);
  kLine.updateChartBySymbolKind('futures');
  await pass(5000);
  getReady();
  // The end of the load may be reported after the page is ready; it must not start the wait for a
  // first word again.
  host.page.loadEnded();
  await pass(60000);
  const {load, phase} = host.page;
  expect([load, phase, query().kind, saved().symbolKind]).toEqual([2, 'ready', 'futures', 'futures']);
});

test('a choice made while the page loads reaches it, and the next one waits for its answer', () => {
  const {kLine, choices, sent, say, getReady} = openChart();
  // Chosen before the page is ready, so it is held back and sent once getReady has run.
  kLine.__isSelectCycle(intervalOf('1m'), 0);
  getReady();
  // The page hasn't answered the first change yet, so this one isn't posted: only the period of 1
  // minute has gone out.
  kLine.__isSelectCycle(intervalOf('5m'), 1);
  expect(sent).toEqual([{type: 'CHANGE_INTERVAL', params: {period: '1', type: 1, utcoffset: 0}}]);
  say('ON_INTERVAL_CHANGED');
  // 15m is already one of the five tabs, so tab 2 is selected and the list stays as it was.
  choices.updateKlineIntervalList(intervalOf('15m'));
  expect([kLine.intervalIndex, saved().currIntervalList]).toEqual([2, first.currIntervalList]);
  choices.updateKlineIntervalList(intervalOf('4h'));
  // A state made afresh starts with 4h, so the choice was kept in the store and not just in the
  // open chart.
  expect(new KLineState({}).interval).toEqual(intervalOf('4h'));
});

test("settings replace the present page's studies, and those of an earlier page are forgotten", () => {
  const {kLine, sent, report, getReady} = openChart();
  getReady('old');
  // The second load brings new ids. The commands further down name new1 and new3 and none of the
  // old ones.
  kLine.updateKlineChart();
  getReady('new');
  // This removal comes from the page unasked, so it counts as the user's choice: the saved name is
  // emptied, and MA Cross is neither removed nor created again below.
  report('remove', 'new2', 'MA Cross', 'basic');
  expect(saved().candlestickSet.indicatorsCfg.basic.params.name).toBe('');

  kLine.updateCandlestickSet({...saved().candlestickSet, chartType: 3});
  // The order is part of the check: first the chart type, then the removal of the studies still
  // there, then the creation of the saved ones.
  expect(sent.map(({params}) => params)).toEqual([
    {period: '30', type: 3, utcoffset: 0},
    'tvWidget.activeChart().removeEntity("new1")',
    'tvWidget.activeChart().removeEntity("new3")',
    'tvWidget.activeChart().createStudy("Volume",true,undefined,undefined,undefined,undefined)',
    'tvWidget.activeChart().createStudy("MACD",false,undefined,undefined,undefined,undefined)',
  ]);
  // This removal only answers the command sent above. Were it taken for the user's choice, MACD
  // would vanish from the settings.
  report('remove', 'new3', 'MACD', 'advanced');
  expect(saved().candlestickSet.indicatorsCfg.advanced.params.name).toBe('MACD');
});

test("the crosshair's candle stays for one more touch, and a daily one has the exchange's date", () => {
  store.dispatch(slice.setExchangeType('ok'));
  store.dispatch(slice.setIntervalType({...intervalOf('1d'), index: 6}));
  const {kLine, say} = openChart();
  // 57600 seconds is 16:00 UTC on the first day, which is midnight of the next day at UTC+8, so
  // the candle is dated 86400000. From 0.1 to 0.4 the amount is 0.3, and 0.3 / 0.1 gives 300
  // percent.
  say('crossHairMoved', {time: 57600, bar: {open: 0.1, high: 1, low: 0.1, close: 0.4, volume: 9, time: 57600000}});
  // The first lift ends the touch that set the crosshair and leaves the candle shown; the second
  // takes it away.
  say('mouse_up');
  expect(kLine.crosshair.isShowOHLC()).toBe(true);
  expect(kLine.crosshair.selecKline).toMatchObject({t: 86400000, amount: 0.3, percent: expect.closeTo(300)});
  say('mouse_up');
  expect(kLine.crosshair.isShowOHLC()).toBe(false);
});

// The limit is inclusive: after exactly two minutes away the page is kept, and one millisecond
// more loads it again.
test.each([
  [120000, 1],
  [120001, 2],
])('the page rests while the app is away, and after %i ms it is at load %i', async (absence, load) => {
  const {kLine, host, sent, getReady} = openChart();
  getReady();
  kLine.leaveForeground();
  await pass(absence);
  kLine.enterForeground();
  expect(sent.flatMap((m) => (m.type === 'CHANGE_APPSTATE' ? m.params.appState : []))).toEqual([
    'background',
    'active',
  ]);
  expect(host.page.load).toBe(load);
});

test('a chart is of the exchange of its bot, else of the one chosen before, else of the user’s own', () => {
  NIM_APPMODEL.AuthState.userInfo.api = 'kraken';
  // With no exchange in the route or the store, the one in the user's data is left.
  store.dispatch(slice.setExchangeType(''));
  const BOT = {symbol: 'BTCUSDT', exchange: 'ok', symbolKind: TRADE_TYPE.FUTURES};
  const {kLine, query} = openChart();
  const shown = () => [kLine.exchangeName, kLine.symbolKind];
  expect(shown()).toEqual(['kraken', 'spot']);
  kLine.takeRoute(BOT);
  // The bot's exchange and market rule the chart but aren't saved: the store still has no
  // exchange, and the spot market.
  expect([...shown(), saved().exchangeName, saved().symbolKind]).toEqual(['ok', 'futures', '', 'spot']);
  kLine.updateChartByExchange('bybit');
  // A return, and then another opening.
  kLine.takeRoute(kLine.route);
  expect(shown()).toEqual(['bybit', 'futures']);
  kLine.takeRoute({symbol: 'ETHUSDT'});
  expect(shown()).toEqual(['bybit', 'spot']);
  // The new query is looked at only after 100 ms, when the change of route has reached the page's
  // address.
  jest.advanceTimersByTime(100);
  expect(query()).toMatchObject({exchange: 'bybit', kind: 'spot', symbol: 'ETH'});
  // beforeEach resets the store but not the user's data, so this is put back here.
  NIM_APPMODEL.AuthState.userInfo.api = '';
});

test('a coin opens on a market that has it, and markets that lack it are refused in words', async () => {
  store.dispatch(slice.setExchangeType('ok'));
  // OLD is listed on binance alone, and not for futures. Neither the saved ok nor the asked
  // futures can show it, so the chart opens on binance spot and leaves the saved exchange as it
  // was.
  const {kLine, choices} = openChart({symbol: 'OLDUSDT', symbolKind: 'futures'});
  const {show} = catchToasts();
  await pass(100);
  // The sheet is answered at once with its entry 1, and both choices are then refused with a
  // toast.
  jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation((_, answer) => answer?.(1));
  choices.__chooseExchange();
  choices.__chooseSymbolKind();
  await pass(100);
  expect([kLine.exchangeName, kLine.symbolKind]).toEqual(['binance', 'spot']);
  expect(saved().exchangeName).toBe('ok');
  expect(show.mock.calls.flat()).toEqual([
    'This exchange has not been opened yet',
    'OLD does not have permission to trade futures',
  ]);
});

// The scale grows as the price shrinks: two decimals at 650.5, three at 100, eight at 0.000012345.
// A price of 0 still gets a scale, 10000. Longer numbers get smaller letters.
test.each([
  [650.5, 100, 12],
  [100, 1000, 11],
  [0, 10000, 11],
  [0.000012345, 1e8, 10],
])('a price of %d has the scale %d and letters of %i', (price, scale, size) => {
  expect([priceScale(price, priceAccuracy(price)), scaleFontSize(scale)]).toEqual([scale, size]);
});

test.each([
  ['UTC-4', 'UTC'],
  ['UTC+2', 'Africa/Cairo'],
  ['UTC-5', 'Etc/GMT+5'],
  ['UTC+14', ''],
])("the setting %s is the zone %j to the page, the device's own where the hours agree", (setting, zone) => {
  ServerInterfaceManager.ins.TimeZone = setting;
  expect(getTimeZoneTV()).toBe(zone);
});
