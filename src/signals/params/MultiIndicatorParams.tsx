/*
 * Turns the parameter descriptions of one indicator into a column of editable rows. A `ParamsForm`
 * made once per mounted component holds the values; `rowOf` picks a component for each parameter,
 * and the rows read from the form and write back to it. Changes in the form redraw the column,
 * while the parent reaches the same form through the ref to collect, check or reset the values.
 * Shape indicators get a picture instead of rows.
 */
import {memo, useImperativeHandle, useLayoutEffect, useState, type ComponentType, type Ref} from 'react';
import {View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useWatched} from '../../ui/Watched';
import type {IndicatorParams} from '../factors';
import {isShapeIndicaotr} from '../indicatorNames';
import {ChoiceRow, SwitchRow, TriggerRow} from './ChoiceRows';
import {NumberList, PriceSwingList} from './ListRows';
import {CandleCountRow, FixedPriceRow, NumericRow, PercentageRow, PresetRow, ReadOnlyRow} from './NumberRows';
import {ParamRow, type RowProps} from './ParamRow';
import {ParamsForm, type ParamsInputs} from './ParamsForm';
import {PatternView} from './PatternView';
import {ValueBox} from './rowParts';

export type ParamsHandle = Pick<
  ParamsForm,
  'getInfo' | 'clearValid' | 'inValid' | 'handleResetParameters' | 'textInputRef' | 'refused' | 'askNow'
>;

/**
 * A type that is neither here nor among the numeric ones in `rowOf` gets no row, but `getInfo`
 * still sends its value.
 */
const ROWS: Readonly<Record<string, ComponentType<RowProps> | undefined>> = {
  string: ChoiceRow,
  bool: SwitchRow,
  periodtime: CandleCountRow,
  priceswing: PriceSwingList,
  complexpercent: PercentageRow,
  trigger: TriggerRow,
  pricefixed: FixedPriceRow,
  arrayfloat: NumberList,
};

/**
 * `read` is asked before `values`, so a figure that is only shown never gets a sheet of presets.
 */
function rowOf({type, read, values}: IndicatorParams): ComponentType<RowProps> | undefined {
  if (!['int', 'float', 'percent', 'price'].includes(type)) return ROWS[type];
  if (read) return ReadOnlyRow;
  return values?.length ? PresetRow : NumericRow;
}

/** Stands for every kind of row while the publisher keeps the parameters private. */
const MaskedRow = (row: RowProps) => (
  <ParamRow {...row}>
    <ValueBox
      label={row.form.labelOf(row.param)}
      value={LANAGER_STR('follow_param_unpublic')}
      isShaded
      onPress={() => row.form.mayEdit()}
    />
  </ParamRow>
);

function useMultiIndicatorParams(inputs: ParamsInputs): ParamsForm {
  const [form] = useState(() => new ParamsForm(inputs));
  const {info, defaultParams, indicatorName, isRefresh} = inputs;
  // The rows ask the form for locks and bounds while they are drawn.
  form.follow(inputs);
  // While `isRefresh` is off, new `info` is passed over and the edits stay. Switching it on loads
  // the latest.
  useLayoutEffect(() => {
    if (isRefresh) form.load();
  }, [form, info, defaultParams, indicatorName, isRefresh]);
  useWatched(form, () => form.values);
  // `clearValid` leaves `values` alone and only raises `revision`; without a redraw the inputs
  // wouldn't notice it and would keep the typed text.
  useWatched(form, () => form.revision);
  useWatched(form, () => form.busyKey);
  return form;
}

/** The parameters of one indicator, a row each. Give it the `key` of the condition row whose values it edits. */
export const MultiIndicatorParams = memo(function MultiIndicatorParams({
  ref,
  ...inputs
}: ParamsInputs & {ref?: Ref<ParamsHandle>}) {
  const form = useMultiIndicatorParams(inputs);
  useImperativeHandle(ref, () => form, [form]);
  // Must stay below the hooks, which have to run in the same order at every drawing.
  if (isShapeIndicaotr(inputs.indicatorID)) return <PatternView name={inputs.indicatorName} />;
  return (
    <View>
      {form.params.map((param) => {
        const Kind = rowOf(param);
        // A row that disappears takes its input off the form, and with it any refused text.
        if (!Kind || !form.isDrawn(param)) return null;
        const Row = inputs.isHideParams ? MaskedRow : Kind;
        const key = form.keyOf(param);
        return <Row key={key} {...{form, inputs, param}} value={form.values[key]} />;
      })}
    </View>
  );
});
