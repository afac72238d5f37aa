/*
 * Plays the key pages through against a fake network: a key is deleted, listed, replaced on its
 * page, and scanned with the camera. The tests share the one AppModel, the navigation reference
 * and FakeHttp, whose last request each network test answers by hand. The code under test
 * therefore has to start first, then comes the reply, and only then is its promise awaited;
 * awaiting it earlier would wait for good.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {AppModel} from '../core/AppModel';
import {navigationRef} from '../core/navigation';
import {fillAppRegistry} from '../app/fillAppRegistry';
import {FakeHttp} from '../net/testing/fakeHttp';
import {CodeCamera} from '../platform/codes';
import {pickPhoto} from '../platform/photos';
import {renderScreen} from '../ui/testing';
import APIManageredPage from './APIManageredPage';
import {delKey} from './delKey';
import {openBoundKey} from './openBoundKey';
import ScannerPanel from './ScannerPanel';

// A mock function stands in for the camera, so that a test can take the handler out of its latest
// props and call it with a code.
jest.mock('../platform/codes', () => ({requestCamera: async () => true, CodeCamera: jest.fn(() => null)}));
jest.mock('./KeyRow', () => ({KeyRow: () => null}));
jest.mock('../platform/photos', () => ({pickPhoto: jest.fn()}));

beforeEach(() => {
  jest.useFakeTimers();
  fillAppRegistry();
  FakeHttp.install();
});

// The own exchange and the deleted key are both 'ok', so the success must empty the exchange. The
// page is unmounted between request and reply, which shows that this doesn't hang on the list.
test('a deletion still reaches the person who has left the list meanwhile', async () => {
  const {AuthState, MyModelState} = AppModel.instance;
  MyModelState.parseApiKeys({data: [{id: 4, api: 'ok', apikey: 'key', state: 1}]});
  AuthState.userInfo.api = 'ok';
  const navigation = {isFocused: () => true, addListener: () => ({remove: jest.fn()})};
  renderScreen(<APIManageredPage navigation={navigation as never} />);
  const deleting = delKey(MyModelState.APIList[0]!);
  screen.unmount();
  FakeHttp.last.reply({code: 0});
  await deleting;
  expect(AuthState.userInfo.api).toBe('');
});

// The person's exchange must become the plain name 'kraken', although keyRows writes the name of
// the market into such a key.
test.each(['', 'ok'])(
  'a key that was bound unheard takes the place of %j as soon as the list shows it',
  async (own) => {
    const {AuthState} = AppModel.instance;
    AuthState.userInfo.api = own;
    const navigation = {isFocused: () => true, addListener: () => ({remove: jest.fn()})};
    renderScreen(<APIManageredPage navigation={navigation as never} />);
    await act(async () =>
      FakeHttp.last.reply({code: 0, data: [{id: 4, api: 'kraken', kind: 1, apikey: 'key', state: 1}]}),
    );
    expect(AuthState.userInfo.api).toBe('kraken');
  },
);

// In the second case keyRows turns 5, 6 into 6, 5, yet key 5 is taken because its page is the one
// that Kraken leads to. With the spot key alone, the first key found decides the page. Without
// keys the page opens with no parameter.
test.each([
  ['binance', [{id: 4, api: 'binance'}], 'BinanceAPIEdit', 4],
  ['kraken', [5, 6].map((id) => ({id, api: 'kraken', kind: id === 6 ? 1 : 2})), 'KrakenFutureAPIEdit', 5],
  ['kraken', [{id: 6, api: 'kraken', kind: 1}], 'KrakenSpotAPIEdit', 6],
  ['', [], 'BinanceAPIEdit', undefined],
])('a refused key of %j is replaced on its page', async (own, keys, route, id) => {
  AppModel.instance.AuthState.userInfo.api = own;
  const navigate = jest.fn();
  navigationRef.current = {navigate} as never;
  const opening = openBoundKey();
  FakeHttp.last.reply({code: 0, data: keys.map((key) => ({...key, apikey: 'key', state: 1}))});
  await opening;
  expect(navigate).toHaveBeenCalledWith(route, id && {api: expect.objectContaining({id})});
});

test("the camera's code is handed over once, and not while a picture is being chosen", async () => {
  const take = jest.fn();
  const navigation = {setOptions: jest.fn(), goBack: jest.fn(), getParam: () => take};
  renderScreen(<ScannerPanel navigation={navigation as never} />);
  await act(async () => undefined);
  const see = (text: string) => jest.mocked(CodeCamera).mock.lastCall![0].onCodes([text]);

  // Keeps the choice of a picture open until the test ends it with null, as someone does who picks
  // none.
  let giveUp!: (photo: null) => void;
  jest.mocked(pickPhoto).mockReturnValue(new Promise((resolve) => (giveUp = resolve)));
  renderScreen(navigation.setOptions.mock.lastCall[0].headerRight);
  fireEvent.press(screen.getByText('Photo album'));
  see('in passing');
  await act(async () => giveUp(null));

  see('held up');
  // The same code seen again must neither call the taker nor go back a second time.
  see('held up');
  expect(take.mock.calls).toEqual([[{result: 'held up'}]]);
  expect(navigation.goBack).toHaveBeenCalledTimes(1);
});
