/*
 * Renders formatted text in a scrolling page, either handed over by the route or looked up by a
 * key that depends on the edition.
 */
import {StyleSheet} from 'react-native';

import {isKORVEX} from '../core/config';
import {viewportWidth} from '../core/helpers/screen';
import {LANAGER_STR} from '../i18n/lookup';
import {HtmlView} from '../ui/html/HtmlView';
import {Layout} from '../ui/kit/Layout';
import {ScrollView} from '../ui/kit/ScrollView';
import type {ScreenProps} from '../ui/navigationTypes';

/** Shows any formatted text; without one, the rules of referrals. */
export default function MyAgencyRulesPage({navigation}: ScreenProps<'MyAgencyRules'>) {
  // With `||`, an empty `content` falls back to the rules just as a missing one does.
  const html =
    navigation.getParam('content') ||
    LANAGER_STR(isKORVEX() ? 'my_agency_rules_subcontent_korvane' : 'my_agency_rules_subcontent');
  return (
    <Layout>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
        <HtmlView html={html} lineHeight={24} contentWidth={viewportWidth - 32} />
      </ScrollView>
    </Layout>
  );
}

/**
 * The 32 taken off the content's width above is this padding on both sides; change them together.
 */
const styles = StyleSheet.create({page: {padding: 16}});
