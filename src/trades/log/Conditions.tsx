import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../core/registry';
import {parseEnterExitExpression} from '../../signals/conditionReader';
import {parseCondition, parseIndicatorArr, RuleSideLabel, ValueConst, type ConditionRow} from '../../signals/conditionTree';
import type {DefaultParamsMap, IndicatorParams} from '../../signals/factors';
import {getIndicatorNameById, getIndicatorNameStr} from '../../signals/indicatorNames';
import type {ParamsMap} from '../../signals/signalRecords';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface ConditionsProps {
  title: string;
  expression: string | undefined;
  /** The parameters of each condition, by its left identifier. */
  params: ParamsMap | undefined;
  defaults: DefaultParamsMap;
}

/** The conditions of a signal bot in words: how they are joined, and what each one asks for. */
export function Conditions({title, expression, params, defaults}: ConditionsProps) {
  const colours = useColours();
  const tree = parseEnterExitExpression(expression);
  const joined = parseCondition(tree).map(({type, value}) =>
    type === ValueConst.INDICATORID_TYPE ? getIndicatorNameStr(value) : String(value),
  );
  return (
    <View style={styles.block}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>{`${LANAGER_STR(title)}:`}</Text>
      {joined.length > 1 && <Text style={{color: colours.lv2_title}}>{joined.join(' ')}</Text>}
      {parseIndicatorArr(tree).map((row) => (
        <Condition key={row.key} row={row} params={params?.[row.leftValue.id]} defaults={defaults} />
      ))}
    </View>
  );
}

/** How the catalogue marks parameters that nobody is to see. */
const HIDDEN = 1;

interface ConditionProps {
  row: ConditionRow;
  params: Record<string, unknown> | undefined;
  defaults: DefaultParamsMap;
}

function Condition({row: {leftValue, rightValue, op}, params = {}, defaults}: ConditionProps) {
  const colours = useColours();
  const name = getIndicatorNameById(Number(leftValue.value));
  const comparesSide = rightValue.type === ValueConst.FUTURESIDE_TYPE;
  const right = comparesSide ? RuleSideLabel[Number(rightValue.value)]?.name : getIndicatorNameStr(rightValue.value);
  return (
    <View style={[styles.condition, {backgroundColor: colours.block}]}>
      <Text style={[styles.name, {color: colours.lv1_title}]}>
        {`${getIndicatorNameStr(leftValue.value)} ${op === '!=' && !comparesSide ? '≠' : '='} ${right ?? ''}`}
      </Text>
      {name &&
        defaults[name]?.range
          .filter(({name: parameter, dispaly}) => dispaly !== HIDDEN && params[parameter] !== undefined)
          .map((described) => (
            <View key={described.name} style={styles.parameter}>
              <Text style={{color: colours.lv2_title}}>{LANAGER_STR(`${name}_${described.name}`)}</Text>
              <Text style={{color: colours.lv1_title}}>{valueText(params[described.name], described.type)}</Text>
            </View>
          ))}
    </View>
  );
}

function valueText(value: unknown, type: IndicatorParams['type'] | undefined): string {
  if (typeof value === 'boolean' || type === 'bool') return LANAGER_STR(value ? 'common_open' : 'common_close');
  if (type === 'trigger') return LANAGER_STR(`trigger_kind_${value}`);
  if (Array.isArray(value)) return value.filter((entry) => typeof entry !== 'object').join(', ');
  return type?.includes('percent') ? `${value} %` : String(value);
}

const styles = StyleSheet.create({
  block: {gap: 10},
  title: {fontSize: 16, fontWeight: 'bold'},
  condition: {gap: 8, padding: 12, borderRadius: 8},
  name: {fontWeight: 'bold'},
  parameter: {flexDirection: 'row', justifyContent: 'space-between', gap: 12},
});
