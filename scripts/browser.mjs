import {spawnSync} from 'node:child_process';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

const which = (name) => {
  const {status, stdout} = spawnSync('sh', ['-c', `command -v ${name}`], {encoding: 'utf8'});
  return status === 0 ? stdout.trim() : '';
};

/** The machine's browser, or the one that CHROMIUM names; the empty text when there is none. */
export const findBrowser = () => process.env.CHROMIUM || NAMES.map(which).find(Boolean) || '';

/** Installs Chromium and the fonts of all languages where the system's package tool allows it. */
export function installBrowser() {
  const found = findBrowser();
  if (found || !which('apt-get') || process.getuid?.() !== 0) return found;
  console.log('Installing Chromium ...');
  const quiet = {stdio: ['ignore', 'ignore', 'inherit'], env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'}};
  spawnSync('apt-get', ['update', '-qq'], quiet);
  spawnSync('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk', 'fonts-noto-core'], quiet);
  return findBrowser();
}
