import {Platform} from 'react-native';
import type {TextStyle, ViewStyle} from 'react-native';

import {THEME_NAME} from '../../core/tables/themeNames';
import type {ThemeName} from '../../core/tables/themeNames';
import {DARK_COLOURS, KORVEX_DARK_CHANGES, KORVEX_LIGHT_CHANGES, LIGHT_COLOURS, SHARED_COLOURS} from './colourTables';
import {hairlines} from './hairlines';

export {THEME_NAME as THEMES};
export type {ThemeName};

/** Control colours that no set changes; they stay the light values in the dark sets too. */
const KIT_COLOURS = {
  onPrimary: '#FFFFFF',
  onSecondary: '#FFFFFF',
  error: '#B3261E',
  onError: '#FFFFFF',
  surface: '#FFFBFE',
  onSurface: '#1C1B1F',
  surfaceVariant: '#E7E0EC',
  onSurfaceVariant: '#49454F',
  onBackground: '#1C1B1F',
  outline: '#79747E',
  outlineVariant: '#CAC4D0',
  inverseSurface: '#313033',
  inverseOnSurface: '#F4EFF4',
  shadow: '#000000',
  scrim: '#000000',
  surfaceDisabled: 'rgba(28, 27, 31, 0.12)',
  onSurfaceDisabled: 'rgba(28, 27, 31, 0.38)',
  backdrop: 'rgba(50, 47, 55, 0.4)',
};

type NamedColours = typeof SHARED_COLOURS & typeof LIGHT_COLOURS;
type OptionalName = 'checkbox' | 'google' | 'energy_topBackground';

/** Every colour by its name. The optional ones don't exist in each edition. */
export type Colours = typeof KIT_COLOURS & Omit<NamedColours, OptionalName> & Partial<Pick<NamedColours, OptionalName>>;

export interface Theme {
  colors: Colours;
  styles: Record<'textinput_normal' | 'textinput_notEditable' | 'textinput_error', ViewStyle & TextStyle>;
  roundness: number;
}

const inputFrame: ViewStyle & TextStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  height: 32,
  borderWidth: hairlines(2),
  borderRadius: 5,
  fontSize: 16,
  paddingHorizontal: 7,
  paddingVertical: Platform.OS === 'android' ? 0 : 7,
};

const lightStyles: Theme['styles'] = {
  textinput_normal: {...inputFrame, borderColor: '#eee', color: 'transparent', backgroundColor: '#fff'},
  textinput_notEditable: {...inputFrame, borderColor: '#eee', color: 'transparent', backgroundColor: '#F3F4F8'},
  textinput_error: {...inputFrame, borderColor: '#FF5504', color: '#333333'},
};

const darkStyles: Theme['styles'] = {
  textinput_normal: {...inputFrame, borderColor: '#323a47', color: 'transparent', backgroundColor: '#1f2630'},
  textinput_notEditable: {...inputFrame, borderColor: '#323a47', color: 'transparent', backgroundColor: '#29313e'},
  textinput_error: {...inputFrame, borderColor: '#CC4404', color: '#333333'},
};

const roundness = 6;

export const light_theme: Theme = {
  colors: {...KIT_COLOURS, ...SHARED_COLOURS, ...LIGHT_COLOURS},
  styles: lightStyles,
  roundness,
};

export const dark_theme: Theme = {
  colors: {...KIT_COLOURS, ...SHARED_COLOURS, ...DARK_COLOURS},
  styles: darkStyles,
  roundness,
};

export const korvex_light_theme: Theme = {
  ...light_theme,
  colors: {...light_theme.colors, ...KORVEX_LIGHT_CHANGES},
};

export const korvex_dark_theme: Theme = {
  ...dark_theme,
  colors: {...dark_theme.colors, ...KORVEX_DARK_CHANGES},
};

/**
 * The sets in force. The theme provider puts an edition's own pair in their place, so read them when drawing
 * or when called, never while loading.
 */
export const themes: {light_theme: Theme; dark_theme: Theme} = {light_theme, dark_theme};

/** Puts an edition's own pair in place, or the shared one back. Doing it again changes nothing. */
export function putThemes(light: Theme = light_theme, dark: Theme = light === light_theme ? dark_theme : light) {
  themes.light_theme = light;
  themes.dark_theme = dark;
}

export const themeOf = (name: ThemeName): Theme => themes[`${name}_theme`];
export const coloursOf = (name: ThemeName): Colours => themeOf(name).colors;

/** A tint of the edition's accent, for the ground of a chip. */
export const chipGround = ({primary}: Colours): string => `${primary}33`;

/** Text and background of a signal's side tag: side 0, 1 or 2. */
export function signalDirectionColours(colours: Colours, side: number) {
  return {
    color: colours[`signalDirectionColor_${side}` as 'signalDirectionColor_0'],
    backgroundColor: colours[`signalDirectionBg_${side}` as 'signalDirectionBg_0'],
  };
}

/** Text and background of a strategy's direction flag; a type without its own colours takes those of type 8. */
export function strategyDirectionColours(colours: Colours, type: number) {
  return {
    color:
      colours[`STRATEGY_DIRECTION_TYPE_COLOR_${type}` as 'STRATEGY_DIRECTION_TYPE_COLOR_8'] ??
      colours.STRATEGY_DIRECTION_TYPE_COLOR_8,
    backgroundColor:
      colours[`STRATEGY_DIRECTION_TYPE_BG_${type}` as 'STRATEGY_DIRECTION_TYPE_BG_8'] ??
      colours.STRATEGY_DIRECTION_TYPE_BG_8,
  };
}

export const FONT_SIZES = {
  FONT_SIZE_SMALL: 12,
  FONT_SIZE_MEDIUM: 14,
  FONT_SIZE_MEDIUM_L: 16,
  FONT_SIZE_LARGE: 18,
  FONT_SIZE_LARGE_XL: 24,
} as const;
export const THEME_SIZES = FONT_SIZES;

export const SPACING_SIZES = {borderRadius: 8, layoutPaddingH: 16, containerPaddingV: 10, cardMarginB: 16} as const;
