/*
 * Lays out the signed-in menu from top to bottom: bar, head, shortcuts where the edition has them,
 * then a scrolling list of entries that ends in two account buttons. It holds no state of its own:
 * data comes in through the head property, and presses leave through the callbacks, with onOpen
 * given the route of the pressed row. One shortcut departs from this and opens a panel directly.
 */
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import {isVESPRA} from '../../core/config';
import type {PlainRoute} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AlertEx} from '../../ui/AlertEx';
import {SvgImg} from '../../ui/images/SvgImg';
import {KitButton} from '../../ui/kit/KitButton';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {memberEntries} from './menuEntries';
import {MenuBar, MenuFrame} from './MenuFrame';
import {MenuHead} from './MenuHead';
import {MenuRow, RowLine} from './MenuRow';

interface MemberMenuProps {
  /**
   * Taken from MenuHead's own parameters, so a property that becomes required there must also be
   * supplied by whoever draws this menu.
   */
  head: Parameters<typeof MenuHead>[0];
  onClose: () => void;
  onOpen: (route: PlainRoute) => void;
  onSwitchAccount: () => void;
  onSignOut: () => void;
}

/** The menu of someone who is signed in. */
export function MemberMenu({head, onClose, onOpen, onSwitchAccount, onSignOut}: MemberMenuProps) {
  const colours = useColours();
  // A plain function that returns an element, not a component. A component defined during render
  // would be a new type each time, and React would mount the buttons afresh.
  const button = (text: TextKey, onPress: () => void) => (
    <KitButton
      onPress={onPress}
      style={[styles.button, {backgroundColor: colours.block}]}
      labelStyle={[styles.buttonText, {color: colours.lv1_title}]}>
      {LANAGER_STR(text)}
    </KitButton>
  );
  // Entries and buttons share the ScrollView, so the buttons scroll with the rows while bar, head
  // and shortcuts stay put. The texts serve as keys, so the list must not hold the same text
  // twice.
  return (
    <MenuFrame>
      <MenuBar onClose={onClose} />
      <MenuHead {...head} />
      {!isVESPRA() && <Shortcuts onOpen={onOpen} />}
      <RowLine />
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        {memberEntries().map(({text, icon, route, endsGroup}) => (
          <Fragment key={text}>
            <MenuRow icon={icon} text={LANAGER_STR(text)} onPress={() => onOpen(route)} />
            {endsGroup && <RowLine />}
          </Fragment>
        ))}
        <View style={styles.buttons}>
          {button('auth_switch_account', onSwitchAccount)}
          {button('auth_logout', onSignOut)}
        </View>
      </ScrollView>
    </MenuFrame>
  );
}

function Shortcuts({onOpen}: {onOpen: (route: PlainRoute) => void}) {
  const colours = useColours();
  const shortcut = (text: TextKey, icon: string, onPress: () => void) => (
    <Touchable onPress={onPress} style={styles.shortcut}>
      <SvgImg source={icon} style={styles.shortcutIcon} />
      <Text numberOfLines={2} style={[styles.shortcutText, {color: colours.lv1_title}]}>
        {LANAGER_STR(text)}
      </Text>
    </Touchable>
  );
  // The first shortcut opens the poster panel without onOpen, so the menu is not told to hide; the
  // other two go the way of the rows.
  return (
    <View style={styles.shortcuts}>
      {shortcut('my_invatie_url', 'reward_group2', () => void AlertEx.ShowCarousePnl('partner_poster'))}
      {shortcut('my_member', 'vip_group2', () => onOpen('Globalagent'))}
      {shortcut('tradeing_ex_fee_name', 'fee_group2', () => onOpen('ExchangeFeePage'))}
    </View>
  );
}

const styles = StyleSheet.create({
  shortcuts: {flexDirection: 'row', paddingHorizontal: 8, paddingTop: 12},
  shortcut: {flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 4, paddingVertical: 6},
  shortcutIcon: {width: 32, height: 32},
  shortcutText: {fontSize: 12, textAlign: 'center'},
  list: {flex: 1},
  rows: {paddingBottom: 16},
  buttons: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingTop: 20},
  button: {flex: 1, minHeight: 44, borderRadius: 22},
  buttonText: {fontSize: 15},
});
