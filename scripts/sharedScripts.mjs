import {sizeOf} from './webScripts.mjs';

/** A shared script costs a request, and compresses worse than the same code inside a larger one. In characters. */
const SMALLEST = 4000;
/** With its own script that makes six, as many as a browser asks of one host at a time. */
const MOST_SHARED = 5;

/** Of all families of screens the one that repeats most code, with the modules that all of its members need. */
function bestFamily(screens) {
  const usersOf = new Map();
  for (const [place, {modules}] of screens.entries()) {
    for (const module of modules) usersOf.set(module, (usersOf.get(module) ?? 0n) | (1n << BigInt(place)));
  }
  let best = {saving: 0};
  for (const family of new Set(usersOf.values())) {
    const members = screens.filter((_, place) => (family >> BigInt(place)) & 1n);
    const modules = members[0].modules.filter((module) => (usersOf.get(module) & family) === family);
    const size = sizeOf(modules);
    const saving = size < SMALLEST ? 0 : size * (members.length - 1);
    if (saving > best.saving) best = {saving, members, modules};
  }
  return best.members && best;
}

/**
 * Moves what a family of screens shares out of their `modules` into one script, whose name joins their `shared`.
 * No screen loads a module that it doesn't need; small remainders stay repeated. Gives the shared scripts.
 */
export function shareOut(screens) {
  const scripts = [];
  for (let family; (family = bestFamily(screens.filter(({shared}) => shared.length < MOST_SHARED)));) {
    const name = `shared-${scripts.length + 1}`;
    const moved = new Set(family.modules);
    for (const screen of family.members) {
      screen.modules = screen.modules.filter((module) => !moved.has(module));
      screen.shared.push(name);
    }
    scripts.push({name, modules: family.modules});
  }
  return scripts;
}
