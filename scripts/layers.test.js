/** @jest-environment node */
const {spawnSync} = require('node:child_process');
const {mkdirSync, mkdtempSync, rmSync, writeFileSync} = require('node:fs');
const {tmpdir} = require('node:os');
const path = require('node:path');

// Each row gives a file, its text, the complaint it must cause and, where a rule needs a second
// file, that file's path. An empty complaint stands for text that must pass. Only the candles row
// names a second file: with an empty market/a.ts beside it, the complaint is about a right that no
// import uses.
test.each([
  ['ui/kit/a.ts', "import {a} from '../../market/a';", 'may not import market/a'],
  ['net/a.ts', "import type {A} from '../inbox/a';", 'may not import inbox/a'],
  ['core/AppModel.ts', "void import('../app/a');", 'may not import app/a'],
  ['ui/a.ts', 'void import(/* late */ `../home/a`);', 'may not import home/a'],
  ['ui/a.ts', "import '../../src/bots/a';", 'may not import ../src/bots/a'],
  ['ui/a.ts', "import {a} from './testing';", 'may not import ui/testing'],
  ['core/a.ts', "void import('../ui/a');", 'may not import ui/a'],
  ['core/helpers/a.ts', "import type {A} from '../../model/a';", 'may not import model/a'],
  ['core/helpers/a.ts', "import {a} from '../SetManager';", 'may not import core/SetManager'],
  ['platform/a.ts', "import {NIM_CFG} from '../core/config';", 'may not import core/config'],
  ['bots/a.ts', "export {a} from '../trades/a';", 'may not import trades/a'],
  ['bots/a.ts', "import {store, Toast} from '../core/registry';", 'must import Toast directly'],
  ['ui/a.ts', "import {\n  NIM_APPMODEL,\n  NIM_ALERT,\n} from '../core/registry';", 'must import NIM_ALERT directly'],
  ['apikeys/a.ts', "import {AppModel} from '../core/AppModel';", 'must take AppModel from the registry'],
  ['apikeys/a.ts', "import {\n  a,\n  AppModel,\n} from '../core/AppModel';", 'must take AppModel from the registry'],
  ['unlisted/a.ts', '', 'not in the list of features'],
  ['trades/a.ts', "import {a} from '../bots/a';", ''],
  ['core/AppModel.ts', "import {a} from '../inbox/InfoModelState';", ''],
  ['core/registry.ts', "import type {A} from '../ui/a';", ''],
  ['core/a.test.ts', "import {a} from '../app/a';", ''],
  ['candles/a.ts', "import {a} from '../home/a';", 'candles has a right to market that no import uses', 'market/a.ts'],
])('%s with %j', (file, text, complaint, other = file) => {
  const source = mkdtempSync(path.join(tmpdir(), 'layers-'));
  // The order of the keys matters. Without a fourth value `other` equals `file`, both keys are the
  // same, and the later one wins, so one file with the text is written. The candles row gets two
  // files.
  for (const [name, content] of Object.entries({[other]: '', [file]: text})) {
    mkdirSync(path.dirname(path.join(source, name)), {recursive: true});
    writeFileSync(path.join(source, name), content);
  }
  const {status, stderr} = spawnSync(process.execPath, [path.join(__dirname, 'layers.mjs'), source], {
    encoding: 'utf8',
  });
  // The folder goes before the assertion, because a failing `expect` throws and would leave it
  // behind.
  rmSync(source, {recursive: true});
  // Status and output are compared together, so a wrong status shows what was printed. Every
  // string contains the empty one, so for rows without a complaint only the status 0 counts.
  expect([status, stderr]).toEqual([complaint ? 1 : 0, expect.stringContaining(complaint)]);
});
