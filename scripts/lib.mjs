import {spawn, spawnSync} from 'node:child_process';
import {createHash} from 'node:crypto';
import {existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync} from 'node:fs';
import {createRequire} from 'node:module';
import path from 'node:path';
import {fileURLToPath} from 'node:url';

import {SETTING} from './nativeRelease.js';
import {compress, finishWebBuild} from './webBuild.mjs';

export const root = path.dirname(path.dirname(fileURLToPath(import.meta.url)));

// The bundler must neither ask outside for versions nor report home.
Object.assign(process.env, {EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1'});

/** Runs a command and shows its output; true when it succeeded. */
export function run(command, args, options = {}) {
  const {status} = spawnSync(command, args, {cwd: root, stdio: 'inherit', ...options});
  return status === 0;
}

export const start = (command, args, options = {}) => spawn(command, args, {cwd: root, stdio: 'inherit', ...options});

export const bin = (name) => path.join(root, 'node_modules', '.bin', name);

/** Where each build keeps what it was built from, so that an unchanged one is not built again. */
const stampFile = (name) => path.join(root, 'node_modules', '.cache', 'stamps', name);

const readStamp = (name) => (existsSync(stampFile(name)) ? readFileSync(stampFile(name), 'utf8') : '');

function writeStamp(name, text) {
  mkdirSync(path.dirname(stampFile(name)), {recursive: true});
  writeFileSync(stampFile(name), text);
}

/** Installs the packages when they are missing or the list of them changed. */
export function installPackages() {
  const list = createHash('sha1')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex');
  // An installation by hand may have left out the development packages.
  if (readStamp('packages') === list && existsSync(bin('tsx'))) return;
  console.log('Installing packages ...');
  if (!run('npm', ['ci', '--include=dev', '--no-audit', '--no-fund', '--loglevel=error'])) process.exit(1);
  writeStamp('packages', list);
}

/** Takes the settings of the `.env` files: a release those for production, everything else those for development. */
export function loadSettings(isRelease = false) {
  process.env.NODE_ENV = isRelease ? 'production' : 'development';
  process.env.EXPO_PUBLIC_RELEASE = isRelease ? '1' : '';
  createRequire(import.meta.url)('./loadSettings');
  // The commands that are started from here get them all, and read no files.
  process.env.EXPO_NO_DOTENV = '1';
  delete process.env.__EXPO_ENV_LOADED;
}

/** Tests and measurements hold for the app's own development settings. Of the `.env` files, as of the shell, the other variables count. */
export function dropSettings() {
  loadSettings();
  for (const name of Object.keys(process.env)) if (SETTING.test(name)) delete process.env[name];
}

const SOURCES = [
  'src',
  'assets',
  'public',
  'scripts',
  'index.ts',
  'app.config.ts',
  'metro.config.js',
  'babel.config.js',
  'package-lock.json',
];

/** A text that changes with every source file and build setting. */
function sourceState(sources, env) {
  const hash = createHash('sha1');
  const add = (file) => {
    const info = statSync(file);
    if (info.isDirectory())
      readdirSync(file)
        .sort()
        .forEach((name) => add(path.join(file, name)));
    else hash.update(`${path.relative(root, file)} ${info.size} ${info.mtimeMs}\n`);
  };
  sources
    .map((name) => path.join(root, name))
    .filter(existsSync)
    .forEach(add);
  for (const name of Object.keys(env)
    .filter((key) => SETTING.test(key))
    .sort()) {
    hash.update(`${name}=${env[name]}\n`);
  }
  return hash.digest('hex');
}

/** Runs the bundler, unless nothing changed since. Gives the build's folder, or nothing when it fails. */
function build({folder, platforms, project = '.', sources, env = process.env, finish}) {
  const output = path.join(root, folder);
  const state = sourceState(sources, env);
  if (readStamp(folder) === state && existsSync(output)) return folder;
  console.log(`Building ${folder} ...`);
  writeStamp(folder, '');
  // The bundler lists every file that it wrote, which only tells something when it fails.
  const options = [...platforms.flatMap((platform) => ['-p', platform]), '--output-dir', output];
  const {status, stdout} = spawnSync(bin('expo'), ['export', ...options], {
    cwd: path.join(root, project),
    env,
    stdio: ['ignore', 'pipe', 'inherit'],
    encoding: 'utf8',
  });
  if (status !== 0) {
    console.log(stdout);
    return undefined;
  }
  finish?.(output);
  writeStamp(folder, state);
  return folder;
}

/** Android and iOS are bundled side by side in one run. */
const TARGETS = {web: ['web'], phones: ['android', 'ios']};

/** Builds an edition for the browser ("web") or for both kinds of phones ("phones"). */
export function buildApp(target, {edition, isRelease = false} = {}) {
  // The bundler would read the `.env` files itself, but the edition, the stamp and the page's early requests hang on them too.
  loadSettings(isRelease);
  const name = edition ?? (process.env.EXPO_PUBLIC_PROJECT_NAME || 'Korvex');
  return build({
    // Apart from what `npm start` and `npm test` build again and again.
    folder: `${isRelease ? 'release' : 'dist'}/${target}-${name}`,
    platforms: TARGETS[target],
    sources: SOURCES,
    env: {...process.env, EXPO_PUBLIC_PROJECT_NAME: name},
    finish: target === 'web' ? finishWebBuild : undefined,
  });
}

const FLOOR = 'scripts/bench-floor';

/** Builds the page that the bench measures the start against. */
export const buildFloor = () =>
  build({
    folder: 'dist/bench-floor',
    platforms: TARGETS.web,
    project: FLOOR,
    sources: [`${FLOOR}/index.js`, `${FLOOR}/metro.config.js`, 'metro.config.js', 'package-lock.json'],
    finish: compress,
  });
