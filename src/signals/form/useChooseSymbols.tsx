import {useRef} from 'react';
import {Keyboard} from 'react-native';

import {store} from '../../core/registry';
import {SlideSymbolsMenu, type SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import type {ChosenSymbol, Ticker} from '../../model/VOMarketPrice';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useFocused} from '../../ui/screenState';

interface ChooseSymbolsOptions {
  navigation: ScreenNavigation;
  /** These two make the actions that store the choice. */
  setSymbol: (symbol: string) => {type: string};
  setSelectedSymbolInfo: (ticker: Ticker) => {type: string};
}

/** The drawer in which a futures pair is chosen: the page draws `navigationView`, and `choose` opens it. */
export function useChooseSymbols({navigation, setSymbol, setSelectedSymbolInfo}: ChooseSymbolsOptions) {
  const menu = useRef<SlideSymbolsHandle>(null);
  const isFocused = useFocused(navigation);
  const onMenuItemSelected = ({result, marketInfo}: ChosenSymbol) => {
    store.dispatch(setSymbol(`${result}USDT`));
    // A copy: the store freezes what it holds, and the market's list goes on changing its own.
    store.dispatch(setSelectedSymbolInfo({...marketInfo}));
  };
  return {
    navigationView: (
      <SlideSymbolsMenu
        ref={menu}
        isFuture
        isHidden={!isFocused}
        navigation={navigation}
        onMenuItemSelected={onMenuItemSelected}
      />
    ),
    choose() {
      Keyboard.dismiss();
      menu.current?.__choose();
    },
  };
}
