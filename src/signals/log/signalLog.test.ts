/*
 * Tests the signal log against a faked server: what each request carries, how pages are joined,
 * what a tap on an entry opens, and how an entry is worded. The requests are read back from
 * `FakeHttp.last`, and the replies are set through `FakeHttp.answer`. The store is the real one,
 * so the effect of a tap is checked in its signal state and in the calls of a mocked `navigate`.
 * The expected wordings are mostly text keys, as the lookups give back the key here.
 */
import {navigationRef} from '../../core/navigation';
import {setIndicatorFactorList} from '../../core/store/slices/signal';
import {store} from '../../core/store/store';
import {toRecords} from '../../model/parsing';
import {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {Factor} from '../../model/signals/signalRecords';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {openSignalDesk} from '../testing';
import {detailsOf, exchangeText, factorName, timeText, typeText} from './entryTexts';
import {SignalLog} from './SignalLog';

/**
 * Goes through the same parsing as a page of the log, so a test needs to name only the fields that
 * it is about.
 */
const entryOf = (fields: object) => toRecords([fields], SignalLogEntry)[0];
const navigate = jest.fn();
beforeEach(() => {
  openSignalDesk();
  // `mockClear` returns the mock itself, so this empties its calls and installs it in one go. The
  // checks on `mock.calls` rely on that.
  navigationRef.current = {navigate: navigate.mockClear()} as never;
});
// Stands here, not at the end of the first test, so that a failure there can't leave the clock
// frozen for the next one, which waits on a real timeout.
afterEach(() => jest.useRealTimers());

test('the days act at once and the other choices at a search, all within the one signal', () => {
  jest.useFakeTimers({now: new Date(2024, 5, 1, 12)});
  // Months count from 0 and the requests carry seconds. From noon on 1 June, 90 days back is 3
  // March, `since(2, 3)`, and 7 days back is 25 May, `since(4, 25)`.
  const since = (month: number, day: number) => new Date(2024, month, day, 12).getTime() / 1000;
  const always = {robotKind: 1, factorKind: 3, pageNum: 0, robotID: 7};
  store.dispatch(setIndicatorFactorList([38, 39, 40].map((id) => ({...new Factor(), id}))));
  const log = new SignalLog(() => true);
  const {filter} = log;
  log.show(7);
  expect(FakeHttp.last.json).toEqual({...always, startTime: since(2, 3)});

  filter.handleTimeSelected(7);
  filter.toggleAllSymbols();
  filter.setCoin('ETH');
  filter.toggleAllFactors();
  filter.onFactorClick(39);
  filter.toggleAllOrderKinds();
  filter.updateOrderKind(206);
  // A refresh without a search: the start time already follows the 7 days, while the limits are
  // still the empty ones from before.
  log.pages.refresh();
  expect(FakeHttp.last.json).toEqual({...always, startTime: since(4, 25)});
  log.onSearch();
  // Factor 39 was tapped out of the three, and direction 206 stands for its whole group of order
  // kinds.
  const limits = {symbol: 'ETHUSDT', factorIDs: [38, 40], orderKinds: [206, 208, 210, 212]};
  expect(FakeHttp.last.json).toEqual({...always, ...limits, startTime: since(4, 25)});

  filter.reset();
  log.onSearch();
  expect(FakeHttp.last.json).toEqual({...always, startTime: since(2, 3)});
});

test('a signal that fires between two pages repeats no entry; two signals may have the same one', async () => {
  // These are signal ids, and the last digit becomes the entry's id. Signals 11 and 21 therefore
  // share entry id 1 and must both stay, while 21 comes again on the second page and must not be
  // added twice.
  const ids = [
    [11, 21],
    [21, 32],
  ];
  FakeHttp.answer = ({json}) => ({code: 0, data: ids[json.pageNum]!.map((id) => ({id: id % 10, robotID: id}))});
  const {pages} = new SignalLog(() => true);
  for (let page = 0; page < 2; page++) {
    pages.loadMore();
    // Lets the reply's promises settle before the next page is asked for.
    await new Promise((resolve) => setTimeout(resolve, 0));
  }
  expect(pages.rows.map(({robotID}) => robotID)).toEqual([11, 21, 32]);
});

describe('a tap on an entry', () => {
  // Its pair differs from that of the listed signal below, so the form's symbol shows which of the
  // two it was filled from.
  const entry = entryOf({id: 1, robotID: 7, symbol: 'ETHUSDT', period: '4h', factorConf: {orderCount: 2}});
  const tap = (reply: object, isInFront = true) => {
    FakeHttp.answer = () => reply;
    return new SignalLog(() => isInFront).onItemPress(entry);
  };
  const listed = (factorConf: object) => ({code: 0, data: [{id: 7, symbol: 'SOLUSDT', factorConf}]});

  test.each([
    ['!L_14_2_FALSE_0_0_MACD', 14, true],
    ['16', 16, false],
    ['', 2, false],
  ])('loads the list, and then its signal with the side %j', async (enterSide, enterSideID, enterSideNot) => {
    await tap(listed({enterSide, period: '1h', orderCount: 4, enterExpr: 'open(L_14_2_FALSE_0_0_MACD) != ""'}));
    expect(store.getState().signal).toMatchObject({
      ...{enterSideID, enterSideNot, indicatorSymbol: 'SOLUSDT', indicatorSignalPeriod: '1h', indicatorOrderCount: '4'},
      selectedIndicatorSignal: {id: 7},
      entryFactorIds: expect.stringContaining('MACD'),
      exitFactorIds: '{}',
    });
    // Comparing the whole list of calls also proves that the page was opened just once.
    expect(navigate.mock.calls).toEqual([['IndicatorsignalPage', {}]]);
  });

  test('opens a signal that is gone as a new one', async () => {
    // The reply succeeds but holds no signals, so the form is filled from the entry, under id 0,
    // and the entry goes along as `logInfo`.
    await tap({code: 0});
    expect(store.getState().signal).toMatchObject({indicatorSymbol: 'ETHUSDT', selectedIndicatorSignal: {id: 0}});
    expect(navigate.mock.calls).toEqual([['IndicatorsignalPage', {logInfo: entry}]]);
  });

  test('opens nothing when the list fails, or comes after the log has closed', async () => {
    await tap({code: 10001});
    // Here the list does arrive with the signal in it; only the lost focus keeps the form from
    // opening.
    await tap(listed({}), false);
    expect(navigate).not.toHaveBeenCalled();
  });
});

test('an entry is put into words', () => {
  const entry = entryOf({createdAt: 1717243200, exName: 'bnf', signal: 6, orderKind: 211, factorID: 38, period: '1h'});
  expect(timeText(entry, 'UTC+8')).toBe('2024-06-01 20:00');
  // The first two letters of "bnf" give the exchange and the rest gives the market.
  expect(exchangeText(entry)).toBe('my_binance trade_signal_future');
  expect(typeText(entry, 'RSI')).toBe('indicator_entry_exit_signal_6(tradeing_log_kind211)');
  expect(typeText(entryOf({signal: 3, orderKind: 211}), 'RSI')).toMatch(/^cta_factor_UltMomentum/);
  // Parts above 6 go by the factor's name, and an order kind that the table lacks is worded as
  // unknown.
  expect(typeText(entryOf({signal: 16, orderKind: 0}), 'RSI')).toBe('RSI(common_unknown)');
  expect(factorName({id: 38, signal_id: 2, des: ''})).toBe('cta_factor_UltMACD');

  const values = (factorConf: object) => detailsOf(entryOf({...entry, factorConf})).map(({value}) => value);
  // Missing values read "0", here the order count and the slow length, whereas a trailing loss of
  // 0 adds no detail at all. In the next check the whole group is missing, which gives three zeros
  // before the loss.
  expect(values({UltMacd: {fastLength: 12, length: 9}, trailingLoss: 0})).toEqual(['0', '1h', '12', '0', '9']);
  expect(values({orderCount: 3, trailingLoss: 2})).toEqual(['3', '1h', '0', '0', '0', '2']);
});
