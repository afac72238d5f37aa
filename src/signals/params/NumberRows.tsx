/** The rows of parameters that are one number. */
import {StyleSheet, View} from 'react-native';

import {valStep} from '../../core/helpers/utils';
import {LANAGER_STR} from '../../i18n/lookup';
import {KitActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {IconButton} from '../../ui/kit/IconButton';
import {Touchable} from '../../ui/kit/Touchable';
import type {OrderCountInputProps} from '../../ui/ParameterStepper';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {chooseAmong} from './ChoiceRows';
import {ParamInput, ParamRow, type RowProps} from './ParamRow';
import {catalogueText, durationText, getTargetprice, priceText, valueText} from './paramTexts';
import {DropArrow, Footnote, ValueBox} from './rowParts';

/** An input whose finished edit may ask for suggestions. */
function SuggestingInput({row, ...more}: {row: RowProps; text?: string} & Partial<Omit<OrderCountInputProps, 'ref'>>) {
  const {form, param, value} = row;
  const colours = useColours();
  // An input reports while typing and once more at the end. If '4' is already stored, the final
  // '4' makes no second edit, but still asks for suggestions.
  const accept = (text: string, isFinished: boolean) => {
    // During a reset the typed text is dropped here; when the reset ends, the form makes the
    // inputs show its values again.
    if (form.isResetting) return;
    // Compares with the form rather than with `value`, which may be from an earlier drawing by the
    // time the input reports.
    if (text !== valueText(form.values[form.keyOf(param)])) form.edit(param, text);
    if (isFinished) form.suggestAfter(param);
  };
  // `more` comes last so that a caller's `text` replaces the default one, as `PresetRow` and
  // `FixedPriceRow` need. The spinner appears only on the input whose key is `busyKey`, though all
  // rows share the form.
  return (
    <View>
      <ParamInput form={form} param={param} text={valueText(value)} onAccept={accept} {...more} />
      {form.busyKey === form.keyOf(param) && (
        <View style={styles.spinner}>
          <KitActivityIndicator size={16} color={colours.primary} />
        </View>
      )}
    </View>
  );
}

/**
 * The type only decides whether a percent sign is asked for; the stored number is the same either
 * way.
 */
export const NumericRow = (row: RowProps) => (
  <ParamRow {...row}>
    <SuggestingInput row={row} showPercent={row.param.type === 'percent'} />
  </ParamRow>
);

/** A number with a sheet of usual values beside it. */
export function PresetRow(row: RowProps) {
  const {form, param, value} = row;
  // `mayEdit` comes first, so a locked form opens no sheet. `clearValid` is needed after a choice
  // because an input keeps its typed text until `revision` rises; it also forgets the refused
  // texts of the other inputs.
  const open = () => form.mayEdit() && chooseAmong(row, {textOf: valueText, onChosen: form.clearValid});
  // An empty value is displayed as 0 without being stored as 0.
  return (
    <ParamRow {...row}>
      <Touchable
        aria-label={`${form.labelOf(param)}: ${LANAGER_STR('common_options')}`}
        onPress={open}
        style={styles.presets}>
        <DropArrow />
      </Touchable>
      <SuggestingInput row={row} text={value === '' ? '0' : valueText(value)} showPercent={param.type === 'percent'} />
    </ParamRow>
  );
}

export function FixedPriceRow(row: RowProps) {
  const {form, inputs, param, value} = row;
  // A price that is absent or not a number becomes 0, which stands for unknown below.
  const last = Number(inputs.selectedSymbolInfo?.c) || 0;
  // The last price may happen to be a whole number, or not be known.
  const decimals = Math.max(valStep(last), last ? 2 : 8);
  // `fixCount` carries the number of decimals in its length. A last price of 300 has none, so the
  // minimum of 2 applies and gives '0.11'; an unknown price gives eight ones. A value of 0 is
  // shown as an empty input, since 0 isn't an allowed price.
  return (
    <ParamRow {...row}>
      <SuggestingInput
        row={row}
        text={Number(value) ? valueText(value) : ''}
        fixCount={`0.${'1'.repeat(decimals)}`}
        showControlBtns={false}
        showPrice
        showTips={() => `${form.rangeText(param)} ( > 0)`}
      />
    </ParamRow>
  );
}

export function CandleCountRow(row: RowProps) {
  // Uses `ParamInput` directly, so an edit here never asks for suggestions. Each accepted text is
  // stored at once, and the duration under the row follows it; a refused text leaves the duration
  // at the last good count.
  const {form, inputs, param, value} = row;
  const colours = useColours();
  return (
    <>
      <ParamRow {...row}>
        <ParamInput
          form={form}
          param={param}
          text={valueText(value) || '0'}
          onAccept={(text) => form.edit(param, text)}
          style={styles.candles}
        />
        <Text style={{color: colours.lv2_title}}>{LANAGER_STR('backtest_timestop_candles')}</Text>
      </ParamRow>
      <Footnote>{` = ${durationText(value, inputs.period)}`}</Footnote>
    </>
  );
}

/** A percentage that the service works out from the other parameters. A newer one waits to be taken over. */
export function PercentageRow(row: RowProps) {
  const {form, inputs, param, value} = row;
  const colours = useColours();
  // Read from the saved `info`, not from the form, so it stays the same while `value` is edited.
  const suggested = inputs.info?.percentage2;
  // With side 0, axis 1 and a price of 100, a value of 15 gives 115. When the result is undefined,
  // the line under the row is left out.
  const target = getTargetprice(inputs.robots, value, param.priceAxis);
  // The offer is compared as a number, so '9' and 9 count as equal, and a suggestion of 0 is never
  // offered. Taking it over stores it as the value, which makes both equal and removes the offer.
  return (
    <>
      <ParamRow {...row}>
        {Boolean(suggested) && Number(suggested) !== Number(value) && (
          <>
            <Text style={[styles.figure, {color: colours.primary}]}>{`${valueText(suggested)} %`}</Text>
            <Text style={[styles.badge, {backgroundColor: colours.primary, color: colours.onPrimary}]}>
              {LANAGER_STR('signal_suggestion_new')}
            </Text>
            <IconButton
              icon="arrow-right-bold"
              size={20}
              iconColor={colours.primary}
              aria-label={LANAGER_STR('signal_suggestion_take')}
              onPress={() => form.mayEdit() && form.edit(param, valueText(suggested))}
            />
          </>
        )}
        <Text style={[styles.figure, {color: colours.lv1_title}]}>{`${valueText(value)} %`}</Text>
      </ParamRow>
      {target !== undefined && <Footnote>{`$${target}`}</Footnote>}
    </>
  );
}

/** A figure of the service, which is only shown. */
export function ReadOnlyRow(row: RowProps) {
  const {form, param, value} = row;
  const figure = param.type === 'price' ? priceText(value) : valueText(value);
  // With a `reflectKey` the figure picks a text: the key 'k' and the figure -1 look up 'k-1'. If
  // the catalogue has no such entry, the figure itself is shown.
  const shown = param.reflectKey ? catalogueText(param.reflectKey + figure, figure) : figure;
  return (
    <ParamRow {...row}>
      <ValueBox label={form.labelOf(param)} value={shown} isShaded />
    </ParamRow>
  );
}

/**
 * The spinner lies over the input, 44 from its end, and lets touches through so that typing can go
 * on while suggestions are awaited.
 */
const styles = StyleSheet.create({
  spinner: {position: 'absolute', top: 0, bottom: 0, end: 44, justifyContent: 'center', pointerEvents: 'none'},
  presets: {width: 32, height: 44, alignItems: 'center', justifyContent: 'center', marginEnd: -8},
  candles: {width: 132},
  figure: {fontSize: 14, fontWeight: 'bold'},
  badge: {fontSize: 10, paddingHorizontal: 4, paddingBottom: 1, borderRadius: 4, overflow: 'hidden', marginEnd: -8},
});
