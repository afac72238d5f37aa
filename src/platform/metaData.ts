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

/** Only Android lets an app bring its own successor, and Google refuses packages that do. */
export const canInstallPackages = (): boolean =>
  isAndroid && process.env.EXPO_PUBLIC_CHANNEL !== 'google' && Updates.channel !== 'google';
