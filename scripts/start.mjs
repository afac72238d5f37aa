/** `npm start`: installs what is missing, builds the app when it changed, and serves it with the local service. */
import {bin, buildApp, installPackages, start} from './lib.mjs';

installPackages();
const build = buildApp('web');
if (!build) process.exit(1);
const service = start(bin('tsx'), ['sandbox/main.ts', '--web', build, ...process.argv.slice(2)]);
service.on('exit', (code) => process.exit(code ?? 0));
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => service.kill(signal));
