import {isWeb} from '../../platform/appInfo';
import {settings} from '../../platform/settings';
import {LANAGER_STR} from '../../i18n/lookup';
import {openURL} from '../../platform/linking';
import {schemeOf} from '../../platform/outsideAddress';
import {Alert, ALERT_BTN_TYPE} from '../Alert';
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

/**
 * Ask it before opening an address that had to be waited for. Safari lets a page open a window only while it handles a
 * tap, so in a browser a button such as "Open OKX" asks for one. False when the person decides against it.
 */
export const tapToOpen = async (name: string, message: string): Promise<boolean> =>
  !isWeb || (await Alert.alert({message, confirmText: LANAGER_STR('open_page', name)})) === ALERT_BTN_TYPE.OK;
