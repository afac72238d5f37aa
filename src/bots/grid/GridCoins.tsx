import type {TextKey} from '../../i18n/textKey';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {ChosenCoins} from '../form/ChosenCoins';
import {CoinSection} from '../form/CoinSection';
import {Section} from '../form/Section';
import type {GuidedGridController} from './GuidedGridController';
import {useCoinTitle} from '../batch/useCoinTitle';

interface GridCoinsProps {
  form: GuidedGridController;
  navigation: ScreenNavigation;
  /** The period of the price curve of a single coin. */
  days?: number;
  period?: TextKey;
}

/** What the grid is launched on: one coin with its prices, or all the chosen ones. */
export function GridCoins({form, navigation, ...curve}: GridCoinsProps) {
  useCoinTitle(form, form.isBatch, navigation);
  if (!form.isForSeveral) return <CoinSection form={form} navigation={navigation} {...curve} />;
  return (
    <Section>
      <ChosenCoins form={form} />
    </Section>
  );
}
