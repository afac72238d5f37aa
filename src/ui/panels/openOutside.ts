import {LANAGER_STR} from '../../i18n/lookup';
import {openURL} from '../../platform/linking';
import {Toast} from '../Toast';

/** Web pages and the pages of app stores. */
const ALLOWED = __DEV__ ? /^(https?|market|itms-apps|itms-appss):/i : /^(https|market|itms-apps|itms-appss):/i;

const tellUnless = (isOpened: boolean): boolean => {
  if (!isOpened) Toast.show(LANAGER_STR('common_noopen'));
  return isOpened;
};

/** Opens a link that the person tapped. Says so when nothing can open it, such as a mail address without a mail app. */
export const openLink = async (url: string): Promise<boolean> => tellUnless(await openURL(url));

/** The same for an address that came from the service, which must be a web page or a page of an app store. */
export const openOutside = async (url: string): Promise<boolean> =>
  ALLOWED.test(url.trim()) ? openLink(url.trim()) : tellUnless(false);
