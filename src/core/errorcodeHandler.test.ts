import {errorcodeHandler, getLeverageArr, showActionSheet, showActionSheet2} from './errorcodeHandler';
import {fillRegistry} from './registry';

const userInfo = {api: ''};
const shown: string[] = [];
const sheet = jest.fn();

class Dialogs {
  __UNABLE_TO_STAERT_BID() {
    shown.push('hedge dialog');
  }
  static async showInvalidAPIBinding() {
    shown.push('key tip');
  }
}

beforeEach(() => {
  shown.length = 0;
  fillRegistry({
    LANAGER_STR: (key: string, ...values: unknown[]) => [key, ...values].join(' '),
    NIM_APPMODEL: {AuthState: {userInfo}} as never,
    NIM_ERRORHANDLEMANAGER: new Dialogs() as never,
    NIM_ACTIONSHEET: {showActionSheetWithOptions: sheet} as never,
    Toast: {show: (text: string) => shown.push(text)} as never,
  });
});

test.each([
  [{code: 540008, isNoErrorToast: true}, '', 'hedge dialog'],
  [{code: 30001, isNoErrorToast: true}, '', 'key tip'],
  [{code: 540004, isGrid: true}, '', 'errorcode.grid_540004'],
  [{code: 30047}, '', 'Expired API Key'],
  [{code: 540004, isGrid: true, isNoErrorToast: true}, '', undefined],
  [{code: 30041}, 'huobi', 'errorcode.30041 Acccess Key'],
  [{code: 30041}, 'gateio', 'errorcode.30041 API'],
  [{code: 30041, isNoErrorToast: true}, 'huobi', undefined],
])('%j of a user of "%s" shows %s', (refused, api, expected) => {
  userInfo.api = api;
  errorcodeHandler(refused);
  expect(shown).toEqual(expected === undefined ? [] : [expected]);
});

test('a plain sheet tells what was picked, never the cancel entry', () => {
  const pick = jest.fn();
  showActionSheet(['a', 'b'], 'b', pick);
  const [config, answer] = sheet.mock.lastCall;
  expect(config).toMatchObject({options: ['a', 'b', 'common_cancel'], cancelButtonIndex: 2, selectButtonIndex: 1});
  [2, 'cancel', 0].forEach(answer);
  expect(pick.mock.calls).toEqual([['a']]);

  showActionSheet2(['1', '5'], 5, pick);
  expect(sheet.mock.lastCall[0].selectButtonIndex).toBe(1);
});

test('the levels of a leverage', () => {
  expect([getLeverageArr(0), getLeverageArr(3)]).toEqual([[], [1, 2, 3]]);
});
