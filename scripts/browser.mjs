import {spawnSync} from 'node:child_process';

/** The first one has no windows to draw, and the tests take two thirds of the time in it. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

const which = (name) => {
  const {status, stdout} = spawnSync('sh', ['-c', `command -v ${name}`], {encoding: 'utf8'});
  return status === 0 ? stdout.trim() : '';
};

/** The machine's browser, or the one that CHROMIUM names; the empty text when there is none. */
export const findBrowser = () => process.env.CHROMIUM || NAMES.map(which).find(Boolean) || '';

/** Installs Chromium and the fonts of all languages where the system's package tool allows it. */
export function installBrowser() {
  const found = findBrowser();
  const isBest = process.env.CHROMIUM || found.endsWith(NAMES[0]);
  if (isBest || !which('apt-get') || process.getuid?.() !== 0) return found;
  console.log('Installing Chromium ...');
  const quiet = {stdio: ['ignore', 'ignore', 'inherit'], env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'}};
  spawnSync('apt-get', ['update', '-qq'], quiet);
  // Not every system has the first one, and one unknown name would keep the others away.
  for (const packages of [['chromium', 'fonts-noto-cjk', 'fonts-noto-core'], [NAMES[0]]])
    spawnSync('apt-get', ['install', '-y', '-qq', ...packages], quiet);
  return findBrowser();
}
