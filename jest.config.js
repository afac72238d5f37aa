/** Packages that ship only ES modules, beside those of the platform itself. */
const esModules = [
  '((jest-)?react-native|@react-native(-community)?)',
  'expo(nent)?',
  '@expo(nent)?/.*',
  'expo-.*',
  'react-native-.*',
  '@react-navigation/.*',
  '@noble/.*',
  'jsep',
  'zxing-wasm',
  'klinecharts',
  'echarts',
  'zrender',
  'immer',
  'react-redux',
  '@reduxjs/toolkit',
  'cookie',
].join('|');

module.exports = {
  preset: 'jest-expo',
  setupFilesAfterEnv: ['<rootDir>/jest.setup.ts'],
  testPathIgnorePatterns: ['/node_modules/', '<rootDir>/e2e/', '<rootDir>/dist/', '<rootDir>/android/'],
  transformIgnorePatterns: [`/node_modules/(?!(${esModules})(/|$))`],
  modulePathIgnorePatterns: ['<rootDir>/dist/', '<rootDir>/android/'],
  testTimeout: 20000,
};
