/**
 * `npm run bench -- [ROW ...] [--build FOLDER ...]` measures the rows in e2e/bench/rows, or those whose names begin so.
 * With folders it measures these web builds in turns, in place of this tree's own.
 */
import {parseArgs} from 'node:util';

import {installBrowser} from './browser.mjs';
import {bin, buildApp, buildFloor, dropSettings, installPackages, run} from './lib.mjs';

const {values, positionals: rows} = parseArgs({
  allowPositionals: true,
  options: {build: {type: 'string', multiple: true}},
});

installPackages();
dropSettings();
const browser = installBrowser();
if (!browser) throw new Error('No Chromium: name one in CHROMIUM');

const builds = values.build ?? [buildApp('web')];
const floor = buildFloor();
if (!floor || !builds.every(Boolean)) process.exit(1);

const order = JSON.stringify({rows, builds, floor, isOwnBuild: !values.build});
process.exit(run(bin('tsx'), ['e2e/bench/main.ts', order], {env: {...process.env, CHROMIUM: browser}}) ? 0 : 1);
