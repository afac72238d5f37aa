/*
 * Remembers three page indexes, independent of each other and each starting at 0. The setters
 * store what they get, so the caller has to pass a page that exists.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

/** The tab pages chosen last in the pair chooser, the symbol chooser and the signal list. */
interface MarketSliceState {
  pageIndexSymbolsConvergence: number;
  pageIndexSymbols: number;
  pageIndexSignal: number;
}

/**
 * The action types begin with the name given here, as in `market/setPageIndexSymbols`.
 */
const marketSlice = createSlice({
  name: 'market',
  initialState: {pageIndexSymbolsConvergence: 0, pageIndexSymbols: 0, pageIndexSignal: 0} as MarketSliceState,
  reducers: {
    setPageIndexSymbolsConvergence(state, {payload}: PayloadAction<number>) {
      state.pageIndexSymbolsConvergence = payload;
    },
    setPageIndexSymbols(state, {payload}: PayloadAction<number>) {
      state.pageIndexSymbols = payload;
    },
    setPageIndexSignal(state, {payload}: PayloadAction<number>) {
      state.pageIndexSignal = payload;
    },
  },
});

export const {setPageIndexSymbolsConvergence, setPageIndexSymbols, setPageIndexSignal} = marketSlice.actions;

export default marketSlice.reducer;
