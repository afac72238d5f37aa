/*
 * Checks the logic of a running basket without drawing its page: what a stop sends, which coins
 * count as gone, the title after an edit, and how changes are rounded. `open` fills the registry
 * and replaces the network and the action sheet before it builds the detail. The tests then act on
 * the detail and look at what the fakes have recorded.
 */
import {rootNavigate} from '../../core/navigation';
import {fillRegistry} from '../../core/registry';
import {showTextKeys} from '../../i18n/testing';
import {BotModelState} from '../../model/BotModelState';
import {VORobots} from '../../model/VORobots';
import {VOStrategy} from '../../model/VOStrategy';
import {NetManager} from '../../net/NetManager';
import {ActionSheet} from '../../ui/ActionSheet';
import {catchToasts} from '../../ui/toastTesting';
import {changeText} from './PositionChanges';
import {RebalancingDetail} from './RebalancingDetail';

// Jest lifts this call above the imports, so the detail already gets the fake `rootNavigate` when
// it is loaded.
jest.mock('../../core/navigation', () => ({rootNavigate: jest.fn()}));

/**
 * Must not be empty: without a list of the exchange's coins, `unLineSymbols` names none.
 */
const LISTED = ['BTC', 'ETH'];

/** A running basket, whose user taps the option `choice` in each sheet. */
function open(fields: object, choice = 0) {
  const sent: [path: string, body: object][] = [];
  const toasts: string[] = [];
  const setParams = jest.fn();
  showTextKeys();
  catchToasts((text) => void toasts.push(text));
  jest.spyOn(NetManager, 'httpService').mockImplementation(async (path: string, body?: string) => {
    sent.push([path, JSON.parse(body ?? '{}')]);
    return {code: 0, data: [{id: 7}]} as never;
  });
  fillRegistry({
    NIM_COMMONMANAGER: {getKindNewEditPage: () => 'Rebalancing', getKindName: () => 'Basket'} as never,
    NIM_APPMODEL: {
      AuthState: {userInfo: {api: 'binance'}},
      BotModelState: new BotModelState(),
      CommonState: {allSymbols: LISTED, getIsSpotSymbol: (coin: string) => LISTED.includes(coin)},
    } as never,
  });
  // Answers at once, while `stop` is still running. Choice 2 is the cancel button, which stands
  // behind the two ways to stop and finds no action.
  jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation((_, chosen) => chosen?.(choice));
  const info = Object.assign(new VORobots(), {id: 7}, fields);
  const detail = new RebalancingDetail({
    getParam: (name: string) => (name === 'info' ? info : undefined),
    isFocused: () => true,
    goBack: () => {},
    setParams,
  } as never);
  return {detail, sent, toasts, setParams};
}

/**
 * The sheet's callback starts the sale without waiting for it, so `stop` can end before the
 * request is recorded. A timer of 0 lets the pending promises run first.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

test.each([
  ['Convert to USDT', 0, [{ids: [7], remain: false}]],
  ['Holding Coins', 1, [{ids: [7], remain: true}]],
  ['Cancel', 2, []],
])('a stop with "%s"', async (_label, choice, bodies) => {
  const {detail, sent} = open({}, choice);
  await detail.stop();
  await settled();
  expect(sent.filter(([path]) => path.endsWith('stop')).map(([, body]) => body)).toEqual(bodies);
});

// "USDTUSDT" shortens to "USDT", which `LISTED` lacks, so it would be named if the detail did not
// leave it out beforehand. With another hint the same positions name nothing.
test('the coins that are gone are named, USDT not among them', () => {
  const positions = ['BTCUSDT', 'LUNAUSDT', 'USDTUSDT', 'FTTUSDT'].map((s) => ({s, v: 1, q: 1, r: 25}));
  expect(open({hint: 17, positions}).detail.unLineSymbols).toEqual(['LUNAUSDT', 'FTTUSDT']);
  expect(open({hint: 1, positions}).detail.unLineSymbols).toEqual([]);
});

test('after an edit the page goes by the names of its coins', async () => {
  const {detail, setParams} = open({hint: 1});
  await detail.__updateSetting();
  // The edit page is never opened; the test takes the callback meant for it and calls it with the
  // edited strategy.
  const [, {callback}] = jest.mocked(rootNavigate).mock.lastCall as unknown as [string, {callback(edit: object): void}];
  callback({info: Object.assign(new VOStrategy(), {symbols: ['ETHUSDT', 'USDTUSDT']})});
  expect(setParams).toHaveBeenCalledWith({title: 'ETH|USDT'});
});

// The halves pin the rounding: -0.25 goes towards zero, but -2.5 away from it. Zero carries a
// plus.
test.each([
  [1500, '+2k'],
  [3.6, '+4'],
  [3.45, '+3'],
  [-0.25, '-0.2'],
  [-2.5, '-3'],
  [0, '+0'],
])('a change of %d reads %s', (change, text) => expect(changeText(change)).toBe(text));
