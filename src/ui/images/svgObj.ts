import type {Drawing} from './drawing';
import {VECTOR_PICTURES} from './vectorNames';

/** The vector pictures by full key: the base name alone follows the app's theme, a prefix fixes it. */
export const svgObj: Readonly<Record<string, Drawing>> = Object.fromEntries(
  Object.entries(VECTOR_PICTURES).flatMap(([name, drawing]): [string, Drawing][] => [
    [name, drawing],
    [`light-${name}`, {...drawing, theme: 'light'}],
    [`dark-${name}`, {...drawing, theme: 'dark'}],
  ]),
);
