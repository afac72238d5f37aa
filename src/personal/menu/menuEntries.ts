/*
 * Decides which rows the member and visitor menus hold, and in what order, by edition. Both lists
 * are built by functions, so the edition is asked when a menu is drawn and not once at import.
 * Entries used by both menus are shared constants.
 */
import {isNIMBRA, isVESPRA} from '../../core/config';
import type {PlainRoute} from '../../core/routeParams';
import type {TextKey} from '../../i18n/textKey';

interface MenuEntry {
  /** Key of the text. */
  text: TextKey;
  icon: string;
  /**
   * HomeDrawerPage treats 'WebView' apart: it opens the guide page instead of navigating to the
   * route.
   */
  route: PlainRoute;
  /** A line is drawn under the entry. */
  endsGroup?: boolean;
}

/** An entry stands in the editions for which its condition holds. */
const when = (condition: boolean, ...entries: MenuEntry[]): MenuEntry[] => (condition ? entries : []);

const COMMUNITY: MenuEntry = {text: 'my_feedback_type7', icon: 'social', route: 'MySocialService'};
const APPEARANCE: MenuEntry = {text: 'mode_appearance', icon: 'mode_appearance', route: 'AppearanceToggler'};
const SETTINGS: MenuEntry = {text: 'common_set', icon: 'setting', route: 'MySet'};
const FAQ: MenuEntry = {text: 'home_beginners', icon: 'header_zhubo', route: 'WebView'};
const ABOUT: MenuEntry = {text: 'my_about_us', icon: 'about_us', route: 'MyAbout'};

/**
 * With both edition checks false this gives eight entries, with lines under the second and the
 * sixth; APPEARANCE would come fourth.
 */
export const memberEntries = (): MenuEntry[] => [
  ...when(
    !isVESPRA(),
    COMMUNITY,
    {text: 'my_agent_rewards_list', icon: 'copartnership', route: 'Agency', endsGroup: true},
    {text: 'my_api_manager', icon: 'Home_icon_API', route: 'APIManagered'},
  ),
  ...when(isNIMBRA(), APPEARANCE),
  ...when(!isVESPRA(), {text: 'push_notice', icon: 'message_normal', route: 'PushMessage'}),
  SETTINGS,
  {text: 'auth_account_safe', icon: 'account_security', route: 'MyAccountSet', endsGroup: true},
  ...when(!isVESPRA(), FAQ),
  ABOUT,
];

/**
 * The spreads make copies, so the lines added here do not show up in the member menu, which uses
 * the same constants.
 */
export const visitorEntries = (): MenuEntry[] => [
  ...when(!isVESPRA(), {...COMMUNITY, endsGroup: true}),
  ...when(isNIMBRA(), {...APPEARANCE, endsGroup: true}),
  {...SETTINGS, endsGroup: true},
  ...when(!isVESPRA(), {...FAQ, endsGroup: true}),
  ABOUT,
];
