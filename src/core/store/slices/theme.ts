import {createSlice} from '@reduxjs/toolkit';
import type {PayloadAction} from '@reduxjs/toolkit';

import {isNIMBRA} from '../../config';
import type {ThemeName} from '../../tables/themeNames';

export type {ThemeName};

export interface ThemeState {
  currentTheme: ThemeName;
  /** While true, the device's appearance sets the theme. */
  isFollowSystem: boolean;
}

const initialState: ThemeState = {currentTheme: 'dark', isFollowSystem: true};

/** Only one edition has a light look; the others stay dark whatever is asked. */
export const themeSlice = createSlice({
  name: 'theme',
  initialState,
  reducers: {
    /** Always a new state, which is saved even if the same theme was chosen: see `chooseTheme`. */
    toggleTheme: (state, {payload}: PayloadAction<ThemeName>): ThemeState => ({
      ...state,
      currentTheme: isNIMBRA() ? payload : 'dark',
    }),
    setIsFollowSystem(state, {payload}: PayloadAction<boolean>) {
      state.isFollowSystem = payload;
      if (payload && !isNIMBRA()) state.currentTheme = 'dark';
    },
  },
});

export const {toggleTheme, setIsFollowSystem} = themeSlice.actions;
export const getCurrentTheme = (state: {theme: ThemeState}): ThemeName => state.theme.currentTheme;

export default themeSlice.reducer;
