import {useCallback, useEffect, useRef, useState} from 'react';
import type {View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Toast} from '../../ui/Toast';

export type PosterUse = 'save' | 'share';

/**
 * Makes a picture of what lies in `poster`, and saves or shares it. Meanwhile `isMaking` is true, for whatever must
 * not be in the picture to go. With `isReady` false the picture waits until the poster is complete.
 */
export function usePoster(isReady = true) {
  const poster = useRef<View>(null);
  const [use, setUse] = useState<PosterUse>();
  useEffect(() => {
    if (!use || !isReady) return undefined;
    let isWanted = true;
    const hand = (picture: string) => {
      if (!isWanted) return;
      void (use === 'share' ? NIM_COMMONMANAGER.sharePic(picture) : NIM_COMMONMANAGER.savePic(picture));
    };
    void NIM_COMMONMANAGER.screenShot(
      poster,
      hand,
      () => isWanted && tellNoPicture(),
      () => isWanted && setUse(undefined),
    );
    return () => {
      isWanted = false;
    };
  }, [use, isReady]);
  const giveUp = useCallback(() => setUse(undefined), []);
  return {poster, isMaking: use !== undefined, make: setUse, giveUp};
}

export const tellNoPicture = (): void => Toast.show(LANAGER_STR('my_shareScreenShot_fail'));
