import {BackHandler} from 'react-native';

import {isAndroid} from './appInfo';

/** Ends the app where the system lets an app end itself. iOS doesn't: returns false there. */
export function closeApp(): boolean {
  if (!isAndroid) return false;
  BackHandler.exitApp();
  return true;
}
