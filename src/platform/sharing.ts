import * as Sharing from 'expo-sharing';

import {writeCacheFile} from './files';

/** Opens the system's share sheet with a PNG picture. A sheet that the person closes is no failure. */
export async function shareImage(base64Png: string, title: string): Promise<void> {
  const uri = await writeCacheFile(`share_${Date.now()}.png`, base64Png);
  await Sharing.shareAsync(uri, {dialogTitle: title, mimeType: 'image/png', UTI: 'public.png'});
}
