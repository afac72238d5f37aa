import {useState} from 'react';

import {NIM_APPMODEL} from '../../core/registry';
import {StrategyWindowType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {RebalancingCustomPage} from './RebalancingCustomPage';
import {RebalancingMapPage} from './RebalancingMapPage';

const TABS = [
  {key: '0', label: 'trade_rebalancing_custom_symbol', Page: RebalancingCustomPage},
  {key: '1', label: 'trade_rebalancing_map_symbol', Page: RebalancingMapPage},
] as const;

/** The page that creates or edits a basket of coins. A new one is put together, or made of what the account holds. */
export default function RebalancingPage({navigation}: ScreenProps<'Rebalancing'>) {
  const {RebalancingState} = NIM_APPMODEL;
  const type = navigation.getParam('type');
  const isFollow = type === StrategyWindowType.FOLLOW || Number(navigation.getParam('info')?.followId) > 0;
  // A copied or released basket stands on the first tab, whichever was shown last.
  const isGiven = type === StrategyWindowType.RELEASE || navigation.getParam('isCopyInfo');
  const [index, setIndex] = useState(() =>
    isGiven
      ? 0
      : Math.max(
          0,
          TABS.findIndex(({key}) => key === RebalancingState.currPageType),
        ),
  );
  // Coins of one's own follow nobody's basket.
  if (type === StrategyWindowType.EDIT || isFollow) {
    return <RebalancingCustomPage navigation={navigation} />;
  }
  const show = (next: number) => {
    RebalancingState.currPageType = TABS[next]!.key;
    setIndex(next);
  };
  return (
    <TabPage
      // The holdings are asked for only when they are looked at.
      lazy
      navigationState={{index, routes: TABS.map(({key, label}) => ({key, title: LANAGER_STR(label)}))}}
      onIndexChange={show}
      renderScene={({route}) => {
        const {Page} = TABS.find(({key}) => key === route.key)!;
        return <Page navigation={navigation} />;
      }}
    />
  );
}
