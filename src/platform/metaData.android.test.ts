import * as Updates from 'expo-updates';

import {canInstallPackages} from './metaData';

jest.mock('expo-updates', () => ({channel: null}));

test.each([
  ['self', 'self', true],
  ['', null, true],
  ['google', 'google', false],
  // Hot updates may bring the code of one shop to the packages of another.
  ['self', 'google', false],
  ['google', 'self', false],
])('code for the shop %j in a package of %j loads a full package: %s', (code, channel, can) => {
  process.env.EXPO_PUBLIC_CHANNEL = code;
  jest.replaceProperty(Updates, 'channel', channel);
  expect(canInstallPackages()).toBe(can);
});
