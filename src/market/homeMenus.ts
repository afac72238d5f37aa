/*
 * Builds the shortcut entries of the home page from what is known about the user. The list is made
 * anew at each call, so its texts and choices follow the language and user of that moment.
 */
import {knownUser} from '../core/helpers/userExchange';
import type {PlainRoute} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import type {VOHomeMenus} from './prices/HomeModeState';

export type HomeMenu = VOHomeMenus & {param: object};

const menu = (
  key: string,
  clickName: PlainRoute,
  imageName: string,
  name: TextKey,
  isMustLogin: boolean,
): HomeMenu => ({
  key,
  clickName,
  imageName,
  showName: LANAGER_STR(name),
  isMustLogin,
  param: {},
});

/** The entries under the banners: some depend on the user's exchange key and bots. */
export function homeMenus(): HomeMenu[] {
  // Without a known user both choices fall to their second form: key management and the guide
  // videos. Alternatives share a key, so one takes the other's place.
  const {api, robots = 0} = knownUser() ?? {};
  return [
    menu('1', 'ProfitLossLog', 'profits2', 'home_income_statistics', true),
    api
      ? menu('5', 'Agency', 'home_copartnership', 'my_agent_rewards_list', true)
      : menu('5', 'APIManagered', 'bind_api2', 'my_api_manager', true),
    robots > 0
      ? menu('3', 'Globalagent', 'vip_group2', 'my_member', true)
      : menu('3', 'HomeGuideVideos', 'tutorial2', 'home_guide_videos', false),
    menu('7', 'HomeMore', 'more2', 'home_menu_more', false),
  ];
}
