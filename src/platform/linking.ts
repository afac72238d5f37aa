import {Linking} from 'react-native';

/** Schemes that would run code, read the device's files or start any part of any app, instead of opening a page. */
const REFUSED_SCHEME = /^(javascript|data|blob|file|content|intent|android-app):/i;

/** Browsers skip blanks and control characters in a scheme, so this does too. */
// oxlint-disable-next-line no-control-regex
const isRefused = (url: string): boolean => REFUSED_SCHEME.test(url.replace(/[\u0000-\u0020]/g, ''));

/** Opens an address outside the app, whoever gave it; false when it is refused or nothing can open it. */
export async function openURL(url: string): Promise<boolean> {
  if (isRefused(url)) return false;
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}
