/*
 * Keeps the state of one popup for a screen: which ticker it shows, whether it has the chart, and
 * whether it is open. Both openers work as toggles, one from a price record after a login check,
 * the other from a bare symbol. The ticker outlives a close, so the popup stays mounted with its
 * content.
 */
import {useCallback, useState} from 'react';

import {NIM_APPMODEL} from '../core/registry';
import type {RouteName} from '../core/SetManager';
import {VOMarketPrice} from '../model/VOMarketPrice';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {lazyPopup} from '../ui/overlay/lazyPopup';
import {useAutoHidePopuPanel} from '../ui/overlay/useAutoHidePopuPanel';
import {showLoginRegisterPanel} from '../ui/panels/showLoginRegisterPanel';
import {useLatest} from '../ui/useLatest';

const LauncherPopup = lazyPopup(async () => (await import('./LauncherPopup')).default);

export type Launcher = ReturnType<typeof useLauncher>;

/** A tap on a price row offers the strategies for its symbol; visitors sign in first and come back to the tab. */
export function useLauncher(navigation: ScreenNavigation, tab: RouteName) {
  const [ticker, setTicker] = useState<VOMarketPrice>();
  const [hasChart, setHasChart] = useState(true);
  const [isOpen, setOpen] = useState(false);
  // Read through a ref, the open state is no dependency of the openers, so they keep their
  // identity while the popup opens and closes.
  const wasOpen = useLatest(isOpen);
  useAutoHidePopuPanel(setOpen, navigation);

  const _enterAtrInfo = useCallback(
    (record?: VOMarketPrice) => {
      if (!record) return;
      if (!NIM_APPMODEL.isLogin) {
        void showLoginRegisterPanel(tab);
        return;
      }
      // A tap while it is open only closes it, so the ticker shown must not change.
      if (!wasOpen.current) setTicker(record);
      setHasChart(true);
      setOpen(!wasOpen.current);
    },
    [tab, wasOpen],
  );
  const openLauncher = useCallback(
    (symbol: string) => {
      if (!wasOpen.current) setTicker(new VOMarketPrice({s: symbol}));
      setHasChart(false);
      setOpen(!wasOpen.current);
    },
    [wasOpen],
  );
  const close = useCallback(() => setOpen(false), []);
  const forget = () => {
    close();
    setTicker(undefined);
  };
  const popup = ticker && <LauncherPopup {...{ticker, hasChart, isOpen}} onClose={close} onNotLoaded={forget} />;
  return {_enterAtrInfo, openLauncher, popup};
}
