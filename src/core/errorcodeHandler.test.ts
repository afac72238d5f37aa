/*
 * Runs refusals through the handler with a registry of fakes, each of which writes what the user
 * would see into one shared list. Every row resets that list, sets the user's exchange, then
 * compares the whole list, so an extra dialog or toast fails too.
 */
import {errorcodeHandler} from './errorcodeHandler';
import {fillRegistry} from './registry';

const userInfo = {api: ''};
const shown: string[] = [];

class Dialogs {
  __UNABLE_TO_STAERT_BID() {
    shown.push('hedge dialog');
  }
  /**
   * Static, unlike the method above, because the handler reaches it through the manager's
   * `constructor`.
   */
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
    Toast: {show: (text: string) => shown.push(text)} as never,
  });
});

// `isNoErrorToast` silences only toasts: 540008 and 30001 still open their dialogs, while 540004
// and 30041 then show nothing.
test.each([
  [{code: 540008, isNoErrorToast: true}, '', 'hedge dialog'],
  [{code: 30001, isNoErrorToast: true}, '', 'key tip'],
  [{code: 540004, isGrid: true}, '', 'errorcode.grid_540004'],
  [{code: 540004, isGrid: true, kind: 5}, '', 'errorcode.funnel_540004'],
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
