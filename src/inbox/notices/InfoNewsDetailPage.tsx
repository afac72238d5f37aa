/*
 * Shows one entry at full length from the navigation parameters alone: heading, time, then body.
 * Nothing is fetched here, so whoever navigates must hand over the whole entry, as
 * `openInformation` does. The body takes one of two ways: `isHtml` being exactly `true` renders
 * `formatContent` as HTML, and anything else prints `content` as plain text.
 */
import {ScrollView, StyleSheet} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {UtilTime} from '../../core/helpers/UtilTime';
import {HtmlView} from '../../ui/html/HtmlView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** One notice or mail in full. */
export default function InfoNewsDetailPage({navigation}: ScreenProps<'InfoNewsDetail'>) {
  // A missing title or body falls back to empty text, and a missing time to 0, which is still
  // formatted.
  const colours = useColours();
  return (
    <>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {navigation.getParam('contentTitle', '')}
        </Text>
        <Text style={[styles.time, {color: colours.lv4_title}]}>
          {UtilTime.getTimeFullStrByTimeNum(navigation.getParam('time', 0))}
        </Text>
        {navigation.getParam('isHtml') === true ? (
          <HtmlView
            html={navigation.getParam('formatContent', '')}
            textStyle={styles.html}
            contentWidth={wp(86)}
            selectable
          />
        ) : (
          <Text style={[styles.plain, {color: colours.lv1_title}]}>{` ${navigation.getParam('content', '')}`}</Text>
        )}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  page: {paddingHorizontal: 15, paddingTop: 10, paddingBottom: 60},
  title: {fontSize: 18, lineHeight: 26, fontWeight: 'bold'},
  time: {fontSize: 13, marginVertical: 15},
  html: {fontSize: 16, lineHeight: 26},
  plain: {fontSize: 16, lineHeight: 20},
});
