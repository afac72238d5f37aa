import {createRoot} from 'react-dom/client';

import type {Photo} from './photos';
import {PictureCropper} from './pictureCropper';

/** The browser's stand-in for the crop step of a phone's photo picker. It lies above the whole page. */
export function askForSquare(uri: string): Promise<Photo | null> {
  const layer = document.createElement('div');
  layer.style.cssText = 'position:fixed;inset:0;z-index:2147483000;display:flex';
  document.body.append(layer);
  const root = createRoot(layer);
  return new Promise((resolve) => {
    const finish = (photo: Photo | null) => {
      root.unmount();
      layer.remove();
      resolve(photo);
    };
    root.render(<PictureCropper uri={uri} onDone={finish} />);
  });
}
