/** Parameter records of the indicators of a condition tree, and the further comparisons of its rows. */
import {Logger} from '../core/helpers/Logger';
import {cloneDataParams} from '../model/cloneDataParams';
import {figureOf, fitted} from '../model/fitting';
import {
  filterDataEmpty,
  parseIndicatorArr,
  parseSignalID,
  type ConditionRow,
  type ConditionRowValues,
  type ConditionTree,
  type SignalValueId,
} from './conditionTree';
import type {DetailMap} from './conditionWriter';
import {factorNameKey, type DefaultParamsMap, type Factor} from './factors';
import {getIndicatorNameById, isFixedParamSignal} from './indicatorNames';
import type {ParamsMap} from '../model/signals/signalRecords';

export {cloneDataParams} from '../model/cloneDataParams';

type Params = Record<string, unknown>;

/**
 * The record as the catalogue describes it: a value for each described parameter, in its type, and nothing else. An
 * indicator that the catalogue doesn't describe keeps its record.
 */
export function checkIndParamsInvalid(id: SignalValueId, params: Params, defaults: DefaultParamsMap): Params {
  const name = getIndicatorNameById(parseSignalID(id));
  const described = name ? defaults[name] : undefined;
  if (!name || !described?.range || !params) return params;
  const checked: Params = {};
  try {
    for (const {name: param} of described.range) {
      checked[param] = fitted(described.parameters[param], params[param]);
    }
    checked.des = name;
    const suggested = figureOf(params.percentage2);
    if (suggested && isFixedParamSignal(name)) checked.percentage2 = suggested;
  } catch (error) {
    Logger.Error(`The parameters of ${name} can't be checked: ${error}`);
  }
  return checked;
}

/** All records of a map as the catalogue describes them. */
export const checkCurrIndsParams = (map: ParamsMap, defaults: DefaultParamsMap): ParamsMap =>
  Object.fromEntries(Object.entries(map).map(([id, params]) => [id, checkIndParamsInvalid(id, params, defaults)]));

/** A robot without parameters has the text "null", or none. */
const readMap = (text?: string | null): ParamsMap => (text && (JSON.parse(text) as ParamsMap | null)) || {};

/** The last used records by indicator name, those of the map added to the saved ones. */
export function saveIndParams(map: ParamsMap, savedText?: string | null): ParamsMap {
  const saved = readMap(savedText);
  for (const params of Object.values(map)) if (params) saved[String(params.des)] = cloneDataParams(params);
  return saved;
}

/** The name of a factor, found by name or identifier, when it is delisted; else the empty text. */
export function isDelistedIndByDesid(key: string | number, factors: readonly Factor[]): string {
  const isMeant = (factor: Factor) =>
    typeof key === 'string' ? factorNameKey(factor.des) === factorNameKey(key) : factor.signal_id === key;
  return factors.find((factor) => isMeant(factor) && factor.status === 1)?.des ?? '';
}

/** The map without the delisted indicators, whose keys are added to `removed`. */
export function filterDelistedInd(mapText: string, factors: readonly Factor[], removed: string[]): ParamsMap {
  const entries = Object.entries(readMap(mapText));
  const isDelisted = (params: Params) => isDelistedIndByDesid(String(params?.des ?? ''), factors) !== '';
  removed.push(...entries.filter(([, params]) => isDelisted(params)).map(([id]) => id));
  return Object.fromEntries(entries.filter(([, params]) => !isDelisted(params)));
}

/** The rows by their left identifier. */
export function _filterValueDataToMap<Row extends ConditionRowValues>(rows: readonly Row[]): Record<string, Row[]> {
  const map: Record<string, Row[]> = {};
  for (const row of rows) (map[row.leftValue.id] ??= []).push(row);
  return map;
}

/** The rows of a tree by their left identifier: the detail map of a detail tree. */
export const parseIndicatorArrMap = (tree: ConditionTree): Record<string, ConditionRow[]> | undefined =>
  filterDataEmpty(tree) ? undefined : _filterValueDataToMap(parseIndicatorArr(tree));

/** Takes a deleted indicator out of the details, also where others compare with it. Changes the map itself. */
export function delIndDetailContition(id: SignalValueId, details: DetailMap): DetailMap {
  delete details[id];
  for (const [left, rows] of Object.entries(details)) {
    details[left] = rows.filter(({rightValue}) => String(rightValue.parentId) !== id);
  }
  return details;
}
