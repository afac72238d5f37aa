import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

export interface TradeState {
  /** The period, in days, last chosen on the pages that share profits: 7, 30 or 90. */
  shareDays: number;
}

const tradeSlice = createSlice({
  name: 'trade',
  initialState: {shareDays: 30} as TradeState,
  reducers: {
    setShareDays(state, {payload}: PayloadAction<number>) {
      state.shareDays = payload;
    },
  },
});

export const {setShareDays} = tradeSlice.actions;

export default tradeSlice.reducer;
