/**
 * What is done to the bundler's web output, so that the first screen comes soon.
 *
 * The bundler puts all that any two screens share into one script and loads it before the first screen, so that each
 * new screen would slow down the start. Here the modules are dealt out anew: those that the start needs to a few
 * scripts that the browser reads side by side, the others to later scripts, of one screen or of a family of screens.
 * A module may then stand in several; the first one loaded counts.
 */
import {createHash} from 'node:crypto';
import {mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {createRequire} from 'node:module';
import path from 'node:path';
import {brotliCompressSync, constants} from 'node:zlib';

import {withPolicy} from './pagePolicy.mjs';
import {shareOut} from './sharedScripts.mjs';
import {compiledAhead, readScript, sizeOf, withImports} from './webScripts.mjs';

const SCRIPTS = '/_expo/static/js/web/';
/** The files that every start asks for by `import()`. Their code goes into the start's scripts. */
const NEEDED_NEXT = ['Root', 'HomePage'];
/**
 * The shell's scripts are the smaller ones: they arrive first, and run while those of the root are on their way.
 * More scripts than these measured slower.
 */
const SHELL_SCRIPTS = 2;
const ROOT_SCRIPTS = 2;

/** Reads a TypeScript file of the app. Its loader is required late: this file is imported before packages are installed. */
const source = (file) => createRequire(import.meta.url)('tsx/cjs/api').require(`../src/${file}`, import.meta.url);

/** Runs of about equal size. */
function divide(modules, count) {
  const total = sizeOf(modules);
  const parts = Array.from({length: count}, () => []);
  let done = 0;
  for (const module of modules) {
    parts[Math.floor((done / total) * count)].push(module);
    done += module.code.length;
  }
  return parts;
}

const askedBy = (modules) => [...new Map(modules.flatMap(({asks}) => asks).map((one) => [one.id, one])).values()];

/** Fails for a file that was renamed, which would otherwise add a round trip to each start. */
function idOf(file, asked) {
  const found = asked.filter((one) => one.file === file);
  if (found.length !== 1) throw new Error(`The start should import() one file "${file}", and does ${found.length}`);
  return found[0].id;
}

/**
 * Runs in the page. A screen's modules become known only when all of its scripts are there, as `import()` takes any
 * known module for complete. A script that gets no answer, or another text in its place, counts as lost: the next
 * `import()` asks for it by a new address, and takes what comes first.
 */
function loadTogether(place) {
  const load = globalThis.__loadBundleAsync;
  const arrived = (globalThis.__arrived ??= {});
  const losses = {};
  const coming = {};
  const lost = (name, reason) => {
    losses[name] = (losses[name] ?? 0) + 1;
    return Object.assign(new Error(`${reason} ${name}.js`), {name: 'AsyncRequireError'});
  };
  const loadInTime = async (name) => {
    const asked = load(`${place}${name}.js${losses[name] ? `?${losses[name]}` : ''}`).then(() => {
      if (!arrived[name]) throw lost(name, 'Another text came in place of');
    });
    const earlier = coming[name];
    coming[name] = earlier ? Promise.race([earlier.catch(() => asked), asked]) : asked;
    let limit;
    const silence = new Promise((_, reject) => {
      limit = setTimeout(() => reject(lost(name, 'No answer for')), 20000);
    });
    await Promise.race([coming[name], silence]).finally(() => clearTimeout(limit));
  };
  globalThis.__loadBundleAsync = async (names) => {
    await Promise.all([globalThis.rootScripts, ...names.map(loadInTime)]);
    for (const name of names) arrived[name]();
  };
}

/** The shell's and the root's scripts, the later ones by their names, and each language's name by the device's code. */
function dealOut(modules, firstIds) {
  const ofShell = withImports(firstIds, modules);
  let ofStart = ofShell;
  for (const file of NEEDED_NEXT) {
    ofStart = withImports([...ofStart.map(({id}) => id), idOf(file, askedBy(ofStart))], modules);
  }
  const beyondShell = (some) => some.filter((module) => !ofShell.includes(module));
  // The root comes last, as the shell runs it as soon as it is known.
  const root = modules.get(idOf(NEEDED_NEXT[0], askedBy(ofShell)));
  const ofRoot = [...beyondShell(ofStart).filter((module) => module !== root), root];
  const isLoaded = new Set(ofStart);
  const later = askedBy([...modules.values()]).map(({id, file}) => ({
    id,
    name: `${file}-${id}`,
    modules: withImports([id], modules).filter((module) => !isLoaded.has(module)),
    shared: [],
  }));

  const {LANGUAGES} = source('i18n/languages');
  const tableOf = (code) => later.find(({id}) => id === idOf(code, askedBy(ofStart)));
  const tables = new Map(Object.entries(LANGUAGES).map(([code, {device}]) => [tableOf(code), device]));
  const screens = later.filter((one) => one.modules.length > 0 && !tables.has(one));
  const shared = shareOut(screens);

  const scriptsOf = new Map(
    later.map((one) => [one.id, isLoaded.has(modules.get(one.id)) ? [] : [one.name, ...one.shared]]),
  );
  const codeOf = (some, write = compiledAhead) =>
    some.map(({withPaths}) => `${write(withPaths((id) => scriptsOf.get(id)))}\n`).join('');
  return {
    // Nothing runs before the shell, which would only wait for its compiling.
    shell: divide(ofShell, SHELL_SCRIPTS).map((part) => codeOf(part, String)),
    root: divide(ofRoot, ROOT_SCRIPTS).map((part) => codeOf(part)),
    later: [
      // The shell reads a table before the root's scripts have come.
      ...[...tables.keys()].map(({id, name}) => [
        name,
        `${codeOf(beyondShell(withImports([id], modules)))};(globalThis.__arrived??={})["${name}"]=()=>{};\n`,
      ]),
      ...[...screens, ...shared].map(({name, modules: own}) => [
        name,
        `__arrived["${name}"]=()=>{\n${codeOf(own)}};\n`,
      ]),
    ],
    tables: [...tables].map(([{name}, device]) => [device, name]),
  };
}

/** What `headStart` in public/index.html asks for. A build without addresses finds the service beside its page. */
function earlyAddresses() {
  const {settings} = source('platform/settings');
  const {ReqAction} = source('net/ReqAction');
  const own = (address) => (process.env.EXPO_PUBLIC_API_URL ? address : address.replace(/^http:\/\/localhost:\d+/, ''));
  return {
    install: `${own(settings.resourceUrl)}/nim/install/web/install_dev.json`,
    prices: own(settings.apiUrl) + ReqAction.PricesService,
  };
}

/** Lays a compressed copy beside each text file, which the service prefers. The last percents are for the start. */
export function compress(folder) {
  for (const name of readdirSync(folder, {recursive: true})) {
    if (!/\.(js|html|json|css|svg|wasm)$/.test(name)) continue;
    const file = path.join(folder, name);
    const params = {[constants.BROTLI_PARAM_QUALITY]: /\b(start|index)\b/.test(name) ? 11 : 10};
    writeFileSync(`${file}.br`, brotliCompressSync(readFileSync(file), {params}));
  }
}

function rearrange(folder) {
  const pageFile = path.join(folder, 'index.html');
  const page = readFileSync(pageFile, 'utf8');
  const from = path.join(folder, SCRIPTS);
  const scripts = new Map(
    readdirSync(from).map((name) => [name, readScript(readFileSync(path.join(from, name), 'utf8'))]),
  );
  const scriptTag = new RegExp(`<script src="${SCRIPTS}([^"]+)" defer></script>`, 'g');
  const [loader, ...others] = [...page.matchAll(scriptTag)].map(([, name]) => scripts.get(name).rest).filter(Boolean);
  const run = others.join('\n');
  const {shell, root, later, tables} = dealOut(
    new Map([...scripts.values()].flatMap((script) => script.modules).map((one) => [one.id, one])),
    [...run.matchAll(/^__r\((\d+)\)/gm)].map(([, id]) => Number(id)),
  );

  // The folder's name tells the contents of all scripts, so that browsers may keep them for good.
  const digest = createHash('sha1').update([shell, root, later, run, loadTogether].join()).digest('hex');
  const place = `/_expo/static/js/${digest.slice(0, 12)}/`;
  shell.push(`${shell.pop()}${run}\n(${loadTogether})("${place}");\n`);
  const first = [...shell, ...root].map((text, index) => [`start-${index + 1}`, text]);
  rmSync(from, {recursive: true});
  mkdirSync(path.join(folder, place));
  for (const [name, text] of [...first, ...later]) writeFileSync(path.join(folder, place, `${name}.js`), text);

  const addresses = first.map(([name]) => `${place}${name}.js`);
  const early = {
    root: addresses.slice(shell.length),
    ...earlyAddresses(),
    tables: Object.fromEntries(tables.map(([device, name]) => [device, `${place}${name}.js`])),
  };
  const tags = [
    ...addresses.slice(0, shell.length).map((src) => `<script src="${src}" defer></script>`),
    `<script>${loader}\nheadStart(${JSON.stringify(early)});</script>`,
  ];
  writeFileSync(
    pageFile,
    page.replace(scriptTag, '').replace('</body>', () => `${tags.join('')}</body>`),
  );
}

/** An export with source maps keeps the bundler's scripts, as the maps fit only those. */
export function finishWebBuild(folder) {
  if (!readdirSync(path.join(folder, SCRIPTS)).some((name) => name.endsWith('.map'))) rearrange(folder);
  const pageFile = path.join(folder, 'index.html');
  const {isRelease} = source('platform/settings').settings;
  writeFileSync(pageFile, withPolicy(readFileSync(pageFile, 'utf8'), isRelease));
  compress(folder);
}
