/*
 * Checks how a base key leads to its edition variant, by bot kind or by a search through a table.
 * The expectations hold only while the edition's display name is Korvane in some casing.
 */
import {langMaps} from './languages';
import {getHintKey, getLangKey} from './variantKeys';

test.each([
  ['trade_strategy_hint_14', 4, '-2|4|5|6|106-korvane'],
  ['trade_strategy_hint_14', 1, ''],
  ['trade_strategy_hint_1', 4, ''],
  ['trade_strategy_hint_help_16', 101, '-1|101-korvane'],
  ['trade_stop_history_kind_112', undefined, '--korvane'],
  ['trade_stop_history_kind_1', undefined, ''],
])('the variant of %s for the kind %p ends in %j', (base, kind, ending) => {
  expect(getHintKey(base, kind)).toBe(base + ending);
});

test('finds the text keys of the edition', () => {
  // Fills the table that `getLangKey` reads first, so the English one isn't consulted.
  langMaps['zh-Hans'] = Object.fromEntries(
    ['hint_14', 'hint_14-2|4-korvane', 'hint_14-2|6-other', 'stop_112--korvane', 'stop_11', 'stop_1--other'].map(
      (key) => [key, ''],
    ),
  );
  // `stop_11` is itself a key, yet the edition's `stop_112--korvane` wins because it contains the
  // text.
  expect([getLangKey('stop_11'), getLangKey('hint'), getLangKey('none')]).toEqual([
    'stop_112--korvane',
    'hint_14-2|4-korvane',
    'none',
  ]);
});
