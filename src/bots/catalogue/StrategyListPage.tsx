import {View} from 'react-native';

import type {ScreenNavigation} from '../../ui/navigationTypes';

export interface StrategyListPageProps {
  /** The Trades tab's own handle. */
  navigation: ScreenNavigation;
  /** Whether the page is the one that people see. */
  isShown: boolean;
}

/** The strategies that bots are made from. */
export default function StrategyListPage(_props: StrategyListPageProps) {
  return <View />;
}
