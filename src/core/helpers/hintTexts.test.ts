/*
 * Checks which text key a bot's stop kind and hint lead to, for the status and for its help; keys
 * are compared, so wording may change freely.
 */
import {showTextKeys} from '../../i18n/testing';
import {getHintMsg, getShowHelpMsg} from './hintTexts';

beforeAll(() => showTextKeys());

// Stop kind 0 lets the hint decide, and any other ignores it: 104 with hint 13 gives the texts of
// 104. A hint without a text, such as 77, ends at the neutral one.
test.each([
  [0, 13, true, 'trade_strategy_hint_13', 'trade_strategy_hint_help_13'],
  [0, '14', true, 'trade_strategy_hint_grid_14', 'trade_strategy_hint_help_14'],
  [0, 16, true, 'trade_strategy_hint_16', 'trade_strategy_hint_help_grid_16'],
  [0, 14, false, 'trade_strategy_hint_14', 'trade_strategy_hint_help_14'],
  [0, undefined, false, 'trade_stop_history_kind_0', 'trade_strategy_hint_help_unknown'],
  [0, 77, false, 'common_unknown', 'trade_strategy_hint_help_unknown'],
  [116, 0, false, 'common_unknown', 'trade_strategy_hint_help_unknown'],
  [104, 13, false, 'trade_stop_history_kind_104', 'trade_stop_history_kind_help_104'],
  [112, 0, false, 'trade_stop_history_kind_112--korvane', 'trade_stop_history_kind_help_112'],
])('state %i with the hint %p (grid: %p)', (state, hint, isGrid, status, help) => {
  expect([getHintMsg(state, hint, isGrid), getShowHelpMsg(state, hint, isGrid)]).toEqual([status, help]);
});
