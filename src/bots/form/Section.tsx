import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface SectionProps {
  /** The key of the heading's text; without it the section is a plain card. */
  title?: string;
  /** Over the right end of the heading. */
  right?: ReactNode;
  /** With it, a tap on the heading opens and closes the section. */
  onToggle?: () => void;
  isOpen?: boolean;
  children?: ReactNode;
}

/** One card of a form or of a bot's page. */
export function Section({title, right, onToggle, isOpen = true, children}: SectionProps) {
  const colours = useColours();
  const heading = title && (
    <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
      {LANAGER_STR(title)}
    </Text>
  );
  return (
    <View style={[styles.card, {backgroundColor: colours.robot_echart_bgcolor}]}>
      {heading && (
        <View style={styles.heading}>
          {onToggle ? (
            <Touchable onPress={onToggle} aria-expanded={isOpen} style={styles.toggle}>
              {heading}
              <Picture source={getImgByName(isOpen ? 'icon_message_up' : 'icon_message_down')} style={styles.arrow} />
            </Touchable>
          ) : (
            heading
          )}
          {right}
        </View>
      )}
      {isOpen && children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {marginHorizontal: 12, marginTop: 10, paddingHorizontal: 14, paddingVertical: 6, borderRadius: 10},
  heading: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44, gap: 8},
  toggle: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, flexShrink: 1},
  title: {fontSize: 16, fontWeight: '600', flexShrink: 1},
  arrow: {width: 16, height: 16},
});
