/**
 * Reads the settings in the `.env` files, unless the command that started this one has done so. NODE_ENV tells which
 * files count; without it they are those of a release, as for the bundler.
 */
const path = require('node:path');

const {loadProjectEnv} = require('@expo/env');

loadProjectEnv(path.dirname(__dirname), {mode: process.env.NODE_ENV || 'production', silent: true});
