/*
 * Holds one set of asset figures, which `setMyAssets` replaces whole. `accountChanged` puts the
 * zeros back, so that figures of one account don't stay on for the next.
 */
import {accountChanged} from '../accountChanged';

import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

const NO_ASSETS = {
  available: 0,
  balance: 0,
  balanceLock: 0,
  cny: 0,
  code: 0,
  futureBuyed: 0,
  futureTotal: 0,
  futuresLongBuyed: 0,
  futuresShortBuyed: 0,
  marginBalance: 0,
  spotBuyed: 0,
  spotTotal: 0,
  totalUnrealized: 0,
  usdt: 0,
};

/**
 * Derived from the zeros above: a figure added there becomes required in the payload too.
 */
type AssetFigures = typeof NO_ASSETS;
interface AssetsState {
  myAssets: AssetFigures;
}

const assetsSlice = createSlice({
  name: 'assets',
  initialState: {myAssets: NO_ASSETS} as AssetsState,
  reducers: {
    setMyAssets: (state, {payload}: PayloadAction<AssetFigures>) => ({...state, myAssets: payload}),
  },
  extraReducers: (on) => on.addCase(accountChanged, () => ({myAssets: NO_ASSETS})),
});

export const {setMyAssets} = assetsSlice.actions;

export default assetsSlice.reducer;
