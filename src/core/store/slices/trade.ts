import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

interface TradeState {
  /** The period, in days, last chosen on the pages that share profits: 7, 30 or 90. */
  shareDays: number;
  /** How many days back the trade log reaches. */
  tradeLogSearchDay: number;
}

const tradeSlice = createSlice({
  name: 'trade',
  initialState: {shareDays: 30, tradeLogSearchDay: 1} as TradeState,
  reducers: {
    setShareDays(state, {payload}: PayloadAction<number>) {
      state.shareDays = payload;
    },
    setTradeLogSearchDay(state, {payload}: PayloadAction<number>) {
      state.tradeLogSearchDay = payload;
    },
  },
});

export const {setShareDays, setTradeLogSearchDay} = tradeSlice.actions;

export default tradeSlice.reducer;
