/** Reads the scripts that the bundler writes for a browser. */

/** A module ends with its id and a table of the modules it needs. `paths` names the scripts of some of them. */
const MODULE_END = /\},(\d+),(\[[\d,nul]*\]|\{"\d+":.*\})\);\s*$/;
/** An `import()`, with its place in that table. `paths` leaves out those that the bundler put into its shared script. */
const LATER_IMPORT = /\((\w+)\[(\d+)\],\1\.paths\b/g;

function readModule(code) {
  const end = MODULE_END.exec(code);
  if (!end) throw new Error(`The bundler wrote a module of an unknown form: ...${code.slice(-80)}`);
  const id = Number(end[1]);
  const {paths = {}, ...table} = {...JSON.parse(end[2])};
  const laterPlaces = [...code.matchAll(LATER_IMPORT)].map(([, , place]) => place);
  const later = laterPlaces.map((place) => table[place]);
  return {
    id,
    code,
    imports: Object.keys(table).flatMap((place) => (laterPlaces.includes(place) ? [] : table[place])),
    /** What it asks for by `import()`, with the file's name where the bundler tells it. */
    asks: later.map((other) => ({id: other, file: /([^/]+)-\w+\.js$/.exec(paths[other] ?? '')?.[1] ?? 'part'})),
    /** Its code, asking for each `import()` what `scriptsOf` gives. */
    withPaths(scriptsOf) {
      if (later.length === 0) return code;
      const own = Object.fromEntries(later.map((other) => [other, scriptsOf(other)]));
      return `${code.slice(0, end.index)}},${id},${JSON.stringify({...table, paths: own})});`;
    },
  };
}

/** A script is its modules, and around them whatever sets up the loader or runs the first module. */
export function readScript(text) {
  const statements = text.split(/\n(?=__[dr]\()/);
  return {
    modules: statements.filter((code) => code.startsWith('__d(')).map(readModule),
    rest: statements.filter((code) => !code.startsWith('__d(')).join('\n'),
  };
}

/** These modules and all that they import at once, in the bundler's order: neighbours compress better. */
export function withImports(ids, modules) {
  const needed = new Set(ids);
  for (const id of needed) modules.get(id)?.imports.forEach((other) => needed.add(other));
  return [...needed].sort((a, b) => a - b).flatMap((id) => modules.get(id) ?? []);
}

export const sizeOf = (modules) => modules.reduce((sum, {code}) => sum + code.length, 0);

/**
 * In brackets, a module's function is compiled while its script loads, off the page's thread, and isn't read a second
 * time when it runs. The functions inside it still wait for their first call.
 */
export const compiledAhead = (code) => code.replace(/^__d\(/, '__d((').replace(MODULE_END, '}),$1,$2);');
