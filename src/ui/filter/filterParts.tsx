/** What the filters of the logs share. */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {KitButton} from '../kit/KitButton';
import {MainButton} from '../kit/MainButton';
import {Rule} from '../kit/Rule';
import {TextButton} from '../kit/TextButton';
import {Touchable} from '../kit/Touchable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

interface ChoiceProps {
  label: string;
  isChosen: boolean;
  /**
   * Handed on separately from isChosen, so a chip that can't be changed still shows whether it is
   * chosen.
   */
  isFixed?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** A chip that takes half of a row. */
export function Choice({label, isChosen, isFixed, style, onPress}: ChoiceProps) {
  const {secondary} = useColours();
  // The caller's style comes last and can override the width. Two chips of 48% leave 4% between
  // them: in a row of 300 that is 144, a space of 12, and 144.
  return (
    <TextButton
      textName={label}
      selector={isChosen}
      disable={isFixed}
      size={13}
      textPressColor={secondary}
      onPress={onPress}
      btnStyle={[styles.choice, style]}
    />
  );
}

/**
 * One set of props for both components below, as FilterDays passes its own straight on to
 * DaysButton.
 */
interface DaysProps {
  choices: number[];
  days: number;
  /**
   * Gets the pick from the sheet. The button keeps no number itself, so the owner has to store it
   * and pass it back as `days`.
   */
  onDays: (days: number) => void;
}

/** A number of days, which a tap changes. */
export function DaysButton({choices, days, onDays}: DaysProps) {
  const colours = useColours();
  return (
    <Touchable
      onPress={() => NIM_COMMONMANAGER.showDaySheet(choices, days, onDays)}
      style={[styles.dayButton, {borderColor: colours.input_border}]}>
      <Text style={{color: colours.lv1_title}}>{`${days}${LANAGER_STR('date_day2')}`}</Text>
      <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
    </Touchable>
  );
}

/** How many days back a log reaches. */
export function FilterDays(props: DaysProps) {
  // The time zone is read anew at each render, but nothing here watches it: a change shows when
  // something else causes a render.
  const colours = useColours();
  return (
    <View style={styles.days}>
      <Text style={{color: colours.lv1_title}}>
        {`${LANAGER_STR('kline_time')}(${ServerInterfaceManager.ins.TimeZone})`}
      </Text>
      <DaysButton {...props} />
    </View>
  );
}

interface FilterSectionProps {
  /**
   * A key, not finished text: it is looked up at each render.
   */
  title: TextKey;
  /** At the end of the title's line. */
  right?: ReactNode;
  /**
   * Laid out in a row that wraps. Children without a width of their own, such as 48% for Choice,
   * would take just the room of their content.
   */
  children: ReactNode;
}

export function FilterSection({title, right, children}: FilterSectionProps) {
  const colours = useColours();
  // The head is at least 48 high whether or not `right` is given, so sections with and without a
  // checkbox start their choices at the same depth.
  return (
    <View>
      <Rule />
      <View style={styles.head}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {LANAGER_STR(title)}
        </Text>
        {right}
      </View>
      <View style={styles.choices}>{children}</View>
    </View>
  );
}

/**
 * Knows no filter. What a reset or a search means is up to the two callbacks, so any log can use
 * the pair.
 */
export function FilterButtons({onReset, onSearch}: {onReset: () => void; onSearch: () => void}) {
  const colours = useColours();
  // Both buttons have flex 1 and share what the gap leaves: of 332 between the paddings, 12 go to
  // the gap and 160 to each.
  return (
    <View style={[styles.buttons, {borderTopColor: colours.assist_line}]}>
      <KitButton
        onPress={onReset}
        labelStyle={{color: colours.lv1_title}}
        style={[styles.button, {backgroundColor: colours.block}]}>
        {LANAGER_STR('trade_rebalancing_reset')}
      </KitButton>
      <MainButton onPress={onSearch} style={styles.button}>
        {LANAGER_STR('common_searching')}
      </MainButton>
    </View>
  );
}

/**
 * In `choices` the space between columns comes from space-between and that between lines from
 * rowGap. An odd last chip stays at the start of its line.
 */
const styles = StyleSheet.create({
  choice: {width: '48%', minHeight: 40, borderRadius: 6, paddingHorizontal: 4},
  buttons: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: {flex: 1, minHeight: 44},
  days: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8},
  dayButton: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 40,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 6,
  },
  arrow: {width: 14, height: 14},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 48},
  title: {fontWeight: 'bold'},
  choices: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10},
});
