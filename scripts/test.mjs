/**
 * `npm test`: the checks of `npm run check`, unit tests, the builds and the browser tests.
 * Everything runs, whatever fails before; the last line counts the tests and the other checks.
 */
import {once} from 'node:events';
import {mkdtempSync, readFileSync, existsSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';

import {installBrowser} from './browser.mjs';
import {runChecks} from './checks.mjs';
import {bin, dropSettings, installPackages, start} from './lib.mjs';

/** The longest one first. The first browser build fills the cache for the other two. */
const BUILDS = {
  'Android and iOS bundles': ['phones'],
  'browser build (Korvex)': ['web', 'Korvex'],
  'browser build (nimbra)': ['web', 'nimbra'],
  'browser build (nimvespra)': ['web', 'nimvespra'],
};

installPackages();
dropSettings();
const browser = installBrowser();
const reports = mkdtempSync(path.join(tmpdir(), 'tests-'));
let passed = 0;
let failed = 0;

function check(name, succeeded) {
  console.log(`${succeeded ? 'ok' : 'FAILED'}  ${name}`);
  if (succeeded) passed += 1;
  else failed += 1;
  return succeeded;
}

/** Runs Jest and adds its own counts. */
async function jest(name, args, env) {
  const report = path.join(reports, `${name}.json`);
  const run = start(bin('jest'), ['--silent', '--json', `--outputFile=${report}`, ...args], {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: {...process.env, NODE_ENV: 'test', ...env},
  });
  await once(run, 'exit');
  if (!existsSync(report)) {
    check(`${name} (no report)`, false);
    return;
  }
  const result = JSON.parse(readFileSync(report, 'utf8'));
  const broken = result.testResults.filter((file) => file.status === 'failed' && file.assertionResults.length === 0);
  passed += result.numPassedTests;
  failed += result.numFailedTests + broken.length;
  console.log(`${name}: ${result.numPassedTests} passed, ${result.numFailedTests + broken.length} failed`);
  for (const {status, invocations, fullName} of result.testResults.flatMap((file) => file.assertionResults)) {
    if (status === 'passed' && invocations > 1) console.log(`Passed only when it was tried again: ${fullName}`);
  }
}

/** Two at a time: one leaves most cores idle, and more would need too much memory beside the unit tests. */
async function build() {
  const waiting = Object.entries(BUILDS);
  const results = [];
  const workOn = async () => {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [name, args] = next;
      const [code] = await once(start(process.execPath, ['scripts/buildApp.mjs', ...args]), 'exit');
      results.push(check(name, code === 0));
    }
  };
  await Promise.all([workOn(), workOn()]);
  return results.every(Boolean);
}

const unitTests = jest('unit tests', []);
const builds = build();
for (const [name, succeeded] of await runChecks()) check(name, succeeded);
const isBuilt = await builds;
await unitTests;
if (!browser) check('browser tests (no Chromium: name one in CHROMIUM)', false);
else if (!isBuilt) check('browser tests (no build)', false);
else await jest('browser tests', ['--config', 'e2e/jest.config.js'], {CHROMIUM: browser});

console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
