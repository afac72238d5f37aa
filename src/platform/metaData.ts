import Constants from 'expo-constants';
import * as Updates from 'expo-updates';

import {isAndroid} from './appInfo';

/**
 * What the installed package says about itself. "CHANNEL", the shop that handed it out, is read from
 * the package's own manifest: a hot update replaces the app's configuration, but not this.
 */
export async function getAppMetaData(name: string): Promise<string | null> {
  if (!isAndroid) return null;
  if (name === 'CHANNEL' && Updates.channel) return Updates.channel;
  const metaData = Constants.expoConfig?.extra?.metaData as Record<string, string> | undefined;
  return metaData?.[name] || null;
}
