import {useCallback, useImperativeHandle, useRef, useState, type Ref} from 'react';

import {Common} from '../../core/helpers/Common';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ChosenSymbol} from '../../model/VOMarketPrice';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {SidePanel} from '../../ui/overlay/SidePanel';
import ChooseSymbolsPage from './ChooseSymbolsPage';

export interface SlideSymbolsHandle {
  /** Opens the panel. */
  __choose(): void;
}

interface SlideSymbolsMenuProps {
  ref?: Ref<SlideSymbolsHandle>;
  /** The host's navigation: without it the chooser doesn't hear of the host's focus. */
  navigation?: ScreenNavigation;
  /** The host's kind of strategy: above 100 it trades futures. */
  kind?: number;
  /** The host's pair, such as "BTCUSDT". */
  selectedSymbol?: string;
  /** Coins ahead of the list that the market doesn't quote, such as "USDT". */
  addManualSymbol?: string[];
  /** Wins over `kind`. */
  isFuture?: boolean;
  edge?: 'start' | 'end';
  /** Another screen has come in front of the host. */
  isHidden?: boolean;
  onMenuItemSelected: (chosen: ChosenSymbol) => void;
}

/** The panel, from the left edge unless told otherwise, in which a form's pair is chosen. */
export function SlideSymbolsMenu({ref, edge, isHidden = false, onMenuItemSelected, ...chooser}: SlideSymbolsMenuProps) {
  const [isOpen, setOpen] = useState(false);
  /** False while the search screen is in front of the open panel. */
  const [isShown, setShown] = useState(true);
  const currentTheme = useAppSelector(({theme}) => theme.currentTheme);
  const body = useRef<ChooseSymbolsPage>(null);

  const choose = () => {
    // The panel may still be sliding out, with its list already closed.
    body.current?.__open();
    setOpen(true);
  };
  useImperativeHandle(ref, () => ({__choose: choose}), []);
  // Must stay the same function: React would call a new one at each drawing, and restart the list's polling.
  const openBody = useCallback((page: ChooseSymbolsPage | null) => {
    body.current = page;
    page?.__open();
  }, []);
  const close = () => {
    body.current?.__close();
    setOpen(false);
  };
  return (
    <SidePanel
      visible={isOpen}
      width={Common.OPEN_MENU_OFFSET_WIDTH()}
      edge={edge}
      isHidden={isHidden || !isShown}
      onRequestClose={close}
      label={LANAGER_STR('trade_bot_pls_choose_symbols')}>
      <ChooseSymbolsPage
        {...chooser}
        ref={openBody}
        currentTheme={currentTheme}
        onSearchSymbol={setShown}
        onItemSelected={(chosen) => {
          close();
          onMenuItemSelected(chosen);
        }}
      />
    </SidePanel>
  );
}
