/*
 * Checks how a rule's text is read and how a broken rule is reported. Texts are shown as their
 * keys, so a toast reveals which parameter was named as the greater one.
 */
import {showTextKeys} from '../i18n/testing';
import {catchToasts} from '../ui/toastTesting';
import {checkIndicatorRuler} from './checkIndicatorRuler';
import {parseRulerVisibleReadStr} from './conditionReader';

// A broken "<" or "<=" names the right side first, any other operator the left. With 0 or a text
// that is no number the rule is passed over.
test.each([
  ['fast < slow', {fast: '9', slow: '12'}, ''],
  ['fast < slow', {fast: 26, slow: 12}, 'slow fast'],
  ['fast <= slow', {fast: 26, slow: '12'}, 'slow fast'],
  ['fast <= slow', {fast: 12, slow: 12}, ''],
  ['fast > slow', {fast: 12, slow: 12}, 'fast slow'],
  ['fast != slow', {fast: 12, slow: '12'}, 'fast slow'],
  ['fast > slow', {fast: 0, slow: 12}, ''],
  ['fast > slow', {fast: 'x', slow: 12}, ''],
  ['fast > slow', undefined, ''],
  [undefined, {fast: 26, slow: 12}, ''],
])('of the rule %p with %j the greater one is asked for: %p', (ruler, values, greaterAndLesser) => {
  const [show, onFail] = [jest.fn(), jest.fn()];
  showTextKeys();
  catchToasts(show);
  // Both indicators get the same values, so a broken rule must be reported for 0 and 1: the check
  // goes on after the first failure.
  const items = [1, 2].map((indicatorLongId) => ({indicatorLongId, indicatorName: 'MACD'}));
  const isKept = checkIndicatorRuler(items, {1: values, 2: values}, {MACD: {parameters: {ruler}, range: []}}, onFail);
  const broken = greaterAndLesser ? [0, 1] : [];
  expect(isKept).toBe(broken.length === 0);
  expect(onFail.mock.calls).toEqual(broken.map((index) => [{index, rightKey: 'MACD_slow'}]));
  expect(show.mock.calls).toEqual(broken.map(() => [`left_greater_than_right ${greaterAndLesser}`]));
});

// Quotes keep "2" a text, while a bare -1.5 becomes a number.
test.each([
  ["mode == 'a'", 'mode', 'a'],
  ['mode == "2"', 'mode', '2'],
  ['mode==-1.5', 'mode', -1.5],
  ['isOpen == false', 'isOpen', false],
  ['mode == other', 'mode', undefined],
  ['mode ==', '', undefined],
])('the rule %s compares %j with %j', (rule, leftVal, rightVal) => {
  expect(parseRulerVisibleReadStr(rule)).toEqual({leftVal, rightVal, operator: leftVal && '=='});
});
