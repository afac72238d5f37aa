import {useEffect} from 'react';

import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useWatched} from '../../ui/Watched';
import type {ManyBots} from '../form/ChosenCoins';
import {coinName} from './launchCoins';

/**
 * The title of a form that the catalogue opens names its coins, which change: a single one may be exchanged there, and
 * those whose bots have started leave.
 */
export function useCoinTitle(form: ManyBots, isBatch: boolean, navigation: Pick<ScreenNavigation, 'setOptions'>): void {
  const title = useWatched(form, () => form.openSymbols.map(coinName).join('/'));
  useEffect(() => {
    if (isBatch && title) navigation.setOptions({title});
  }, [navigation, isBatch, title]);
}
