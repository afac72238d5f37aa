import 'tsx/cjs';
// Several steps of a phone's release read this file without the settings in the `.env` files.
import './scripts/loadSettings';
import {relative, resolve} from 'node:path';
import {parseArgs} from 'node:util';

import type {ExpoConfig} from 'expo/config';
import {AndroidConfig, withAndroidStyles} from 'expo/config-plugins';

import {certificateFaults, KEYSTORE, missing} from './scripts/nativeRelease';
import {LANGUAGES} from './src/i18n/languages';
import {languageTag} from './src/i18n/languageTag';
import {assertSettings, settingFaults, settings} from './src/platform/settings';
import {BUILD_NUMBER, EDITIONS, projectName, VERSION} from './src/platform/product';

const edition = EDITIONS[projectName];
if (!edition) throw new Error(`Unknown edition "${projectName}": use ${Object.keys(EDITIONS).join(', ')}`);

const identifier = process.env.APP_IDENTIFIER || edition.identifier;
const {channel, isRelease: release} = settings;

/** What the command is for: `expo export -p web`, `expo prebuild --platform ios`, `expo run:android`. */
const {values, positionals} = parseArgs({
  strict: false,
  allowPositionals: true,
  options: {platform: {type: 'string', short: 'p', multiple: true}},
});
const [, command, runsOn] = /^(prebuild|run:)(\w*)$/.exec(positionals[0] ?? '') ?? [];
const named = values.platform ?? [runsOn || 'all'];
const platforms = command && named.includes('all') ? ['android', 'ios'] : named.map(String);
const isForBrowser = platforms.every((name) => name === 'web');
const makesAndroidPackage = Boolean(command) && platforms.includes('android');

// A release installs only updates and packages that are signed with the owner's keys.
const keys = isForBrowser ? [] : ['UPDATES_CERTIFICATE', ...(makesAndroidPackage ? KEYSTORE : [])];
assertSettings([
  ...settingFaults(platforms),
  ...(release ? missing(keys) : []),
  ...(isForBrowser ? [] : certificateFaults()),
]);

/** Charts may be turned on their side; the app itself holds every other screen upright. */
const ORIENTATIONS = ['Portrait', 'LandscapeLeft', 'LandscapeRight'].map((side) => `UIInterfaceOrientation${side}`);

/** A picture of this edition. */
const picture = (name: string) => `./assets/${name}${projectName === 'Korvex' ? '' : `-${projectName}`}.png`;

const config: ExpoConfig = {
  name: edition.displayName,
  slug: projectName.toLowerCase(),
  // The second one brings people back from Google's sign-in page.
  scheme: [projectName.toLowerCase(), identifier],
  version: VERSION,
  runtimeVersion: {policy: 'appVersion'},
  orientation: 'portrait',
  icon: picture('icon'),
  userInterfaceStyle: projectName === 'nimbra' ? 'automatic' : 'dark',
  backgroundColor: '#1f2630',
  updates: {
    enabled: true,
    url: settings.updatesUrl,
    // The start-up screen checks by itself, with the deployment key as a request header.
    checkAutomatically: 'NEVER',
    fallbackToCacheTimeout: 0,
    // Only headers that are declared here can be given another value while the app runs. The package's own code is
    // launched only under these very values, so they must be those of an ordinary check.
    requestHeaders: {'deployment-key': settings.hotUpdateKey, 'expo-channel-name': channel},
    ...(process.env.UPDATES_CERTIFICATE
      ? {
          // The build puts the project's folder in front, so an absolute path is written from there.
          codeSigningCertificate: relative(__dirname, resolve(__dirname, process.env.UPDATES_CERTIFICATE)),
          codeSigningMetadata: {keyid: process.env.UPDATES_KEY_ID || 'main', alg: 'rsa-v1_5-sha256' as const},
        }
      : {}),
  },
  android: {
    package: identifier,
    versionCode: BUILD_NUMBER,
    adaptiveIcon: {foregroundImage: picture('icon'), backgroundColor: '#1f2630'},
    ...(process.env.GOOGLE_SERVICES_JSON ? {googleServicesFile: process.env.GOOGLE_SERVICES_JSON} : {}),
    permissions: [
      'CAMERA',
      'POST_NOTIFICATIONS',
      'USE_BIOMETRIC',
      // Google's shop refuses packages that install others.
      ...(channel === 'google' ? [] : ['REQUEST_INSTALL_PACKAGES']),
    ],
    // Pictures are saved and picked without a look into the whole gallery.
    blockedPermissions: ['READ_MEDIA_VISUAL_USER_SELECTED', 'SYSTEM_ALERT_WINDOW'].map(
      (name) => `android.permission.${name}`,
    ),
  },
  ios: {
    bundleIdentifier: identifier,
    buildNumber: String(BUILD_NUMBER),
    supportsTablet: false,
    usesAppleSignIn: true,
    infoPlist: {UISupportedInterfaceOrientations: ORIENTATIONS},
    // Beside https the app enciphers only its own sign-in data, which needs no export papers.
    config: {usesNonExemptEncryption: false},
  },
  web: {bundler: 'metro', output: 'single', favicon: picture('favicon'), backgroundColor: '#1f2630'},
  plugins: [
    './scripts/withReleaseSigning',
    // Plain http is for development builds only: they talk to the local service.
    ['expo-build-properties', {android: {usesCleartextTraffic: !release}}],
    [
      'expo-camera',
      {
        cameraPermission: 'Scan the QR code of an exchange key.',
        microphonePermission: false,
        recordAudioAndroid: false,
      },
    ],
    ['expo-image-picker', {photosPermission: 'Choose a picture to send or to scan.', microphonePermission: false}],
    ['expo-media-library', {savePhotosPermission: 'Save shared pictures to your gallery.', granularPermissions: []}],
    ['expo-local-authentication', {faceIDPermission: 'Unlock your saved accounts.'}],
    'expo-apple-authentication',
    'expo-asset',
    'expo-font',
    // The layout follows the device's direction, whatever language is picked in the app.
    ['expo-localization', {supportsRTL: true, supportedLocales: {ios: Object.keys(LANGUAGES).map(languageTag)}}],
    [
      'expo-notifications',
      {
        defaultChannel: 'default',
        icon: picture('notification-icon'),
        color: projectName === 'Korvex' ? '#6C6AEB' : '#FF5504',
      },
    ],
    ['expo-screen-orientation', {initialOrientation: 'PORTRAIT_UP'}],
    'expo-secure-store',
    'expo-sqlite',
    'expo-video',
    'expo-web-browser',
  ],
  extra: {metaData: {CHANNEL: channel}},
};

/** Android's window before the first drawing has the app's colour, in place of the template's white picture. */
export default withAndroidStyles(config, (styles) => {
  styles.modResults = AndroidConfig.Styles.assignStylesValue(styles.modResults, {
    add: true,
    parent: {name: 'Theme.App.SplashScreen'},
    name: 'android:windowBackground',
    value: '@color/activityBackground',
  });
  return styles;
});
