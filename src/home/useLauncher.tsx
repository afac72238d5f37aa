import {useCallback, useState} from 'react';

import {loadOrTell} from '../core/helpers/loadOrTell';
import {NIM_APPMODEL} from '../core/registry';
import type {RouteName} from '../core/SetManager';
import type {VOMarketPrice} from '../model/VOMarketPrice';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {lazyPopup} from '../ui/overlay/lazyPopup';
import {useAutoHidePopuPanel} from '../ui/overlay/useAutoHidePopuPanel';
import {useLatest} from '../ui/useLatest';

const LauncherPopup = lazyPopup(async () => (await import('./LauncherPopup')).default);

/** A tap on a price row offers the strategies for its symbol; visitors sign in first and come back to the tab. */
export function useLauncher(navigation: ScreenNavigation, tab: RouteName) {
  const [ticker, setTicker] = useState<VOMarketPrice>();
  const [isOpen, setOpen] = useState(false);
  const wasOpen = useLatest(isOpen);
  useAutoHidePopuPanel(setOpen, navigation);

  const _enterAtrInfo = useCallback(
    async (record?: VOMarketPrice) => {
      if (!record) return;
      if (!NIM_APPMODEL.isLogin) {
        const panel = await loadOrTell(import('../auth/signIn/LoginRegisterPanel'));
        void panel?.showLoginRegisterPanel(tab);
        return;
      }
      if (!wasOpen.current) setTicker(record);
      setOpen(!wasOpen.current);
    },
    [tab, wasOpen],
  );
  const close = useCallback(() => setOpen(false), []);
  const forget = () => {
    close();
    setTicker(undefined);
  };
  const popup = ticker && <LauncherPopup ticker={ticker} isOpen={isOpen} onClose={close} onNotLoaded={forget} />;
  return {_enterAtrInfo, popup};
}
