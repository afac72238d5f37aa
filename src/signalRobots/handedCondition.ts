/** What a screen hands to the condition editors. */
import {useMemo} from 'react';

import {useAppSelector} from '../core/store/hooks';
import {getIndicatorFactors} from '../core/store/slices/indicatorFactor';
import type {ParamsMap} from '../model/signals/signalRecords';
import {parseEnterExitExpressionEx} from '../signals/conditionReader';
import type {ConditionTree} from '../signals/conditionTree';
import type {DetailMap} from '../signals/conditionWriter';
import {filterDelistedInd, parseIndicatorArrMap} from '../signals/indicatorParams';

/** A condition with the further comparisons of its rows. */
export interface HandedCondition {
  tree: ConditionTree;
  details: DetailMap | undefined;
}

export function readCondition(expression: string): HandedCondition {
  const {master, detail} = parseEnterExitExpressionEx(expression);
  return {tree: master ?? {}, details: parseIndicatorArrMap(detail)};
}

/** The parameter sets without those of delisted indicators, whose ids tell the editor which rows to remove. */
export function useOffered(sets: ParamsMap, isFiltered = true) {
  const factors = useAppSelector(getIndicatorFactors);
  return useMemo(() => {
    const delistedIndIds: string[] = [];
    const currIndicatorSignal = isFiltered ? filterDelistedInd(JSON.stringify(sets), factors, delistedIndIds) : sets;
    return {currIndicatorSignal, delistedIndIds};
  }, [sets, isFiltered, factors]);
}
