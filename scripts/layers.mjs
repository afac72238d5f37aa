/** Who may import whom. Type imports and `import()` count too; tests may reach anywhere. */
import {readdirSync, readFileSync} from 'node:fs';
import path from 'node:path';
import {fileURLToPath} from 'node:url';

/** The levels below the features, from the bottom up. A file imports from its own level and from those below it. */
const LEVELS = [/^platform\b/, /^core\/(tables|helpers|config|registry)\b/, /^(core|model|net|i18n)\b/, /^ui\b/];
const UI = LEVELS.length - 1;

/** Each feature with the features that it may use. No feature may come back to itself on this way. */
const FEATURES = {
  agency: ['inbox', 'personal'],
  assets: ['personal'],
  apikeys: ['bots'],
  backtest: ['market', 'signals'],
  inbox: [],
  auth: ['inbox'],
  market: [],
  signals: ['market'],
  bots: ['backtest', 'market', 'signals'],
  signalRobots: ['bots', 'market', 'signals'],
  trades: ['bots', 'market', 'signals'],
  history: ['bots', 'signals', 'trades'],
  follow: ['bots', 'market', 'personal', 'signalRobots', 'signals', 'trades'],
  personal: ['auth', 'bots', 'inbox'],
  home: ['backtest', 'bots', 'inbox', 'market', 'personal'],
  candles: ['market'],
};

/** What may import from above all the same: the importing files, and the files that they may take. */
const EXCEPTIONS = [
  // The store holds the features' slices.
  {from: /^core\/store\/slices\//, to: /^(signals|inbox)\//},
  // The central model owns the features' states.
  {from: /^core\/AppModel\.ts$/, to: /^(bots|inbox|market)\/.*State$/},
  // Types alone: of all that the registry holds (a value would make a circle), and the names of routes and texts.
  {from: /^core\/registry\.ts$/, to: /^(core|model|net|i18n|ui)\//},
  {from: /^core\//, to: /^(core\/routeParams|i18n\/textKey)$/},
];

const IMPORT = /(?:\bfrom|\bimport|\bimport\(|\brequire\()\s*(?:\/\*.*?\*\/\s*)?['"`](\.[^'"`]*)['"`]/g;
const FROM_REGISTRY = /import \{([^}]*)\} from '[./]*core\/registry'/;
/** The central model, the store and what works on both: everyone takes these from the registry. */
const ONLY_THERE = /^(NIM_APPMODEL|NIM_COMMONMANAGER|ZIVERI|store|FEATURES|SYNC_NIM_DATA|syncNimData|fillRegistry)$/;
/** Part of the shell, which is loaded first and shouldn't bring the transport along. */
const IN_SHELL = 'app/startAnew.ts';
const AROUND_REGISTRY = /import \{(?:[^}]*,)?\s*(AppModel|CommonManager)\b[^}]*\} from/;
const FOR_TESTS = /\.test\.tsx?$|(^|\/)testing(\/|\.tsx?$)/;

const areaOf = (file) => file.split('/')[0];

/** Features and `app` stand above all levels. */
function levelOf(file) {
  const level = LEVELS.findIndex((names) => names.test(file));
  return level < 0 ? LEVELS.length : level;
}

/** What the features of the source import of one another, as "bots market". */
const usedRights = new Set();

function mayImport(file, target) {
  const [from, to] = [areaOf(file), areaOf(target)];
  // Code for tests may reach anywhere, so it would be a way round the rules. Outside `src` lie only the assets.
  if (FOR_TESTS.test(`${target}.ts`)) return false;
  if (to === '..') return target.startsWith('../assets/');
  if (EXCEPTIONS.some((rule) => rule.from.test(file) && rule.to.test(target))) return true;
  if (levelOf(target) <= UI) return levelOf(target) <= levelOf(file);
  if (from === to || from === 'app') return true;
  usedRights.add(`${from} ${to}`);
  return FEATURES[from]?.includes(to) ?? false;
}

/** What is wrong with the imports of a file, whose path begins below `src`. */
function faultsOf(file, text) {
  const area = areaOf(file);
  if (FOR_TESTS.test(file)) return [];
  if (area !== 'app' && levelOf(file) > UI && !FEATURES[area]) return [`${area} is not in the list of features`];
  const faults = [...text.matchAll(IMPORT)]
    .map(([, address]) => path.posix.join(path.posix.dirname(file), address))
    .filter((target) => !mayImport(file, target))
    .map((target) => `src/${file} may not import ${target}`);
  if (levelOf(file) < UI || file === IN_SHELL) return faults;
  const [, taken = ''] = FROM_REGISTRY.exec(text) ?? [];
  const names = taken.split(',').map((name) => name.trim());
  const detours = names.filter((name) => name && !name.startsWith('type ') && !ONLY_THERE.test(name));
  faults.push(...detours.map((name) => `src/${file} must import ${name} directly`));
  const [, around] = (area !== 'app' && AROUND_REGISTRY.exec(text)) || [];
  if (around) faults.push(`src/${file} must take ${around} from the registry`);
  return faults;
}

/** The features that use themselves by way of others. */
function inCircles(features) {
  return Object.keys(features).filter((name) => {
    const reached = new Set(features[name]);
    for (const other of reached) features[other]?.forEach((next) => reached.add(next));
    return reached.has(name);
  });
}

/** Rights that no import uses, between features that the source holds. */
function idleRights(areas) {
  const isIdle = (from, to) => areas.has(from) && areas.has(to) && !usedRights.has(`${from} ${to}`);
  return Object.entries(FEATURES).flatMap(([from, others]) =>
    others.filter((to) => isIdle(from, to)).map((to) => `${from} has a right to ${to} that no import uses`),
  );
}

const source = process.argv[2] ?? fileURLToPath(new URL('../src', import.meta.url));
const files = readdirSync(source, {recursive: true})
  .filter((file) => /\.tsx?$/.test(file))
  .map((file) => file.replaceAll(path.sep, '/'));
const faults = files.flatMap((file) => faultsOf(file, readFileSync(path.join(source, file), 'utf8')));
faults.push(...idleRights(new Set(files.map(areaOf))));
faults.push(...inCircles(FEATURES).map((name) => `${name} uses itself by way of other features`));
for (const fault of new Set(faults)) console.error(`${fault} (see scripts/layers.mjs)`);
process.exit(faults.length ? 1 : 0);
