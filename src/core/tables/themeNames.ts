/** The names of the two colour sets. */
export const THEME_NAME = {
  LIGHT: 'light',
  DARK: 'dark',
} as const;
export type ThemeName = (typeof THEME_NAME)[keyof typeof THEME_NAME];
