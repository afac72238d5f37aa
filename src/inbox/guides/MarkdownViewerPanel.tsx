/*
 * Shows one guide, chosen by the key in the route and the language in the settings. The panel sets
 * the page colour and passes both values to an inner component, which loads the markdown and holds
 * either its text or a failure. Nothing is drawn until one of them has arrived.
 */
import {useEffect, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {Logger} from '../../core/helpers/Logger';
import {Lang, SetManager} from '../../core/SetManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TagStyles} from '../../ui/html/HtmlView';
import {codeAsQuotes, Markdown} from '../../ui/html/Markdown';
import {ScrollView} from '../../ui/kit/ScrollView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useChangLang} from '../../ui/useChangLang';
import {loadGuide} from './loadGuide';

/** One of the longer guides, in the reader's language. */
export default function MarkdownViewerPanel({navigation}: ScreenProps<'MarkdownViewerPanel'>) {
  const {background} = useColours();
  useChangLang();
  const key = navigation.getParam('key', '');
  // An empty language setting falls back to English.
  const lang = SetManager.instance.lang || Lang.EN;
  useEffect(() => navigation.setOptions({backgroundColor: background}), [navigation, background]);
  return (
    <View style={[styles.page, {backgroundColor: background}]}>
      <Guide key={`${lang}/${key}`} name={key} lang={lang} />
    </View>
  );
}

/**
 * The panel gives this component a key made of language and guide, so a change of either mounts a
 * new one. Without that, an old text would stay in sight during the next load, and an old failure
 * would hide a guide that loaded well.
 */
function Guide({name, lang}: {name: string; lang: string}) {
  const colours = useColours();
  const [text, setText] = useState<string>();
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    // Both outcomes are handled in one then: a rejection is logged and switches to the error view,
    // which names the guide and the language.
    loadGuide(lang, name).then(setText, (error: unknown) => {
      Logger.Error(`Failed to load remote file: ${error}`);
      setFailed(true);
    });
  }, [lang, name]);

  // The object stays the same until the colours change, so other redraws don't pass new styles to
  // the markdown view.
  const tagStyles = useMemo((): TagStyles => {
    const heading = (fontSize: number) => ({fontSize, color: colours.primary, marginTop: 10});
    const onBlock = {backgroundColor: colours.block};
    return {
      h1: heading(24),
      h2: heading(20),
      h3: heading(18),
      td: {fontSize: 14},
      th: {fontSize: 14},
      blockquote: {...onBlock, fontStyle: 'italic', borderLeftWidth: 0, paddingTop: 10, paddingRight: 10},
    };
  }, [colours]);

  if (hasFailed) {
    return (
      <View role="alert" style={styles.failure}>
        <Text style={[styles.reason, {color: colours.error}]}>{LANAGER_STR('guide_load_failed', name)}</Text>
        <Text style={{color: colours.lv2_title}}>{name}</Text>
        <Text style={{color: colours.lv2_title}}>{`${LANAGER_STR('my_set_currLanguage')}: ${lang}`}</Text>
      </View>
    );
  }
  // Undefined means that loading goes on. An empty text counts as loaded and passes this test.
  if (text === undefined) return null;
  return (
    <ScrollView>
      <Markdown text={codeAsQuotes(text)} style={styles.guide} textStyle={styles.text} tagStyles={tagStyles} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1},
  guide: {margin: 8, paddingHorizontal: 8},
  text: {fontSize: 16},
  failure: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 16},
  reason: {fontSize: 16, textAlign: 'center'},
});
