/*
 * Shows the parameters of one indicator as text, with no way to change them. A pattern goes to its
 * own view; for other indicators the descriptions from `defaultParams` are joined with the stored
 * set, those not visible are left out, and `ParamValue` chooses the display by type. `ReadLine`
 * and `ReadValue` hold the common layout, which the condition's comparison line uses as well.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ColorValue} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Switch} from '../../ui/kit/Switch';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {OpenCloseType} from '../conditionTree';
import type {DefaultParamsMap, IndicatorParams} from '../factors';
import {isShapeIndicaotr} from '../indicatorNames';
import {isVisible, listOf, namedKey, parseIndicatorParams, type ParamSet, type SwingOrder} from '../params/descriptors';
import {
  catalogueText,
  choiceText,
  durationText,
  getTargetprice,
  isShort,
  priceText,
  totalSwingText,
  triggerKind,
  triggerText,
  valueText,
  type Position,
} from '../params/paramTexts';
import {PatternView} from '../params/PatternView';
import {TriggerIcon} from '../params/rowParts';

interface ParamsReadProps {
  indicatorID: number;
  indicatorName: string;
  defaultParams: DefaultParamsMap;
  info: ParamSet | undefined;
  openClose: OpenCloseType;
  period?: string;
  robots?: Position;
  isHideParams?: boolean;
}

/** The values of one indicator, a line each. */
export function MultiIndicatorParamsRead(props: ParamsReadProps) {
  const {indicatorID, indicatorName, defaultParams, info, openClose, isHideParams} = props;
  // Patterns leave before any parameter is looked at, so `info` and `isHideParams` have no effect
  // on them.
  if (isShapeIndicaotr(indicatorID)) return <PatternView name={indicatorName} />;
  const params = parseIndicatorParams(defaultParams, indicatorName, openClose);
  // The set is keyed by `paramName`, the values by `namedKey`. The map is filled before the
  // filter, because `isVisible` is given all the values and not just its own. A missing value
  // becomes '', while 0 and false stay as they are.
  const values = Object.fromEntries(params.map((param) => [namedKey(param, openClose), info?.[param.paramName] ?? '']));
  return params
    .filter((param) => isVisible(param, values, isHideParams))
    .map((param) => {
      const key = namedKey(param, openClose);
      // A trigger with a label of its own is named by it, anything else by its key. Private
      // parameters that pass the filter keep their label, and only the value gives way to a
      // notice.
      return (
        <ReadLine key={key} label={catalogueText((param.type === 'trigger' && param.label) || key, param.paramName)}>
          {isHideParams ? (
            <ReadValue>{LANAGER_STR('follow_param_unpublic')}</ReadValue>
          ) : (
            <ParamValue {...props} param={param} value={values[key]} />
          )}
        </ReadLine>
      );
    });
}

function ParamValue({param, value, ...view}: ParamsReadProps & {param: IndicatorParams; value: unknown}) {
  const {primary} = useColours();
  const text = valueText(value);
  // Figures marked `read` leave before the switch and without its additions: a percent has no %
  // sign here, and a string isn't looked up as a choice. Types not in this list go through the
  // switch even when marked.
  if (param.read && ['percent', 'price', 'int', 'float', 'string'].includes(param.type)) {
    return <ReadValue color={primary}>{param.type === 'price' ? priceText(value) : text}</ReadValue>;
  }
  switch (param.type) {
    case 'string':
      return <ReadValue>{choiceText(namedKey(param, view.openClose), value)}</ReadValue>;
    case 'percent':
      return <ReadValue>{`${text} %`}</ReadValue>;
    case 'bool':
      return <ReadValue>{LANAGER_STR(value ? 'common_open' : 'common_no')}</ReadValue>;
    // An empty value counts as 0 candles in the first half, while `durationText` gets the raw
    // value.
    case 'periodtime': {
      const candles = `${text || 0} ${LANAGER_STR('backtest_timestop_candles')}`;
      return <ReadValue>{`${candles} = ${durationText(value, view.period)}`}</ReadValue>;
    }
    case 'complexpercent':
      return <Percentage value={value} priceAxis={param.priceAxis} robots={view.robots} />;
    case 'trigger':
      return (
        <View style={styles.pair}>
          <TriggerIcon kind={triggerKind(value)} color={primary} />
          <ReadValue>{triggerText(triggerKind(value))}</ReadValue>
        </View>
      );
    case 'priceswing':
      return <Swings orders={value} />;
    // Entries without a number are skipped but still count for the keys: [1, null, 2] gives keys 0
    // and 2.
    case 'arrayfloat':
      return listOf<number>(value).map((number, index) =>
        number === null || number === undefined ? null : (
          <ReadValue key={index}>{UtilsEx.converToValidFixed(number, 3)}</ReadValue>
        ),
      );
    // Takes int and float, and also a price that isn't marked `read`, which is therefore shown
    // without `priceText`.
    default:
      return <ReadValue>{text}</ReadValue>;
  }
}

function Percentage({value, priceAxis, robots}: {value: unknown; priceAxis: number; robots?: Position}) {
  // The price shows only with both a position and a target. A target of 0 counts, as only
  // undefined is left out.
  const target = getTargetprice(robots, value, priceAxis);
  return (
    <>
      <ReadValue>{`${valueText(value)} %`}</ReadValue>
      {robots && target !== undefined && (
        <ReadValue color={NIM_COMMONMANAGER.getUpDownColor(isShort(robots) ? -1 : 1)}>{`$${target}`}</ReadValue>
      )}
    </>
  );
}

/**
 * Empty places are passed over without renumbering, so in [a, null, c] the last is still order 3.
 * The total is worked out from the whole list.
 */
function Swings({orders}: {orders: unknown}) {
  const colours = useColours();
  return (
    <>
      {listOf<SwingOrder>(orders).map(
        (order, index) =>
          order && (
            <View key={index} style={styles.pair}>
              <ReadValue color={colours.lv2_title}>{LANAGER_STR('trade_bot_order_content', index + 1)}</ReadValue>
              <View style={styles.swing}>
                <ReadValue>{`${UtilsEx.converToValidFixed(order.swing ?? 0, 2)}%`}</ReadValue>
              </View>
              <Switch aria-label={LANAGER_STR('PriceSwing_auto_adjust')} value={Boolean(order.auto_adjust)} disabled />
            </View>
          ),
      )}
      <ReadValue color={colours.primary}>{totalSwingText(orders)}</ReadValue>
    </>
  );
}

export function ReadLine({label, children}: {label: string; children: ReactNode}) {
  const colours = useColours();
  return (
    <View style={styles.line}>
      <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
      <View style={styles.values}>{children}</View>
    </View>
  );
}

export function ReadValue({color, children}: {color?: ColorValue; children: string}) {
  const colours = useColours();
  return <Text style={[styles.value, {color: color ?? colours.lv1_title}]}>{children}</Text>;
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', gap: 12, paddingVertical: 6},
  label: {fontSize: 14, lineHeight: 20, maxWidth: '55%'},
  values: {flex: 1, alignItems: 'flex-end', gap: 2},
  value: {fontSize: 14, lineHeight: 20, textAlign: 'right'},
  pair: {flexDirection: 'row', alignItems: 'center', gap: 6},
  swing: {minWidth: 48},
});
