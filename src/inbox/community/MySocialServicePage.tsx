import {ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {copyText} from '../../ui/copyText';
import {IconImg} from '../../ui/images/IconImg';
import {SvgImg} from '../../ui/images/SvgImg';
import {Glyph} from '../../ui/kit/Glyph';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {channels, type Channel} from './channels';

/** The ways to the community and to the support. */
export default function MySocialServicePage() {
  const colours = useColours();
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        {channels().map((channel) => (
          <ChannelRow key={channel.title} channel={channel} />
        ))}
        <Text role="heading" style={[styles.heading, {color: colours.lv1_title}]}>
          {LANAGER_STR('common_title_sweet_label')}
        </Text>
        <Text style={[styles.tips, {color: colours.lv3_title}]}>{LANAGER_STR('my_social_service_tips')}</Text>
      </ScrollView>
    </>
  );
}

function ChannelRow({channel: {icon, title, button, badge, link, open}}: {channel: Channel}) {
  const colours = useColours();
  return (
    <Touchable onPress={open} onLongPress={() => void copyText(link)} style={styles.row}>
      <View style={styles.icon}>
        <ChannelIcon name={icon} />
        {badge && <Text style={[styles.badge, {backgroundColor: colours.fail_color}]}>{badge}</Text>}
      </View>
      <Text style={[styles.title, {color: colours.lv1_title}, title === 'info_email' && styles.underlined]}>
        {LANAGER_STR(title)}
      </Text>
      <View style={[styles.pill, {backgroundColor: colours.primary}]}>
        <Text style={styles.pillText}>{LANAGER_STR(button)}</Text>
      </View>
    </Touchable>
  );
}

function ChannelIcon({name}: {name: string}) {
  const colours = useColours();
  if (name === 'chat-processing') return <Glyph name={name} size={44} color={colours.primary} />;
  if (name === 'medium') return <SvgImg source={name} distinguishMode={false} style={styles.icon} />;
  return <IconImg name={name} isSuffix={false} size={36} />;
}

const styles = StyleSheet.create({
  page: {paddingHorizontal: 15, paddingTop: 8, paddingBottom: 30},
  row: {minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 16, userSelect: 'none'},
  icon: {width: 36, height: 36, alignItems: 'center', justifyContent: 'center'},
  badge: {
    position: 'absolute',
    top: -6,
    end: -12,
    paddingHorizontal: 4,
    borderRadius: 7,
    overflow: 'hidden',
    fontSize: 10,
    lineHeight: 14,
    color: 'white',
  },
  title: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  underlined: {textDecorationLine: 'underline'},
  pill: {minWidth: 78, height: 30, borderRadius: 15, paddingHorizontal: 12, justifyContent: 'center'},
  pillText: {fontSize: 13, color: 'white', textAlign: 'center'},
  heading: {marginTop: 20, fontSize: 15, fontWeight: 'bold'},
  tips: {marginTop: 8, fontSize: 13, lineHeight: 20},
});
