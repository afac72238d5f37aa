/*
 * Frames a form in a scroller, with a notice of failed suggestions and the launch bar fixed below
 * it. The fields that an answer has changed come from the form as `followed`; the page looks for
 * their row among the places shared through context, and if none is drawn it asks the sections
 * once to unfold and looks again. Folding also runs the other way: a section reports through the
 * same context, and the page scrolls to its end after the next layout.
 */
import {useCallback, useEffect, useMemo, useRef, useState, type ReactNode} from 'react';
import {Keyboard, StyleSheet, View, type RefreshControlProps, type ScrollView as NativeScrollView} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {SvgImg} from '../../ui/images/SvgImg';
import {ExKeyboardAvoidingView} from '../../ui/kit/KeyboardAvoidingView';
import {KitButton} from '../../ui/kit/KitButton';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import {PullScrollView} from '../../ui/lists/PullScrollView';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {BaseController} from '../BaseController';
import {openGuidePage} from '../../ui/openGuidePage';
import {useWatched} from '../../ui/Watched';
import type {RecordKey} from '../recordKeys';
import {FollowTerms} from './FollowTerms';
import {LaunchBar} from './LaunchBar';
import {PlacesContext, showRow, type Places} from './Place';
import {FoldContext} from './Section';
import {refreshControl} from '../../ui/lists/refreshControl';

interface FormPageProps {
  form: BaseController;
  navigation: ScreenNavigation;
  /** A family's own button, which stands before launch and update. */
  button?: ReactNode;
  /** For a form that reads something anew when it is pulled down. */
  refresh?: Pick<RefreshControlProps, 'refreshing' | 'onRefresh'>;
  /**
   * They draw inside both contexts. The follow terms above them get the places but not the
   * folding, and `button` goes to the launch bar, outside the scroller.
   */
  children: ReactNode;
}

/** The frame of every creation page: the guide in the header, the sections, and the launch at the lower edge. */
export function FormPage({form, navigation, button, refresh, children}: FormPageProps) {
  const colours = useColours();
  const scroll = useRef<NativeScrollView>(null);
  // The choice hangs on whether `refresh` is given at all. If that changed while the page is open,
  // React would mount the content anew and the sections would lose their local state.
  const Scroller = refresh ? PullScrollView : ScrollView;
  const content = useRef<View>(null);
  // A ref, not state: it only has to last until the next change of the content's size, and setting
  // it must draw nothing.
  const hasFolded = useRef(false);
  const onFold = useCallback(() => void (hasFolded.current = true), []);
  // A count rather than a flag, so that a second request also changes the context's value.
  const [unfolded, setUnfolded] = useState(0);
  // Kept the same object until the count changes; a new one at each draw would redraw every reader
  // of the context.
  const folding = useMemo(() => ({onFold, unfolded}), [onFold, unfolded]);
  // The list for which the sections were last asked to unfold, compared by identity. It limits
  // each list to one request.
  const unfoldedFor = useRef<readonly RecordKey[]>(undefined);
  // One map for the page's whole life, so the rows that get it through the context and the search
  // in the effect share the same entries.
  const [places] = useState<Places>(() => new Map());
  const followed = useWatched(form, () => form.followed);
  // Runs for a new list, and again once the sections were asked to unfold. Say the count is 0 and
  // no row is drawn: the list is remembered, the count becomes 1 and the search repeats. If that
  // fails too, the remembered list ends it; without it the count would rise forever.
  useEffect(() => {
    if (followed.length === 0 || !content.current) return;
    void showRow(places, followed, content.current, scroll.current).then((isDrawn) => {
      if (isDrawn || unfoldedFor.current === followed) return;
      unfoldedFor.current = followed;
      setUnfolded((count) => count + 1);
    });
  }, [followed, places, unfolded]);
  // The page's end is known only once the section has been laid out.
  const showEnd = () => {
    // Other changes of size, such as a message that appears, find the flag unset and leave the
    // scroll position alone.
    if (hasFolded.current) scroll.current?.scrollToEnd();
    hasFolded.current = false;
  };
  useEffect(() => {
    // A record whose `kindId` is 0 or empty opens the guide by its own id.
    navigation.setOptions({headerRight: <GuideButton strategyId={Number(form.record.kindId || form.record.id)} />});
  }, [navigation, form]);
  // A page under another one in the stack stays mounted and still hears the event, so it acts only
  // while it has the focus.
  useEffect(() => {
    // Android's back key puts the keyboard away and leaves the focus in the input: its edit would never end.
    const hiding = Keyboard.addListener('keyboardDidHide', () => navigation.isFocused() && Keyboard.dismiss());
    return () => hiding.remove();
  }, [navigation]);
  return (
    <ExKeyboardAvoidingView backgroundColor={colours.robot_main_bgcolor}>
      <Scroller
        ref={scroll}
        refreshControl={refresh && refreshControl(colours, refresh)}
        keyboardShouldPersistTaps="always"
        onContentSizeChange={showEnd}
        contentContainerStyle={styles.content}>
        <View ref={content}>
          {form.isBatch && form.botStrategy && (
            <View style={styles.chipRow}>
              <Text
                numberOfLines={1}
                style={[styles.chip, {color: colours.lv1_title, backgroundColor: colours.robot_echart_bgcolor}]}>
                {form.botStrategy.name}
              </Text>
            </View>
          )}
          <PlacesContext value={places}>
            <FollowTerms form={form} />
            <FoldContext value={folding}>{children}</FoldContext>
          </PlacesContext>
        </View>
      </Scroller>
      <SuggestionNotice form={form} />
      <LaunchBar form={form}>{button}</LaunchBar>
    </ExKeyboardAvoidingView>
  );
}

function GuideButton({strategyId}: {strategyId: number}) {
  const open = () => openGuidePage('trade_strategy_help', NIM_COMMONMANAGER.getStrategyGuideURL(strategyId));
  return (
    <Touchable aria-label={LANAGER_STR('trade_strategy_help')} onPress={open} style={styles.guide}>
      <SvgImg source="tutorial" style={styles.guideIcon} />
    </Touchable>
  );
}

/** Says that suggestions are missing, wherever the form is scrolled to, and offers to ask for them again. */
function SuggestionNotice({form}: {form: BaseController}) {
  const colours = useColours();
  const hasFailed = useWatched(form, () => form.suggestionFailed);
  const coins = useWatched(form, () => form.coinNames);
  if (!hasFailed) return null;
  // A new coin starts without entries. Those of a running or a followed bot are there, whatever fails.
  const hasEntries = form.isReady || form.isEdit || form.isFollow;
  // With entries to go by, the text speaks only of the suggestions. A new coin that isn't ready
  // has none, so its text names the coins whose parameters are missing.
  const text = hasEntries
    ? LANAGER_STR('trade_bot_suggestion_failed')
    : LANAGER_STR('trade_bot_parameters_failed', coins);
  return (
    <View role="alert" style={[styles.notice, {backgroundColor: colours.signal_stop_kind_bg}]}>
      <Text style={[styles.noticeText, {color: colours.lv1_title}]}>{text}</Text>
      <KitButton onPress={form.askAgain} labelStyle={{color: colours.searchfor}}>
        {LANAGER_STR('trade_bot_suggestion_again')}
      </KitButton>
    </View>
  );
}

const styles = StyleSheet.create({
  content: {paddingBottom: 15},
  chipRow: {flexDirection: 'row', marginHorizontal: 12, marginTop: 12},
  chip: {borderRadius: 14, overflow: 'hidden', paddingHorizontal: 14, paddingVertical: 6, fontSize: 13},
  guide: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  guideIcon: {width: 25, height: 25},
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingStart: 16,
    paddingEnd: 4,
    paddingVertical: 6,
  },
  noticeText: {flex: 1, fontSize: 13},
});
