/*
 * Runs the controller against a fake HTTP layer and a real model, and checks which requests go
 * out, which answers reach the model and which errors reach the user. Each test sets the replies,
 * or answers the recorded requests by hand to choose their order. Toasts are collected in a list,
 * and fake timers drive the polling.
 */
import {fillRegistry, type Registry} from '../../core/registry';
import {errorText} from '../../i18n/lookup';
import {showTextKeys} from '../../i18n/testing';
import {NetManager} from '../../net/NetManager';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {catchToasts} from '../../ui/toastTesting';
import {MarketController} from './MarketController';
import {MarketModelState} from './MarketModelState';

jest.mock('../../core/helpers/Logger', () => ({Logger: {Warn() {}, Error() {}, Debug() {}, Info() {}}}));

const shown: string[] = [];
let model: MarketModelState;
const view = {state: {_currPageType: 'UsdtMarket'}, pricesService: jest.fn()};
let controller: MarketController;

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  FakeHttp.install();
  // These two are static and outlive a test: a failure count left over would make the seventh
  // failure come too early in the next one.
  NetManager.ReqActionListCallFun = {};
  WebInterfaceManager.errorCount = 0;
  shown.length = 0;
  model = new MarketModelState();
  showTextKeys((key) => key);
  catchToasts((text) => shown.push(text));
  fillRegistry({
    NIM_APPMODEL: {apiUrl: 'https://service.test/', AuthState: {userInfo: {id: 0, api: ''}}, MarketState: model},
    NIM_NETMANAGER: NetManager,
  } as unknown as Partial<Registry>);
  controller = new MarketController();
  controller.setup(view, model);
});

const paths = () => FakeHttp.sent.map(({url}) => url.split('/').at(-1));

test('only the seventh failed answer in a row is shown; refusals are always, lost connections never', async () => {
  const ask = async (answer: (request: FakeHttp) => void, times: number) => {
    // The void drops the return value, because FakeHttp also takes a returned object as the reply,
    // as the poll tests do.
    FakeHttp.answer = (request) => void answer(request);
    for (let i = 0; i < times; i++) await MarketController.getPricesService();
  };
  await ask((request) => request.reply('', 500), 6);
  // Lost connections neither count nor reset: after six failures and these three, one more failure
  // is the seventh and is shown.
  await ask((request) => request.loseConnection(), 3);
  expect(shown).toEqual([]);
  await ask((request) => request.reply('', 500), 1);
  expect(shown).toHaveLength(1);

  // The count starts again after a message, so these six stay silent. The good answer then resets
  // it; otherwise the next six would contain another seventh.
  await ask((request) => request.reply('', 500), 6);
  await ask((request) => request.reply({code: 0, data: [{s: 'BTCUSDT', c: 1}]}), 1);
  await ask((request) => request.reply('', 500), 6);
  expect(shown).toHaveLength(1);
  await ask((request) => request.reply({code: 30001}), 2);
  expect(shown.slice(1)).toEqual([errorText(30001), errorText(30001)]);
  expect(model.marketPrice).toHaveLength(1);
});

test('tickers count for the market that was asked for last, also for a sender who asked for the other', async () => {
  const both = [
    MarketController.getPricesService(undefined, false),
    MarketController.getPricesService(undefined, true),
  ];
  // Only the second request is answered, yet both promises must resolve, or the next line would
  // wait forever.
  FakeHttp.sent[1]!.reply({code: 0, data: [{s: '1000PEPEUSDT', c: 1}]});
  await Promise.all(both);
  expect([model.tickersOf(false), model.tickersOf(true).length]).toEqual([[], 1]);
});

// Columns: the tab, the requests it sends, and how often the view is redrawn. An empty list still
// redraws, since it counts as data. UsdtMarket redraws once only, because the model has no tickers
// to show before the answer.
test.each([
  ['Fluctuate', [], 0],
  ['Atr', [], 1],
  ['ConvergenceHot', ['hotPricesService'], 1],
  ['AllBoard', ['catPricesService'], 1],
  ['UsdtMarket', ['prices'], 1],
])('a poll of the tab %s asks for %j', async (tab, asked, redraws) => {
  view.state._currPageType = tab;
  FakeHttp.answer = ({url}) => ({code: 0, data: url.endsWith('catPricesService') ? {1: [{s: 'BTCUSDT'}]} : []});
  await controller.getPricesService();
  expect(paths()).toEqual(asked);
  expect(view.pricesService).toHaveBeenCalledTimes(redraws);
  if (asked.length) expect(FakeHttp.last.json.exchange).toBe('binance');
});

test('one poll runs, however often it is started, until it is stopped', async () => {
  view.state._currPageType = 'UsdtMarket';
  FakeHttp.answer = () => ({code: 0, data: []});
  controller.startTimeRequst();
  await jest.advanceTimersByTimeAsync(3000);
  controller.startTimeRequst();
  // The second start at 3000 begins the wait anew: nothing has been sent by 7999, and two polls
  // have gone out by 13000. A timer left from the first start would have fired at 5000.
  await jest.advanceTimersByTimeAsync(4999);
  expect(paths()).toEqual([]);
  await jest.advanceTimersByTimeAsync(5001);
  expect(paths()).toEqual(['prices', 'prices']);
  controller.stopTimeRequest();
  await jest.advanceTimersByTimeAsync(20000);
  expect(paths()).toHaveLength(2);
});

test('of overlapping polls the first answer counts, once; another question takes their place', async () => {
  const done = jest.fn();
  const polls = [MarketController.getPricesService(done, true), MarketController.getPricesService(done, true)];
  const [older, newer] = FakeHttp.sent;
  // The older poll is refused first. That settles the question for both: one message, the newer
  // request aborted, and no call of done.
  older!.reply({code: 30001});
  await Promise.all(polls);
  expect([shown.length, newer!.isAborted, done.mock.calls.length]).toEqual([1, true, 0]);

  const asked = [MarketController.getPricesUpDownService(done, 3), MarketController.getPricesService(done, false)];
  const [band, spot] = FakeHttp.sent.slice(2);
  expect(band!.body).toBe('{"exchange":"binance","rangeIndex":3,"future":true}');
  spot!.reply({code: 0, data: [{s: 'BTCUSDT'}, {s: 'ETHUSDT'}]});
  // The band was asked for before the spot tickers, so its late answer is ignored and the two spot
  // rows stay.
  band!.reply({code: 0, data: [{s: 'XRPUSDT'}]});
  await Promise.all(asked);
  expect(model.marketPrice).toHaveLength(2);
});
