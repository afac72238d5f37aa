/** `npm run check`: types, lint, import rules, format, and whether texts and chart pages are up to date. */
import {runChecks} from './checks.mjs';
import {installPackages} from './lib.mjs';

installPackages();
for (const [name, passed] of await runChecks()) {
  console.log(`${passed ? 'ok' : 'FAILED'}  ${name}`);
  if (!passed) process.exitCode = 1;
}
