import {Asset, requestPermissionsAsync} from 'expo-media-library';

import {writeCacheFile} from './files';

/** Saves a PNG picture to the gallery; false when the person doesn't allow it. */
export async function saveImage(base64Png: string, name: string): Promise<boolean> {
  const {granted} = await requestPermissionsAsync(true, ['photo']);
  if (!granted) return false;
  await Asset.create(await writeCacheFile(name, base64Png));
  return true;
}
