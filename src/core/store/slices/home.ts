/*
 * Keeps two lists of market tabs, the selected and the unselected ones. Each setter replaces its
 * own list and leaves the other alone, so moving a tab between them takes both actions.
 */
import {createSlice, type PayloadAction} from '@reduxjs/toolkit';
import type {TextKey} from '../../../i18n/textKey';

/** One market tab: `name` is the key of its text. */
export interface MarketTab {
  /**
   * Identifies the tab: `filterMarketData` in the candlestick slice looks tabs up by it and drops
   * those whose key it doesn't know.
   */
  key: string;
  name: TextKey;
  disabledDrag?: boolean;
  disabledResorted?: boolean;
}

interface HomeSliceState {
  selectGridTitleList: MarketTab[];
  /**
   * Undefined until `setUnSelectGridTitleList` has run, which is not the same as an empty list.
   */
  unSelectGridTitleList?: MarketTab[];
}

const initialState: HomeSliceState = {
  selectGridTitleList: [
    {key: 'MyMarket', name: 'home_favorite', disabledDrag: false, disabledResorted: false},
    {key: 'UsdtMarket', name: 'my_crypto', disabledDrag: false, disabledResorted: false},
    {key: 'Gainer', name: 'home_gainer'},
    {key: 'Loser', name: 'home_loser'},
  ],
};

const homeSlice = createSlice({
  name: 'home',
  initialState,
  reducers: {
    setSelectGridTitleList(state, {payload}: PayloadAction<{selectGridTitleList: MarketTab[]}>) {
      state.selectGridTitleList = payload.selectGridTitleList;
    },
    setUnSelectGridTitleList(state, {payload}: PayloadAction<{unSelectGridTitleList: MarketTab[]}>) {
      state.unSelectGridTitleList = payload.unSelectGridTitleList;
    },
  },
});

export const {setSelectGridTitleList, setUnSelectGridTitleList} = homeSlice.actions;
export const getSelectGridTitleList = (state: {home: HomeSliceState}): MarketTab[] => state.home.selectGridTitleList;

export default homeSlice.reducer;
