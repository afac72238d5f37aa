import {useEffect} from 'react';

import type {TextKey} from '../../i18n/textKey';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {ChosenCoins} from '../form/ChosenCoins';
import {CoinSection} from '../form/CoinSection';
import {Section} from '../form/Section';
import {useWatched} from '../../ui/Watched';
import type {GuidedGridController} from './GuidedGridController';
import {coinName} from './launchEachCoin';

interface GridCoinsProps {
  form: GuidedGridController;
  navigation: ScreenNavigation;
  /** The period of the price curve of a single coin. */
  days?: number;
  period?: TextKey;
}

/** What the grid is launched on: one coin with its prices, or all the chosen ones. */
export function GridCoins({form, navigation, ...curve}: GridCoinsProps) {
  const title = useWatched(form, () => form.openSymbols.map(coinName).join('/'));
  const {isBatch, isForSeveral} = form;
  useEffect(() => {
    // The title names the coins, which change: a single one can be exchanged here, and those whose bots have started
    // leave.
    if (isBatch && title) navigation.setOptions({title});
  }, [navigation, isBatch, title]);
  if (!isForSeveral) return <CoinSection form={form} navigation={navigation} {...curve} />;
  return (
    <Section>
      <ChosenCoins form={form} />
    </Section>
  );
}
