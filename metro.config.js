const {createHash} = require('node:crypto');
const {readdirSync, readFileSync} = require('node:fs');
const path = require('node:path');

const {getDefaultConfig} = require('expo/metro-config');

const sha1 = (text) => createHash('sha1').update(text).digest('hex');
const listFiles = (folder) => readdirSync(folder, {recursive: true}).map((name) => path.join(folder, name));

const config = getDefaultConfig(__dirname);
// Build settings are written into the few files that read them. All others are the same for every edition, whose builds
// share them in the cache: a key there ends with the digest of the file.
const settings = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);
const sources = [
  path.join(__dirname, 'index.ts'),
  ...listFiles(path.join(__dirname, 'src')),
  // The app's name is written into this one.
  ...listFiles(path.join(path.dirname(require.resolve('expo-constants/package.json')), 'build')),
];
const readers = new Set(
  sources
    .filter((file) => /\.[jt]sx?$/.test(file))
    .map((file) => readFileSync(file))
    .filter((text) => text.includes('process.env.'))
    .map(sha1),
);
const ownKey = (key) =>
  readers.has(key.subarray(-20).toString('hex')) ? Buffer.from(sha1(key.toString('hex') + settings), 'hex') : key;
config.cacheStores = config.cacheStores.map((store) => ({
  get: (key) => store.get(ownKey(key)),
  set: (key, value) => store.set(ownKey(key), value),
  clear: () => store.clear(),
}));
// A module runs when it is first used, not when it is imported: the start skips what the first screen doesn't need.
config.transformer.getTransformOptions = async () => ({
  transform: {experimentalImportSupport: true, inlineRequires: true},
});
config.resolver.assetExts.push('wasm', 'html', 'md');
// The store's toolkit both imports and requires immer, which would bring two builds of it.
config.resolver.resolveRequest = (context, name, platform) =>
  context.resolveRequest(name === 'immer' ? {...context, isESMImport: true} : context, name, platform);

const untranslated = require('./src/i18n/tables/untranslated.json');
if (process.env.EXPO_PUBLIC_RELEASE === '1' && Object.keys(untranslated).length > 0) {
  console.warn('Texts that some language still shows in English:', untranslated);
}

module.exports = config;
