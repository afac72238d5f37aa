/*
 * Shows the signed-in person's picture, name and gas figure, with two lines that copy something
 * when pressed. Everything comes in as properties; nothing is fetched or kept here. Picture and
 * arrow both lead to onEdit, while a CopyLine calls copyText itself, without the menu's owner
 * taking part.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_CFG} from '../../core/config';
import type {AvatarSource} from '../../core/helpers/Common';
import {NO_FIGURE, round} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../i18n/lookup';
import {copyText} from '../../ui/copyText';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Avatar} from '../Avatar';

interface MenuHeadProps {
  avatar: AvatarSource;
  nickname: string;
  /**
   * Undefined means not known yet and shows NO_FIGURE. Zero is a figure like any other and is
   * formatted with two decimals, because the test is against undefined and not for a falsy value.
   */
  energy: number | undefined;
  ownInvite: string;
  onEdit: () => void;
}

/** Who is signed in: picture, name, gas, and the own code and link to copy. */
export function MenuHead({avatar, nickname, energy, ownInvite, onEdit}: MenuHeadProps) {
  const colours = useColours();
  const profile = LANAGER_STR('my_info_title');
  // The gas is rounded to two places before it is formatted, so 2.996 reads 3.00. The link is
  // inviteUrl and the code joined with nothing between them, so inviteUrl has to end exactly where
  // the code begins.
  return (
    <View style={styles.head}>
      <Touchable aria-label={profile} onPress={onEdit}>
        <Avatar source={avatar} size={64} />
      </Touchable>
      <View style={styles.lines}>
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {nickname}
        </Text>
        <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
          {`${LANAGER_STR('my_energy_remain_amount')}: ${energy === undefined ? NO_FIGURE : UtilsEx.converToFixed(round(energy, 2), 2)}`}
        </Text>
        <CopyLine text={`${LANAGER_STR('common_user_id')}: ${ownInvite}`} copied={ownInvite} />
        <CopyLine text={LANAGER_STR('copy_link')} copied={`${NIM_CFG.pro.inviteUrl}${ownInvite}`} />
      </View>
      <Touchable aria-label={profile} onPress={onEdit} style={styles.edit}>
        <SvgImg source="me_icon_right" style={styles.arrow} />
      </Touchable>
    </View>
  );
}

/**
 * What is shown and what is copied differ: the first line shows a label with the code but copies
 * the bare code, and the second shows a caption but copies the whole link. A text too long for its
 * line loses its middle, so the end of the code stays readable.
 */
function CopyLine({text, copied}: {text: string; copied: string}) {
  const colours = useColours();
  return (
    <Touchable onPress={() => void copyText(copied)} hitSlop={{left: 8, right: 8}} style={styles.copyLine}>
      <Text numberOfLines={1} ellipsizeMode="middle" style={[styles.small, styles.shrink, {color: colours.lv2_title}]}>
        {text}
      </Text>
      <SvgImg source="copy" style={styles.copy} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', paddingLeft: 16, gap: 14},
  lines: {flex: 1, alignItems: 'flex-start'},
  name: {fontSize: 18, fontWeight: 'bold', marginBottom: 2},
  small: {fontSize: 13, lineHeight: 26},
  shrink: {flexShrink: 1},
  copyLine: {flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%'},
  copy: {width: 14, height: 14},
  edit: {width: 48, height: 64, alignItems: 'center', justifyContent: 'center'},
  arrow: {width: 16, height: 16},
});
