/** @jest-environment node */
const {spawnSync} = require('node:child_process');
/**
 * The helpers below are synchronous, so a test's steps run strictly in turn: write files, run the
 * script, read what it left.
 */
const {mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync} = require('node:fs');
const {tmpdir} = require('node:os');
const path = require('node:path');

/**
 * A `reviewed` file that accepts nothing. Tests spread it and fill one list, so the other two stay
 * present and empty.
 */
const NONE_REVIEWED = {asInEnglish: [], latin: [], ownForm: []};
/**
 * Set anew before each test; `read`, `write` and `start` look at it when called, so they work only
 * inside a test or hook.
 */
let folder;

const read = (file) => JSON.parse(readFileSync(path.join(folder, `${file}.json`), 'utf8'));
const write = (file, content) =>
  writeFileSync(path.join(folder, `${file}.json`), `${JSON.stringify(content, null, 1)}\n`);
/**
 * Runs the script as its own process with the folder as first argument, so a test sees its exit
 * status and output.
 */
const start = (...options) =>
  spawnSync(process.execPath, ['--import', 'tsx', path.join(__dirname, 'texts.mjs'), folder, ...options]);
const run = (...options) => start(...options).status;

beforeEach(() => {
  folder = mkdtempSync(path.join(tmpdir(), 'texts-'));
  for (const [language, strings] of Object.entries({
    en: {stop: 'Stop'},
    de: {stop: 'Beenden'},
    fr: {stop: 'Arrêter'},
  })) {
    // The folder must exist first, as `writeFileSync` creates none.
    mkdirSync(path.join(folder, language));
    write(`${language}/strings`, strings);
    write(`${language}/supplement`, {});
    write(`${language}/codes`, {});
    write(`${language}/reviewed`, NONE_REVIEWED);
  }
  write('untranslated', {});
  write('wordings', {});
});
afterEach(() => rmSync(folder, {recursive: true}));

test('a text stands in English until each language has its own, and goes with its key', () => {
  // No language has its own text for any of the three, yet `coin` isn't expected among the
  // untranslated: "BTC" may stand alike everywhere.
  write('en/supplement', {size: 'Size', filter: 'Filter', coin: 'BTC'});
  run();
  expect(read('untranslated')).toEqual({size: 'Size', filter: 'Filter'});

  // German translates one and keeps the other; then the English wording changes.
  write('de/supplement', {size: 'Größe', filter: 'Filter', coin: 'BTC'});
  // This accepts the German "Filter" as it is. French hasn't accepted it, so `filter` stays listed
  // below.
  write('de/reviewed', {...NONE_REVIEWED, asInEnglish: ['Filter']});
  // On a rewording, German keeps its own "Größe", while French, which still had the English
  // "Size", follows to "Order size".
  write('en/supplement', {filter: 'Filter', coin: 'BTC', size: 'Order size'});
  run();
  expect(read('de/supplement')).toEqual({filter: 'Filter', coin: 'BTC', size: 'Größe'});
  expect(read('fr/supplement')).toEqual({filter: 'Filter', coin: 'BTC', size: 'Order size'});
  expect(read('untranslated')).toEqual({filter: 'Filter', size: 'Order size'});

  // Now nothing is untranslated, but the list on disk still names two texts. `--check` reports
  // that with status 1 and leaves the file; the plain run empties it.
  write('fr/supplement', {filter: 'Filtre', coin: 'BTC', size: "Taille de l'ordre"});
  expect(run('--check')).toBe(1);
  expect(read('untranslated')).not.toEqual({});
  expect(run()).toBe(0);
  expect(read('untranslated')).toEqual({});

  // With the English keys gone, their translations go too, as does the acceptance of "Filter";
  // `strings` is untouched.
  write('en/supplement', {});
  run();
  expect([read('de/supplement'), read('fr/supplement')]).toEqual([{}, {}]);
  expect(read('de/reviewed')).toEqual(NONE_REVIEWED);
  expect([read('de/strings'), read('fr/strings')]).toEqual([{stop: 'Beenden'}, {stop: 'Arrêter'}]);
});

test('a reworded text is named until somebody has looked at its translations', () => {
  // Gives the exit status and the rest of the line that names reworded texts, or undefined without
  // such a line. `exec` turns the output's buffer into a string itself.
  const named = (...options) => {
    const {status, stdout} = start(...options);
    return [status, /since they were translated: (.*)/.exec(stdout)?.[1]];
  };
  write('en/supplement', {size: 'Size'});
  expect(named()).toEqual([0, undefined]);
  // Both languages have their own `stop`, so it is named. Plain runs repeat the name with status 0
  // and don't settle it; `--check` gives 1.
  write('en/strings', {stop: 'Stop the bot'});
  // Nobody has translated this one: each language follows the new wording.
  write('en/supplement', {size: 'Order size'});
  expect([named(), named(), named('--check')]).toEqual([
    [0, 'stop'],
    [0, 'stop'],
    [1, 'stop'],
  ]);

  // Only German is changed. `--reviewed` also accepts the French "Arrêter" as it stands, after
  // which `--check` passes.
  write('de/strings', {stop: 'Bot beenden'});
  expect([named('--reviewed'), named('--check')]).toEqual([
    [0, undefined],
    [0, undefined],
  ]);
});
