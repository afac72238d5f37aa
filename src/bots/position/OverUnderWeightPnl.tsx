/*
 * Shows a sliding sheet in which a person raises or lowers one bot's position. One PositionWeight
 * per mounted panel holds what is being set up; the components here read it through useWatched and
 * hand typing, sliding and taps to its methods, keeping no copy of the quantity. The panel's own
 * state is just whether the sheet is open and which reply to pass on. Closing takes two steps: the
 * sheet is hidden first, and onPress runs once it has closed.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {valStep} from '../../core/helpers/utils';
import {FutureSideType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VORobots} from '../../model/VORobots';
import type {RespWrite} from '../../net/writes';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {Slider} from '../../ui/kit/Slider';
import {Touchable} from '../../ui/kit/Touchable';
import {SlidingSheet} from '../../ui/overlay/SlidingSheet';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {mostBeside} from '../../ui/typedComma';
import {useWatched} from '../../ui/Watched';
import {MESSAGE_HEIGHT, NumberBox} from '../form/NumberBox';
import {PositionWeight} from './PositionWeight';
import {WeightKind} from './WeightKind';

interface PanelProps {
  info: VORobots;
  /** Runs when the panel has closed, with the service's reply to an accepted change. */
  onPress: (reply?: RespWrite) => void;
}

/** Raises or lowers the position of one running bot by hand. */
export default function OverUnderWeightPnl({info, onPress}: PanelProps) {
  const colours = useColours();
  const insets = useSafeAreaInsets();
  // Built on the first render alone, so a later info prop changes nothing here. Newer records of
  // the bot reach it through the watch on runningBots that open() starts.
  const [weight] = useState(() => new PositionWeight(info));
  const [isOpen, setOpen] = useState(true);
  // Kept until the sheet has closed, because onClosed hands it to onPress. It stays undefined
  // after a cancel and after an unanswered change.
  const [reply, setReply] = useState<RespWrite>();
  // There is no setter for weight, so this runs once per mount, as open() demands. The cleanup
  // stops the watch on the list and closes the mask; confirm() checks the mask before it sends, so
  // a panel that is gone starts no change.
  useEffect(() => {
    weight.open();
    return () => weight.close();
  }, [weight]);
  const isOver = useWatched(weight, () => weight.isOver);
  // True just for an increase that opens a position whose side the record doesn't settle.
  // Switching to a decrease therefore hides the side buttons, but the side chosen before stays in
  // weight.
  const choosesSide = useWatched(weight, () => weight.choosesSide);
  const title = useWatched(weight, () => weight.title);
  // Hides the sheet without a tap once the list no longer holds the bot; onClosed then reports as
  // it does after a cancel.
  const hasEnded = useWatched(weight, () => weight.hasEnded);
  const cancel = () => setOpen(false);
  const confirm = async () => {
    const result = await weight.confirm();
    // Undefined means that nothing was accepted, for instance a quantity out of its limits or a
    // refusal by the service, so the sheet stays open for another try.
    if (result === undefined) return;
    // Null stands for a change whose outcome nobody knows. The sheet closes then too, but the
    // caller gets no reply, as if none had been accepted.
    setReply(result ?? undefined);
    setOpen(false);
  };
  return (
    <SlidingSheet
      visible={isOpen && !hasEnded}
      label={title}
      onRequestClose={cancel}
      onClosed={() => onPress(reply)}
      style={[styles.sheet, {backgroundColor: colours.background, paddingBottom: 12 + insets.bottom}]}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
        {title}
      </Text>
      <Choices
        options={[
          [WeightKind.Over, 'increase_position'],
          [WeightKind.Under, 'decrease_position'],
        ]}
        chosen={isOver ? WeightKind.Over : WeightKind.Under}
        onChoose={weight.choose}
      />
      <Quantity weight={weight} />
      {!isOver && (
        <Text style={[styles.note, {color: colours.lv2_title}]}>
          {`${LANAGER_STR('common_title_label')}: ${LANAGER_STR('position_tips')}`}
        </Text>
      )}
      {choosesSide && <Sides weight={weight} />}
      <View style={styles.buttons}>
        <KitButton mode="outlined" onPress={cancel} labelStyle={{color: colours.lv1_title}} style={styles.button}>
          {LANAGER_STR('common_cancel')}
        </KitButton>
        <MainButton onPress={() => void confirm()} style={styles.button}>
          {LANAGER_STR('common_ok')}
        </MainButton>
      </View>
    </SlidingSheet>
  );
}

interface WeightProps {
  weight: PositionWeight;
}

/** The quantity, typed or slid, with what it is worth and what bounds it. */
function Quantity({weight}: WeightProps) {
  const colours = useColours();
  const value = useWatched(weight, () => weight.weightValue);
  // A text that is no valid quantity counts as 0 here, so the slider still has a number while the
  // box keeps what was typed.
  const shown = useWatched(weight, () => weight.shownQuantity);
  // The validator getter builds a new object on each read, so its message and its flag are watched
  // apart, as plain values.
  const message = useWatched(weight, () => weight.validator?.message);
  const isWrong = useWatched(weight, () => weight.validator?.isWrong ?? false);
  const isFixed = useWatched(weight, () => weight.isFixed);
  const worth = useWatched(weight, () => weight.quantityWorth);
  const estimate = useWatched(weight, () => weight.estimated_price_msg);
  const balance = useWatched(weight, () => weight.txt2Msg);
  // The limit stands in for an empty text, about which the validator is silent until the person
  // confirms.
  const placeholder = useWatched(weight, () => weight.limitsTips);
  const most = useWatched(weight, () => weight.slider.max);
  // This is the coin's step, not the smallest order: with a step of 0.01 and a smallest order of 1
  // the slider also reaches 0.5, and the validator then tells the limit.
  const least = useWatched(weight, () => weight.slider.min);
  // While the balance isn't known, the upper limit of an increase is Infinity. The slider is
  // disabled then, since its range is a mere placeholder of one step; typing stays possible.
  const isBounded = useWatched(weight, () => Number.isFinite(weight.limits.max));
  const label = LANAGER_STR('trade_log_quantity');
  const small = [styles.small, {color: isFixed ? colours.lv4_title : colours.lv2_title}];
  return (
    <>
      <View style={styles.field}>
        <View style={styles.box}>
          <NumberBox
            aria-label={label}
            value={value}
            unit={weight.coin}
            placeholder={placeholder}
            message={message}
            isWrong={isWrong}
            isFixed={isFixed}
            most={mostBeside(valStep(weight.step), most)}
            onChangeText={weight.type}
            onBlur={weight.endTyping}
          />
        </View>
        <Text numberOfLines={1} style={[styles.worth, {color: colours.lv1_title}]}>
          {worth}
        </Text>
      </View>
      <Slider
        min={least}
        max={most}
        step={weight.step || 1}
        value={shown}
        label={label}
        disabled={isFixed || !isBounded}
        onChange={weight.slide}
      />
      <View style={styles.lines}>
        <Text style={small}>{estimate}</Text>
        <Text style={[small, styles.balance]}>{balance}</Text>
      </View>
    </>
  );
}

/** Which way the position goes that the increase opens. */
function Sides({weight}: WeightProps) {
  const colours = useColours();
  // Undefined until a person chooses, so neither button is checked at first. The background
  // computed below is then unused, as Choices applies it to the chosen option alone.
  const side = useWatched(weight, () => weight.trendDirValue);
  return (
    <Choices
      options={[
        [FutureSideType.UP, 'strategy_trend_dir_1'],
        [FutureSideType.DOWN, 'strategy_trend_dir_2'],
      ]}
      chosen={side}
      onChoose={weight.chooseSide}
      background={side === FutureSideType.UP ? colours.mode_bgcolor : colours.mode2_bgcolor}
    />
  );
}

interface ChoicesProps<T> {
  options: [value: T, name: TextKey][];
  chosen: T | undefined;
  onChoose: (value: T) => void;
  /** Of the chosen one. */
  background?: string;
}

/**
 * Draws a row of radio buttons of which at most one is chosen. Each value also serves as the React
 * key, so the options must not repeat one.
 */
function Choices<T extends number>({options, chosen, onChoose, background}: ChoicesProps<T>) {
  const colours = useColours();
  return (
    <View role="radiogroup" style={styles.choices}>
      {options.map(([value, name]) => {
        const isChosen = value === chosen;
        const fill = isChosen ? (background ?? colours.primary) : colours.block;
        return (
          <Touchable
            key={value}
            role="radio"
            aria-checked={isChosen}
            onPress={() => onChoose(value)}
            style={[styles.choice, {backgroundColor: fill}]}>
            <Text style={[styles.choiceName, {color: isChosen ? colours.secondary : colours.lv2_title}]}>
              {LANAGER_STR(name)}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * The minWidth of worth keeps the box beside it from changing its width when the worth goes from
 * nothing to a short amount. The auto margin of balance pushes it to the end of its line, even
 * where it wraps onto one of its own.
 */
const styles = StyleSheet.create({
  sheet: {borderTopLeftRadius: 18, borderTopRightRadius: 18, paddingHorizontal: 16, paddingTop: 16},
  title: {fontSize: 17, fontWeight: '600', textAlign: 'center', marginBottom: 14},
  choices: {flexDirection: 'row', gap: 8, marginBottom: 4},
  choice: {flex: 1, minHeight: 44, borderRadius: 8, alignItems: 'center', justifyContent: 'center', padding: 4},
  choiceName: {fontSize: 14, fontWeight: '600'},
  field: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingTop: MESSAGE_HEIGHT + 4},
  box: {flex: 1},
  worth: {minWidth: 90, fontSize: 14, fontWeight: '600'},
  lines: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, marginBottom: 8},
  small: {maxWidth: '100%', fontSize: 12},
  balance: {marginStart: 'auto', textAlign: 'right'},
  note: {fontSize: 12, marginBottom: 8},
  buttons: {flexDirection: 'row', gap: 12, paddingTop: 12},
  button: {flex: 1, height: 46},
});
