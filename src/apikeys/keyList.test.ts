/*
 * Checks the list of keys without drawing it: which rows `keyRows` gives and in what order, how
 * `shortKey` abbreviates, and what `delKey` sends and changes. The deletions run against
 * `FakeHttp` and the shared app model, which is filled anew before each of them.
 */
import {AppModel} from '../core/AppModel';
import {fillAppRegistry} from '../app/fillAppRegistry';
import {API} from '../model/VOApiKey';
import {NetManager} from '../net/NetManager';
import {FakeHttp} from '../net/testing/fakeHttp';
import {delKey} from './delKey';
import {isBound, keyRows, shortKey} from './keyRows';

/**
 * In use unless a test says otherwise. No `api` is set, and the row tests below show such a key
 * counting for the own exchange.
 */
const keyOf = (fields: Partial<API>) => Object.assign(new API(), {id: 1, apikey: 'key', state: 1, ...fields});

/** Bound keys by their id, offers by a plus. */
const drawn = (keys: API[], own: string) =>
  keyRows(keys, own)
    .map((row) => (isBound(row) ? row.id : `+${row.api}`))
    .join(' ');

/**
 * Offers in their usual order; cases take out the one that is bound or moved to the front.
 */
const OTHERS = '+bybit +huobi +kucoin +gateio +bitget +kraken_spot +kraken_future';

// An own exchange without a key has its offer moved to the front, except Kraken, whose two markets
// stay in place. A hidden key gets no row, yet still keeps its exchange from being offered.
test.each<[string, Partial<API>[], string, string]>([
  ['no exchange yet', [], '', `+binance +ok ${OTHERS}`],
  ['the own exchange has lost its key', [], 'gateio', `+gateio +binance +ok ${OTHERS.replace(' +gateio', '')}`],
  ['the newest key comes first', [{id: 1}, {id: 2}, {id: 3}], 'binance', `3 2 1 +ok ${OTHERS}`],
  ['a hidden key still counts', [{id: 1, state: 0}], 'ok', `+binance ${OTHERS}`],
  [
    'one market of Kraken',
    [{id: 1, api: 'kraken', kind: 1}],
    'kraken',
    `1 +binance +ok ${OTHERS.replace(' +kraken_spot', '')}`,
  ],
  ['Kraken without a key', [], 'kraken', `+binance +ok ${OTHERS}`],
  ['a key of another exchange', [{id: 1, api: 'ok'}], 'binance', `1 +ok ${OTHERS}`],
])('the rows when %s', (_, keys, own, rows) => expect(drawn(keys.map(keyOf), own)).toBe(rows));

// Six characters, then the eighth to tenth, then the last seven. The parts overlap in a short key,
// so `abcde` appears twice.
test.each([
  ['abcdefghijklmnopqrstuvwxyz', 'abcdefhijtuvwxyz'],
  ['abcdefghijkl', 'abcdefhijfghijkl'],
  ['abcde', 'abcdeabcde'],
])('the key %s is shown as %s', (key, short) => expect(shortKey(key)).toBe(short));

describe('deleting a key', () => {
  const {AuthState, MyModelState} = AppModel.instance;
  beforeEach(() => {
    fillAppRegistry();
    FakeHttp.install();
    NetManager.ReqActionListCallFun = {};
    // Neither key is given a state, so the one that remains doesn't count as in use.
    MyModelState.parseApiKeys({data: [{id: 4}, {id: 5}]});
    AuthState.userInfo.api = 'kraken';
  });

  // The market is named for Kraken alone; another exchange sends an empty text even with kind 1.
  test.each([
    [{api: 'kraken_spot', kind: 1}, 'spot'],
    [{api: 'kraken_future', kind: 0}, 'futures'],
    [{api: 'binance', kind: 1}, ''],
  ])('%j names its market', async (fields, symbolKind) => {
    FakeHttp.answer = () => ({code: 0});
    await delKey(keyOf({id: 4, ...fields}));
    expect(FakeHttp.last.json).toEqual({id: 4, symbolKind});
  });

  // The state belongs to the key handed to `delKey`, not to the one in the list. A refusal such as
  // 30007 leaves list and exchange as they were and doesn't call `done`.
  test.each([
    ['the key in use', 1, 0, {own: '', left: [5], done: 1}],
    ['another key', 2, 0, {own: 'kraken', left: [5], done: 1}],
    ['a key whose bots run', 1, 30007, {own: 'kraken', left: [4, 5], done: 0}],
  ])('%s', async (_, state, code, expected) => {
    FakeHttp.answer = () => ({code});
    const done = jest.fn();
    await delKey(keyOf({id: 4, state}), done);
    const left = MyModelState.APIList.map(({id}) => id);
    expect({own: AuthState.userInfo.api, left, done: done.mock.calls.length}).toEqual(expected);
  });

  test('without the key of one market Kraken stays in use for the other', async () => {
    // Replaces the keys of the setup by two in use; after the first is deleted, key 5 still has
    // state 1.
    const [spot] = MyModelState.parseApiKeys({data: [4, 5].map((id) => ({id, api: 'kraken', state: 1}))});
    FakeHttp.answer = () => ({code: 0});
    await delKey(spot!);
    expect(AuthState.userInfo.api).toBe('kraken');
  });
});
