/** `node scripts/buildApp.mjs web nimbra`: one build in a process of its own, so that several can go on side by side. */
import {buildApp} from './lib.mjs';

const [target, edition] = process.argv.slice(2);
process.exit(buildApp(target, {edition}) ? 0 : 1);
