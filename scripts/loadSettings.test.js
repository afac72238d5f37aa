/**
 * Runs a copy of the settings script in a throwaway project, where each `.env` file gives the same
 * variable a value that names the file. For each case a new Node process first reads the files as
 * some other command would, then loads the copy, and prints the value that is left. The printed
 * text thus tells which file, or the shell, won.
 */
const {execFileSync} = require('node:child_process');
const {cpSync, mkdtempSync, rmSync, symlinkSync, writeFileSync} = require('node:fs');
const {tmpdir} = require('node:os');
const path = require('node:path');

const project = mkdtempSync(path.join(tmpdir(), 'a project-'));
afterAll(() => rmSync(project, {recursive: true}));

beforeAll(() => {
  // The script looks for the `.env` files in the folder above its own, so the copy has to lie in
  // `scripts` of the throwaway project.
  cpSync(__filename.replace('.test', ''), path.join(project, 'scripts/loadSettings.js'));
  symlinkSync(path.join(__dirname, '../node_modules'), path.join(project, 'node_modules'));
  for (const name of ['', '.production', '.development'])
    writeFileSync(path.join(project, `.env${name}`), `EXPO_PUBLIC_API_URL=of .env${name}\n`);
});

/** The address that counts after a command's own way to read the files. */
function address(before, env) {
  // Both steps share one process, so that the script meets what the earlier one left in
  // `process.env`. An empty `before` leaves just a stray semicolon.
  const script = `const files = require('@expo/env'); ${before}; require('./scripts/loadSettings');
    console.log(process.env.EXPO_PUBLIC_API_URL)`;
  const {PATH} = process.env;
  // Only PATH is handed on; otherwise the NODE_ENV that Jest sets would choose the files.
  return execFileSync(process.execPath, ['-e', script], {cwd: project, env: {PATH, ...env}, encoding: 'utf8'}).trim();
}

const RELEASE = {EXPO_PUBLIC_RELEASE: '1'};
/**
 * This runs in the child and sees its NODE_ENV. With RELEASE alone it reads the development files
 * first, which the script then has to replace by those for production.
 */
const AS_BUNDLER = `files.loadProjectEnv('.', {mode: process.env.NODE_ENV || 'development', silent: true})`;
const AS_MANIFEST = `files.load('.', {silent: true})`;

test.each([
  ['a release, whatever NODE_ENV says', AS_BUNDLER, {...RELEASE, NODE_ENV: 'development'}, 'of .env.production'],
  ['a release generated without NODE_ENV', AS_BUNDLER, RELEASE, 'of .env.production'],
  ['a step that reads only some of the files', AS_MANIFEST, RELEASE, 'of .env.production'],
  ['a step that reads none', '', RELEASE, 'of .env.production'],
  ['a development build', AS_BUNDLER, {}, 'of .env.development'],
  ['the shell', AS_BUNDLER, {...RELEASE, EXPO_PUBLIC_API_URL: 'of the shell'}, 'of the shell'],
])('%s takes its own settings', (_, before, env, expected) => {
  expect(address(before, env)).toBe(expected);
});
