/*
 * Shows a Markdown text handed over by the navigation and puts a copy button into the screen's
 * header. The page only draws what it was given and asks for nothing itself. What is shown passes
 * through `codeAsQuotes` first, whereas the button copies the text as received.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {copyText} from '../../ui/copyText';
import type {TagStyles} from '../../ui/html/HtmlView';
import {codeAsQuotes, Markdown} from '../../ui/html/Markdown';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** The service's written analysis of a back-test. */
export default function BackTestAIAnalysisPanel({navigation}: ScreenProps<'BackTestAIAnalysisPanel'>) {
  const {background, lv1_title} = useColours();
  const markdownContent = navigation.getParam('markdownContent', '');
  // The header holds an element made at one moment, with its text and colour fixed. It has to be
  // set again when either changes, or the button would copy an older text.
  useEffect(() => {
    navigation.setOptions({
      headerRight: (
        <Touchable onPress={() => void copyText(markdownContent)} style={styles.copy}>
          <Text style={[styles.copyText, {color: lv1_title}]}>{LANAGER_STR('common_copy')}</Text>
        </Touchable>
      ),
    });
  }, [navigation, markdownContent, lv1_title]);
  return (
    <View style={[styles.page, {backgroundColor: background}]}>
      <ScrollView>
        <Markdown
          text={codeAsQuotes(markdownContent)}
          style={styles.analysis}
          textStyle={styles.text}
          tagStyles={TAG_STYLES}
        />
      </ScrollView>
    </View>
  );
}

/**
 * These colours are fixed, as is the dark ground of the analysis, so they do not follow the theme.
 */
const TAG_STYLES: TagStyles = {a: {color: '#3B82F6'}, ul: {marginBottom: 10}, pre: {backgroundColor: '#29313E'}};

const styles = StyleSheet.create({
  page: {flex: 1},
  analysis: {margin: 8, padding: 8, backgroundColor: '#1f2630'},
  text: {fontSize: 16, color: '#FFFFFF'},
  copy: {height: 44, paddingHorizontal: 16, justifyContent: 'center'},
  copyText: {fontSize: 14, fontWeight: 'bold'},
});
