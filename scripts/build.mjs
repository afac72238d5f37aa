/** `npm run build`: builds a release for a web host, from the settings in the shell and in `.env` files. */
import {buildApp, installPackages} from './lib.mjs';

installPackages();
const build = buildApp('web', {isRelease: true});
if (!build) process.exit(1);
console.log(`${build} is ready. README.md tells how to serve it, under "On a web host".`);
