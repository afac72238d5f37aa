import {execFile} from 'node:child_process';

import {bin, root} from './lib.mjs';

/** What can be told without running the app: a name, and the command that fails when something is wrong. */
const CHECKS = [
  ['types', bin('tsc'), '--noEmit', '--incremental', '--tsBuildInfoFile', 'node_modules/.cache/types.tsbuildinfo'],
  ['lint', bin('oxlint')],
  ['import rules', process.execPath, 'scripts/layers.mjs'],
  ['texts (mend with `npm run texts`)', bin('tsx'), 'scripts/texts.mjs', '--check'],
  ['format (mend with `npm run format`)', bin('prettier'), '--check', '--cache', '--log-level=warn', '.'],
  [
    'chart pages (mend with `node scripts/build-chart-page.mjs`)',
    process.execPath,
    'scripts/build-chart-page.mjs',
    '--check',
  ],
];

/** Runs the checks side by side and shows the complaints. Gives each check's name, and whether it passed. */
export const runChecks = () =>
  Promise.all(
    CHECKS.map(
      ([name, command, ...args]) =>
        new Promise((resolve) => {
          execFile(command, args, {cwd: root, maxBuffer: Infinity}, (error, stdout, stderr) => {
            if (error) console.log(stdout + stderr || error.message);
            resolve([name, !error]);
          });
        }),
    ),
  );
