/*
 * Builds the fixed style sheets that the older screens and popups draw with. A few plain objects
 * hold the measures of inputs and buttons and are spread into the sheets' entries, which then add
 * their own colours and corners. The dark sheet starts from the light one and replaces three
 * inputs, so its other entries keep the light values; `DarkColorUtility` chooses between the two
 * by a flag. Everything is computed once, on loading, so the mask keeps the screen size and status
 * bar height read at that moment.
 */
import {Platform, StatusBar, StyleSheet} from 'react-native';

import {viewportHeight, viewportWidth} from '../../core/helpers/screen';
import {hairlines} from './hairlines';
import {INPUT_PADDING_VERTICAL, NimbraColors, NimQColors, NimQColorsDark, NimQSizes} from './NimQColors';

/**
 * In a browser two hairlines would be 0.8, which `hairlines` raises to 1; on a phone with three
 * pixels to the point they come to about 0.67.
 */
const border = hairlines(2);
/**
 * Added to the height of `maskStyle`: a viewport of 800 with a bar of 24 gives a mask of 824. The
 * fallback to 0 keeps that sum a number when no height is known.
 */
const statusBar = Platform.OS === 'android' ? (StatusBar.currentHeight ?? 0) : 0;

/**
 * The measures of the inputs in both themes, so that a change of theme or an error moves nothing
 * on the screen. It names no colour: each entry spreads it first and adds its own. `NimbraStyles`
 * has a taller input that doesn't start from this one.
 */
const input = {
  height: 32,
  borderWidth: border,
  borderRadius: 5,
  fontSize: NimQSizes.FONTSIZE_MIDDLE_XL,
  paddingVertical: INPUT_PADDING_VERTICAL,
  paddingHorizontal: 7,
} as const;

/**
 * At 48% two of these fit side by side and leave 4% between or around them. Corners and colours
 * are left to the entries that spread it. `as const` keeps words such as 'center' as literal
 * types, which the style types demand; as plain strings they would not compile.
 */
const bottomButton = {
  width: '48%',
  height: 45,
  fontSize: 18,
  fontWeight: 'bold',
  textAlign: 'center',
  alignItems: 'center',
  justifyContent: 'center',
  borderWidth: border,
  bottom: 0,
} as const;

/**
 * The red border holds wherever this is spread, since those entries add only corners and a text
 * colour. A change here therefore shows in the light, dark and Nimbra sheets alike.
 */
const groupButton = {
  width: 60,
  height: 28,
  fontSize: 16,
  alignItems: 'center',
  justifyContent: 'center',
  borderWidth: border,
  borderColor: '#C42525',
} as const;

/** The style sheet of the older screens in the light theme. */
export const NimQStylesLight = StyleSheet.create({
  ContentView: {flex: 1, width: '100%', flexDirection: 'column'},
  textinput_normal: {
    ...input,
    color: NimQColors.TEXTINPUT_INPUT_COLOR,
    borderColor: NimQColors.TEXTINPUT_BORDER_COLOR,
  },
  textinput_error: {
    ...input,
    color: NimQColors.TEXTINPUT_INPUT_COLOR,
    borderColor: NimQColors.TEXTINPUT_ERROR_COLOR,
  },
  textinput_notEditable: {
    ...input,
    color: NimQColors.TEXTINPUT_DISABLED_COLOR,
    borderColor: NimQColors.TEXTINPUT_BORDER_COLOR,
    backgroundColor: NimQColors.TEXTINPUT_DISABLED_BACKGROUND_COLOR,
  },
  buttonsBottom: {
    ...bottomButton,
    borderRadius: NimQSizes.BUTTON_BORDERRADIUS,
    borderColor: NimQColors.MAIN_RED,
    backgroundColor: NimQColors.MAIN_RED,
  },
  buttonsBottomGreen: {
    ...bottomButton,
    borderRadius: 4,
    borderColor: NimQColors.KLINE_GREEN,
    backgroundColor: NimQColors.KLINE_GREEN,
  },
  buttonsGroup: {...groupButton, borderRadius: 4, color: NimQColors.MAIN_RED},
  searchButton: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 10,
    paddingHorizontal: 30,
    borderRadius: 17,
    borderTopLeftRadius: 0,
    borderBottomLeftRadius: 0,
    marginRight: 18,
  },
  searchText: {fontSize: 12, marginLeft: 3},
  checkbox: {borderRadius: 5, ...(Platform.OS === 'ios' ? {width: 17, height: 17} : {})},
  checkboxContainer: {flexDirection: 'row', alignItems: 'center', marginLeft: 0},
  container: {flexDirection: 'column', alignItems: 'center', backgroundColor: 'transparent'},
  msg: {
    flexDirection: 'row',
    paddingVertical: 10,
    paddingHorizontal: 15,
    backgroundColor: '#717A8B',
    borderRadius: 5,
  },
  triangle: {
    width: 0,
    height: 0,
    borderStyle: 'solid',
    borderTopWidth: 8,
    borderBottomWidth: 8,
    borderLeftWidth: 6,
    borderRightWidth: 6,
    borderTopColor: '#717A8B',
    borderBottomColor: 'transparent',
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  backViewStyle: {width: '100%', marginBottom: 10, backgroundColor: '#FFFFFF'},
  maskStyle: {
    position: 'absolute',
    width: viewportWidth,
    height: viewportHeight + statusBar,
    backgroundColor: 'rgba(102, 102, 102, .3)',
  },
  track: {height: 10, borderRadius: 5, borderWidth: 1, borderColor: '#EEEEEE', backgroundColor: '#EEEEEE'},
  thumb: {
    width: 34,
    height: 21,
    borderRadius: 4,
    borderWidth: 1,
    borderColor: '#FF5504',
    backgroundColor: '#FFFFFF',
  },
});

/**
 * Takes the slider entries out and keeps the rest for the dark sheet. An entry added to the light
 * sheet thus reaches the dark one with its light colours, unless it is replaced after the spread
 * there. The dark sheet's type lacks `track` and `thumb` too, so code that reads them from either
 * sheet doesn't compile.
 */
const {track: _track, thumb: _thumb, ...sharedWithDark} = NimQStylesLight;

/** The same for the dark theme: only the inputs differ, and sliders exist in the light sheet alone. */
export const NimQStylesDark = StyleSheet.create({
  ...sharedWithDark,
  textinput_normal: {
    ...input,
    color: NimQColorsDark.TEXTINPUT_INPUT_COLOR,
    borderColor: NimQColorsDark.TEXTINPUT_BORDER_COLOR,
  },
  textinput_error: {
    ...input,
    color: NimQColorsDark.TEXTINPUT_INPUT_COLOR,
    borderColor: NimQColorsDark.TEXTINPUT_ERROR_COLOR,
  },
  textinput_notEditable: {
    ...input,
    color: NimQColorsDark.TEXTINPUT_DISABLED_COLOR,
    borderColor: NimQColorsDark.TEXTINPUT_DISABLED_BORDER_COLOR,
    backgroundColor: NimQColorsDark.TEXTINPUT_DISABLED_BACKGROUND_COLOR,
  },
});

/** The frame of every screen; screens lay their own background over it. */
export const MStyles = StyleSheet.create({
  RootView: {flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center', backgroundColor: '#F6F6F6'},
});

/** What a popup without content of its own shows. */
export const ZKStyles = StyleSheet.create({
  RootView: {flex: 1, width: '100%', backgroundColor: '#F6F6F6'},
  ContentView: {flex: 1, width: '100%', flexDirection: 'column'},
  ErrorContentView: {alignItems: 'center', justifyContent: 'center'},
  ErrorContentMsgText: {
    fontSize: 14,
    fontWeight: 'bold',
    color: 'white',
    backgroundColor: '#00BBBB',
    borderRadius: 8,
    padding: 10,
  },
});

/**
 * One sheet without a dark counterpart. Its input is 40 high with corners of 10, against 32 and 5
 * above, and its bottom button has a pale border where the older ones match border and ground.
 */
export const NimbraStyles = StyleSheet.create({
  textinput_normal: {
    height: 40,
    borderWidth: border,
    borderRadius: 10,
    color: NimbraColors.TEXTINPUT_INPUT_COLOR,
    fontSize: NimbraColors.TEXTINPUT_FONT_SIZE,
    borderColor: NimbraColors.TEXTINPUT_BORDER_COLOR,
    marginBottom: 5,
    paddingVertical: INPUT_PADDING_VERTICAL,
    paddingHorizontal: 7,
  },
  buttonsBottom: {
    ...bottomButton,
    color: 'white',
    borderRadius: 4,
    borderColor: '#E1E1E3',
    backgroundColor: NimbraColors.MAIN_RED,
  },
  buttonsGroup: {...groupButton, borderRadius: 5, color: NimbraColors.MAIN_RED},
  checkbox: {borderRadius: 5},
  checkboxContainer: {flexDirection: 'row', alignItems: 'center', marginLeft: 0},
});
