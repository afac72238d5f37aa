/**
 * `npm test`: types, lint and import rules, unit tests, both builds and the browser tests.
 * Everything runs, whatever fails before; the last line counts the tests and the other checks.
 */
import {spawnSync} from 'node:child_process';
import {mkdtempSync, readFileSync, existsSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';

import {installBrowser} from './browser.mjs';
import {bin, buildApp, buildEnv, installPackages, root, run} from './lib.mjs';

installPackages();
const browser = installBrowser();
const reports = mkdtempSync(path.join(tmpdir(), 'tests-'));
let passed = 0;
let failed = 0;

function check(name, succeeded) {
  console.log(`${succeeded ? 'ok' : 'FAILED'}  ${name}`);
  if (succeeded) passed += 1;
  else failed += 1;
}

/** Runs Jest and adds its own counts. */
function jest(name, args, env = {}) {
  const report = path.join(reports, `${name}.json`);
  spawnSync(bin('jest'), ['--silent', '--json', `--outputFile=${report}`, ...args], {
    cwd: root,
    stdio: ['ignore', 'ignore', 'inherit'],
    env: {...buildEnv, ...env},
  });
  if (!existsSync(report)) {
    check(`${name} (no report)`, false);
    return;
  }
  const result = JSON.parse(readFileSync(report, 'utf8'));
  const broken = result.testResults.filter((file) => file.status === 'failed' && file.assertionResults.length === 0);
  passed += result.numPassedTests;
  failed += result.numFailedTests + broken.length;
  console.log(`${name}: ${result.numPassedTests} passed, ${result.numFailedTests + broken.length} failed`);
}

check('types', run(bin('tsc'), ['--noEmit', '-p', '.']));
check('lint and import rules', run(bin('oxlint'), []));
jest('unit tests', []);
const webBuilt = buildApp('web');
check('browser build', webBuilt);
check('Android bundle', buildApp('android'));
if (webBuilt && browser) jest('browser tests', ['--config', 'e2e/jest.config.js'], {CHROMIUM: browser});
else check(`browser tests (${browser ? 'no build' : 'no Chromium: name one in CHROMIUM'})`, false);

console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
