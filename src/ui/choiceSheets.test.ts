/*
 * Checks the row indexes that both sheets hand to ActionSheet, and which answers reach the caller.
 */
import {showTextKeys} from '../i18n/testing';
import {ActionSheet} from './ActionSheet';
import {showActionSheet, showActionSheet2} from './choiceSheets';

test('a plain sheet tells what was picked, never the cancel entry', () => {
  showTextKeys();
  const sheet = jest.spyOn(ActionSheet, 'showActionSheetWithOptions').mockImplementation(() => {});
  const pick = jest.fn();
  showActionSheet(['a', 'b'], 'b', pick);
  const [config, answer] = sheet.mock.lastCall!;
  expect(config).toMatchObject({options: ['a', 'b', 'common_cancel'], cancelButtonIndex: 2, selectButtonIndex: 1});
  // Row 2 is the cancel entry and 'cancel' is no number, so only row 0 gets through.
  [2, 'cancel', 0].forEach((row) => answer?.(row));
  expect(pick.mock.calls).toEqual([['a']]);

  showActionSheet2(['1', '5'], 5, pick);
  expect(sheet.mock.lastCall![0].selectButtonIndex).toBe(1);
});
