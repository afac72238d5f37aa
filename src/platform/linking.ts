import {Linking} from 'react-native';

import {outsideAddress} from './outsideAddress';

/**
 * Opens a web page or a new mail outside the app, or an app whose scheme the caller names. False when the address is
 * of another kind, or nothing can open it.
 */
export async function openURL(url: string, appSchemes?: readonly string[]): Promise<boolean> {
  const address = outsideAddress(url, appSchemes);
  if (!address) return false;
  try {
    await Linking.openURL(address);
    return true;
  } catch {
    return false;
  }
}
