// In UTC nobody would notice local fields taken for UTC ones. This zone has half hours and summer time.
process.env.TZ = 'America/St_Johns';

/** Packages that ship only ES modules, beside those of the platform itself. */
const esModules = [
  '((jest-)?react-native|@react-native(-community)?)',
  'expo(nent)?',
  '@expo(nent)?/.*',
  'expo-.*',
  'react-native-.*',
  '@react-navigation/.*',
  '@noble/.*',
  'zxing-wasm',
  'echarts',
  'entities',
  'zrender',
  'immer',
  'react-redux',
  '@reduxjs/toolkit',
  'cookie',
].join('|');

const shared = {
  setupFilesAfterEnv: ['<rootDir>/jest.setup.ts'],
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/e2e/', '<rootDir>/dist/', '<rootDir>/android/'],
  transformIgnorePatterns: [`/node_modules/(?!(${esModules})(/|$))`],
  modulePathIgnorePatterns: ['<rootDir>/dist/', '<rootDir>/android/'],
};

module.exports = {
  testTimeout: 20000,
  projects: [
    // Tests run as on an iPhone, unless their name says Android. The screens are drawn on both.
    {
      ...shared,
      preset: 'jest-expo',
      testPathIgnorePatterns: [...shared.testPathIgnorePatterns, '\\.android\\.test\\.'],
    },
    {...shared, preset: 'jest-expo/android', testMatch: ['**/*.android.test.ts?(x)', '**/everyScreen.test.tsx']},
  ],
};
