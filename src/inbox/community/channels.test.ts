import * as config from '../../core/config';
import {rootNavigate} from '../../core/navigation';
import {fillRegistry} from '../../core/registry';
import {showTextKeys} from '../../i18n/testing';
import {channels} from './channels';

jest.mock('../../core/navigation', () => ({rootNavigate: jest.fn()}));

const {APP_NAME} = config.EDITION_CFG;
afterEach(() => Object.assign(config.EDITION_CFG, {APP_NAME}));

function rowsOf(edition: string, isLogin: boolean) {
  showTextKeys();
  Object.assign(config.EDITION_CFG, {APP_NAME: edition});
  fillRegistry({
    NIM_APPMODEL: {isLogin} as never,
    NIM_COMMONMANAGER: {
      getDocServerURL: (key: string) => (key === 'GITBOOK_url' ? 'https://book' : undefined),
    } as never,
  });
  return channels();
}

test.each([
  ['nimbra', true, 'my_coaches', ['info_email', 'home_community_service_nimbra', 'Medium']],
  ['Korvex', false, 'my_whatsapp_channel', ['info_email', 'trade_bot_tutorials', 'gitbook_roadmap']],
  ['nimvespra', false, 'my_whatsapp_channel', ['Youtube', 'info_email', 'Medium']],
])('the first and the last rows in %s, signed in: %s', (edition, isLogin, first, last) => {
  const titles = rowsOf(edition, isLogin).map(({title}) => title);
  expect([titles[0], titles.slice(-3)]).toEqual([first, last]);
});

test("the book opens at the service's address, and copies that of the blog", () => {
  const book = rowsOf('Korvex', false).at(-2)!;
  book.open();
  expect(rootNavigate).toHaveBeenCalledWith('WebView', {title: 'trade_bot_tutorials', url: 'https://book'});
  expect(book.link).toBe(config.NIM_GLOBAL_CFG.MEDIUM_url);
});
