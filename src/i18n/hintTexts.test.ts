import {getHintMsg, getShowHelpMsg, hintMsg} from './hintTexts';
import {showTextKeys} from './testing';

beforeAll(() => showTextKeys());

test.each([
  [0, 13, true, 'trade_strategy_hint_13', 'trade_strategy_hint_help_13'],
  [0, '14', true, 'trade_strategy_hint_grid_14', 'trade_strategy_hint_help_14'],
  [0, 16, true, 'trade_strategy_hint_16', 'trade_strategy_hint_help_grid_16'],
  [0, 14, false, 'trade_strategy_hint_14', 'trade_strategy_hint_help_14'],
  [0, undefined, false, 'trade_stop_history_kind_0', 'trade_strategy_hint_help_unknown'],
  [0, 77, false, 'common_unknown', 'trade_strategy_hint_help_unknown'],
  [116, 0, false, 'common_unknown', 'trade_strategy_hint_help_unknown'],
  [104, 13, false, 'trade_stop_history_kind_104', 'trade_stop_history_kind_help_104'],
  [112, 0, false, 'trade_stop_history_kind_112', 'trade_stop_history_kind_help_112'],
])('state %i with the hint %p (grid: %p)', (state, hint, isGrid, status, help) => {
  expect([getHintMsg(state, hint, isGrid), getShowHelpMsg(state, hint, isGrid)]).toEqual([status, help]);
});

test('the kind of a bot chooses among the texts of its status', () => {
  expect([hintMsg(14, 0, 6), hintMsg(14, 0, 1), hintMsg(14, 102, 6)]).toEqual([
    'trade_strategy_hint_14-2|4|5|6|106-korvane',
    'trade_strategy_hint_14',
    'trade_stop_history_kind_102',
  ]);
});
