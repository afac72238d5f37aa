/*
 * Checks which text key a bot's status and its explanation come from, given its state, hint and
 * kind.
 */
import {hintMsg, statusText} from './hintTexts';
import {showTextKeys} from './testing';

beforeAll(() => showTextKeys());

// State 0 with a readable hint goes by the hint, as number or string; any other state ignores it,
// so 104 with 13 reads of 104. With `undefined`, state 0 itself names the text. Number 77 has no
// text and gets the neutral one.
test.each([
  [0, 13, 1, 'trade_strategy_hint_13', 'trade_strategy_hint_help_13'],
  [0, '14', 1, 'trade_strategy_hint_14', 'trade_strategy_hint_help_14'],
  [0, 14, 6, 'trade_strategy_hint_14-2|4|5|6|106-korvane', 'trade_strategy_hint_help_14'],
  [0, 16, 2, 'trade_strategy_hint_16', 'trade_strategy_hint_help_16-2|4|5|6|106-korvane'],
  [0, 16, 5, 'trade_strategy_hint_16', 'trade_strategy_hint_help_grid_16'],
  [0, undefined, 1, 'trade_stop_history_kind_0', 'trade_strategy_hint_help_unknown'],
  [0, 77, 1, 'common_unknown', 'trade_strategy_hint_help_unknown'],
  [116, 0, 1, 'common_unknown', 'trade_strategy_hint_help_unknown'],
  [104, 13, 1, 'trade_stop_history_kind_104', 'trade_stop_history_kind_help_104'],
  [102, 14, 6, 'trade_stop_history_kind_102', 'trade_stop_history_kind_help_102'],
])('state %i with the hint %p of kind %i', (state, hint, kind, status, help) => {
  // The two functions take hint and state in opposite order.
  expect([hintMsg(hint, state, kind), statusText('help_', state, hint, kind)]).toEqual([status, help]);
});

test.each([4, 5])('a bot of kind %i that is too small reads of its total, the only amount in its form', (kind) => {
  expect(hintMsg(14, 0, kind)).toContain('Max Positions');
});
