import {spawn, spawnSync} from 'node:child_process';
import {createHash} from 'node:crypto';
import {existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {fileURLToPath} from 'node:url';
import {brotliCompressSync, constants} from 'node:zlib';

export const root = path.dirname(path.dirname(fileURLToPath(import.meta.url)));

/** The bundler must neither ask outside for versions nor report home. */
export const buildEnv = {...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1'};

/** Runs a command and shows its output; true when it succeeded. */
export function run(command, args, options = {}) {
  const {status} = spawnSync(command, args, {cwd: root, stdio: 'inherit', env: buildEnv, ...options});
  return status === 0;
}

export const start = (command, args, options = {}) =>
  spawn(command, args, {cwd: root, stdio: 'inherit', env: buildEnv, ...options});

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
  const list = createHash('sha1').update(readFileSync(path.join(root, 'package-lock.json'))).digest('hex');
  if (readStamp('packages') === list) return;
  console.log('Installing packages ...');
  if (!run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) process.exit(1);
  writeStamp('packages', list);
}

const SOURCES = ['src', 'assets', 'public', 'index.ts', 'app.config.ts', 'metro.config.js', 'babel.config.js', 'package-lock.json'];

/** A text that changes with every source file and build setting. */
function sourceState() {
  const hash = createHash('sha1');
  const add = (file) => {
    const info = statSync(file);
    if (info.isDirectory()) readdirSync(file).sort().forEach((name) => add(path.join(file, name)));
    else hash.update(`${path.relative(root, file)} ${info.size} ${info.mtimeMs}\n`);
  };
  SOURCES.map((name) => path.join(root, name)).filter(existsSync).forEach(add);
  for (const name of Object.keys(process.env).filter((key) => key.startsWith('EXPO_PUBLIC_')).sort()) {
    hash.update(`${name}=${process.env[name]}\n`);
  }
  return hash.digest('hex');
}

/** Lets the browser fetch what every start needs next while it still reads the first scripts. */
function preloadStart(folder) {
  const page = path.join(folder, 'index.html');
  const scripts = readdirSync(path.join(folder, '_expo/static/js/web')).filter((name) => /^(Root|HomePage)-.*\.js$/.test(name));
  const links = scripts.map((name) => `<link rel="preload" as="script" href="/_expo/static/js/web/${name}">`).join('');
  writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${links}</head>`));
}

/** Lays a compressed copy beside each text file, which the service prefers. */
export function compress(folder) {
  for (const name of readdirSync(folder, {recursive: true})) {
    if (!/\.(js|html|json|css|svg|wasm)$/.test(name)) continue;
    const file = path.join(folder, name);
    writeFileSync(`${file}.br`, brotliCompressSync(readFileSync(file), {params: {[constants.BROTLI_PARAM_QUALITY]: 9}}));
  }
}

/** Builds the app for a platform into dist/, unless nothing changed since; false when it fails. */
export function buildApp(platform) {
  const folder = `dist/${platform}`;
  const state = sourceState();
  if (readStamp(platform) === state && existsSync(path.join(root, folder))) return true;
  console.log(`Building the app (${platform}) ...`);
  if (!run(bin('expo'), ['export', '-p', platform, '--output-dir', folder])) return false;
  if (platform === 'web') {
    preloadStart(path.join(root, folder));
    compress(path.join(root, folder));
  }
  writeStamp(platform, state);
  return true;
}
