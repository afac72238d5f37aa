/*
 * Holds data that many screens can share: market prices, the common configuration and the symbols
 * of each exchange. Prices and configuration are replaced whole, while symbols are merged by
 * exchange. The reducers return new objects instead of changing the draft, and the selectors hand
 * out the stored references, which stay the same until the next change.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

/** An exchange as the common configuration lists it. */
export interface Exchange {
  name: string;
  /** The exchange's own page, opened when its quick authorisation fails. */
  url: string;
  spot: boolean;
  future: boolean;
  dualFuture: boolean;
}

/** One agency level. */
export interface Vip {
  level: number;
  commission: number;
  upgradeNeedChildren: number;
  upgradeNeedPeer: number;
  globalCommission: number;
  peerCommission?: number;
}

export interface GlobalConfig {
  atrRatio: number;
  code: number;
  exchange: Exchange[];
  vip: Vip[];
  withdrawFee: number;
  withdrawFeeTron: number;
  withdrawMin: number;
  withdrawMinTron: number;
  telegramBotId: number;
  polygonChannel?: number;
  tronChannel?: number;
  /**
   * Fields not listed above may be present too; they read as `unknown` and need a check before
   * use.
   */
  [other: string]: unknown;
}

export interface SymbolsInfo {
  symbol: string;
  accuracy: number;
  val: number;
  future: number;
  leverage: number;
  hot: boolean;
  [other: string]: unknown;
}

interface GlobalState {
  marketPrices: object[];
  globalConfig: GlobalConfig;
  /**
   * By exchange. With `{a: [x], b: [y]}` stored, a payload of `{a: [z]}` gives `{a: [z], b: [y]}`:
   * the list of one exchange is replaced, not joined.
   */
  allSymbolsInfo: Record<string, SymbolsInfo[]>;
}

/**
 * The zeros hold until `setGlobalConfig` runs, so a `withdrawFee` of 0 may only mean that no
 * configuration has been set yet.
 */
export const GlobalInitialState: GlobalState = {
  marketPrices: [],
  globalConfig: {
    atrRatio: 0,
    code: 0,
    exchange: [],
    vip: [],
    withdrawFee: 0,
    withdrawFeeTron: 0,
    withdrawMin: 0,
    withdrawMinTron: 0,
    telegramBotId: 0,
  },
  allSymbolsInfo: {},
};

const globalSlice = createSlice({
  name: 'global',
  initialState: GlobalInitialState,
  reducers: {
    setMarketPrices: (state, {payload}: PayloadAction<object[]>) => ({...state, marketPrices: payload}),
    // A field that the payload lacks is gone afterwards; it is neither kept from the old
    // configuration nor filled from the initial one.
    setGlobalConfig: (state, {payload}: PayloadAction<GlobalConfig>) => ({...state, globalConfig: payload}),
    /** Merged by exchange: a reply for one exchange must not take the others' symbols away. */
    setAllSymbolsInfo: (state, {payload}: PayloadAction<Record<string, SymbolsInfo[]>>) => ({
      ...state,
      allSymbolsInfo: {...state.allSymbolsInfo, ...payload},
    }),
  },
});

export const {setMarketPrices, setGlobalConfig, setAllSymbolsInfo} = globalSlice.actions;

type WithGlobal = {global: GlobalState};
export const getMarketPrices = (state: WithGlobal): object[] => state.global.marketPrices;
export const getGlobalConfig = (state: WithGlobal): GlobalConfig => state.global.globalConfig;
export const getAllSymbolsInfo = (state: WithGlobal): GlobalState['allSymbolsInfo'] => state.global.allSymbolsInfo;

export default globalSlice.reducer;
