import {createSelector, createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {isRecord} from '../../../model/fitting';
import {factorNameKey, type DefaultParamsMap, type Factor, type FactorDefaults} from '../../../signals/factors';

/** The factor catalogue. It isn't saved: each start begins without one. */
interface IndicatorFactorState {
  indicatorFactorList: Factor[];
}

type WithFactors = {indFactorReducer: IndicatorFactorState};

const initialState: IndicatorFactorState = {indicatorFactorList: []};

const indicatorFactorSlice = createSlice({
  name: 'indicatorFactor',
  initialState,
  reducers: {
    setIndicatorFactorList(state, {payload}: PayloadAction<Factor[]>) {
      state.indicatorFactorList = payload;
    },
  },
});

export const {setIndicatorFactorList} = indicatorFactorSlice.actions;

export const getIndicatorFactors = (state: WithFactors): Factor[] => state.indFactorReducer.indicatorFactorList;

function readDefaults({default_parameters, parameters_range}: Factor): FactorDefaults | undefined {
  if (!default_parameters || !parameters_range) return undefined;
  try {
    const parameters = JSON.parse(default_parameters);
    const range = JSON.parse(parameters_range);
    if (!isRecord(parameters) || !Array.isArray(range)) return undefined;
    return {parameters, range: range.filter((descriptor) => typeof descriptor?.name === 'string')};
  } catch {
    return undefined;
  }
}

/**
 * The default parameters by factor name. Built once a catalogue, so that screens may select it:
 * copy what you edit. A name with blanks is found with and without them.
 */
export const getDefaultParams: (state: WithFactors) => DefaultParamsMap = createSelector(
  getIndicatorFactors,
  (factors) => {
    const defaults: Record<string, FactorDefaults> = {};
    for (const factor of factors) {
      const entry = readDefaults(factor);
      if (entry) defaults[factor.des] = defaults[factorNameKey(factor.des)] = entry;
    }
    return defaults;
  },
);

export const getIndFactorInfo = (state: WithFactors, des: string): Factor | undefined =>
  getIndicatorFactors(state).find((factor) => factorNameKey(factor.des) === factorNameKey(des));

/** The identifiers of the stop-loss factors, which mark a closing order with the cut-loss sign. */
export const getCutlossList: (state: WithFactors) => number[] = createSelector(getIndicatorFactors, (factors) =>
  factors.filter(({cutloss}) => cutloss).map(({signal_id}) => signal_id),
);

export default indicatorFactorSlice.reducer;
