/** What the app is called and which version it is. The build configuration reads this too: it imports nothing. */
export const VERSION = '3.2.0';
export const BUILD_NUMBER = 320;

/** The three editions of one code base, by the build setting EXPO_PUBLIC_PROJECT_NAME. */
export const EDITIONS: Readonly<Record<string, {displayName: string; identifier: string} | undefined>> = {
  Korvex: {displayName: 'Korvane', identifier: 'com.korvane.app'},
  nimbra: {displayName: 'Nimbra', identifier: 'com.nimbra.app'},
  nimvespra: {displayName: 'Nimvespra', identifier: 'com.nimvespra.app'},
};

export const projectName: string = process.env.EXPO_PUBLIC_PROJECT_NAME || 'Korvex';
export const displayName = EDITIONS[projectName]?.displayName ?? projectName;
