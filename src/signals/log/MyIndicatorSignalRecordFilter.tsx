/*
 * Draws the controls of the signal log's filter and passes each tap on to a `SignalLogFilter`,
 * which holds the choices; nothing chosen is kept in the component itself. The filter is a mutable
 * object, so a change reaches the screen through its watcher, which forces a new drawing. Three of
 * the four sections carry an "All" box that lifts their limit and dims the controls below it.
 * Pair, factors and direction reach the requests only once `onSearch` has run, while the number of
 * days is read anew for each request.
 */
import {useEffect, useReducer, useRef, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SlideSymbolsMenu, type SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import {RECORD_TIME_SELECTOR} from '../../model/signals/indicatorTables';
import {Choice, FilterButtons} from '../../ui/filter/filterParts';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Checkbox} from '../../ui/kit/Checkbox';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useFocused} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {getIndicatorFactorList} from '../signalSelectors';
import {factorName} from './entryTexts';
import {DIRECTIONS, type SignalLogFilter} from './SignalLogFilter';

interface FilterProps {
  /**
   * The log's own instance, changed in place. Its identity stays the same after a change, so
   * comparing this prop can't reveal one.
   */
  filter: SignalLogFilter;
  navigation: ScreenNavigation;
  /**
   * `SignalLog.onSearch` copies the filter's limits and asks from the first page. Without that
   * call, neither a tap on a chip nor a reset loads anything.
   */
  onSearch: () => void;
}

/** The choices that narrow the signal log down: pair, time, factors and direction. */
export function MyIndicatorSignalRecordFilter({filter, navigation, onSearch}: FilterProps) {
  const colours = useColours();
  // `SignalLog` gives its filter the ids from this same selector, so the chips shown here and the
  // ids that go into `factorIDs` come from one list.
  const factors = useAppSelector(getIndicatorFactorList);
  const isFocused = useFocused(navigation);
  const chooser = useRef<SlideSymbolsHandle>(null);
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  // The count itself is never read; raising it is what makes React draw the changed filter.
  // Whatever `watch` returns serves React as the cleanup, when the filter is replaced or the
  // screen unmounts. `drawAgain` can stay out of the dependencies, as React keeps a dispatch
  // function stable.
  useEffect(() => filter.watch(drawAgain), [filter]);

  // The sheet gets a copy of the table of days, so it can't change the shared one. The chosen
  // number goes straight into `filter.days`, from which `startTime` is worked out at each request.
  const showStartTimeValue = () =>
    NIM_COMMONMANAGER.showDaySheet([...RECORD_TIME_SELECTOR], filter.days, filter.handleTimeSelected);
  // The border depends on the theme, so it can't sit in the static styles below. The pair box
  // nests this array in another one, which React Native flattens.
  const box = [styles.box, {borderColor: colours.input_border}];
  // A factor chip is chosen when its id is not in `leftOut`: with 38, 39 and 40 on offer and 39
  // left out, 38 and 40 are marked. A direction is the first order kind of its own group, so after
  // a tap on 205 the kinds are 205, 207, 209 and 211, and just that chip is marked. With the full
  // range from 201 to 212, all four are.
  return (
    <>
      <ScrollView contentContainerStyle={styles.content}>
        <Section title="my_crypto" all={{isTicked: filter.allSymbols, onPress: filter.toggleAllSymbols}}>
          <Touchable
            aria-label={`${LANAGER_STR('my_crypto')}: ${filter.coin}`}
            disabled={filter.allSymbols}
            onPress={() => chooser.current?.__choose()}
            style={[box, filter.allSymbols && styles.idle]}>
            <CoinLogo coin={filter.coin} size={16} />
            <Text style={[styles.value, styles.bold, {color: colours.lv1_title}]}>{filter.coin}</Text>
            <SvgImg source="toggle_btn" style={styles.sign} />
          </Touchable>
        </Section>
        <Section title="timer">
          <Touchable onPress={showStartTimeValue} style={box}>
            <Text style={[styles.value, {color: colours.lv1_title}]}>{LANAGER_STR('last_n_days', filter.days)}</Text>
            <Picture source={getImgByName('icon_message_down')} style={styles.sign} />
          </Touchable>
        </Section>
        <Section title="common_op" all={{isTicked: filter.allFactors, onPress: filter.toggleAllFactors}}>
          {factors.map((factor) => (
            <Choice
              key={factor.id}
              label={factorName(factor)}
              isChosen={!filter.leftOut.includes(factor.id)}
              isFixed={filter.allFactors}
              style={filter.allFactors && styles.idle}
              onPress={() => filter.onFactorClick(factor.id)}
            />
          ))}
        </Section>
        <Section
          title="backtest_order_letter"
          all={{isTicked: filter.allOrderKinds, onPress: filter.toggleAllOrderKinds}}>
          {DIRECTIONS.map((direction) => (
            <Choice
              key={direction}
              label={LANAGER_STR(`tradeing_log_direction${direction}`)}
              isChosen={filter.orderKinds.includes(direction)}
              isFixed={filter.allOrderKinds}
              style={filter.allOrderKinds && styles.idle}
              onPress={() => filter.updateOrderKind(direction)}
            />
          ))}
        </Section>
      </ScrollView>
      <FilterButtons onReset={filter.reset} onSearch={onSearch} />
      <SlideSymbolsMenu
        ref={chooser}
        edge="end"
        isFuture
        isHidden={!isFocused}
        navigation={navigation}
        onMenuItemSelected={({result}) => filter.setCoin(result)}
      />
    </>
  );
}

interface SectionProps {
  title: TextKey;
  /** The box that lifts the section's limit. */
  all?: {isTicked: boolean; onPress: () => void};
  children: ReactNode;
}

function Section({title, all, children}: SectionProps) {
  const colours = useColours();
  // Shown beside the box and also read out with it. The title in front of it tells the boxes of
  // the several sections apart for a screen reader.
  const allText = LANAGER_STR('trade_follow_all');
  return (
    <View>
      <View style={styles.head}>
        <Text role="heading" style={[styles.value, styles.bold, {color: colours.lv1_title}]}>
          {LANAGER_STR(title)}
        </Text>
        {all && (
          <>
            <Text style={{color: colours.lv2_title}}>{allText}</Text>
            <Checkbox
              aria-label={`${LANAGER_STR(title)}: ${allText}`}
              status={all.isTicked ? 'checked' : 'unchecked'}
              onPress={all.onPress}
              style={styles.all}
            />
          </>
        )}
      </View>
      <View style={styles.choices}>{children}</View>
    </View>
  );
}

/**
 * `value` takes the free width, which pushes the sign of a box, or the "All" of a heading, to the
 * far end. `idle` only dims; what stops a tap on the pair is its `disabled`.
 */
const styles = StyleSheet.create({
  content: {paddingHorizontal: 16, paddingBottom: 16, gap: 8},
  head: {flexDirection: 'row', alignItems: 'center', minHeight: 44},
  all: {marginEnd: -13},
  choices: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8},
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 40,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 6,
  },
  value: {flex: 1, fontSize: 14},
  bold: {fontWeight: 'bold'},
  sign: {width: 16, height: 16},
  idle: {opacity: 0.5},
});
