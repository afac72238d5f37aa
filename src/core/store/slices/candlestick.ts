import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

import type {MarketTab} from './home';

/** One interval of the charts: `interval` for the service, `interval_tv` for the charting page. */
export interface KLineInterval {
  label: string;
  short_label?: string;
  interval: string;
  interval_tv: string;
}

export interface IndicatorSlot {
  label: string;
  /** The study as the charting page names it; the empty text switches the slot off. */
  params: {name: string; forceOverlay?: boolean};
}

export interface CandlestickSet {
  chartType: number;
  indicatorsCfg: {volume: IndicatorSlot; basic: IndicatorSlot; advanced: IndicatorSlot};
}

export interface CandlestickState {
  candlestickSet: CandlestickSet;
  intervalType: (KLineInterval & {index: number}) | null;
  symbolKind: string;
  /** As chosen on a chart; empty for the user's own exchange. */
  exchangeName: string;
  currIntervalList: KLineInterval[];
}

export const DEFAULT_INTERVALS: KLineInterval[] = [
  {label: '1m', short_label: '1m', interval: '1m', interval_tv: '1'},
  {label: '5m', short_label: '5m', interval: '5m', interval_tv: '5'},
  {label: '15m', short_label: '15m', interval: '15m', interval_tv: '15'},
  {label: '30m', short_label: '30m', interval: '30m', interval_tv: '30'},
  {label: '1D', short_label: '1D', interval: '1d', interval_tv: '1D'},
];

const initialState: CandlestickState = {
  candlestickSet: {
    chartType: 1,
    indicatorsCfg: {
      volume: {label: 'VOLUME', params: {name: 'Volume', forceOverlay: true}},
      basic: {label: 'MA', params: {name: 'MA Cross'}},
      advanced: {label: 'MACD', params: {name: 'MACD'}},
    },
  },
  intervalType: null,
  symbolKind: 'spot',
  exchangeName: '',
  currIntervalList: DEFAULT_INTERVALS,
};

const candlestickSlice = createSlice({
  name: 'candlestick',
  initialState,
  reducers: {
    setCandlestickSet(state, {payload}: PayloadAction<CandlestickSet>) {
      state.candlestickSet = payload;
    },
    setIntervalType(state, {payload}: PayloadAction<CandlestickState['intervalType']>) {
      state.intervalType = payload;
    },
    setCurrIntervalList(state, {payload}: PayloadAction<KLineInterval[]>) {
      state.currIntervalList = payload;
    },
    setSymbolType(state, {payload}: PayloadAction<string>) {
      state.symbolKind = payload;
    },
    setExchangeType(state, {payload}: PayloadAction<string>) {
      state.exchangeName = payload;
    },
  },
});

export const {setCandlestickSet, setIntervalType, setCurrIntervalList, setSymbolType, setExchangeType} =
  candlestickSlice.actions;

/** By their types: a saved choice may name a text that is gone since. */
const PLAIN_TABS: Record<string, MarketTab | undefined> = {
  MyMarket: {key: 'MyMarket', name: 'home_favorite', disabledDrag: false, disabledResorted: false},
  UsdtMarket: {key: 'UsdtMarket', name: 'my_crypto', disabledDrag: false, disabledResorted: false},
  Gainer: {key: 'Gainer', name: 'home_gainer'},
  Loser: {key: 'Loser', name: 'home_loser'},
};

/** The market tabs that list single coins, the favourites always among them. */
export function filterMarketData(list: MarketTab[]): MarketTab[] {
  const kept = list.flatMap(({key}) => PLAIN_TABS[key] ?? []);
  return kept.some(({key}) => key === 'MyMarket') ? kept : [PLAIN_TABS.MyMarket!, ...kept];
}

export default candlestickSlice.reducer;
