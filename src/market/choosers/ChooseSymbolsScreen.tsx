/*
 * Wraps the symbol chooser for use as a route. Each focus of the screen opens the list and starts
 * its polling, and the listener is removed when the screen goes away.
 */
import {useEffect, useRef} from 'react';

import type {ChosenSymbol} from '../../model/VOMarketPrice';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useThemeName} from '../../ui/theme/useColours';
import ChooseSymbolsPage from './ChooseSymbolsPage';

/** The symbol chooser as a screen of its own; the choice goes to the route's `setParams`. */
export default function ChooseSymbolsScreen({navigation}: ScreenProps<'ChooseSymbols'>) {
  const chooser = useRef<ChooseSymbolsPage>(null);
  useEffect(() => {
    const subscription = navigation.addListener('focus', () => chooser.current?.__open());
    return () => subscription.remove();
  }, [navigation]);

  const choose = (chosen: ChosenSymbol) => {
    // The choice is handed over before going back, while this route and its parameters are still
    // the current ones.
    navigation.getParam('setParams')?.(chosen);
    navigation.goBack();
  };
  return (
    <ChooseSymbolsPage
      ref={chooser}
      navigation={navigation}
      currentTheme={useThemeName()}
      kind={navigation.getParam('kind')}
      selectedSymbol={navigation.getParam('selectedSymbol')}
      onItemSelected={choose}
    />
  );
}
