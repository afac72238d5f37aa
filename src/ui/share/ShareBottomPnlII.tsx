/*
 * Draws a strip with the user's invitation code and a hint on the left and a QR code of the link
 * on the right. Colours come from the theme that the caller passes, the words from `useEnglish`.
 * It keeps no state of its own and reports nothing back.
 */
import {StyleSheet, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {useEnglish} from '../../i18n/useEnglish';
import {getImgByName} from '../images/getImgByName';
import {Text} from '../Text';
import {coloursOf} from '../theme/colours';
import type {ThemeName} from '../theme/colours';
import {QrCode} from './QrCode';

interface ShareBottomProps {
  style?: StyleProp<ViewStyle>;
  currentTheme: ThemeName;
  /**
   * While this is empty, the box keeps its place but no QR code is drawn in it.
   */
  inviteUrl?: string;
  ownInvite?: string;
}

/** The foot of the invitation poster. A picture travels, so its words are English in every language. */
export function ShareBottomPnlII({style, currentTheme, inviteUrl = '', ownInvite = ''}: ShareBottomProps) {
  const colours = coloursOf(currentTheme);
  const inEnglish = useEnglish();
  // A text too long for its line loses its middle, so the start and the end of a long code stay
  // readable.
  const line = {numberOfLines: 1, ellipsizeMode: 'middle'} as const;
  return (
    <View style={[styles.row, style]}>
      <View style={styles.words}>
        <View style={styles.code}>
          <Text {...line} style={[styles.label, {color: colours.share_color}]}>{`${inEnglish('my_up_id')}:`}</Text>
          <Text {...line} style={[styles.label, styles.own, {color: colours.share_color}]}>
            {ownInvite}
          </Text>
        </View>
        <Text numberOfLines={2} style={[styles.hint, {color: colours.lv2_title}]}>
          {inEnglish('my_scan_download')}
        </Text>
      </View>
      <View style={[styles.box, {backgroundColor: colours.secondary}]}>
        {inviteUrl !== '' && (
          <QrCode
            value={inviteUrl}
            size={60}
            logo={getImgByName('icon')}
            logoSize={14}
            logoMargin={5}
            logoBackgroundColor="transparent"
          />
        )}
      </View>
    </View>
  );
}

/**
 * `own` alone may shrink, so a long code gives way while its label keeps its width. The box of 68
 * leaves 4 on each side of the QR code of 60.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', backgroundColor: 'transparent'},
  words: {flex: 1, marginLeft: 16, marginRight: 8},
  code: {flexDirection: 'row'},
  label: {fontSize: 14},
  own: {flexShrink: 1, fontWeight: 'bold'},
  hint: {fontSize: 12, fontWeight: 'bold', marginTop: 4},
  box: {width: 68, height: 68, marginRight: 16, borderRadius: 8, alignItems: 'center', justifyContent: 'center'},
});
