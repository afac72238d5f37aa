/*
 * Puts the entry or exit expression of a signal bot into words. The expression is parsed once and
 * the tree is read twice: flattened into a line that shows how the conditions are joined, and as
 * rows that become one block each. A row finds its saved parameters through its left identifier,
 * while the catalogue settles which of them appear, in what order and how their values are
 * written.
 */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import {isRecord} from '../../model/fitting';
import {parseEnterExitExpression} from '../../signals/conditionReader';
import {
  OpenCloseType,
  parseCondition,
  parseIndicatorArr,
  RuleSideLabel,
  ValueConst,
  type ConditionRow,
} from '../../signals/conditionTree';
import {TRIGGER_KIND, type DefaultParamsMap, type IndicatorParams} from '../../signals/factors';
import {
  getIndicatorNameById,
  getIndicatorNameStr,
  isNoIndicatorid,
  isShapeIndicaotr,
} from '../../signals/indicatorNames';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface ConditionsProps {
  scene: OpenCloseType;
  expression: string | undefined;
  /** The parameters of each condition, by its left identifier. */
  params: ParamsMap | undefined;
  /**
   * Read only for the `range` of an indicator, which describes its parameters. No default value is
   * filled in from here.
   */
  defaults: DefaultParamsMap;
}

/** The conditions of a signal bot in words: how they are joined, and what each one asks for. */
export function Conditions({scene, expression, params, defaults}: ConditionsProps) {
  const colours = useColours();
  const title = scene === OpenCloseType.OPEN ? 'entry_conditions' : 'exit_conditions';
  const tree = parseEnterExitExpression(expression);
  // Indicator ids become names, and whatever stands between them is printed as it is. With a
  // single entry the line is left out below, since the block of that condition already names it.
  const joined = parseCondition(tree).map(({type, value}) =>
    type === ValueConst.INDICATORID_TYPE ? getIndicatorNameStr(value) : String(value),
  );
  return (
    <View style={styles.block}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>{`${LANAGER_STR(title)}:`}</Text>
      {joined.length > 1 && <Text style={{color: colours.lv2_title}}>{joined.join(' ')}</Text>}
      {parseIndicatorArr(tree).map((row) => (
        <Condition key={row.key} row={row} scene={scene} params={params?.[row.leftValue.id]} defaults={defaults} />
      ))}
    </View>
  );
}

/** How the catalogue marks parameters that nobody is to see. */
const HIDDEN = 1;

interface ConditionProps {
  row: ConditionRow;
  scene: OpenCloseType;
  params: Record<string, unknown> | undefined;
  defaults: DefaultParamsMap;
}

/**
 * A condition without saved parameters falls back to an empty object and shows just its
 * comparison.
 */
function Condition({row, scene, params = {}, defaults}: ConditionProps) {
  const colours = useColours();
  const indicator = getIndicatorNameById(Number(row.leftValue.value));
  // An indicator that has no name or is not in the catalogue gets an empty list, so its saved
  // parameters stay unseen.
  const described = (indicator && defaults[indicator]?.range) || [];
  // Only undefined counts as not saved: a parameter set to 0 or false still gets its line.
  const shown = described.filter(({name, dispaly}) => dispaly !== HIDDEN && params[name] !== undefined);
  return (
    <View style={[styles.condition, {backgroundColor: colours.block}]}>
      <Text style={[styles.name, {color: colours.lv1_title}]}>{comparisonText(row, scene)}</Text>
      {shown.map(({name, type, keyRuler}) => {
        // Parameters with a keyRuler have one wording for entry and another for exit. For an
        // indicator "A" and a parameter "b" the key is "A_b_Open" or "A_b_Close", and plain "A_b"
        // without a keyRuler.
        const ending = keyRuler ? (scene === OpenCloseType.OPEN ? '_Open' : '_Close') : '';
        // This key names the label and also starts the text keys for the values of a string
        // parameter.
        const key = `${indicator}_${name}${ending}`;
        return (
          <View key={name} style={styles.parameter}>
            <Text style={{color: colours.lv2_title}}>{textOr(key, name)}</Text>
            <Text style={[styles.value, {color: colours.lv1_title}]}>{valueText(params[name], type, key)}</Text>
          </View>
        );
      })}
    </View>
  );
}

/** Patterns and the rules for leaving are compared with nothing. */
function comparisonText({leftValue, rightValue, op}: ConditionRow, scene: OpenCloseType): string {
  const id = Number(leftValue.value);
  const left = getIndicatorNameStr(id);
  // Must come before the right side is read. The ids that isNoIndicatorid accepts stand alone only
  // on exit; on entry they are compared like the others.
  if (isShapeIndicaotr(id) || (scene === OpenCloseType.CLOSE && isNoIndicatorid(id))) return left;
  // The right value is a key of RuleSideLabel here, not an indicator. The operator is not looked
  // at, and an unknown side leaves nothing after the "=".
  if (rightValue.type === ValueConst.FUTURESIDE_TYPE) {
    return `${left} = ${RuleSideLabel[Number(rightValue.value)]?.name ?? ''}`;
  }
  // Every operator other than "!=" is shown as "=".
  return `${left} ${op === '!=' ? '≠' : '='} ${getIndicatorNameStr(rightValue.value)}`;
}

/**
 * The order of the checks counts: a boolean is worded as on or off whatever its type says, and the
 * named types are settled before the value is tested for being an array.
 */
function valueText(value: unknown, type: IndicatorParams['type'] | undefined, key: string): string {
  if (typeof value === 'boolean' || type === 'bool') return LANAGER_STR(value ? 'common_open' : 'common_close');
  // 0, null and an empty string count as Crossing.
  if (type === 'trigger') return textOr(`trigger_kind_${value || TRIGGER_KIND.Crossing}`, unknownWord());
  if (type === 'string') return textOr(`${key}_values_${value}`, String(value));
  if (type === 'periodtime') return `${value} ${LANAGER_STR('backtest_timestop_candles')}`;
  // Records show their swing as a percentage, 0 if it is missing, and other entries stay as they
  // are: [{swing: 2}, 5] reads "2%, 5".
  if (Array.isArray(value)) return value.map((entry) => (isRecord(entry) ? `${entry.swing ?? 0}%` : entry)).join(', ');
  // Any type with "percent" in its name gets the sign, so 5 reads "5 %". A value without a type is
  // printed bare.
  return type?.includes('percent') ? `${value} %` : String(value);
}

const styles = StyleSheet.create({
  block: {gap: 10},
  title: {fontSize: 16, fontWeight: 'bold'},
  condition: {gap: 8, padding: 12, borderRadius: 8},
  name: {fontWeight: 'bold'},
  parameter: {flexDirection: 'row', justifyContent: 'space-between', gap: 12},
  value: {flexShrink: 1},
});
