import {Dimensions, StatusBar} from 'react-native';

import {isAndroid, isWeb} from '../../platform/appInfo';

const windowAtStart = Dimensions.get('window');
const screenAtStart = Dimensions.get('screen');

/**
 * In a wide browser window the app stands in a column of this width. On a phone that lies on its side it is as wide as
 * on the upright one, so that what was measured at the start still fits after a turn.
 */
export const MAX_COLUMN_WIDTH = Math.min(480, screenAtStart.width, screenAtStart.height);

/** The app's width in a window of this width. */
export const columnWidth = (width: number): number => (isWeb ? Math.min(width, MAX_COLUMN_WIDTH) : width);

export const viewportWidth = columnWidth(windowAtStart.width);
export const viewportHeight = windowAtStart.height;
export const screenWidth = columnWidth(screenAtStart.width);
export const screenHeight = screenAtStart.height;

/**
 * The height that a screen may fill. Tall Android phones report their window without the status bar
 * and the bar of the same height below.
 */
export function trueViewportHeight(): number {
  const {width, height} = Dimensions.get('window');
  const isTall = isAndroid && height / width > 1.8;
  return isTall ? height + 2 * (StatusBar.currentHeight ?? 0) : height;
}

/** A percentage of the app's width: `wp(50)` or `wp('50%')`. */
export const wp = (percent: number | string): number => Math.round((parseFloat(String(percent)) * viewportWidth) / 100);

/** A percentage of the app's height. */
export const hp = (percent: number | string): number =>
  Math.round((parseFloat(String(percent)) * trueViewportHeight()) / 100);

/** Both maps in one; where they hold the same key, the first wins. */
export function extendEx<First extends object, Second extends object>(first: First, second: Second): Second & First {
  return {...second, ...first};
}

/** The smallest phones, 320 points wide, on which some rows must move closer together. */
export const isNarrow = viewportWidth < 360;
