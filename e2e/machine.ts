import {spawn} from 'node:child_process';
import {once} from 'node:events';
import path from 'node:path';

import {chromium, type Browser, type BrowserContext} from 'playwright-core';

const root = path.dirname(__dirname);

/** Whatever a page names, the browser reaches no other machine. */
const ONLY_LOCALHOST = [
  '--no-proxy-server',
  '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost, EXCLUDE 127.0.0.1',
];

export interface MachineOptions {
  /** Folder of the web build; the default edition's unless given. */
  build?: string;
  /** Further switches of the browser, such as those for a camera. */
  browserArgs?: string[];
}

export type SavedPhone = Awaited<ReturnType<BrowserContext['storageState']>>;

/** A browser, and a local service for its phones. */
export interface Machine {
  browser: Browser;
  address: string;
  /** What the phones keep of those who have signed in, by their addresses. */
  signedIn: Map<string, SavedPhone | undefined>;
  stop: () => Promise<void>;
}

async function startService(build: string) {
  const service = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts', '--port', '0', '--web', build], {
    cwd: root,
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const [greeting] = await Promise.race([once(service.stdout, 'data'), once(service, 'exit')]);
  const [address] = /http:\/\/\S+/.exec(String(greeting)) ?? [];
  if (!address) throw new Error('The local service did not start');
  service.stdout.resume();
  return {service, address};
}

export async function startMachine({
  build = process.env.APP_BUILD || 'dist/web-Korvex',
  browserArgs = [],
}: MachineOptions = {}): Promise<Machine> {
  const [{service, address}, browser] = await Promise.all([
    startService(build),
    chromium.launch({
      executablePath: process.env.CHROMIUM || '/usr/bin/chromium',
      args: [...ONLY_LOCALHOST, ...browserArgs],
    }),
  ]);
  const endService = () => void service.kill();
  process.once('exit', endService);
  return {
    browser,
    address,
    signedIn: new Map(),
    async stop() {
      process.off('exit', endService);
      endService();
      await browser.close();
    },
  };
}
