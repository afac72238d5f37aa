/*
 * Holds the working state of the signal screens: signal lists and selections by kind, a mirror of
 * the signal form, and the inputs and results of a back test. The groups of starting values are
 * spread into one flat state, and `set` and `select` make a typed setter or selector from a
 * field's name alone. Most actions replace one field; `updateIndicatorSignalParams` instead merges
 * a form snapshot or a signal record. There the same value may come twice, as a field and inside
 * `factorConf`, and the order of the steps decides which one stays.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import type {Ticker} from '../../../market/VOMarketPrice';
import {INIT_DATA, INIT_DATA_EXIT} from '../../../signals/conditionTree';
import {
  initialEntryFactorId,
  initialExitFactorId,
  initialSymbol,
  INDICATORID,
  mySignalInitialPage,
} from '../../../signals/indicatorTables';
import {
  Req_v2_as_signal_simulate,
  Res_data_v2_as_signal_robot_list,
  SignalBackTestSimulate,
  type BackTestOrder,
  type Factor,
  type MyFactorConf,
  type Price24h,
} from '../../../signals/signalRecords';
import {FutureSideType} from '../../tables/enums';

type SignalRecord = Res_data_v2_as_signal_robot_list;

/**
 * Starting value of the three selected-symbol fields, so that readers find a ticker with blank
 * texts and not null. The fields share this one object; their setters put another in its place and
 * don't edit it.
 */
const noTicker: Ticker = {
  s: '',
  c: 0,
  P: 0,
  q: 0,
  hp: '',
  tp: '',
  ty: -1,
  board: '',
  isCollection: false,
  isChange: false,
};
/**
 * Lets `todayKline` be read field by field before the first `setTodayKline`.
 */
const noFigures: Price24h = {s: '', c: 0, o: 0, P: 0, h: 0, l: 0, ml: 0, q: 0, v: 0};

/** Pattern signals and the pattern pages. */
const patternSignals = {
  patternFactorList: [] as Factor[],
  patternSignalList: [] as SignalRecord[],
  patternSignalListRefreshing: false,
  /** The factors that run on `patternSymbol` as futures signals. */
  allRunningSymbolPatternListIDs: [] as number[],
  patternSymbol: initialSymbol,
  patternSignalPeriod: '4h',
  patternSelectedSymbolInfo: noTicker,
  selectedPattern: new Res_data_v2_as_signal_robot_list(),
};

const priceSignals = {
  priceSignalList: [] as SignalRecord[],
  priceSignalListRefreshing: false,
  priceSymbol: initialSymbol,
  priceSelectedSymbolInfo: noTicker,
  selectedPriceSignal: new Res_data_v2_as_signal_robot_list(),
};

/**
 * The page type and the initial route name start out equal but are set separately. Their casts to
 * `string` let the setters take other page names than the initial one.
 */
const indicatorSignals = {
  mySignalCurrPageType: mySignalInitialPage as string,
  mySignalInitialRouteName: mySignalInitialPage as string,
  indicatorFactorList: [] as Factor[],
  indicatorSignalList: [] as SignalRecord[],
  /** Set to make the list page load again. */
  indicatorSignalListRefreshing: false,
  todayKline: noFigures,
  /** The signal opened in the form; an empty record for a new one. */
  selectedIndicatorSignal: new Res_data_v2_as_signal_robot_list(),
  indicatorSelectedSymbolInfo: noTicker,
  indicatorSymbol: initialSymbol,
  indicatorSignalPeriod: '5m',
};

/** What the signal form last held. Numbers stand as the texts that were typed. */
const formMirror = {
  selectedIndicatorFactorId: initialEntryFactorId,
  /** Condition trees as JSON texts. */
  entryFactorIds: JSON.stringify(INIT_DATA),
  exitFactorIds: JSON.stringify(INIT_DATA_EXIT),
  enterSideNot: false,
  enterSideID: INDICATORID.UltMACD as number | string,
  indicatorOrderCount: '' as string | number,
  selectedExitFactorId: initialExitFactorId,
  selectedExitFactorIds: [initialExitFactorId],
  exitTab: 0,
  exit: true,
  trailingLossVisible: false,
  stopLossVisible: false,
  trailingLoss: '1',
  stopLoss: '1',
  side: FutureSideType.UP as number,
};

/**
 * An empty text means that nothing was entered. A snapshot can't bring that state back, because
 * merging skips empty texts; only a field's own setter can, as in `setUltMacdFastLength('')`.
 */
const entryParams = {
  UltMacdOrderCount: '',
  UltMacdPeriod: '',
  UltMacdFastLength: '',
  UltMacdLength: '',
  UltMacdSlowLength: '',
  UltMacdGreed: false,
  UltMacdExtreme: false,
  DMAOrderCount: '',
  DMAPeriod: '',
  DMAFastest: '',
  DMAFastLength: '',
  DMASlowest: '',
  DMASlowLength: '',
  UltMomentumOrderCount: '',
  UltMomentumPeriod: '',
  UltMomentumLengthBB: '',
  UltMomentumLengthKC: '',
  UltMomentumMultBB: '',
  UltMomentumMultKC: '',
  UltMomentumExtreme: false,
};

/**
 * The exit side of the same indicators. These fields have no setters of their own: they change
 * through the snapshot fields of `updateIndicatorSignalParams`, and a `factorConf` doesn't reach
 * them.
 */
const exitParams = {
  exitUltMacdOrderCount: '',
  exitUltMacdPeriod: '',
  exitUltMacdFastLength: '',
  exitUltMacdLength: '',
  exitUltMacdSlowLength: '',
  exitUltMacdGreed: false,
  exitUltMacdExtreme: false,
  exitDMAOrderCount: '',
  exitDMAPeriod: '',
  exitDMAFastest: '',
  exitDMAFastLength: '',
  exitDMASlowest: '',
  exitDMASlowLength: '',
  exitUltMomentumLengthBB: '',
  exitUltMomentumLengthKC: '',
  exitUltMomentumMultBB: '',
  exitUltMomentumMultKC: '',
  exitUltMomentumExtreme: false,
};

/**
 * `backTestOrders` and the `orders` inside `backTestDatas` are two places: `setBacktesOders`
 * writes the first, `setOders` the second, and neither updates the other.
 */
const backTest = {
  backTestStartTime: 0,
  backTestEndTime: 0,
  backTestParams: new Req_v2_as_signal_simulate() as object,
  backTestDatas: new SignalBackTestSimulate(),
  backtestDrawdown: [] as unknown[],
  cumProfit: [] as unknown[],
  backTestOrders: [] as BackTestOrder[],
  /** Percent, as text. */
  exFeeRate: '0.04',
  backTestDays: 30,
  countDownTimer: 0,
  loadingModalVisible: false,
};

/**
 * All groups share one set of names. If two groups had a field of the same name, the later spread
 * would win without a warning, hence the prefixes.
 */
const initialState = {
  ...patternSignals,
  ...priceSignals,
  ...indicatorSignals,
  ...formMirror,
  ...entryParams,
  ...exitParams,
  ...backTest,
};

/**
 * The types come from the starting values, which is why some of those carry casts: an empty list
 * or text alone wouldn't tell what the setters may store.
 */
export type SignalState = typeof initialState;

/** A snapshot of the signal form, or a signal record of the service. */
export type IndicatorSignalChanges = Partial<SignalState> & {symbol?: string; factorConf?: Partial<MyFactorConf>};

/** Replaces one field with the payload. */
const set =
  <Field extends keyof SignalState>(field: Field) =>
  (state: SignalState, {payload}: PayloadAction<SignalState[Field]>): void => {
    // Changes the draft that Redux Toolkit passes in, so nothing is returned. The payload's type
    // follows from the field, and a call such as `setExitTab('1')` doesn't compile.
    state[field] = payload;
  };

/** Fields that a snapshot changes only by a value other than 0, false and the empty text. */
const COPIED_WHEN_SET = [
  'indicatorSymbol',
  'selectedIndicatorFactorId',
  'selectedExitFactorId',
  'selectedExitFactorIds',
  'entryFactorIds',
  'enterSideID',
  'exitFactorIds',
  'trailingLoss',
  'stopLoss',
] as const;

/**
 * Kept apart from the list above because these are copied after `factorConf`, so that a snapshot's
 * own parameters win over the configured ones. `UltMacdExtreme` stands here, so a snapshot can
 * switch it on but not off.
 */
const PARAMS_COPIED_WHEN_SET = [
  'indicatorOrderCount',
  'indicatorSignalPeriod',
  'UltMacdFastLength',
  'UltMacdSlowLength',
  'UltMacdLength',
  'UltMacdExtreme',
  'DMASlowest',
  'DMAFastest',
  'DMAFastLength',
  'DMASlowLength',
  'UltMomentumLengthBB',
  'UltMomentumMultBB',
  'UltMomentumLengthKC',
  'UltMomentumMultKC',
  'exitUltMacdFastLength',
  'exitUltMacdSlowLength',
  'exitUltMacdLength',
  'exitDMAFastest',
  'exitDMAFastLength',
  'exitDMASlowest',
  'exitDMASlowLength',
  'exitUltMomentumLengthBB',
  'exitUltMomentumLengthKC',
  'exitUltMomentumMultBB',
  'exitUltMomentumMultKC',
] as const;

/** Flags that a snapshot changes by false too. `UltMacdExtreme` is not among them. */
const FLAGS_COPIED_WHEN_GIVEN = [
  'enterSideNot',
  'UltMomentumExtreme',
  'exitUltMacdExtreme',
  'exitUltMomentumExtreme',
] as const;

/** The built-in indicators' values in a signal's configuration, and the fields that mirror them as texts. */
const CONFIGURED_PARAMS = {
  UltMacd: {
    fastLength: 'UltMacdFastLength',
    slowLength: 'UltMacdSlowLength',
    length: 'UltMacdLength',
  },
  DMA: {
    slowest: 'DMASlowest',
    fastest: 'DMAFastest',
    fastLength: 'DMAFastLength',
    slowLength: 'DMASlowLength',
  },
  UltMomentum: {
    lengthBB: 'UltMomentumLengthBB',
    multBB: 'UltMomentumMultBB',
    lengthKC: 'UltMomentumLengthKC',
    multKC: 'UltMomentumMultKC',
  },
} as const;

/**
 * 0, false and the empty text count as given, unlike in a plain truth test. That lets `extreme:
 * false` in a configuration switch a flag off.
 */
const isGiven = (value: unknown) => value !== undefined && value !== null;

/**
 * Copies the listed fields that hold a truthy value and leaves the others as they were. The text
 * '0' and an empty list are truthy and are copied; the number 0 is not.
 */
function copyWhenSet(state: SignalState, changes: IndicatorSignalChanges, fields: readonly (keyof SignalState)[]) {
  // `Object.assign` is used because the compiler can't match the type of a value to a field name
  // that varies in a loop.
  for (const field of fields) if (changes[field]) Object.assign(state, {[field]: changes[field]});
}

/**
 * Carries a signal's configuration over to the flat form fields. The form holds typed texts, so
 * numbers become texts here, and whatever the configuration lacks keeps its present value.
 */
function applyConfiguration(state: SignalState, conf: Partial<MyFactorConf>) {
  // A configured 0 is skipped like a missing value: with '1' in the form, 0 leaves '1', while 2.5
  // gives '2.5'.
  if (conf.trailingLoss) state.trailingLoss = String(conf.trailingLoss);
  if (conf.stopLoss) state.stopLoss = String(conf.stopLoss);
  if (conf.side) state.side = conf.side;
  for (const [name, fields] of Object.entries(CONFIGURED_PARAMS)) {
    const indicator = name as keyof typeof CONFIGURED_PARAMS;
    const params = conf[indicator] as Record<string, unknown> | undefined;
    // A configuration needn't hold every indicator; the fields of an absent one stay untouched.
    if (!params) continue;
    // Builds the field name, as in `UltMacd` and `Period` to `UltMacdPeriod`. The state's fields
    // have to keep to this pattern, since the compiler doesn't check it here. The period is copied
    // as it is, without conversion.
    if (params.period) Object.assign(state, {[`${indicator}Period`]: params.period});
    for (const [param, field] of Object.entries(fields)) {
      // For example, `{DMA: {slowest: 30}}` sets `DMASlowest` to '30'; parameters not named in
      // `CONFIGURED_PARAMS` are ignored.
      if (params[param]) Object.assign(state, {[field]: String(params[param])});
    }
    // The state has no `DMAExtreme`, so DMA is left out. For the other two, false is taken over as
    // well, and only null or undefined keeps the old flag.
    if (indicator !== 'DMA' && isGiven(params.extreme)) state[`${indicator}Extreme`] = params.extreme as boolean;
  }
}

/**
 * The keys below name the actions and needn't match the fields: `setGreed` writes `UltMacdGreed`,
 * `setLength` writes `UltMacdLength` and `setFastest` writes `DMAFastest`. Renaming a key changes
 * the action's type, not the state.
 */
export const signalSlice = createSlice({
  name: 'signal',
  initialState,
  reducers: {
    setPatternFactorList: set('patternFactorList'),
    setPatternSignalList: set('patternSignalList'),
    setPatternSignalListRefreshing: set('patternSignalListRefreshing'),
    setPatternSymbol: set('patternSymbol'),
    setPatternSignalPeriod: set('patternSignalPeriod'),
    setPatternSelectedSymbolInfo: set('patternSelectedSymbolInfo'),
    setSelectedPattern: set('selectedPattern'),
    setAllRunningSymbolPatternListIDs: set('allRunningSymbolPatternListIDs'),
    setPriceSignalList: set('priceSignalList'),
    setPriceSignalListRefreshing: set('priceSignalListRefreshing'),
    setPriceSymbol: set('priceSymbol'),
    setPriceSelectedSymbolInfo: set('priceSelectedSymbolInfo'),
    setSelectedPriceSignal: set('selectedPriceSignal'),
    setMySignalCurrPageType: set('mySignalCurrPageType'),
    setMysignalInitialRoutName: set('mySignalInitialRouteName'),
    setIndicatorFactorList: set('indicatorFactorList'),
    setIndicatorSignalList: set('indicatorSignalList'),
    setIndicatorSignalListRefreshing: set('indicatorSignalListRefreshing'),
    setTodayKline: set('todayKline'),
    setSelectedIndicatorSignal: set('selectedIndicatorSignal'),
    setIndicatorSelectedSymbolInfo: set('indicatorSelectedSymbolInfo'),
    setIndicatorSymbol: set('indicatorSymbol'),
    setIndicatorSignalPeriod: set('indicatorSignalPeriod'),
    setSelectedIndicatorFactorId: set('selectedIndicatorFactorId'),
    setExitTab: set('exitTab'),
    setExit: set('exit'),
    setTrailingLossVisible: set('trailingLossVisible'),
    setStopLossVisible: set('stopLossVisible'),
    setTrailingLoss: set('trailingLoss'),
    setStopLoss: set('stopLoss'),
    setSide: set('side'),
    setUltMacdOderCount: set('UltMacdOrderCount'),
    setUltMacdPeriod: set('UltMacdPeriod'),
    setUltMacdFastLength: set('UltMacdFastLength'),
    setGreed: set('UltMacdGreed'),
    setLength: set('UltMacdLength'),
    setUltMacdSlowLength: set('UltMacdSlowLength'),
    setDMAOderCount: set('DMAOrderCount'),
    setDMAPeriod: set('DMAPeriod'),
    setFastest: set('DMAFastest'),
    setDMAFastLength: set('DMAFastLength'),
    setDMASlowest: set('DMASlowest'),
    setDMASlowLength: set('DMASlowLength'),
    setUltMomentumOderCount: set('UltMomentumOrderCount'),
    setUltMomentumPeriod: set('UltMomentumPeriod'),
    setLengthBB: set('UltMomentumLengthBB'),
    setMultBB: set('UltMomentumMultBB'),
    setLengthKC: set('UltMomentumLengthKC'),
    setMultKC: set('UltMomentumMultKC'),
    setBackTestStartTime: set('backTestStartTime'),
    setBackTestEndTime: set('backTestEndTime'),
    setBackTestParams: set('backTestParams'),
    setBackTestDatas: set('backTestDatas'),
    setBacktesDrawdown: set('backtestDrawdown'),
    setCumProfit: set('cumProfit'),
    setBacktesOders: set('backTestOrders'),
    setExFeeRate: set('exFeeRate'),
    setBackTestDays: set('backTestDays'),
    setCountDownTimer: set('countDownTimer'),
    setLoadingModalVisible: set('loadingModalVisible'),
    setOders(state, {payload}: PayloadAction<BackTestOrder[]>) {
      // Only the orders are exchanged; the other results are carried over by the spread, which
      // makes a plain object of the old one's own fields.
      state.backTestDatas = {...state.backTestDatas, orders: payload};
    },
    /** Merges a form snapshot or a whole signal record into the form mirror; later steps win. */
    updateIndicatorSignalParams(state, {payload}: PayloadAction<IndicatorSignalChanges>) {
      // A signal record names its symbol `symbol`, a snapshot `indicatorSymbol`. If both are
      // given, the next step overwrites this one.
      if (payload.symbol) state.indicatorSymbol = payload.symbol;
      copyWhenSet(state, payload, COPIED_WHEN_SET);
      // Comes after the first list, so the configuration wins there: `trailingLoss: '2'` beside a
      // configured 3 ends as '3'.
      if (payload.factorConf) applyConfiguration(state, payload.factorConf);
      // Comes after the configuration, so the snapshot wins here: `UltMacdFastLength: '12'` beside
      // a configured `fastLength` of 10 ends as '12'. An empty text would leave the '10'.
      copyWhenSet(state, payload, PARAMS_COPIED_WHEN_SET);
      for (const flag of FLAGS_COPIED_WHEN_GIVEN) {
        const value = payload[flag];
        // Here false overwrites true, and only a missing flag is passed over. It also overrides an
        // `extreme` that the configuration has just set for `UltMomentum`.
        if (value !== undefined && value !== null) state[flag] = value;
      }
    },
  },
});

export const {
  setPatternFactorList,
  setPatternSignalList,
  setPatternSignalListRefreshing,
  setPatternSymbol,
  setPatternSignalPeriod,
  setPatternSelectedSymbolInfo,
  setSelectedPattern,
  setAllRunningSymbolPatternListIDs,
  setPriceSignalList,
  setPriceSignalListRefreshing,
  setPriceSymbol,
  setPriceSelectedSymbolInfo,
  setSelectedPriceSignal,
  setMySignalCurrPageType,
  setMysignalInitialRoutName,
  setIndicatorFactorList,
  setIndicatorSignalList,
  setIndicatorSignalListRefreshing,
  setTodayKline,
  setSelectedIndicatorSignal,
  setIndicatorSelectedSymbolInfo,
  setIndicatorSymbol,
  setIndicatorSignalPeriod,
  setSelectedIndicatorFactorId,
  setExitTab,
  setExit,
  setTrailingLossVisible,
  setStopLossVisible,
  setTrailingLoss,
  setStopLoss,
  setSide,
  setUltMacdOderCount,
  setUltMacdPeriod,
  setUltMacdFastLength,
  setGreed,
  setLength,
  setUltMacdSlowLength,
  setDMAOderCount,
  setDMAPeriod,
  setFastest,
  setDMAFastLength,
  setDMASlowest,
  setDMASlowLength,
  setUltMomentumOderCount,
  setUltMomentumPeriod,
  setLengthBB,
  setMultBB,
  setLengthKC,
  setMultKC,
  setBackTestStartTime,
  setBackTestEndTime,
  setBackTestParams,
  setBackTestDatas,
  setBacktesDrawdown,
  setCumProfit,
  setBacktesOders,
  setExFeeRate,
  setBackTestDays,
  setCountDownTimer,
  setLoadingModalVisible,
  setOders,
  updateIndicatorSignalParams,
} = signalSlice.actions;

/**
 * Counterpart of `set`. It expects the slice under `signal` in the root state and returns the
 * stored reference, so a selected list or record stays the same object until it is changed.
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
export const getExFeeRate = select('exFeeRate');
export const getSide = select('side');
export const getTrailingLoss = select('trailingLoss');
export const getStopLoss = select('stopLoss');
export const getUltMacdFastLength = select('UltMacdFastLength');
export const getUltMacdSlowLength = select('UltMacdSlowLength');
/**
 * The short names belong to single indicators: `getLength` reads UltMacd's length, `getSlowest`
 * DMA's, and the BB and KC ones read UltMomentum's.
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

export default signalSlice.reducer;
