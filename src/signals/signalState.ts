/** What the signal pages keep across screens and restarts, as it is at first. */
import {FutureSideType} from '../core/tables/enums';
import {VOMarketPrice, type Ticker} from '../model/VOMarketPrice';
import {Price24hVO} from '../model/Price24h';
import {SignalBackTestSimulate, type BackTestOrder} from './backTestResult';
import {INIT_DATA, INIT_DATA_EXIT} from './conditionTree';
import {
  INDICATORID,
  initialEntryFactorId,
  initialExitFactorId,
  initialSymbol,
  mySignalInitialPage,
} from '../model/signals/indicatorTables';
import {Req_v2_as_signal_simulate, Res_data_v2_as_signal_robot_list} from '../model/signals/signalRecords';
import type {Factor, ParamsMap} from '../model/signals/signalRecords';

type SignalRecord = Res_data_v2_as_signal_robot_list;

const noTicker: Ticker = new VOMarketPrice();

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

const indicatorSignals = {
  mySignalCurrPageType: mySignalInitialPage as string,
  mySignalInitialRouteName: mySignalInitialPage as string,
  indicatorFactorList: [] as Factor[],
  indicatorSignalList: [] as SignalRecord[],
  /** Set to make the list page load again. */
  indicatorSignalListRefreshing: false,
  todayKline: new Price24hVO(),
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
  /** The same conditions as they are sent: these texts also have the further comparisons. */
  enterExpr: '',
  exitExpr: '',
  /** The numbers of their indicators, by row. */
  enterParams: {} as ParamsMap,
  exitParams: {} as ParamsMap,
  /** The row that decides the direction, as it is sent. */
  enterSide: '',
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

export const initialSignalState = {
  ...patternSignals,
  ...priceSignals,
  ...indicatorSignals,
  ...formMirror,
  ...entryParams,
  ...exitParams,
  ...backTest,
};

export type SignalState = typeof initialSignalState;

/** What a change of account leaves: the catalogues, which are the same for everybody. */
export const forNextAccount = ({patternFactorList, indicatorFactorList}: SignalState): SignalState => ({
  ...initialSignalState,
  ...{patternFactorList, indicatorFactorList},
});
