/**
 * `npm run texts`: brings the tables of all languages in line with the English ones. A text that a language lacks
 * stands there in English, and in `untranslated.json`, until it is translated; what English lacks is taken out.
 * A text whose English wording has changed is named until somebody has looked at its translations, and says so by
 * --reviewed. With --check it writes nothing, and fails when a file isn't up to date or a text is named.
 */
import {createHash} from 'node:crypto';
import {readdirSync, readFileSync, writeFileSync} from 'node:fs';
import {createRequire} from 'node:module';
import path from 'node:path';
import {fileURLToPath} from 'node:url';
import {parseArgs} from 'node:util';

import {findings} from '../src/i18n/tables/tableRules.ts';

const TABLES = ['strings', 'supplement', 'codes'];
const {values: options, positionals} = parseArgs({
  options: {check: {type: 'boolean'}, reviewed: {type: 'boolean'}},
  allowPositionals: true,
});
const folder = path.resolve(positionals[0] ?? fileURLToPath(new URL('../src/i18n/tables', import.meta.url)));

/** Unlike JSON.parse, `require` names the file that lacks a comma. */
const require = createRequire(import.meta.url);
const read = (file) => require(path.join(folder, file));

const outdated = [];
function write(file, content) {
  const text = `${JSON.stringify(content, null, 1)}\n`;
  if (readFileSync(path.join(folder, file), 'utf8') === text) return;
  outdated.push(file);
  if (!options.check) writeFileSync(path.join(folder, file), text);
}

/** All texts of a language: its tables share no key. */
const textsOf = (language) => Object.assign({}, ...TABLES.map((table) => read(`${language}/${table}.json`)));

const english = textsOf('en');
/** The English texts that stood in for translations at the last run, maybe in an earlier wording. */
const standIns = read('untranslated.json');
const untranslated = new Set();
/** The texts that some language has in words of its own. */
const translated = new Set();

function align(language) {
  const own = textsOf(language);
  const reviewed = read(`${language}/reviewed.json`);
  const texts = {};
  for (const [key, source] of Object.entries(english)) {
    const isMissing = own[key] === undefined || own[key] === standIns[key];
    texts[key] = isMissing ? source : own[key];
    if (texts[key] !== source) {
      translated.add(key);
      continue;
    }
    // The rules know which texts rightly read as in English.
    if (findings(language, {[key]: source}, {[key]: source}, reviewed).length > 0) untranslated.add(key);
  }
  for (const table of TABLES) {
    const keys = Object.keys(read(`en/${table}.json`));
    write(`${language}/${table}.json`, Object.fromEntries(keys.map((key) => [key, texts[key]])));
  }
  const used = Object.values(texts);
  write(`${language}/reviewed.json`, {
    asInEnglish: reviewed.asInEnglish.filter((text) => used.includes(text)),
    latin: reviewed.latin.filter((word) => used.some((text) => text.includes(word))),
    ownForm: reviewed.ownForm.filter((key) => key in texts),
  });
}

for (const entry of readdirSync(folder, {withFileTypes: true})) {
  if (entry.isDirectory() && entry.name !== 'en') align(entry.name);
}
write('untranslated.json', Object.fromEntries(Object.entries(english).filter(([key]) => untranslated.has(key))));

const digestOf = (text) => createHash('sha256').update(text).digest('base64url').slice(0, 8);
/** By its digest, the English wording that the translations of each text were made for. */
const heldWordings = read('wordings.json');
const wordings = {};
const reworded = [];
for (const [key, text] of Object.entries(english)) {
  const now = digestOf(text);
  const isFollowed = options.reviewed || !translated.has(key) || (heldWordings[key] ?? now) === now;
  wordings[key] = isFollowed ? now : heldWordings[key];
  if (!isFollowed) reworded.push(key);
}
// A text that another branch has added comes in with the next run.
if (!options.check) write('wordings.json', wordings);

for (const file of outdated) console.log(`${options.check ? 'Not up to date' : 'Written'}: ${file}`);
if (reworded.length > 0) {
  console.log(`Reworded in English since they were translated: ${reworded.join(', ')}`);
  console.log('Look at them in each language, and then run: npm run texts -- --reviewed');
}
if (options.check) process.exit(outdated.length + reworded.length > 0 ? 1 : 0);
console.log(`Texts that some language still shows in English, listed in untranslated.json: ${untranslated.size}`);
