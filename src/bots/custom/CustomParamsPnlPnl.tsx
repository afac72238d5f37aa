/*
 * Shows the lists of CustomParams as a sliding sheet and hands each edit back to that one object,
 * which holds the texts, the slider's position and the rules. The sheet makes the object when it
 * is first drawn, and the total, the slider and the rows each pick what they show from it through
 * useWatched. Typing, sliding and the button for the first order change only its texts. The bot's
 * record gets the values when OK is pressed and __ok accepts them, and only after the sheet has
 * closed does the caller hear of it through onPress.
 */
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOStrategy} from '../../model/VOStrategy';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {Slider} from '../../ui/kit/Slider';
import {SlidingSheet} from '../../ui/overlay/SlidingSheet';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {MESSAGE_HEIGHT, NumberBox} from '../form/NumberBox';
import {CustomParams} from './CustomParams';
import type {FirstPrice, ListLimits, ParamsType} from './CustomParams';

interface CustomParamsProps {
  /**
   * The record whose list is edited. OK writes into that list in place, so whoever shares the
   * record sees the new values.
   */
  info: VOStrategy;
  paramsType: ParamsType;
  limits: ListLimits;
  /**
   * Read for the price beside each row, and watched so that those prices move while the sheet is
   * open.
   */
  currNewPrice: FirstPrice;
  /** Stands after prices, in place of a "$" before them. */
  priceUnit?: string;
  /** For several coins there is no price to show. */
  isBatch?: boolean;
  /** Runs when the sheet has closed, however that came. */
  onPress: () => void;
}

/** The sheet in which a bot's price intervals, multipliers or take-profits are edited order by order. */
export default function CustomParamsPnlPnl(props: CustomParamsProps) {
  const {info, paramsType, limits, currNewPrice, priceUnit, isBatch, onPress} = props;
  const colours = useColours();
  const insets = useSafeAreaInsets();
  const {height} = useWindowDimensions();
  // Made once, by the initialiser. Making it again at a later drawing would throw away what the
  // user has typed, so new props don't replace it.
  const [params] = useState(() => new CustomParams(info, paramsType, currNewPrice, limits));
  // A new first price changes no text, yet the price of each row counts from it, so it is
  // announced as a change of the params. What watch returns serves as the effect's cleanup.
  useEffect(() => currNewPrice.watch(params.changed), [currNewPrice, params]);
  const [isOpen, setIsOpen] = useState(true);
  // Only starts the closing. onPress follows from onClosed, so cancel, OK and a request from the
  // sheet itself all end in the same way.
  const close = () => setIsOpen(false);
  // Edits map the texts one to one, so this count stays as the constructor made it. It is 0 for
  // the intervals or multipliers of a bot with a single order, and then there is no slider either.
  const rows = useWatched(params, () => params.texts.length);
  // The key is put together from the type, as in trade_bot_margin_title, so a new ParamsType needs
  // a text of that form.
  const title = LANAGER_STR(`trade_bot_${paramsType}_title`);
  const canEdit = !limits.isReadOnly;
  // OK closes only if __ok returns true. After a refusal the sheet stays open with the texts as
  // they are. A read-only list passes at once and nothing is written.
  return (
    <SlidingSheet
      visible={isOpen}
      label={title}
      onRequestClose={close}
      onClosed={onPress}
      style={[styles.sheet, {backgroundColor: colours.background, paddingBottom: 12 + insets.bottom}]}>
      <View style={styles.heading}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        {paramsType === 'margin' && canEdit && (
          <KitButton mode="outlined" onPress={() => params.takeFirst()} labelStyle={styles.first}>
            {LANAGER_STR('trade_bot_first_order')}
          </KitButton>
        )}
      </View>
      {paramsType === 'margin' && <Total params={params} />}
      {canEdit && rows > 0 && <LevelSlider params={params} label={title} />}
      <ScrollView style={{maxHeight: height / 2}} keyboardShouldPersistTaps="handled">
        {Array.from({length: rows}, (_, row) => (
          <Row key={row} params={params} row={row} unit={priceUnit} hasPrice={paramsType === 'margin' && !isBatch} />
        ))}
      </ScrollView>
      <View style={styles.buttons}>
        <KitButton mode="outlined" onPress={close} labelStyle={{color: colours.lv1_title}} style={styles.button}>
          {LANAGER_STR('common_cancel')}
        </KitButton>
        <MainButton onPress={() => params.__ok() && close()} style={styles.button}>
          {LANAGER_STR('common_ok')}
        </MainButton>
      </View>
    </SlidingSheet>
  );
}

function Total({params}: {params: CustomParams}) {
  const colours = useColours();
  // The intervals 1, 1.5 and 2 give 4.50%. A text without a usable number counts as 0, so the sum
  // stays readable during typing.
  const total = useWatched(params, () => params.total);
  return <Text style={[styles.total, {color: colours.lv2_title}]}>{total}</Text>;
}

function LevelSlider({params, label}: {params: CustomParams; label: string}) {
  const position = useWatched(params, () => params.position);
  // Serves both the moving and the letting go. Running twice with one value does no harm, as the
  // rows are worked out from the opened base and not from their present texts: with base 1, the
  // value 1.2 gives 1.2, 1.4, 1.6 each time. Multipliers and take-profits all take the slider's
  // value itself.
  const move = (value: number) => params.moveSlider(value);
  return (
    <Slider
      {...params.slider}
      step={0.01}
      value={position}
      label={label}
      showLabel={params.type === 'margin' ? undefined : (value) => value.toFixed(2)}
      onChange={move}
      onComplete={move}
    />
  );
}

interface RowProps {
  params: CustomParams;
  row: number;
  /**
   * The unit of the price. That of the input comes from params.unit.
   */
  unit?: string;
  hasPrice: boolean;
}

function Row({params, row, unit = '', hasPrice}: RowProps) {
  const colours = useColours();
  const text = useWatched(params, () => params.texts[row] ?? '');
  // An empty row isn't marked as wrong here. Whether it may stay so is settled at OK.
  const isWrong = useWatched(params, () => params.isWrong(row));
  const message = useWatched(params, () => params.message(row));
  // Depends on the rows before it too. From 100 with the intervals 1 and 2, the second row shows
  // 97.02 for a long bot (100 × 0.99 × 0.98) and 103.02 for a short one (100 × 1.01 × 1.02).
  const price = useWatched(params, () => (hasPrice ? UtilsEx.converToValidFixed(params.priceAfter(row), 4) : ''));
  // Needs no watching, as it follows from the type and the row alone. The third row is number 3
  // among multipliers but number 2 among take-profits, whose first row has a name of its own.
  const label = params.label(row);
  // endTyping can be passed as it is because it is an arrow function kept in a field.
  // valuseChangeOrder is a plain method and needs the call through params. Leaving the input takes
  // the range away unless the text is wrong.
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <Text style={[styles.label, {color: colours.lv1_title}]}>{label}</Text>
        {hasPrice && (
          <Text style={[styles.small, {color: colours.lv2_title}]}>
            {`${LANAGER_STR('trade_bot_marginPrice')}: `}
            <Text style={{color: NIM_COMMONMANAGER.getUpDownColor(params.isShort ? -1 : 1)}}>
              {`${unit ? '' : '$'}${price}${unit}`}
            </Text>
          </Text>
        )}
      </View>
      {params.limits.isReadOnly ? (
        <Text style={[styles.fixed, {color: colours.lv1_title}]}>{`${text} ${params.unit}`}</Text>
      ) : (
        <View style={styles.value}>
          <NumberBox
            aria-label={label}
            value={text}
            unit={params.unit}
            placeholder={params.hint}
            message={message}
            isWrong={isWrong}
            onChangeText={(typed) => params.valuseChangeOrder(row, typed)}
            onBlur={params.endTyping}
          />
        </View>
      )}
    </View>
  );
}

/**
 * The padding above a row is as high as the message that NumberBox shows, which keeps that space
 * free.
 */
const styles = StyleSheet.create({
  sheet: {borderTopLeftRadius: 18, borderTopRightRadius: 18, paddingHorizontal: 16, paddingTop: 10},
  heading: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 46},
  title: {fontSize: 17, fontWeight: '600'},
  first: {fontSize: 13},
  total: {fontSize: 13, marginBottom: 4},
  row: {flexDirection: 'row', alignItems: 'center', paddingTop: MESSAGE_HEIGHT, gap: 12},
  names: {flex: 1, gap: 2},
  label: {fontSize: 14},
  small: {fontSize: 12},
  fixed: {fontSize: 15, fontWeight: '600'},
  value: {width: 140},
  buttons: {flexDirection: 'row', gap: 12, paddingTop: 12},
  button: {flex: 1, height: 46},
});
