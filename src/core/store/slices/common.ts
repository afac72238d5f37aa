import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

interface CommonSliceState {
  /** The unit that pairs are quoted in: "USD" for a Kraken account, else "USDT". */
  symbolUnit: string;
}

const commonSlice = createSlice({
  name: 'commonSlice',
  initialState: {symbolUnit: 'USD'} as CommonSliceState,
  reducers: {
    setSymbolUnit(state, {payload}: PayloadAction<string>) {
      state.symbolUnit = payload;
    },
  },
});

export const {setSymbolUnit} = commonSlice.actions;
export const getSymbolUnit = (state: {common: CommonSliceState}): string => state.common.symbolUnit;

export default commonSlice.reducer;
