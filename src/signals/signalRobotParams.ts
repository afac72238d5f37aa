/** What the user last chose for a signal robot. The futures and the spot robots keep one record each. */
import {TradeStrategyState} from '../core/tables/enums';
import {INIT_DATA, INIT_DATA_EXIT, INIT_VALUE} from './conditionTree';
import {parseLogicConditionEx} from './conditionWriter';
import {initialPeriod, initialSymbol} from '../model/signals/indicatorTables';

export interface SignalRobotParams {
  orderCount: number;
  state: TradeStrategyState;
  open: boolean;
  leverage: number;
  period: string;
  /** The first entry tree as JSON text; never changed. */
  entryFactorIds: string;
  enterExpr: string;
  exitExpr: string;
  /** JSON texts: parameters by left identifier, and the last used ones by indicator name. */
  entryParams: string;
  exitParams: string;
  saveEntryParams: string;
  saveExitParams: string;
  /** JSON text: by editor and left identifier the names of the parameters that people have set themselves. */
  ownParams: string;
  /** The pairs for which the prices among the parameters were typed. */
  pricedFor: string;
  selectedEntryTabIndex: number;
  selectedExitTabIndex: number;
  symbol: string;
  /** Entry indicators whose direction opens a position, "!" before an inverted one; none: automatic. */
  openSide: string[];
  /** The fee that the person has chosen for back-tests, in percent. Empty: what the account pays. */
  exFeeRate: string;
  /** 0: none chosen yet. */
  backTestDays: number;
  ctaAlerted: boolean;
}

export const initialRobotParams: SignalRobotParams = {
  orderCount: 1,
  state: TradeStrategyState.Loop,
  open: true,
  leverage: 5,
  period: initialPeriod,
  entryFactorIds: JSON.stringify(INIT_DATA),
  enterExpr: parseLogicConditionEx(INIT_DATA),
  exitExpr: parseLogicConditionEx(INIT_DATA_EXIT, null, false),
  entryParams: '{}',
  exitParams: '{}',
  saveEntryParams: '{}',
  saveExitParams: '{}',
  ownParams: '{}',
  pricedFor: '',
  selectedEntryTabIndex: 0,
  selectedExitTabIndex: 0,
  symbol: initialSymbol,
  openSide: [INIT_VALUE.id],
  exFeeRate: '',
  backTestDays: 0,
  ctaAlerted: false,
};

/** 0, false and the empty text leave these as they are. */
const COPIED_WHEN_SET = [
  'orderCount',
  'state',
  'leverage',
  'period',
  'entryParams',
  'exitParams',
  'saveEntryParams',
  'saveExitParams',
  'ownParams',
  'pricedFor',
  'symbol',
  'backTestDays',
] as const;

/** Any value changes these. */
const COPIED_WHEN_GIVEN = [
  'open',
  'enterExpr',
  'exitExpr',
  'selectedEntryTabIndex',
  'selectedExitTabIndex',
  'openSide',
  'exFeeRate',
  'ctaAlerted',
] as const;

export function mergeRobotParams(params: SignalRobotParams, changes: Partial<SignalRobotParams>): SignalRobotParams {
  const taken = [
    ...COPIED_WHEN_SET.filter((field) => changes[field]),
    ...COPIED_WHEN_GIVEN.filter((field) => changes[field] !== undefined),
  ];
  return {...params, ...Object.fromEntries(taken.map((field) => [field, changes[field]]))};
}
