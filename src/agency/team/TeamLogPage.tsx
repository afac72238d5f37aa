/*
 * Gives the team's list a screen of its own: it takes a team from `useTeam`, tells the list
 * whether the screen is shown, and puts a rules button into the header.
 */
import {useEffect} from 'react';

import {viewportWidth} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {Layout} from '../../ui/kit/Layout';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {RulesButton} from '../RulesButton';
import {TeamList, useTeam} from './AgencyPage';

/** The team's list as the only page under a bar of tabs. */
export default function TeamLogPage({navigation}: ScreenProps<'TeamLogPage'>) {
  const team = useTeam();
  const isShown = useShown(navigation);
  useEffect(() => {
    // The header belongs to the navigator, so the button is handed over in an effect. Its text is
    // the general rules alone, without the peer's paragraph that `Team.rules` can add.
    navigation.setOptions({headerRight: <RulesButton content={() => LANAGER_STR('commission_vip_desc_korvane')} />});
  }, [navigation]);
  return (
    <Layout>
      <TabPage
        navigationState={{index: 0, routes: [{key: 'Agency_0', title: LANAGER_STR('my_agent_rewards_list')}]}}
        onIndexChange={() => {}}
        initialLayout={{width: viewportWidth}}
        renderScene={() => <TeamList team={team} isShown={isShown} />}
      />
    </Layout>
  );
}
