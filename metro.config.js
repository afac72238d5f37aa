const {getDefaultConfig} = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// Build settings are written into the code, so builds with other settings mustn't share cached files.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
);
config.resolver.assetExts.push('wasm', 'html', 'md');

module.exports = config;
