/**
 * Checks when a native folder counts as fit for the present settings, and which certificates are
 * accepted. The functions under test read `process.env`, so each case puts a plain object in its
 * place and `afterEach` brings the real one back. One temporary folder stands in for the
 * platform's folder and holds nothing but the record and the certificate that the tests write.
 */
const {mkdtempSync, rmSync, writeFileSync} = require('node:fs');
const {tmpdir} = require('node:os');
const path = require('node:path');

const {
  convertCertificateToCertificatePEM,
  generateKeyPair,
  generateSelfSignedCodeSigningCertificate,
} = require('@expo/code-signing-certificates');

const {certificateFaults, noteSettings, refusals} = require('./nativeRelease');

const RELEASE = {EXPO_PUBLIC_RELEASE: '1', EXPO_PUBLIC_API_URL: 'https://api.example.com/'};
/**
 * Any existing file will do as the keystore, since only its presence is checked. These names don't
 * match SETTING, so adding them doesn't count as a changed value.
 */
const KEY = {ANDROID_KEYSTORE: __filename, ANDROID_KEYSTORE_PASSWORD: 'secret', ANDROID_KEY_ALIAS: 'main'};

const ownEnv = process.env;
const folder = mkdtempSync(path.join(tmpdir(), 'project-'));
afterEach(() => {
  process.env = ownEnv;
  // The certificate test writes no record, hence `force`. A record left behind would make the next
  // `noteSettings` compare with it, and perhaps throw.
  rmSync(path.join(folder, 'generated-for.json'), {force: true});
});
afterAll(() => rmSync(folder, {recursive: true}));

test.each([
  ['ios', 'development', {}, 'development', {EXPO_PUBLIC_API_URL: 'http://192.168.1.5:4010/api/'}, []],
  ['ios', 'development', {}, 'a release', RELEASE, [/for development.*expo prebuild -p ios/]],
  ['ios', 'a release', RELEASE, 'development', {}, [/for a release, whose settings are missing/]],
  ['ios', 'a release', RELEASE, 'the same one', RELEASE, []],
  [
    'ios',
    'a release',
    RELEASE,
    'another one',
    {...RELEASE, EXPO_PUBLIC_API_URL: 'https://other.example.com/', UPDATES_CERTIFICATE: __filename},
    [/other values of EXPO_PUBLIC_API_URL, UPDATES_CERTIFICATE\./],
  ],
  ['android', 'a release', RELEASE, 'the same one', {...RELEASE, ...KEY}, []],
  [
    'android',
    'development',
    {},
    'a release without its keystore',
    {...RELEASE, ...KEY, ANDROID_KEYSTORE: '/no/such/file'},
    [/for development/, /needs ANDROID_KEYSTORE\.$/],
  ],
])('an %s project for %s %j, built for %s %j', (platform, _then, generatedFor, _now, builtFor, reasons) => {
  // The record is made from the environment of this moment, so the settings for the build may only
  // come in after `noteSettings`.
  process.env = generatedFor;
  noteSettings(platform, folder);
  process.env = builtFor;
  // The lists must agree in length and order: the last row expects the reason about development
  // first, then the one about the keystore.
  expect(refusals(platform, folder)).toEqual(reasons.map((reason) => expect.stringMatching(reason)));
});

test('only a certificate whose updates an installed app takes is packed into one', () => {
  const keyPair = generateKeyPair();
  const faultsOf = (validityNotAfter, change = () => {}) => {
    const certificate = generateSelfSignedCodeSigningCertificate({
      keyPair,
      validityNotBefore: new Date(2020, 0),
      validityNotAfter,
      commonName: 'Korvane',
    });
    change(certificate);
    // The signature covers the extensions and the issuer, so it is made anew after a change.
    certificate.sign(keyPair.privateKey);
    const file = path.join(folder, 'certificate.pem');
    writeFileSync(file, convertCertificateToCertificatePEM(certificate));
    process.env = {UPDATES_CERTIFICATE: file};
    return certificateFaults();
  };
  const refused = [expect.stringMatching(/^UPDATES_CERTIFICATE \(.* for signing code\)$/)];
  // A thousand million milliseconds are about eleven and a half days.
  const later = new Date(Date.now() + 1e9);
  expect(faultsOf(later)).toEqual([]);
  expect(faultsOf(new Date(2021, 0))).toEqual(refused);
  // The new list replaces all extensions, so `keyUsage` is gone along with the right to sign code.
  expect(faultsOf(later, (own) => own.setExtensions([{name: 'extKeyUsage', serverAuth: true}]))).toEqual(refused);
  // The key stays the same, but the issuer no longer matches the certificate's own subject, so it
  // doesn't count as self-signed.
  expect(faultsOf(later, (own) => own.setIssuer([{name: 'commonName', value: 'An authority'}]))).toEqual(refused);
});
