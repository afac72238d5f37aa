/*
 * Draws the menu for someone who is not signed in: a heading or the bar on top, then a scrolling
 * list with the sign-in panel first and the visitor entries below it. It keeps no state; presses
 * on rows go to onOpen with their route, and the panel gets onHide as its press handler.
 */
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import {AccountsManage} from '../../core/AccountsManage';
import {UnBindAPIPnl} from '../../bots/catalogue/UnBindAPIPnl';
import type {PlainRoute} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {visitorEntries} from './menuEntries';
import {MenuBar, MenuFrame} from './MenuFrame';
import {MenuRow, RowLine} from './MenuRow';

interface VisitorMenuProps {
  /**
   * When given, it replaces the whole bar, so the menu then has neither the back button nor the
   * theme switch. An empty string counts as no title.
   */
  title?: string;
  nextRouteName?: PlainRoute;
  onClose: () => void;
  onHide: () => void;
  onOpen: (route: PlainRoute) => void;
}

/** The menu of a visitor: the way in, and what needs no account. */
export function VisitorMenu({title, nextRouteName, onClose, onHide, onOpen}: VisitorMenuProps) {
  const colours = useColours();
  // The number of stored accounts is read while drawing. Nothing here listens for changes to it,
  // so the panel knows the count as of the last render.
  return (
    <MenuFrame>
      {title ? (
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
      ) : (
        <MenuBar onClose={onClose} />
      )}
      <ScrollView contentContainerStyle={styles.rows}>
        <View style={styles.bar}>
          <UnBindAPIPnl
            text={LANAGER_STR('auth_login_register')}
            accountLength={AccountsManage.getAccounts().length}
            nextRouteName={nextRouteName}
            onPress={onHide}
          />
        </View>
        {visitorEntries().map(({text, icon, route, endsGroup}) => (
          <Fragment key={text}>
            <MenuRow icon={icon} text={LANAGER_STR(text)} onPress={() => onOpen(route)} />
            {endsGroup && <RowLine />}
          </Fragment>
        ))}
      </ScrollView>
    </MenuFrame>
  );
}

const styles = StyleSheet.create({
  title: {fontSize: 20, fontWeight: 'bold', paddingHorizontal: 16, paddingTop: 16, paddingBottom: 8},
  rows: {paddingBottom: 16},
  bar: {marginVertical: 8},
});
