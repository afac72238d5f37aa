import {openURL} from '../../platform/linking';

/** Web pages and the pages of app stores. */
const ALLOWED = __DEV__ ? /^(https?|market|itms-apps|itms-appss):/i : /^(https|market|itms-apps|itms-appss):/i;

/** Hands an address that came from the service to the system; false when it is of another kind or nothing opens it. */
export async function openOutside(url: string): Promise<boolean> {
  return ALLOWED.test(url.trim()) && (await openURL(url.trim()));
}
