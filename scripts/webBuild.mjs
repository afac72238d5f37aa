/**
 * What is done to the bundler's web output, so that the first screen comes soon.
 *
 * The bundler puts all that any two screens share into one script and loads it before the first screen, so that each
 * new screen would slow down the start. Here the modules are dealt out anew: those that the start needs to a few
 * scripts that the browser reads side by side, the others to each later script that needs them. A module may then
 * stand in several; the first one loaded counts.
 */
import {createHash} from 'node:crypto';
import {mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import path from 'node:path';
import {brotliCompressSync, constants} from 'node:zlib';

const SCRIPTS = '/_expo/static/js/web/';
/** The scripts that every start asks for after those that the page names. */
const NEEDED_NEXT = /^(Root|HomePage|en)-/;
const START_SCRIPTS = 4;

/** A module ends with its id and its imports; `paths` tells which of those are loaded later, and from where. */
const MODULE_END = /\},(\d+),(\[[\d,nul]*\]|\{"\d+":.*\})\);\s*$/;

function readModule(code) {
  const [, id, table] = MODULE_END.exec(code) ?? [];
  if (!id) throw new Error(`The bundler wrote a module of an unknown form: ...${code.slice(-80)}`);
  const {paths = {}, ...rest} = {...JSON.parse(table)};
  // A module that is imported at once and also later stands twice in the table.
  const imports = Object.values(rest).filter((other, index, all) => !(other in paths) || all.indexOf(other) < index);
  return {id: Number(id), code, paths, imports};
}

/** A script is its modules, and around them whatever sets up the loader or runs the first module. */
function readScript(text) {
  const statements = text.split(/\n(?=__[dr]\()/);
  return {
    modules: statements.filter((code) => code.startsWith('__d(')).map(readModule),
    rest: statements.filter((code) => !code.startsWith('__d(')).join('\n'),
  };
}

const codeOf = (modules) => modules.map(({code}) => `${code}\n`).join('');

/** These modules and all that they import at once. */
function withImports(ids, modules) {
  const needed = new Set(ids);
  for (const id of needed) modules.get(id)?.imports.forEach((other) => needed.add(other));
  return [...needed].flatMap((id) => modules.get(id) ?? []);
}

/** Runs of about equal size. Neighbours stay together, as they compress better. */
function divide(modules, count) {
  const total = codeOf(modules).length;
  const parts = Array.from({length: count}, () => []);
  let done = 0;
  for (const module of [...modules].sort((a, b) => a.id - b.id)) {
    parts[Math.floor((done / total) * count)].push(module);
    done += module.code.length;
  }
  return parts;
}

/** The new scripts by their names: those for the page, in their order, and those that are loaded later. */
function dealOut(scripts, ofPage) {
  const modules = new Map([...scripts.values()].flatMap((script) => script.modules).map((one) => [one.id, one]));
  // A script stands for the modules that are asked from it, even where the bundler moved them into the shared one.
  const askedFrom = new Map([...scripts.keys()].map((name) => [name, new Set()]));
  for (const [id, address] of [...modules.values()].flatMap(({paths}) => Object.entries(paths))) {
    askedFrom.get(path.basename(address)).add(Number(id));
  }
  const [loader, ...others] = ofPage.map((name) => scripts.get(name).rest).filter(Boolean);
  const run = others.join('\n');
  const startIds = [...run.matchAll(/^__r\((\d+)\)/gm)].map(([, id]) => Number(id));
  for (const [name, ids] of askedFrom) if (ofPage.includes(name) || NEEDED_NEXT.test(name)) startIds.push(...ids);
  const ofStart = new Set(withImports(startIds, modules));

  const parts = divide([...ofStart], START_SCRIPTS).map(codeOf);
  const first = [loader, ...parts, run].map((text, index) => [`start-${index}.js`, text]);
  const later = [...askedFrom].map(([name, ids]) => [
    name,
    codeOf(withImports(ids, modules).filter((module) => !ofStart.has(module))),
  ]);
  return {first, later};
}

/** Lays a compressed copy beside each text file, which the service prefers. */
export function compress(folder) {
  const params = {[constants.BROTLI_PARAM_QUALITY]: 10};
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
  const scriptTag = new RegExp(`<script src="${SCRIPTS}([^"]+)" defer></script>`, 'g');
  const {first, later} = dealOut(
    new Map(readdirSync(from).map((name) => [name, readScript(readFileSync(path.join(from, name), 'utf8'))])),
    [...page.matchAll(scriptTag)].map(([, name]) => name),
  );

  // The digests in the scripts' names no longer tell their contents, so their folder's name does.
  const all = [...first, ...later];
  const place = `/_expo/static/js/${createHash('sha1').update(all.join()).digest('hex').slice(0, 12)}/`;
  rmSync(from, {recursive: true});
  mkdirSync(path.join(folder, place));
  for (const [name, text] of all) writeFileSync(path.join(folder, place, name), text.replaceAll(SCRIPTS, place));

  const tags = first.map(([name]) => `<script src="${place}${name}" defer></script>`).join('');
  writeFileSync(pageFile, page.replace(scriptTag, '').replace('</body>', `${tags}</body>`));
  compress(folder);
}
