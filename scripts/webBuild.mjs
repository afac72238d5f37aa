/** What is done to the bundler's web output, so that the first screen comes soon. */
import {createHash} from 'node:crypto';
import {mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {brotliCompressSync, constants} from 'node:zlib';

const SCRIPTS = '/_expo/static/js/web/';
/** The scripts that every start needs after those that the page names. */
const NEEDED_NEXT = /^(Root|HomePage)-/;

/** A module ends with its id and its imports; `paths` tells which of those are loaded later, and from where. */
const MODULE_END = /\},(\d+),(\[[\d,nul]*\]|\{"\d+":.*\})\);\s*$/;

function readModule(code) {
  const [, id, table] = MODULE_END.exec(code) ?? [];
  if (!id) throw new Error(`The bundler wrote a module of an unknown form: ...${code.slice(-80)}`);
  const {paths = {}, ...imports} = {...JSON.parse(table)};
  return {id: Number(id), code, paths, imports: Object.values(imports)};
}

const modulesOf = (script) =>
  script
    .split(/\n(?=__[dr]\()/)
    .filter((code) => code.startsWith('__d('))
    .map(readModule);

const codeOf = (modules) => modules.map(({code}) => `${code}\n`).join('');

/**
 * The bundler puts all that any two screens share into one script and loads it before the first screen, so that each
 * new screen would slow down the start. This leaves there what the start needs and gives the rest to the scripts that
 * need it. A module may then stand in several; the first one loaded counts.
 */
function slimSharedScript(scripts, isOfStart) {
  const sharedName = [...scripts.keys()].find((name) => name.startsWith('__common-'));
  if (!sharedName) return;
  const contents = new Map([...scripts].map(([name, script]) => [name, modulesOf(script)]));
  const modules = new Map([...contents.values()].flat().map((module) => [module.id, module]));
  const shared = contents.get(sharedName);
  contents.delete(sharedName);

  // A script stands for the modules that are asked from it, even where they were moved into the shared one.
  const roots = new Map([...contents].map(([name, own]) => [name, own.map(({id}) => id)]));
  for (const [id, address] of [...modules.values()].flatMap(({paths}) => Object.entries(paths))) {
    const name = path.basename(address);
    roots.get(name === sharedName ? [...roots.keys()].find(isOfStart) : name).push(Number(id));
  }
  const neededBy = (ids) => {
    const needed = new Set(ids);
    for (const id of needed) {
      const {imports = [], paths = {}} = modules.get(id) ?? {};
      // A module that is imported at once and also later stands twice among the imports.
      const atOnce = imports.filter((other, index) => !(other in paths) || imports.indexOf(other) !== index);
      for (const other of atOnce) needed.add(other);
    }
    return needed;
  };

  const ofStart = neededBy([...roots].flatMap(([name, ids]) => (isOfStart(name) ? ids : [])));
  scripts.set(sharedName, codeOf(shared.filter(({id}) => ofStart.has(id))));
  for (const [name, ids] of roots) {
    const needed = neededBy(ids);
    scripts.set(name, codeOf(shared.filter(({id}) => needed.has(id) && !ofStart.has(id))) + scripts.get(name));
  }
}

/** Lays a compressed copy beside each text file, which the service prefers. */
export function compress(folder) {
  const params = {[constants.BROTLI_PARAM_QUALITY]: 9};
  for (const name of readdirSync(folder, {recursive: true})) {
    if (!/\.(js|html|json|css|svg|wasm)$/.test(name)) continue;
    const file = path.join(folder, name);
    writeFileSync(`${file}.br`, brotliCompressSync(readFileSync(file), {params}));
  }
}

export function finishWebBuild(folder) {
  const pageFile = path.join(folder, 'index.html');
  const page = readFileSync(pageFile, 'utf8');
  const from = path.join(folder, SCRIPTS);
  const scripts = new Map(readdirSync(from).map((name) => [name, readFileSync(path.join(from, name), 'utf8')]));
  slimSharedScript(scripts, (name) => page.includes(name) || NEEDED_NEXT.test(name));

  // The digests in the scripts' names no longer tell their contents, so their folder's name does.
  const digest = createHash('sha1')
    .update([...scripts.values()].join(''))
    .digest('hex')
    .slice(0, 12);
  const place = `/_expo/static/js/${digest}/`;
  rmSync(from, {recursive: true});
  mkdirSync(path.join(folder, place));
  for (const [name, script] of scripts)
    writeFileSync(path.join(folder, place, name), script.replaceAll(SCRIPTS, place));

  const preloads = [...scripts.keys()]
    .filter((name) => NEEDED_NEXT.test(name))
    .map((name) => `<link rel="preload" as="script" href="${place}${name}">`);
  writeFileSync(pageFile, page.replaceAll(SCRIPTS, place).replace('</head>', `${preloads.join('')}</head>`));
  compress(folder);
}
