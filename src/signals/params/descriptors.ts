/** What the catalogue says about an indicator's parameters: which there are, their keys and their rules. */
import {parseRulerVisibleReadStr} from '../conditionReader';
import {OpenCloseType} from '../conditionTree';
import {IndicatorParams, type DefaultParamsMap} from '../factors';
import {getSceneByName} from '../indicatorNames';

/** An indicator's values by parameter name. */
export type ParamSet = Record<string, unknown>;

/** The descriptors of an indicator that belong to the scene. */
export function parseIndicatorParams(
  defaults: DefaultParamsMap,
  indicatorName: string,
  scene: OpenCloseType,
): IndicatorParams[] {
  const fits = (only: number | undefined) => !only || only === scene;
  return (defaults[indicatorName]?.range ?? [])
    .filter((entry) => fits(entry.scene) && fits(getSceneByName(entry.name)))
    .map((entry) => new IndicatorParams({...entry, paramName: entry.name, indicatorName}));
}

/** The names of an indicator's parameters that are a price, which only means something for one pair. */
export const fixedPricesOf = (defaults: DefaultParamsMap, indicatorName = ''): string[] =>
  (defaults[indicatorName]?.range ?? []).flatMap(({type, name}) => (type === 'pricefixed' ? [name] : []));

/** The key of a parameter that its names make, whatever its `label` says. */
export function namedKey({indicatorName, paramName, keyRuler}: IndicatorParams, scene: OpenCloseType): string {
  const ending = scene === OpenCloseType.OPEN ? '_Open' : '_Close';
  return `${indicatorName}_${paramName}${keyRuler > 0 ? ending : ''}`;
}

/** The key of a parameter's label, value and input, and the stem of the keys of its help and its choices. */
export const getIndicatorParamKey = (param: IndicatorParams, scene: OpenCloseType): string =>
  param.label || namedKey(param, scene);

function areEqual(value: unknown, literal: unknown): boolean {
  if (value === undefined || value === null || literal === undefined) return (value ?? undefined) === literal;
  if (typeof value === 'object') return false;
  return typeof value === 'string' && typeof literal === 'string'
    ? value === literal
    : Number(value) === Number(literal);
}

/** A rule such as `type == "KAMA"`. It tests for equality, whatever operator it is written with. */
export function ruleHolds(rule: string, indicatorName: string, valuesByKey: ParamSet): boolean {
  const {leftVal, rightVal} = parseRulerVisibleReadStr(rule);
  return areEqual(leftVal === 'isOpen' ? false : valuesByKey[`${indicatorName}_${leftVal}`], rightVal);
}

/** Among private parameters, a row that depends on another value would give that value away. */
export const isVisible = (
  {visibleRuler, indicatorName}: IndicatorParams,
  valuesByKey: ParamSet,
  isPrivate = false,
): boolean => !visibleRuler || (!isPrivate && ruleHolds(visibleRuler, indicatorName, valuesByKey));

const NUMBER_TYPES = ['float', 'int', 'percent', 'complexpercent', 'trigger', 'pricefixed', 'periodtime'];

/** A value as the service takes it: inputs and sheets give texts. */
export function indParamsStringifyValue(value: unknown, {type}: Pick<IndicatorParams, 'type'>): unknown {
  if (NUMBER_TYPES.includes(type)) return Number(value);
  if (type === 'string') return String(value);
  return type === 'bool' ? Boolean(value) : value;
}

/** An order of a price-swing list. */
export interface SwingOrder {
  swing?: number;
  auto_adjust?: boolean;
}

/** The value of a list parameter; the service may leave out the list, or entries of it. */
export const listOf = <Item>(value: unknown): (Item | null | undefined)[] => (Array.isArray(value) ? value : []);
