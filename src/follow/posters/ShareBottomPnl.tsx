import {StyleSheet, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {useEnglish} from '../../i18n/useEnglish';
import {copyText} from '../../ui/copyText';
import {getImgByName} from '../../ui/images/getImgByName';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {QrCode} from '../../ui/share/QrCode';
import {Text} from '../../ui/Text';
import {coloursOf} from '../../ui/theme/colours';
import type {ThemeName} from '../../ui/theme/colours';
import {useColours} from '../../ui/theme/useColours';

interface ShareBottomProps {
  inviteUrl?: string;
  ownInvite?: string;
  style?: StyleProp<ViewStyle>;
  /** The present theme unless given. */
  currentTheme?: ThemeName;
}

/** The link as people read it: without its scheme. */
export const readableLink = (link: string): string => link.replace('https://www.', '').replace('https://', '');

/** How many letters of a long link's beginning find room. */
const BEGINNING = isNarrow ? 0 : 8;

/** Keeps both ends of a long link: the last letters are the user's code. A captured picture would cut them off. */
const shortened = (link: string): string =>
  link.length > BEGINNING + 12 ? `${link.slice(0, BEGINNING)}…${link.slice(-11)}` : link;

/** The foot of a poster: the user's invitation code and link, each with a copy button, and the link as a QR code. */
export function ShareBottomPnl({inviteUrl = '', ownInvite = '', style, currentTheme}: ShareBottomProps) {
  const present = useColours();
  const colours = currentTheme ? coloursOf(currentTheme) : present;
  const inEnglish = useEnglish();
  const box = (label: string, text: string, copied: string) => (
    <View style={[styles.box, {backgroundColor: colours.block}]}>
      <Text numberOfLines={1} style={[styles.label, {color: colours.lv2_title}]}>{`${label}:`}</Text>
      <View style={styles.room}>
        <Text numberOfLines={1} ellipsizeMode="middle" style={[styles.text, {color: colours.lv1_title}]}>
          {text}
        </Text>
      </View>
      <Touchable
        aria-label={`${LANAGER_STR('common_copy')} ${label}`}
        hitSlop={8}
        onPress={() => void copyText(copied)}
        style={styles.copy}>
        <SvgImg source="copy" svgStyle={{fill: colours.lv2_title}} style={styles.icon} />
      </Touchable>
    </View>
  );
  return (
    <View style={[styles.row, style]}>
      <View style={styles.boxes}>
        {box(inEnglish('my_up_id'), ownInvite, ownInvite)}
        {box(LANAGER_STR('my_invatie_url'), shortened(readableLink(inviteUrl)), inviteUrl)}
      </View>
      <View style={styles.code}>
        {inviteUrl !== '' && (
          <QrCode value={inviteUrl} size={60} logo={getImgByName('icon')} logoSize={14} logoBackgroundColor="#fff" />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10},
  boxes: {flexShrink: 1, flexGrow: 1, maxWidth: 255, gap: 8},
  box: {flexDirection: 'row', alignItems: 'center', height: 28, borderRadius: 6, paddingHorizontal: 8, gap: 6},
  label: {maxWidth: '45%', fontSize: 11, lineHeight: 16},
  // A browser can't leave out the middle: there a text that is too wide loses its beginning, never the user's code.
  room: {flex: 1, flexDirection: 'row', justifyContent: 'flex-end', overflow: 'hidden'},
  text: {flexShrink: 0, maxWidth: 500, fontSize: 11, lineHeight: 16, fontWeight: 'bold'},
  copy: {height: 28, justifyContent: 'center'},
  icon: {width: 14, height: 14},
  // A code is read only on white.
  code: {
    width: 68,
    height: 68,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
});
