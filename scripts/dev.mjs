/** `npm run dev`: the app reloads while one works on it; the local service runs beside it. */
import {bin, buildEnv, installPackages, start} from './lib.mjs';

installPackages();
const port = process.env.PORT ?? '4010';
const service = start(bin('tsx'), ['watch', 'sandbox/main.ts', '--port', port]);
const {CI: _quiet, ...env} = buildEnv;
const bundler = start(bin('expo'), ['start', '--web', '--port', '8081'], {
  env: {
    ...env,
    EXPO_PUBLIC_API_URL: `http://localhost:${port}/api/`,
  },
});
bundler.on('exit', () => service.kill());
for (const signal of ['SIGINT', 'SIGTERM'])
  process.on(signal, () => [service, bundler].forEach((child) => child.kill(signal)));
