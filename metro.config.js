const {getDefaultConfig} = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// Build settings are written into the code, so builds with other settings mustn't share cached files.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);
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
