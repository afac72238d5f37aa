/**
 * Whether a release may be built from the native project that lies there. Gradle and Xcode take it as it was generated,
 * whatever the settings are by now: one for development allows plain http and takes updates that nobody signed, and
 * without the release's settings the app itself would talk to a development machine.
 *
 * Both ask before they build a release: node scripts/nativeRelease.js android (or ios)
 */
const {createHash} = require('node:crypto');
const {existsSync, readFileSync, writeFileSync} = require('node:fs');
const path = require('node:path');

const root = path.dirname(__dirname);
const SETTING = /^(EXPO_PUBLIC_\w+|APP_IDENTIFIER|UPDATES_\w+|GOOGLE_SERVICES_JSON)$/;
const FILES = ['UPDATES_CERTIFICATE', 'GOOGLE_SERVICES_JSON', 'ANDROID_KEYSTORE'];
const KEYSTORE = ['ANDROID_KEYSTORE', 'ANDROID_KEYSTORE_PASSWORD', 'ANDROID_KEY_ALIAS'];

const inProject = (file) => path.resolve(root, file);

function isGiven(name) {
  const value = process.env[name];
  return Boolean(value) && (!FILES.includes(name) || existsSync(inProject(value)));
}

/** Those variables that have no value, or name a file that isn't there. */
const missing = (names) => names.filter((name) => !isGiven(name));

/** What a certificate needs for the updates that are signed with its key: installed apps refuse all others. */
function signsUpdates(file) {
  const {convertCertificatePEMToCertificate} = require('@expo/code-signing-certificates');
  try {
    const certificate = convertCertificatePEMToCertificate(readFileSync(inProject(file), 'utf8'));
    return Boolean(
      certificate.getExtension('keyUsage')?.digitalSignature &&
      certificate.getExtension('extKeyUsage')?.codeSigning &&
      certificate.validity.notAfter > new Date() &&
      certificate.isIssuer(certificate),
    );
  } catch {
    return false;
  }
}

const certificateFaults = () =>
  !isGiven('UPDATES_CERTIFICATE') || signsUpdates(process.env.UPDATES_CERTIFICATE)
    ? []
    : ['UPDATES_CERTIFICATE (a valid, self-signed certificate for signing code)'];

const digest = (text) => createHash('sha256').update(text).digest('hex');

/** The build's settings as digests, because a generated folder is no place for keys. A file counts by its contents. */
function presentSettings() {
  const names = Object.keys(process.env).filter((name) => SETTING.test(name) && isGiven(name));
  const contents = (name) => (FILES.includes(name) ? readFileSync(inProject(process.env[name])) : process.env[name]);
  return Object.fromEntries(names.map((name) => [name, digest(contents(name))]));
}

const recordIn = (folder) => path.join(folder, 'generated-for.json');

const isRelease = (settings) => settings.EXPO_PUBLIC_RELEASE === digest('1');

/** Why no release can be built, one sentence each. */
function refusals(platform, folder = inProject(platform)) {
  const record = recordIn(folder);
  const then = existsSync(record) ? JSON.parse(readFileSync(record, 'utf8')) : {};
  const now = presentSettings();
  // A build that is no release for anybody may use the local service.
  if (!isRelease(then) && !isRelease(now)) return [];

  const lead = `The ${platform} folder was generated`;
  const anew = `npx expo prebuild -p ${platform}`;
  const changed = Object.keys({...then, ...now}).filter((name) => then[name] !== now[name]);
  const found = [];
  if (!isRelease(now))
    found.push(
      `${lead} for a release, whose settings are missing now. Set them in the shell or in a .env file, ` +
        `or generate it anew for development: ${anew}`,
    );
  else if (!isRelease(then))
    found.push(
      `${lead} for development: it allows plain http and takes unsigned updates. ` +
        `Generate it anew: NODE_ENV=production ${anew}`,
    );
  else if (changed.length > 0)
    found.push(`${lead} with other values of ${changed.join(', ')}. Generate it anew: NODE_ENV=production ${anew}`);
  if (platform === 'android' && missing(KEYSTORE).length > 0)
    found.push(`An Android release needs ${missing(KEYSTORE).join(', ')}.`);
  return found;
}

/**
 * Writes into the platform's folder what it is generated for. Generating over an earlier project leaves traces of that
 * one, such as its permissions.
 */
function noteSettings(platform, folder) {
  const [reason] = existsSync(recordIn(folder)) ? refusals(platform, folder) : [];
  if (reason) throw new Error(reason);
  writeFileSync(recordIn(folder), JSON.stringify(presentSettings(), null, 2));
}

/** What signs an Android release. Gradle asks for it, so that no password is written into a file. */
function ownKey() {
  const {env} = process;
  if (env.EXPO_PUBLIC_RELEASE !== '1' || missing(KEYSTORE).length > 0) return {};
  return {
    storeFile: inProject(env.ANDROID_KEYSTORE),
    storePassword: env.ANDROID_KEYSTORE_PASSWORD,
    keyAlias: env.ANDROID_KEY_ALIAS,
    keyPassword: env.ANDROID_KEY_PASSWORD || env.ANDROID_KEYSTORE_PASSWORD,
  };
}

module.exports = {KEYSTORE, SETTING, certificateFaults, missing, noteSettings, refusals};

if (require.main === module) {
  require('./loadSettings');
  const [task] = process.argv.slice(2);
  if (task === 'own-key') console.log(JSON.stringify(ownKey()));
  else {
    const found = refusals(task);
    // Xcode lists the lines that begin so.
    for (const text of found) console.error(`error: ${text}`);
    process.exitCode = found.length > 0 ? 1 : 0;
  }
}
