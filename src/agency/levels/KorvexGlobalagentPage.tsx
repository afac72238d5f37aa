/*
 * Shows an agent's level and what the next one takes. `useLadder` joins the Korvex rules with the
 * agent's data into one `view`, which the pager, the team counts and the privileges all receive
 * whole. The page itself adds the banner with the avatar, the look of the level cards, the
 * header's buttons and the invitation button. The cards lie over the upper edge of a dark panel
 * that holds the counts and privileges.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {hp} from '../../core/helpers/screen';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Avatar} from '../../personal/Avatar';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {Layout} from '../../ui/kit/Layout';
import {ScrollView} from '../../ui/kit/ScrollView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {LEVEL_COLOURS} from '../../ui/theme/levelColours';
import {DarkLightContext, useColours} from '../../ui/theme/useColours';
import {RulesButton} from '../RulesButton';
import {AgentLevel, get_vip_name, KORVEX_RULES, type Ladder} from './Ladder';
import {InviteButton, LevelBar, LevelPager, Privileges, TeamCounts} from './levelParts';
import {useLadder} from './useLadder';

/**
 * Fixed colours instead of the theme's, given to both blocks of the panel, whose own background is
 * fixed as well.
 */
const ON_PANEL = {box: 'rgba(255, 255, 255, 0.07)', text: '#FFFFFF', note: '#FFFFFF'};
/** How far the panel reaches up under the cards. */
const OVERLAP = 70;

/**
 * A square picture by its name. It returns a finished element, not a component, so it can be
 * passed straight to an `icon` prop.
 */
const sign = (name: string, size = 20) => <Picture source={getImgByName(name)} style={{width: size, height: size}} />;

/** The agent levels of the Korvex edition. */
export default function MyGlobalagentPage({navigation}: ScreenProps<'Globalagent'>) {
  // Read outside the `DarkLightContext` below, so the ring behind the avatar follows the app's
  // theme and not the panel's dark one.
  const {background} = useColours();
  // These rules start the ladder at level 0, which is why the banner has a case for V0 and the
  // cards run from 0 to 6.
  const view = useLadder(KORVEX_RULES, navigation);
  const {ladder} = view;
  // The header belongs to the navigator, so its buttons are set in an effect after rendering. The
  // effect runs again only for another `navigation`; the rules text is therefore passed as a
  // function, or it would stay as it was when the effect ran.
  useEffect(() => {
    navigation.setOptions({
      headerRight: (
        <>
          <HeaderIcon
            icon={sign('icon_mine_copartnership')}
            label="my_agent_rewards_list"
            onPress={() => navigation.navigate('Agency')}
          />
          <RulesButton content={() => LANAGER_STR('commission_vip_desc_korvane')} />
        </>
      ),
    });
  }, [navigation]);
  return (
    <Layout>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <Picture source={getImgByName(`v${ladder.lv}`)} style={styles.banner}>
          {ladder.lv === AgentLevel.VIP0 && <Text style={styles.lowest}>V0</Text>}
          <View style={[styles.avatar, {backgroundColor: background}]}>
            <Avatar source={view.avatar} size={62} />
          </View>
        </Picture>
        <View style={styles.pager}>
          <LevelPager view={view} renderCard={(level) => <LevelCard ladder={ladder} level={level} />} />
        </View>
        {/* The panel is dark in both themes. */}
        <DarkLightContext value="dark">
          <View style={[styles.panel, {minHeight: hp(55)}]}>
            <TeamCounts
              view={view}
              colours={ON_PANEL}
              icon={sign('icon_mine_copartnership')}
              peerLabel={`${get_vip_name(ladder.lv)} ${LANAGER_STR('my_agent_newChildren')}`}
              helpIcon={sign('Description_icon', 14)}
              helpText="my_agent_upgradeNeedChildren_help_korvane"
            />
            <Privileges
              view={view}
              colours={ON_PANEL}
              prefix="V"
              icon={sign('partner_icon_upload_normal')}
              iconOf={() => sign('partner_icon_team_normal')}
            />
          </View>
        </DarkLightContext>
      </ScrollView>
      <InviteButton poster={NIM_APPMODEL.HomeState.getShareList()[0]} />
    </Layout>
  );
}

/**
 * One card of the pager. Despite its name, `get_up_progres_percent` gives a share from 0 to 1: for
 * an agent on level 3, card 2 is full with 1, card 4 is empty with 0, and card 3 shows the real
 * progress. The last level has the description "Max level" in place of needs.
 */
function LevelCard({ladder, level}: {ladder: Ladder; level: AgentLevel}) {
  // The level is the key for the colours and for three image names, so a new level needs an entry
  // in `LEVEL_COLOURS` and its pictures, or this destructuring throws.
  const {ink, track} = LEVEL_COLOURS[level];
  return (
    <Picture source={getImgByName(`vip_backgrond_${level}`)} style={styles.card}>
      <Picture source={getImgByName(`vip_icon_${level}`)} resizeMode="contain" style={styles.crown} />
      <View style={styles.name}>
        {sign(`vip_v_${level}`, 30)}
        <Text style={[styles.level, {color: ink}]}>{`V${level}`}</Text>
      </View>
      <LevelBar progress={ladder.get_up_progres_percent(level)} ink={ink} track={track} style={styles.bar} />
      <Text style={[styles.needs, {color: ink}]}>{ladder.get_up_desc(level)}</Text>
    </Picture>
  );
}

/**
 * The panel's negative margin and equal padding cancel out for its content: only the background
 * moves up under the cards. The `zIndex` of `pager` keeps the cards above the panel, which is
 * drawn later. The avatar's radius of 31 is half its size of 62, and the crown's negative `top`
 * lets it stick out of its card.
 */
const styles = StyleSheet.create({
  page: {flexGrow: 1},
  banner: {height: 100, alignItems: 'center', justifyContent: 'flex-end'},
  lowest: {marginBottom: 4, fontSize: 18, fontWeight: 'bold', color: '#FFFFFF'},
  avatar: {borderRadius: 31},
  pager: {zIndex: 1},
  card: {width: '96%', height: 160, gap: 14, paddingTop: 20, paddingHorizontal: 24, borderRadius: 14},
  crown: {position: 'absolute', top: -18, end: 8, width: 80, height: 60},
  name: {flexDirection: 'row', alignItems: 'center', gap: 8},
  level: {fontSize: 34, lineHeight: 42, fontWeight: 'bold'},
  bar: {height: 6},
  needs: {fontSize: 14, lineHeight: 19},
  panel: {
    flexGrow: 1,
    marginTop: -OVERLAP,
    paddingTop: OVERLAP,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: 'rgba(20, 25, 36, 0.88)',
  },
});
