/**
 * Reads the settings in the `.env` files, unless the command that started this one has done so: a release those for
 * production, all else those that NODE_ENV names. Without it they are those for production too, as for the bundler.
 */
const path = require('node:path');

const {loadProjectEnv} = require('@expo/env');

const {EXPO_PUBLIC_RELEASE, NODE_ENV} = process.env;
const mode = EXPO_PUBLIC_RELEASE === '1' ? 'production' : NODE_ENV || 'production';
loadProjectEnv(path.dirname(__dirname), {mode, silent: true});
