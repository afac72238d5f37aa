/*
 * Makes the functions that read single fields from the `signal` part of the store's state.
 * `select` takes a field name once and gives back the reader for it. A reader computes and copies
 * nothing: it returns the very value in the state, so its result stays identical until that field
 * is replaced.
 */
import type {SignalState} from './signalState';

/**
 * `Field` is inferred from the literal, so `select('side')` gives a reader of numbers, and a name
 * that `SignalState` lacks doesn't compile.
 */
const select =
  <Field extends keyof SignalState>(field: Field) =>
  (state: {signal: SignalState}): SignalState[Field] =>
    state.signal[field];

export const getIndicatorSignalList = select('indicatorSignalList');
export const getIndicatorSignalListRefreshing = select('indicatorSignalListRefreshing');
export const getIndicatorFactorList = select('indicatorFactorList');
export const getMySignalInitialRouteName = select('mySignalInitialRouteName');
export const getMySignalCurrPageType = select('mySignalCurrPageType');
export const getIndicatorSymbol = select('indicatorSymbol');
export const getIndicatorSignalPeriod = select('indicatorSignalPeriod');
export const getSelectedIndicatorSignal = select('selectedIndicatorSignal');
export const getIndicatorSelectedSymbolInfo = select('indicatorSelectedSymbolInfo');
export const getSelectedIndicatorFactorId = select('selectedIndicatorFactorId');
export const getSelectedExitFactorId = select('selectedExitFactorId');
export const getIndicatorOrderCount = select('indicatorOrderCount');
/**
 * Percent as text, '0.04' at first; the robot parameters have a field of the same name that starts
 * empty.
 */
export const getExFeeRate = select('exFeeRate');
export const getSide = select('side');
export const getTrailingLoss = select('trailingLoss');
export const getStopLoss = select('stopLoss');
export const getUltMacdFastLength = select('UltMacdFastLength');
export const getUltMacdSlowLength = select('UltMacdSlowLength');
/**
 * Reads the entry value; `exitUltMacdLength` is a separate field.
 */
export const getLength = select('UltMacdLength');
export const getDMAFastest = select('DMAFastest');
export const getSlowest = select('DMASlowest');
export const getDMAFastLength = select('DMAFastLength');
export const getDMASlowLength = select('DMASlowLength');
export const getUltMomentumPeriod = select('UltMomentumPeriod');
export const getLengthBB = select('UltMomentumLengthBB');
export const getMultBB = select('UltMomentumMultBB');
export const getLengthKC = select('UltMomentumLengthKC');
export const getMultKC = select('UltMomentumMultKC');
export const getTodayKline = select('todayKline');
