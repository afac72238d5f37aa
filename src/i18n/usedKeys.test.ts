/*
 * Scans the source modules for lookups and compares their keys with the English table. Only a key
 * written in single quotes as the first argument is seen; keys built from patterns are left to the
 * type check.
 */
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

import english from './tables/en/en';

/** Words that are the same in every language, or stand on pages that only the team opens. */
const WRITTEN_AS_KEYS = [
  'Twitter',
  'Youtube',
  'Crypto',
  'Signal',
  'ID',
  'Edit server url',
  'Follow Close',
  'Choose at least one email',
  'Choose at least one unRead email',
];

const source = join(__dirname, '..');
const modules = readdirSync(source, {recursive: true, encoding: 'utf8'}).filter(
  (path) => /\.tsx?$/.test(path) && !path.includes('.test.'),
);

test('every text that the code names has one, so that nobody reads a bare key', () => {
  // Skips empty keys and those under `errorcode.`, which `in` can't find because they are nested
  // one level down.
  const missing = modules.flatMap((path) =>
    [...readFileSync(join(source, path), 'utf8').matchAll(/\bLANAGER(?:_STR(?:_EN)?)?\(\s*'([^']*)'\s*[,)]/g)]
      .map(([, key = '']) => key)
      .filter((key) => key && !key.startsWith('errorcode.') && !(key in english) && !WRITTEN_AS_KEYS.includes(key))
      .map((key) => `${path}: ${key}`),
  );
  expect(missing).toEqual([]);
});
