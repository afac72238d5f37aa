/*
 * Builds what someone without a signed-in account sees in the menu: a heading or a closing bar, a
 * sign-in row, and the rows that visitorEntries() supplies. An entry's row only hands its route to
 * onOpen, so the parent decides how to go there. The sign-in row navigates by itself through
 * rootNavigate and then asks the parent to hide the menu.
 */
import {Fragment} from 'react';
import {StyleSheet} from 'react-native';

import {AccountsManage} from '../auth/AccountsManage';
import {rootNavigate} from '../core/navigation';
import {LANAGER_STR} from '../i18n/lookup';
import {SvgImg} from '../ui/images/SvgImg';
import {ScrollView} from '../ui/kit/ScrollView';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {visitorEntries} from './menuEntries';
import {MenuBar, MenuFrame} from './MenuFrame';
import {MenuRow, RowLine} from './MenuRow';

interface VisitorMenuProps {
  /**
   * A non-empty title puts a heading where the bar would be, and onClose is then not offered at
   * all.
   */
  title?: string;
  /**
   * Travels unchanged to the sign-in screen, so that the person can be led on from there.
   */
  nextRouteName?: string;
  onClose: () => void;
  onHide: () => void;
  onOpen: (route: string) => void;
}

/** The menu of a visitor: the way in, and what needs no account. */
export function VisitorMenu({title, nextRouteName, onClose, onHide, onOpen}: VisitorMenuProps) {
  const colours = useColours();
  const signIn = () => {
    // The saved accounts are counted at the press, not at the render: with none the way leads to
    // 'Login', with one or more to 'Account', where one can be picked.
    rootNavigate(AccountsManage.getAccounts().length > 0 ? 'Account' : 'Login', {nextRouteName});
    onHide();
  };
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
        <Touchable onPress={signIn} style={[styles.signIn, {backgroundColor: colours.block}]}>
          <Text style={[styles.signInText, {color: colours.lv1_title}]}>{LANAGER_STR('auth_login_register')}</Text>
          <SvgImg source="me_icon_right" style={styles.arrow} />
        </Touchable>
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
  signIn: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    marginHorizontal: 16,
    marginVertical: 12,
    borderRadius: 8,
  },
  signInText: {fontSize: 16, fontWeight: 'bold'},
  arrow: {width: 16, height: 16},
});
