import type {ImageSourcePropType} from 'react-native';

import type {ThemeName} from '../theme/colours';

/** A colour by its part in the picture, or a fixed one. "ink", "soft" and "accent" follow the theme. */
export type Tint = 'ink' | 'soft' | 'accent' | `#${string}`;

/** A wide picture behind a card, a bar or a page: a slanted run of two colours with a faint sign on it. */
export interface Scene {
  /** A colour, or "block" for the theme's colour of cards and bars. */
  from: string;
  to: string;
  /** Its own proportions, as width and height. */
  size: readonly [number, number];
  motif?: 'rings' | 'chart' | 'none';
}

/**
 * What the picture registries hold: nearly always a small vector drawing, for a few large pictures a packaged
 * file. Callers take it as it is and hand it to `Picture`, `IconImg` or `SvgImg`; it is no source for the
 * platform's own image element.
 */
export interface Drawing {
  /** The name of a shape in `iconPaths.json`. Names that end in "-filled" are areas, all others are lines. */
  icon?: string;
  /** Letters in place of an icon, or at the top of a scene. */
  label?: string;
  tint?: Tint;
  /** The share of its box that the icon fills, for pictures that are laid out as large as their button. */
  scale?: number;
  /** The width of its lines on the field of 24; pictures that are shown large take thinner ones. */
  weight?: number;
  /** An area behind the icon, which is then drawn smaller. */
  plate?: {shape: 'circle' | 'square'; fill: Tint};
  scene?: Scene;
  /** A little chart, by its name in `chartShapes.ts`. */
  chart?: string;
  file?: ImageSourcePropType;
  /** The theme that the picture is made for; otherwise it follows the app's. */
  theme?: ThemeName;
}
