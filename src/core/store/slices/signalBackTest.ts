/*
 * Keeps one signal back-test in the store: the chosen days and fee text, the body of the request
 * and the simulated result. A single action carries whichever parts have changed, and parts it
 * leaves out stay as they are. The result is put in before its orders, so both may come in one
 * action. A change of account brings back the first state.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import {cloneDataParams} from '../../../model/cloneDataParams';
import {SignalBackTestSimulate, type BackTestOrder} from '../../../signals/backTestResult';
import {initialPeriod} from '../../../model/signals/indicatorTables';
import type {Asset, ParamsMap} from '../../../model/signals/signalRecords';
import {accountChanged} from '../accountChanged';

/** The body of a signal back-test request. */
export interface BackTestBody {
  assets: Asset[];
  /** Unix seconds. */
  start: number;
  end: number;
  enterExpr: string;
  enterSide: string;
  exitExpr: string;
  enterParams: ParamsMap;
  exitParams: ParamsMap;
  /** A fraction: the percentage divided by 100. */
  exFeeRate: number;
  initCapital: number;
  kind: number;
  leverage: number;
  orderCount: number;
  period: string;
  qty: number;
  usdt: number;
  scaleMax: number;
  scaleStep: number;
  state: number;
}

/**
 * The two fee fields differ in unit: "0.04" as text here corresponds to 0.0004 in
 * `backTestParams`. Nothing in this slice converts one to the other.
 */
export interface SignalBackTestState {
  /** 0: none chosen. */
  backTestDays: number;
  /** Percent, as text. */
  exFeeRate: string;
  backTestDatas: SignalBackTestSimulate;
  backTestParams: BackTestBody;
}

/**
 * For the three record fields null means the same as absent: the stored value stays.
 */
interface SignalBackTestChanges {
  exFeeRate?: string;
  backTestDays?: number;
  backTestDatas?: SignalBackTestSimulate | null;
  backTestOrders?: BackTestOrder[] | null;
  backTestParams?: Partial<BackTestBody> | null;
}

const initialState: SignalBackTestState = {
  backTestDays: 0,
  exFeeRate: '',
  backTestDatas: cloneDataParams(new SignalBackTestSimulate()),
  backTestParams: {
    assets: [],
    start: 0,
    end: 0,
    enterExpr: '',
    enterSide: '',
    exitExpr: '',
    enterParams: {},
    exitParams: {},
    exFeeRate: 0,
    initCapital: 0,
    kind: 0,
    leverage: 0,
    orderCount: 0,
    period: initialPeriod,
    qty: 0,
    usdt: 0,
    scaleMax: 0,
    scaleStep: 0,
    state: 0,
  },
};

const signalBackTestSlice = createSlice({
  name: 'signalBackTest',
  initialState,
  reducers: {
    /** Takes deep copies, so that later changes of the caller's records never reach the state. */
    updateSignalBackTestData(state, {payload}: PayloadAction<SignalBackTestChanges>) {
      // Compared with undefined rather than tested for truth, so that an empty fee text and 0 days
      // are stored too.
      if (payload.exFeeRate !== undefined) state.exFeeRate = payload.exFeeRate;
      if (payload.backTestDays !== undefined) state.backTestDays = payload.backTestDays;
      if (payload.backTestDatas) state.backTestDatas = cloneDataParams(payload.backTestDatas);
      // Must follow the line above: when a result and separate orders come together, the separate
      // orders win. An empty array is truthy and so empties the list.
      if (payload.backTestOrders) state.backTestDatas.orders = cloneDataParams(payload.backTestOrders);
      if (payload.backTestParams) state.backTestParams = cloneDataParams(payload.backTestParams) as BackTestBody;
    },
  },
  extraReducers: (on) => on.addCase(accountChanged, () => initialState),
});

export const {updateSignalBackTestData} = signalBackTestSlice.actions;

export default signalBackTestSlice.reducer;
