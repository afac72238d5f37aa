/*
 * Remembers two search periods that are set and read independently. Both start from
 * `defaultSearchDays`, and the setters store the number as given, without a range check.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';

/** The periods, in days, last chosen in the market of published bots and in its detail list. */
interface FollowMarketState {
  filterSearchDays: number;
  detailFilterSearchDays: number;
}

export const defaultSearchDays = 90;

const followMarketSlice = createSlice({
  name: 'followMarket',
  initialState: {filterSearchDays: defaultSearchDays, detailFilterSearchDays: defaultSearchDays} as FollowMarketState,
  reducers: {
    setFilterSearchDays(state, {payload}: PayloadAction<number>) {
      state.filterSearchDays = payload;
    },
    setDetailFilterSearchDays(state, {payload}: PayloadAction<number>) {
      state.detailFilterSearchDays = payload;
    },
  },
});

export const {setFilterSearchDays, setDetailFilterSearchDays} = followMarketSlice.actions;

/**
 * The selectors look under `followMarketReducer`, not under the slice's name `followMarket`; the
 * root reducer has to mount the slice by that key, or they read from undefined.
 */
type Stored = {followMarketReducer: FollowMarketState};
export const getFilterSearchDays = (state: Stored): number => state.followMarketReducer.filterSearchDays;
export const getDetailFilterSearchDays = (state: Stored): number => state.followMarketReducer.detailFilterSearchDays;

export default followMarketSlice.reducer;
