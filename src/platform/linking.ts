import {Linking} from 'react-native';

/** Opens an address outside the app; false when nothing can open it. */
export async function openURL(url: string): Promise<boolean> {
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}

export const canOpenURL = (url: string): Promise<boolean> => Linking.canOpenURL(url).catch(() => false);

export const openSystemSettings = (): Promise<void> => Linking.openSettings();

export function watchOpenedLinks(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({url}) => listener(url));
  return () => subscription.remove();
}
