/**
 * Reads the settings in the `.env` files: a release those for production, all else those that NODE_ENV names. Without
 * it they are those for production too, as for the bundler.
 */
const path = require('node:path');

const {getOriginalEnv, loadProjectEnv} = require('@expo/env');

// The command that started this one may have read other files.
const given = getOriginalEnv();
for (const name of Object.keys(process.env)) if (!(name in given)) delete process.env[name];

const mode = given.EXPO_PUBLIC_RELEASE === '1' ? 'production' : given.NODE_ENV || 'production';
loadProjectEnv(path.dirname(__dirname), {mode, silent: true});
if (process.env.EXPO_PUBLIC_RELEASE === '1' && mode !== 'production')
  throw new Error(
    'EXPO_PUBLIC_RELEASE=1 belongs into the shell or .env.production: the other files count for development too.',
  );
