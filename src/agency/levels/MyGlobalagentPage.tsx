/*
 * Draws the agent levels as a row of cards, with the team's counts and the chosen level's bonuses
 * below and an invite button under the scroll area. One view from useLadder feeds them all. A
 * swipe in the pager sets the view's selectLV, which changes the bonuses and their badge, while
 * the counts and their label stay with the user's own level, ladder.lv. The cards take their texts
 * and bar from the same Ladder. The header is set apart from this, through the navigation options.
 */
import {useLayoutEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Avatar} from '../../personal/Avatar';
import {AppStatusBar} from '../../platform/statusBar';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {Layout} from '../../ui/kit/Layout';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {useFocused} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {coloursOf} from '../../ui/theme/colours';
import {NimQColors} from '../../ui/theme/NimQColors';
import {useColours} from '../../ui/theme/useColours';
import {RulesButton} from '../RulesButton';
import {AgentLevel, DEFAULT_RULES, get_vip_name} from './Ladder';
import {InviteButton, LevelBar, LevelPager, Privileges, TeamCounts} from './levelParts';
import {useLadder, type LadderView} from './useLadder';

const HEADER = '#1F1F23';

/** The agent levels of every edition but Korvex. */
export default function MyGlobalagentPage({navigation}: ScreenProps<'Globalagent'>) {
  const {block, lv1_title, lv3_title} = useColours();
  // DEFAULT_RULES start at VIP1, so there are six cards, VIP1 to VIP6, and a user at VIP0 is
  // treated as VIP1.
  const view = useLadder(DEFAULT_RULES, navigation);
  // The light status bar is mounted only while this screen has focus, so a screen opened on top of
  // it isn't left with this one's setting.
  const isFocused = useFocused(navigation);
  useDarkHeader(navigation);
  const colours = {box: block, text: lv1_title, note: lv3_title};
  return (
    <Layout>
      {isFocused && <AppStatusBar light />}
      <ScrollView showsVerticalScrollIndicator={false}>
        <Picture source={getImgByName('agent_bgtop')} style={styles.backdrop} />
        <LevelPager view={view} renderCard={(level) => <LevelCard view={view} level={level} />} />
        <TeamCounts
          view={view}
          colours={colours}
          icon={<SvgImg source="icon_mine_about_us" style={styles.sign} />}
          peerLabel={`${get_vip_name(view.ladder.lv)} ${LANAGER_STR('my_agent_newChildren')}`}
          helpIcon={<SvgImg source="description" style={styles.help} />}
          helpText="my_agent_upgradeNeedChildren_help"
        />
        <Privileges
          view={view}
          colours={colours}
          prefix="Lv."
          icon={<SvgImg source="partner_icon_upload" style={styles.sign} />}
          badge={<Picture source={getImgByName(`agent_vIcon_${view.selectLV}`)} style={styles.badge} />}
          iconOf={(bonus) => <SvgImg source={`partner_icon_${bonus}`} style={styles.bonus} />}
        />
      </ScrollView>
      <InviteButton poster="partner_poster" />
    </Layout>
  );
}

/** Dark in both themes. */
function useDarkHeader(navigation: ScreenNavigation) {
  // A layout effect runs before the screen is painted, so the options are handed over ahead of the
  // first frame rather than after it.
  useLayoutEffect(() => {
    const team = <SvgImg source="partner_icon_team_top" distinguishMode={false} style={styles.sign} />;
    // The title takes its colour from the dark palette by name, because the HEADER colour behind
    // it is fixed. A colour from useColours, as the page's boxes use, would not be tied to that
    // background.
    navigation.setOptions({
      backgroundColor: HEADER,
      titleElement: (
        <Text role="heading" numberOfLines={1} style={[styles.title, {color: coloursOf('dark').lv1_title}]}>
          {LANAGER_STR('my_partner')}
        </Text>
      ),
      headerLeft: (
        <Touchable aria-label={LANAGER_STR('common_back')} onPress={navigation.goBack} style={styles.back}>
          <SvgImg source="dark-goback" distinguishMode={false} style={styles.sign} />
        </Touchable>
      ),
      headerRight: (
        <>
          <HeaderIcon icon={team} label="my_agent_rewards_list" onPress={() => navigation.navigate('Agency')} />
          <RulesButton content={() => LANAGER_STR('commission_vip_desc_nimbra')} />
        </>
      ),
    });
  }, [navigation]);
}

/**
 * Two levels meet here: level is the card's, ladder.lv is the user's. The background, the needs
 * and the bar follow the card, but the badge beside the user's id shows the user's own level on
 * every card.
 */
function LevelCard({view: {ladder, avatar}, level}: {view: LadderView; level: AgentLevel}) {
  const {ownInvite} = NIM_APPMODEL.AuthState.userInfo;
  // Marks the ends of the bar with the card's level and the next one: the VIP3 card has 3 on the
  // left and 4 on the right. VIP6 has no next level, so its left mark is left out and the right
  // one is held at 6.
  const mark = (of: number) => <Picture source={getImgByName(`agent_v${of}`)} style={styles.sign} />;
  // For a user on VIP3 with the table loaded, the VIP2 card has a full bar and the VIP4 card an
  // empty one; only the VIP3 card measures the counts. That card alone also says what is lacking.
  // The others get an empty text, whose minHeight keeps the line's room so that all cards are laid
  // out alike.
  return (
    <Picture source={getImgByName(`agent_vip_bg${level}`)} style={styles.card}>
      <View style={styles.line}>
        <View style={styles.ring}>
          <Avatar source={avatar} size={40} />
        </View>
        <Text style={styles.id}>{`${LANAGER_STR('common_user_id')}: ${ownInvite}`}</Text>
        <Picture source={getImgByName(`agent_VIP_${ladder.lv}`)} style={styles.badge} />
      </View>
      <Text style={styles.needs}>{ladder.get_up_desc(level)}</Text>
      <View style={styles.line}>
        {level < AgentLevel.VIP6 && mark(level)}
        <LevelBar
          progress={ladder.get_up_progres_percent(level)}
          ink={NimQColors.MAIN_RED2}
          track="rgba(255, 255, 255, 0.35)"
          style={styles.bar}
        />
        {mark(Math.min(level + 1, AgentLevel.VIP6))}
      </View>
      <Text style={styles.lacks}>{level === ladder.lv ? ladder.get_condition_desc() : ''}</Text>
    </Picture>
  );
}

/**
 * Some sizes depend on others. The ring's radius of 21 is half of the 40 wide avatar plus a border
 * of 1 on both sides, and the card's height of 190 has to fit the pager's 200. The backdrop is
 * absolute, so it takes no room and the pager, which comes later, is drawn over it.
 */
const styles = StyleSheet.create({
  title: {fontSize: 16},
  back: {width: 50, height: 52, justifyContent: 'center', paddingStart: 16},
  backdrop: {position: 'absolute', width: '100%', height: 150},
  card: {width: '96%', height: 190, justifyContent: 'space-between', padding: 16, borderRadius: 12},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  ring: {borderWidth: 1, borderRadius: 21, borderColor: '#F5F5F5', backgroundColor: '#F5F5F5'},
  id: {fontSize: 16, fontWeight: 'bold', color: '#FFFFFF'},
  needs: {fontSize: 14, lineHeight: 19, color: '#FFFFFF'},
  bar: {flex: 1, height: 3},
  lacks: {minHeight: 18, fontSize: 13, lineHeight: 18, fontWeight: 'bold', color: NimQColors.MAIN_RED2},
  sign: {width: 20, height: 20},
  help: {width: 14, height: 14},
  badge: {width: 26, height: 26},
  bonus: {width: 36, height: 36},
});
