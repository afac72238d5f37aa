import type {ThemeName} from '../theme/colours';
import {BITMAP_PICTURES} from './bitmapNames';
import type {Drawing} from './drawing';
import {VECTOR_PICTURES} from './vectorNames';

const own = (name: string) => (Object.hasOwn(BITMAP_PICTURES, name) ? BITMAP_PICTURES[name] : undefined);

/**
 * The picture registered under exactly this name, or nothing. It is a drawing, not an image source: show it with
 * `Picture`. The strategies' icons exist once, in the vector set, and are found from here too.
 */
export const getImgByName = (name: string): Drawing | undefined =>
  own(name) ?? (name.startsWith('strategy_icon_') ? VECTOR_PICTURES[name] : undefined);

/** The picture made for a theme: no other theme's takes its place when it is missing. */
export const getImgThemeName = (name: string, theme: ThemeName = 'light') => getImgByName(`${name}_${theme}`);

export const getImgDarkByName = (name: string, isDark = false) => getImgThemeName(name, isDark ? 'dark' : 'light');
