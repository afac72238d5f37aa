/*
 * Draws one card of the strategy catalogue and turns its taps into navigation. The entry passes
 * through strategyFlagsType, apyStr and runStr, which make tags and text of its flags and figures,
 * so that placeholder entries need no branch in the markup. A tap on the card goes back to the
 * parent through onPress, while the name opens a guide and the settings button goes through
 * __showGlobal, which depends on the sign-in. The card keeps no state of its own.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {AccountsManage} from '../../core/AccountsManage';
import {mul, NO_FIGURE, round} from '../../core/helpers/decimals';
import {UtilsManager} from '../../core/UtilsManager';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {RouteName} from '../../core/SetManager';
import {LANAGER_STR, textOr} from '../../i18n/lookup';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {useColourRule} from '../../ui/screenState';
import {getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Button} from '../../ui/kit/Button';
import {Text} from '../../ui/Text';
import {strategyDirectionColours} from '../../ui/theme/colours';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {openGuidePage} from '../../ui/openGuidePage';

interface TradeRobotItemProps {
  itemInfo: VOBotStrategy;
  /**
   * Gets the card's own entry back, so the list can pass one stable callback to its rows and memo
   * can skip those whose entry is unchanged.
   */
  onPress: (entry: VOBotStrategy) => void;
}

/** A strategy of the catalogue: what it is for, what it yields, and how many bots of it the user runs. */
export const TradeRobotItem = memo(function TradeRobotItem({itemInfo, onPress}: TradeRobotItemProps) {
  const colours = useColours();
  const theme = useThemeName();
  // Called for its effect alone: the yield's colour is read from NIM_COMMONMANAGER during render,
  // and memo wouldn't draw the card again for a change outside its props.
  useColourRule();
  // The first button fills the whole card and lies under the rows. Taps reach it because the rows
  // are box-none and the plain content is none; a child added without pointerEvents 'none' would
  // block its part of the card.
  return (
    <Picture source={getImgThemeName('trade_strategy', theme)} resizeMode="stretch" style={styles.card}>
      <Button aria-label={itemInfo.name} onPress={() => onPress(itemInfo)} style={StyleSheet.absoluteFill} />
      <View style={styles.row}>
        <SvgImg source={itemInfo.icon} distinguishMode={false} style={styles.icon} />
        <Button
          aria-label={`${itemInfo.name}: ${LANAGER_STR('trade_strategy_help')}`}
          onPress={() => openGuidePage('trade_strategy_help', itemInfo.guideURL)}
          style={styles.title}>
          <Text numberOfLines={2} style={[styles.name, {color: colours.lv1_title}]}>
            {itemInfo.name}
          </Text>
          <SvgImg source="description" style={styles.help} />
        </Button>
        <View style={styles.tags}>
          {strategyFlagsType(itemInfo).map((tag) => (
            <Tag key={tag} tag={tag} />
          ))}
        </View>
      </View>
      <View style={styles.row}>
        {UtilsManager.ins.isNewCTA(itemInfo.kind) && (
          <Button
            aria-label={LANAGER_STR('signal_global_title')}
            onPress={() => __showGlobal(itemInfo)}
            style={styles.settings}>
            <SvgImg source="setting" style={styles.settingsIcon} />
          </Button>
        )}
        <View style={styles.yield}>
          <Text style={[styles.percent, {color: NIM_COMMONMANAGER.getUpDownColor(1)}]}>{apyStr(itemInfo)}</Text>
          <View style={styles.caption}>
            <SvgImg source="strategy_apy" style={styles.captionIcon} />
            <Text style={[styles.small, {color: colours.lv2_title}]}>{LANAGER_STR('home_strategy_apy')}</Text>
          </View>
        </View>
        <View style={styles.run}>
          <Text style={[styles.runText, {color: colours.lv1_title}]}>{runStr(itemInfo)}</Text>
          <SvgImg source="me_icon_right" style={styles.arrow} />
        </View>
      </View>
    </Picture>
  );
});

function Tag({tag}: {tag: number}) {
  const {color, backgroundColor} = strategyDirectionColours(useColours(), tag);
  return (
    <Text numberOfLines={1} style={[styles.tag, {color, backgroundColor, borderColor: backgroundColor}]}>
      {textOr(`trade_strategy_type${tag}`, LANAGER_STR('my_serve_other'))}
    </Text>
  );
}

/** The kinds of market, of which the first two flags, new and hot, are none. */
const MARKET_TAGS = [2, 3, 4, 5, 6, 7, 8];
/**
 * Also the last of MARKET_TAGS, so an entry flagged 8 alone and one with no market flag look
 * alike.
 */
const ALL_PURPOSE = 8;

/**
 * The index in flags is the tag number. With flags 0, 2 and 5 set the result is [2, 5]; with only
 * 0 and 1 set it is [8]. It is never empty and holds no number twice, so the tags can serve as
 * React keys.
 */
export function strategyFlagsType({flags}: Pick<VOBotStrategy, 'flags'>): number[] {
  const tags = MARKET_TAGS.filter((tag) => flags[tag]);
  return tags.length > 0 ? tags : [ALL_PURPOSE];
}

/**
 * apy is a fraction: 0.25 gives "25%". A missing one counts as 0, while a placeholder shows
 * NO_FIGURE instead of a yield.
 */
export const apyStr = ({isMock, apy}: Pick<VOBotStrategy, 'isMock' | 'apy'>): string =>
  isMock ? NO_FIGURE : `${round(mul(apy || 0, 100), 0)}%`;

/**
 * Empty for placeholders and for a count of 0; the arrow beside it stays either way.
 */
export const runStr = ({isMock, my_robot_num}: Pick<VOBotStrategy, 'isMock' | 'my_robot_num'>): string =>
  !isMock && my_robot_num > 0 ? `${LANAGER_STR('home_strategy_run')}(${my_robot_num})` : '';

/** What all signal bots of the user share. */
function __showGlobal(info: VOBotStrategy): void {
  if (NIM_APPMODEL.isLogin) rootNavigate('GlobalStrategyPage', {info});
  else {
    // Accounts saved on the device lead to the choice among them, otherwise to the login. Without
    // a navigation object yet, the tap does nothing.
    const page = AccountsManage.getAccounts().length > 0 ? 'Account' : 'Login';
    NIM_COMMONMANAGER.navigation?.push(page, {nextRouteName: RouteName.Trades});
  }
}

/**
 * The settings button is 44 wide around an icon of 20, which leaves 12 on each side. With the
 * row's padding of 12 and the margin of -7 the icon starts 17 from the card's edge.
 */
const styles = StyleSheet.create({
  card: {height: 120, marginHorizontal: 14, marginBottom: 12, borderRadius: 8, justifyContent: 'space-between'},
  row: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, pointerEvents: 'box-none'},
  icon: {width: 30, height: 30, pointerEvents: 'none'},
  title: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4, height: 48, paddingHorizontal: 8},
  name: {flexShrink: 1, fontSize: 15, fontWeight: 'bold'},
  help: {width: 14, height: 14},
  tags: {flexDirection: 'row', gap: 4, marginStart: 'auto', pointerEvents: 'none'},
  tag: {
    fontSize: 11,
    lineHeight: 18,
    paddingHorizontal: 6,
    borderRadius: 4,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  yield: {paddingBottom: 12, pointerEvents: 'none'},
  percent: {fontSize: 22, fontWeight: 'bold'},
  caption: {flexDirection: 'row', alignItems: 'center', gap: 4},
  captionIcon: {width: 12, height: 12},
  small: {fontSize: 12},
  settings: {width: 44, height: 44, marginStart: -7, alignItems: 'center', justifyContent: 'center'},
  settingsIcon: {width: 20, height: 20},
  run: {flexDirection: 'row', alignItems: 'center', gap: 6, marginStart: 'auto', pointerEvents: 'none'},
  runText: {fontSize: 14, fontWeight: 'bold'},
  arrow: {width: 14, height: 14},
});
