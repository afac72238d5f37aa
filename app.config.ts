import 'tsx/cjs';
import type {ExpoConfig} from 'expo/config';

import {assertReleaseSettings} from './src/core/settings';

/** The three editions of one code base. The key is the build setting EXPO_PUBLIC_PROJECT_NAME. */
const EDITIONS: Record<string, {display: string; id: string}> = {
  Korvex: {display: 'Korvane', id: 'com.korvane.app'},
  nimbra: {display: 'Nimbra', id: 'com.nimbra.app'},
  nimvespra: {display: 'Nimvespra', id: 'com.nimvespra.app'},
};

const projectName = process.env.EXPO_PUBLIC_PROJECT_NAME || 'Korvex';
const edition = EDITIONS[projectName];
if (!edition) throw new Error(`Unknown edition "${projectName}": use ${Object.keys(EDITIONS).join(', ')}`);

const identifier = process.env.APP_IDENTIFIER || edition.id;
const updatesUrl = process.env.EXPO_PUBLIC_UPDATES_URL || 'http://10.0.2.2:4010/updates/manifest';
/** The shop or site that hands the package out. */
const channel = process.env.EXPO_PUBLIC_CHANNEL || '';
const release = process.env.EXPO_PUBLIC_RELEASE === '1';
assertReleaseSettings();
if (release && !updatesUrl.startsWith('https://')) {
  throw new Error('A release loads new code from an https address only: set EXPO_PUBLIC_UPDATES_URL.');
}

/** Charts may be turned on their side; the app itself holds every other screen upright. */
const ORIENTATIONS = ['Portrait', 'LandscapeLeft', 'LandscapeRight'].map((side) => `UIInterfaceOrientation${side}`);

const config: ExpoConfig = {
  name: edition.display,
  slug: projectName.toLowerCase(),
  // The second one brings people back from Google's sign-in page.
  scheme: [projectName.toLowerCase(), identifier],
  version: '3.2.0',
  runtimeVersion: {policy: 'appVersion'},
  orientation: 'portrait',
  icon: './assets/icon.png',
  userInterfaceStyle: projectName === 'nimbra' ? 'automatic' : 'dark',
  backgroundColor: '#1f2630',
  updates: {
    enabled: true,
    url: updatesUrl,
    // The start-up screen checks by itself, with the deployment key as a request header.
    checkAutomatically: 'NEVER',
    fallbackToCacheTimeout: 0,
    // Only headers that are declared here can be given another value while the app runs.
    requestHeaders: {'deployment-key': '', 'expo-channel-name': channel},
    ...(process.env.UPDATES_CERTIFICATE
      ? {
          codeSigningCertificate: process.env.UPDATES_CERTIFICATE,
          codeSigningMetadata: {keyid: process.env.UPDATES_KEY_ID || 'main', alg: 'rsa-v1_5-sha256' as const},
        }
      : {}),
  },
  android: {
    package: identifier,
    versionCode: 320,
    adaptiveIcon: {foregroundImage: './assets/icon.png', backgroundColor: '#1f2630'},
    ...(process.env.GOOGLE_SERVICES_JSON ? {googleServicesFile: process.env.GOOGLE_SERVICES_JSON} : {}),
    permissions: ['CAMERA', 'POST_NOTIFICATIONS', 'USE_BIOMETRIC', 'REQUEST_INSTALL_PACKAGES'],
    // Pictures are saved and picked without a look into the whole gallery.
    blockedPermissions: ['READ_MEDIA_VISUAL_USER_SELECTED', 'SYSTEM_ALERT_WINDOW'].map((name) => `android.permission.${name}`),
  },
  ios: {
    bundleIdentifier: identifier,
    buildNumber: '320',
    supportsTablet: false,
    usesAppleSignIn: true,
    infoPlist: {UISupportedInterfaceOrientations: ORIENTATIONS},
    ...(process.env.GOOGLE_SERVICES_PLIST ? {googleServicesFile: process.env.GOOGLE_SERVICES_PLIST} : {}),
  },
  web: {bundler: 'metro', output: 'single', favicon: './assets/favicon.png', backgroundColor: '#1f2630'},
  plugins: [
    // Plain http is for development builds only: they talk to the local service.
    ['expo-build-properties', {android: {usesCleartextTraffic: !release}}],
    ['expo-camera', {cameraPermission: 'Scan the QR code of an exchange key.', microphonePermission: false, recordAudioAndroid: false}],
    ['expo-image-picker', {photosPermission: 'Choose a picture to send or to scan.', microphonePermission: false}],
    ['expo-media-library', {savePhotosPermission: 'Save shared pictures to your gallery.', granularPermissions: []}],
    ['expo-local-authentication', {faceIDPermission: 'Unlock your saved accounts.'}],
    'expo-apple-authentication',
    'expo-asset',
    'expo-font',
    'expo-localization',
    'expo-notifications',
    ['expo-screen-orientation', {initialOrientation: 'PORTRAIT_UP'}],
    'expo-secure-store',
    'expo-sqlite',
    'expo-video',
    'expo-web-browser',
  ],
  extra: {projectName, metaData: {CHANNEL: channel}},
};

export default config;
