import {useEffect, type ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';

import {MarketPricePageType} from '../core/tables/markets';
import type {MarketTabPageProps} from '../market/marketTabPage';
import {LazyComponent, useLazyComponent} from '../ui/lazyComponent';
import {LoadFailure} from '../ui/lists/LoadFailure';
import {useShown} from '../ui/screenState';

type Load = () => Promise<{default: ComponentType<MarketTabPageProps>}>;

const ranges: Load = () => import('../market/ranges/AtrPage');

/** The market tabs that aren't lists of prices. The page of each is loaded when its tab is first shown. */
const PAGES: Partial<Record<MarketPricePageType, Load>> = {
  Fluctuate: () => import('../market/overview/UpDownPage'),
  Index: () => import('../market/overview/IndexPage'),
  Atr: ranges,
  Range: ranges,
  ConvergenceAtr: ranges,
  ConvergenceRange: ranges,
};

const pages = new Map(Object.entries(PAGES).map(([type, load]) => [type, new LazyComponent(load)]));

export const hasOwnPage = (tab: string): boolean => pages.has(tab);

interface OwnPageProps extends Omit<MarketTabPageProps, 'isShown'> {
  /** The tab is the chosen one. */
  isOnTop: boolean;
}

/** The page of a tab for which `hasOwnPage` holds. */
export function MarketTabPage({isOnTop, ...props}: OwnPageProps) {
  const {pageType, initFinish, navigation} = props;
  const isShown = useShown(navigation) && isOnTop;
  const {Loaded, hasFailed, tryAgain} = useLazyComponent(pages.get(pageType)!);
  useEffect(() => {
    if (hasFailed) initFinish(pageType);
  }, [hasFailed, initFinish, pageType]);
  if (Loaded) return <Loaded {...props} isShown={isShown} />;
  return hasFailed ? (
    <View style={styles.failure}>
      <LoadFailure text="common_page_not_loaded" onRetry={tryAgain} />
    </View>
  ) : null;
}

const styles = StyleSheet.create({
  failure: {paddingTop: 80},
});
