const path = require('node:path');
const {getDefaultConfig} = require('expo/metro-config');

const modules = path.resolve(__dirname, '../../node_modules');
const config = getDefaultConfig(__dirname);
config.watchFolders = [modules];
config.resolver.nodeModulesPaths = [modules];
// Modules run when they are first used, as the app's do.
config.transformer.getTransformOptions = require('../../metro.config').transformer.getTransformOptions;

module.exports = config;
