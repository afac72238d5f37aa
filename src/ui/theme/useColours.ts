import {createContext, useContext} from 'react';

import {themeOf} from './colours';
import type {Colours, Theme, ThemeName} from './colours';

/** The theme name in force. Outside any provider it is "dark". */
export const DarkLightContext = createContext<ThemeName>('dark');

export const useThemeName = (): ThemeName => useContext(DarkLightContext);
export const useTheme = (): Theme => themeOf(useThemeName());
export const useColours = (): Colours => useTheme().colors;
