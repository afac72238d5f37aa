import {settings} from '../../platform/settings';
import {LANAGER_STR} from '../../i18n/lookup';
import {openURL} from '../../platform/linking';
import {schemeOf} from '../../platform/outsideAddress';
import {Toast} from '../Toast';

const STORES = ['market', 'itms-apps', 'itms-appss'];
const UPDATES = ['https', ...(settings.isRelease ? [] : ['http']), ...STORES];

const tellUnless = (isOpened: boolean): boolean => {
  if (!isOpened) Toast.show(LANAGER_STR('common_noopen'));
  return isOpened;
};

/** Opens a link that the person tapped. Says so when nothing can open it, such as a mail address without a mail app. */
export const openLink = async (url: string): Promise<boolean> => tellUnless(await openURL(url));

/** Opens a page in the app of that scheme, or as a web page where that app is missing. */
export const openInApp = async (scheme: string, page: string): Promise<boolean> =>
  (await openURL(`${scheme}://${page}`, [scheme])) || openLink(page);

/** Opens where the app itself can be had: an encrypted page, or a page of an app store. */
export const openOutside = async (url: string): Promise<boolean> =>
  tellUnless(UPDATES.includes(schemeOf(url.trim()) ?? '') && (await openURL(url, STORES)));
