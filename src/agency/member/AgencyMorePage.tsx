/*
 * Shows one team member in two tabs, the details and the reward records, under a title with the
 * member's nick. The member comes from the navigation parameters; without one there is only a
 * notice. Each tab is told whether it is really in sight, which takes both the page being shown
 * and the tab being the current one.
 */
import {useEffect, useState} from 'react';

import {viewportWidth} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {Layout} from '../../ui/kit/Layout';
import {TabPage} from '../../ui/kit/TabPage';
import {NoData} from '../../ui/lists/NoData';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {RewardRecords} from './AgencyDetailPage';
import {shortened} from './memberDetails';
import {UserDetailInfoPage} from './UserDetailInfoPage';

/** One member of the team: the details, and the rewards that the member has brought. */
export default function AgencyMorePage({navigation}: ScreenProps<'AgencyMore'>) {
  const info = navigation.getParam('info');
  const [index, setIndex] = useState(0);
  const isShown = useShown(navigation);
  // The fallback lets the effect below run without a member.
  const nick = info?.nick ?? '';
  useEffect(() => {
    navigation.setOptions({title: `${LANAGER_STR('common_details')}【${shortened(nick, 8)}】`});
  }, [navigation, nick]);
  // Must stay below the hooks, which React needs to run in the same order on each render.
  if (!info) return <NoData marginTop={100} />;
  // The order counts: the scenes compare index with 0 for the details and 1 for the rewards.
  const routes = [
    {key: 'info', title: LANAGER_STR('my_info')},
    {key: 'profit', title: LANAGER_STR('my_profit_details')},
  ];
  return (
    <Layout>
      <TabPage
        key={info.id}
        lazy
        navigationState={{index, routes}}
        onIndexChange={setIndex}
        initialLayout={{width: viewportWidth}}
        renderScene={({route}) =>
          route.key === 'info' ? (
            <UserDetailInfoPage playerId={info.id} navigation={navigation} isShown={isShown && index === 0} />
          ) : (
            <RewardRecords playerId={info.id} isShown={isShown && index === 1} />
          )
        }
      />
    </Layout>
  );
}
