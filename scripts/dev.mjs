/** `npm run dev`: the app reloads while one works on it; the local service runs beside it. */
import {setTimeout} from 'node:timers/promises';

import {bin, installPackages, loadSettings, start} from './lib.mjs';

const PAGE = 'http://localhost:8081';

installPackages();
loadSettings();
const port = process.env.PORT || '4010';
process.env.EXPO_PUBLIC_API_URL ||= `http://localhost:${port}/api/`;
// With it the bundler wouldn't look for changes.
delete process.env.CI;

const bundler = start(bin('expo'), ['start', '--web', '--port', new URL(PAGE).port]);
bundler.on('exit', (code) => process.exit(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => bundler.kill(signal));

// The service greets with the page's address, which has to work by then.
while (!(await fetch(PAGE).catch(() => false))) await setTimeout(200);
const service = start(bin('tsx'), ['watch', 'sandbox/main.ts', '--port', port, '--page', PAGE]);
process.on('exit', () => service.kill());
