/*
 * Shows the risk notice over the current screen and gives its answer through the promise of the
 * popup. The panel holds a scrolling text, a box to tick and a button; the button answers only
 * once the box is ticked, while the back press and a press beside the card dismiss the notice
 * without an answer. The text is loaded by a part of its own, so the frame, the box and the button
 * stand there before it arrives.
 */
import {useEffect, useState} from 'react';
import {Animated, ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';

import {SetManager} from '../../core/SetManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {ALERT_BTN_TYPE} from '../../ui/Alert';
import {HtmlView} from '../../ui/html/HtmlView';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Checkbox} from '../../ui/kit/Checkbox';
import {KitButton} from '../../ui/kit/KitButton';
import {Pressable} from '../../ui/kit/Pressable';
import {Rule} from '../../ui/kit/Rule';
import {useRequiredTick} from '../../ui/kit/useRequiredTick';
import {launchPopup} from '../../ui/overlay/launchPopup';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {loadNoticeText} from './noticeText';

/**
 * There is no value for a refusal: a caller has to take undefined as a no.
 */
type Answer = typeof ALERT_BTN_TYPE.OK;

/** Asks the person to accept the risks of a bound key. Gives `OK`, or nothing when the notice was dismissed. */
export const showBindRiskNoticePanel = (): Promise<Answer | undefined> =>
  launchPopup<Answer>((close) => <BindRiskNoticePanel onAnswer={close} />);

export function BindRiskNoticePanel({onAnswer}: {onAnswer: (answer?: Answer) => void}) {
  const colours = useColours();
  // The upper part of the card gets a fixed height, so that the text scrolls inside it: with a
  // window of 800 and an inset of 40 it is 800 * 0.75 - 40 = 560. The tick row and the button come
  // on top of that.
  const {height} = useWindowDimensions();
  const {top} = useSafeAreaInsets();
  const title = LANAGER_STR('home_bind_risk_notice_title');
  // One sentence serves as the visible label, as the name of the box for screen readers and as the
  // text handed to the tick hook, so the three can't drift apart.
  const acceptance = `${LANAGER_STR('auth_register_read_policy')} ${title}`;
  const tick = useRequiredTick(() => acceptance);
  useBackPress(() => onAnswer());

  const confirm = () => {
    // While the box is empty the panel stays open and gives no answer.
    if (tick.check()) onAnswer(ALERT_BTN_TYPE.OK);
  };
  // Stands above and below the card; the equal flex of the two centres it. Screen readers and the
  // tab key pass over it, as it has nothing to say.
  const outside = <Pressable style={styles.outside} onPress={() => onAnswer()} accessible={false} tabIndex={-1} />;
  return (
    <ModalFrame label={title} style={styles.mask}>
      {outside}
      <View style={[styles.card, {backgroundColor: colours.background}]}>
        <View style={{height: height * 0.75 - top}}>
          <Text role="heading" numberOfLines={2} style={[styles.title, {color: colours.lv1_title}]}>
            {title}
          </Text>
          <NoticeText />
        </View>
        <Animated.View style={[styles.tick, tick.shakeStyle]}>
          <Checkbox
            status={tick.isTicked ? 'checked' : 'unchecked'}
            color={colours.searchfor}
            aria-label={acceptance}
            onPress={tick.toggle}
          />
          <Text style={[styles.label, {color: colours.lv2_title}]}>{acceptance}</Text>
        </Animated.View>
        <Rule />
        <KitButton labelStyle={styles.confirm} style={styles.button} onPress={confirm}>
          {LANAGER_STR('confirmations')}
        </KitButton>
      </View>
      {outside}
    </ModalFrame>
  );
}

function NoticeText() {
  const colours = useColours();
  // Empty means that the text is still loading, and the spinner shows.
  const [html, setHtml] = useState('');
  useEffect(() => {
    // A failure puts its message where the text would be, which also ends the spinner. The
    // language is read once, when the notice opens.
    loadNoticeText(SetManager.instance.lang).then(setHtml, () => setHtml(LANAGER_STR('common_page_not_loaded')));
  }, []);
  if (!html) return <ActivityIndicator style={styles.loading} />;
  return (
    <ScrollView contentContainerStyle={styles.text}>
      <HtmlView html={html} selectable={false} textStyle={{color: colours.lv1_title}} />
    </ScrollView>
  );
}

/**
 * The card clips its content, which rounds the lower corners of the button that has none of its
 * own.
 */
const styles = StyleSheet.create({
  mask: {backgroundColor: 'rgba(0,0,0,0.3)', alignItems: 'stretch'},
  outside: {flex: 1},
  card: {marginHorizontal: 15, borderRadius: 14, overflow: 'hidden'},
  // Safari would shrink it in favour of the long notice, and cut its second line.
  title: {
    flexShrink: 0,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: 'bold',
    textAlign: 'center',
    // In a padding, browsers would show the upper half of a third line.
    margin: 16,
    marginBottom: 12,
  },
  loading: {flex: 1},
  text: {paddingHorizontal: 16, paddingBottom: 8},
  tick: {flexDirection: 'row', alignItems: 'center', minHeight: 56, paddingStart: 6, paddingEnd: 16},
  label: {flex: 1, fontSize: 13, lineHeight: 18},
  button: {minHeight: 50, borderRadius: 0},
  confirm: {fontWeight: 'bold'},
});
