/*
 * Builds the page on which a signal robot is set up, changed or followed. The outer component gets
 * the RobotForm controller, and RobotPage ties it to the screen's life through effects for
 * opening, focus, covering and the running robot's data. The sections share that one form and read
 * it through watches, so they don't pass values to each other. A Map of places, offered by
 * context, lets the page scroll to the rows named in form.followed.
 */
import {useEffect, useRef, useState} from 'react';
import {Keyboard, StyleSheet, View, type ScrollView as NativeScrollView} from 'react-native';

import {useCoinTitle} from '../../bots/batch/useCoinTitle';
import {ChosenCoins} from '../../bots/form/ChosenCoins';
import {commissionOf} from '../../bots/following';
import {FollowRows} from '../../bots/form/FollowTerms';
import {Place, PlacesContext, showRow, type Places} from '../../bots/form/Place';
import {runningBots} from '../../bots/runningBots';
import {usePageController} from '../../bots/usePageController';
import {LANAGER_STR} from '../../i18n/lookup';
import {SlideSymbolsMenu, type SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import {loadMissingCatalogue} from '../../signals/factorCatalogue';
import {SignalBar} from '../../signals/form/SignalBar';
import {ExKeyboardAvoidingView} from '../../ui/kit/KeyboardAvoidingView';
import {Rule} from '../../ui/kit/Rule';
import {ScrollView} from '../../ui/kit/ScrollView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {TOAST_ROOM} from '../../ui/overlay/PlainToast';
import {useCover, useFocused, useShown} from '../../ui/screenState';
import {useFormReturn} from '../../ui/useFormReturn';
import {useWatched} from '../../ui/Watched';
import {BasicParams} from './BasicParams';
import {Conditions} from './Conditions';
import {RobotForm} from './RobotForm';
import {StrategyParams} from './StrategyParams';
import {StrategyChip, SymbolRow} from './SymbolRow';

/** Sets up a signal robot on one pair or on several, changes a running one, or copies and follows another user's. */
export default function CreateSignalRobot({navigation}: ScreenProps<'CreateSignalRobot'>) {
  const form = usePageController(navigation, RobotForm);
  // The key remounts the whole page when the controller changes. Without it the places, the scroll
  // refs and the editors' starting parameters would be carried over from the previous form.
  return <RobotPage key={form.id} form={form} navigation={navigation} />;
}

function RobotPage({form, navigation}: {form: RobotForm} & ScreenProps<'CreateSignalRobot'>) {
  const {task} = form;
  const menu = useRef<SlideSymbolsHandle>(null);
  const scroll = useRef<NativeScrollView>(null);
  const isFocused = useFocused(navigation);
  const symbol = useWatched(form, () => form.symbol);
  const followed = useWatched(form, () => form.followed);
  // Wraps all rows inside the scroll view, so that showRow has both the content and the scroller
  // to place a row by.
  const content = useRef<View>(null);
  // Made once and kept for the life of the page. The context and showRow must hold the same Map,
  // and a new one on each render would lose the rows entered in it.
  const [places] = useState<Places>(() => new Map());
  // Running as an effect means the rows are mounted and the larger bottom padding is already
  // applied when the scroll is worked out. An empty list leaves the scroll position alone.
  useEffect(() => {
    if (followed.length > 0 && content.current) void showRow(places, followed, content.current, scroll.current);
  }, [followed, places]);
  // The arrow passes on what open returns, so a function returned there becomes React's cleanup.
  // Braces around the call would drop it.
  useEffect(() => form.open(), [form]);
  useCoinTitle(form, task.isBatch, navigation);
  const isShown = useShown(navigation);
  useFormReturn(navigation, form.focused);
  useCover(navigation, form.setCovered);
  // Only a running robot has live data to follow, and only while the page is shown. When either
  // ends the effect runs again and returns undefined, after React has called the cleanup of the
  // earlier run. The Conditions section reads the same runningBots.
  const followsRobot = isShown && task.isEdit;
  useEffect(() => (followsRobot ? runningBots.follow() : undefined), [followsRobot]);
  useEffect(loadMissingCatalogue, []);
  // The keyboard goes first so that it doesn't stay over the menu. For a batch or a bound task the
  // menu isn't rendered, the ref is null and the call does nothing.
  const choose = () => {
    Keyboard.dismiss();
    menu.current?.__choose();
  };
  // The signal bar stands outside the scroll view, so its buttons stay in reach on a long form.
  // Testing is offered for a single pair only, and a release task has no launch button. The pair
  // menu is also left out for a bound task, whose pair can't be chosen here.
  return (
    <ExKeyboardAvoidingView>
      <ScrollView ref={scroll} contentContainerStyle={[styles.content, followed.length > 0 && styles.followed]}>
        <View ref={content}>
          {task.isBatch ? (
            <>
              <StrategyChip name={navigation.getParam('botStrategy')?.name ?? ''} />
              <View style={styles.coins}>
                <ChosenCoins form={form} />
              </View>
            </>
          ) : (
            <SymbolRow form={form} choose={choose} />
          )}
          <Rule />
          <PlacesContext value={places}>
            <Place shows={['qty', 'usdt']}>
              <BasicParams form={form} />
            </Place>
            <Rule />
            <Place shows={['period', 'leverage', 'orderCount', 'openSide']}>
              <StrategyParams form={form} />
            </Place>
            {task.isFollow && !task.isPackage && <FollowParams form={form} />}
            <Rule />
            <Conditions form={form} scrollViewRef={scroll} />
          </PlacesContext>
        </View>
      </ScrollView>
      <SignalBar
        form={form}
        launchText={LANAGER_STR(form.confirmText)}
        hasBackTest={!task.isBatch}
        hasLaunch={!task.isRelease}
      />
      {!task.isBatch && !task.isBound && (
        <SlideSymbolsMenu
          ref={menu}
          kind={task.info.kind}
          isFuture={!task.isSpot}
          selectedSymbol={symbol}
          isHidden={!isFocused}
          navigation={navigation}
          onMenuItemSelected={({marketInfo}) => form.chooseSymbol(marketInfo)}
        />
      )}
    </ExKeyboardAvoidingView>
  );
}

/**
 * A component of its own, because a hook can't be called conditionally: the follow terms are
 * watched only where the page renders them. For a release task they are shown but locked.
 */
function FollowParams({form}: {form: RobotForm}) {
  const follow = useWatched(form, () => form.follow);
  return (
    <View style={styles.follow}>
      <FollowRows
        rate={commissionOf(form.task.info)}
        {...follow}
        onChange={form.setFollow}
        isLocked={form.task.isRelease}
      />
    </View>
  );
}

/**
 * The followed style comes second in the style array, so its padding replaces the 24 of content
 * while there are rows to show. The page is then long enough to bring its last rows up by that
 * room.
 */
const styles = StyleSheet.create({
  content: {paddingBottom: 24},
  followed: {paddingBottom: TOAST_ROOM},
  coins: {paddingHorizontal: 16, paddingBottom: 10},
  follow: {paddingHorizontal: 16, paddingBottom: 12},
});
