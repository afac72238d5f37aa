/** `npm run bench`: builds the app and an empty page of the same kit, and measures both in the same run. */
import path from 'node:path';

import {installBrowser} from './browser.mjs';
import {bin, buildApp, buildEnv, installPackages, root, run} from './lib.mjs';
import {compress} from './webBuild.mjs';

installPackages();
const browser = installBrowser();
if (!browser) throw new Error('No Chromium: name one in CHROMIUM');

const emptyPage = path.join(root, 'dist/bench-page');
const emptyBuilt = run(bin('expo'), ['export', '-p', 'web', '--output-dir', emptyPage], {
  cwd: path.join(root, 'scripts/bench-page'),
  stdio: ['ignore', 'ignore', 'inherit'],
});
const app = buildApp('web');
if (!emptyBuilt || !app) process.exit(1);
compress(emptyPage);

process.exit(run(bin('tsx'), ['e2e/bench.ts', app, emptyPage], {env: {...buildEnv, CHROMIUM: browser}}) ? 0 : 1);
