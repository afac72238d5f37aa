/*
 * Checks which factors `factorSections` offers for a scene and kind, and under which headings, by
 * writing the sections as one line of `title:names`.
 */
import {OpenCloseType} from '../conditionTree';
import {Factor, FACTOR_KIND} from '../factors';
import {factorSections} from './factorSections';

const {OPEN, CLOSE, GLOBAL} = OpenCloseType;
const {INDICATOR, SHAPE} = FACTOR_KIND;

/**
 * Each row sets only what its case needs; `both`, for instance, has no `adapt` and yet is expected
 * in both scenes.
 */
const CATALOGUE = [
  {des: 'both', signal_id: 1, global_strategy: 1},
  {des: 'entry', adapt: 1},
  {des: 'stop', signal_id: 5, adapt: 2, cutloss: 1},
  {des: 'profit', signal_id: 4, adapt: 2},
  {des: 'delisted', status: 1, global_strategy: 1},
  {des: 'weak', kind: SHAPE, global_strategy: 1},
  {des: 'strong', kind: SHAPE, strength: 2},
].map((row) => new Factor(row));

// With 1 and 4 in use, `profit` (4) drops out, while `both` (1) stays because it is not for exits
// only. Empty sections keep their headings.
test.each([
  [OPEN, INDICATOR, undefined, ':both,entry'],
  [OPEN, SHAPE, undefined, 'shap_strength2:strong shap_strength1: shap_strength0:weak'],
  [CLOSE, INDICATOR, ['1', '4'], 'cut_loss:stop close_loss:both'],
  [CLOSE, INDICATOR, undefined, 'cut_loss: close_loss:both'],
  [GLOBAL, INDICATOR, undefined, ':both,weak'],
])('scene %s, kind %s with the rows %j offers %s', (scene, kind, used, expected) => {
  const rows = used?.map((value) => ({leftValue: {value}}));
  const sections = factorSections(CATALOGUE, scene, kind, rows);
  expect(sections.map(({title = '', data}) => `${title}:${data.map(({des}) => des)}`).join(' ')).toBe(expected);
});
