/** `npm start`: installs what is missing, builds the app when it changed, and serves it with the local service. */
import {bin, buildApp, installPackages, start} from './lib.mjs';

installPackages();
if (!buildApp('web')) process.exit(1);
const service = start(bin('tsx'), ['sandbox/main.ts', '--web', 'dist/web', ...process.argv.slice(2)]);
service.on('exit', (code) => process.exit(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => service.kill(signal));
