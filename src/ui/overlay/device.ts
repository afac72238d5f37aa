/*
 * Sorts the device into classes by platform and window size, and derives fixed edge insets from
 * them. The classes are settled once, when the module loads; only `isLandscape` measures again at
 * each call.
 */
import {Dimensions, Platform, StatusBar} from 'react-native';

export const isIos = Platform.OS === 'ios';
export const isAndroid = Platform.OS === 'android';
export const isWeb = Platform.OS === 'web';

const {width, height} = Dimensions.get('window');
const shortSide = Math.min(width, height);
const longSide = Math.max(width, height);
/**
 * Comparing the short and long sides makes the match independent of how the device is held at the
 * start.
 */
const isSize = (short: number, long: number) => shortSide === short && longSide === long;

export const isIPhoneX = isIos && (isSize(375, 812) || isSize(414, 896));
export const isNewIPadPro = isIos && (isSize(834, 1194) || isSize(1024, 1366));
/**
 * The sizes of `isNewIPadPro` pass this test too, so `getSafeAreaInset` must ask for that class
 * first.
 */
export const isIPad = isIos && !isIPhoneX && shortSide >= 768;

export function isLandscape(): boolean {
  const window = Dimensions.get('window');
  return window.width > window.height;
}

export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/**
 * The order is top, right, bottom, left, and what is left out is 0: `insets(20)` sets just the
 * top.
 */
const insets = (top = 0, right = 0, bottom = 0, left = 0): Insets => ({top, right, bottom, left});

/** The unsafe edges by class of device, for code without access to the measured ones. */
export function getSafeAreaInset(landscape = isLandscape(), withStatusBar = false): Insets {
  if (isAndroid) return insets(withStatusBar ? (StatusBar.currentHeight ?? 0) : 0);
  if (!isIos) return insets();
  if (isIPhoneX) return landscape ? insets(0, 44, 21, 44) : insets(44, 0, 34, 0);
  if (isNewIPadPro) return insets(24, 0, 20, 0);
  if (isIPad) return insets(20);
  return landscape ? insets() : insets(20);
}
