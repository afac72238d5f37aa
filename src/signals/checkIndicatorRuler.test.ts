import {showTextKeys} from '../i18n/testing';
import {catchToasts} from '../ui/toastTesting';
import {checkIndicatorRuler} from './checkIndicatorRuler';
import {parseRulerVisibleReadStr} from './conditionReader';

test.each([
  ['fast < slow', {fast: '9', slow: '12'}, true],
  ['fast < slow', {fast: 26, slow: 12}, false],
  ['fast <= slow', {fast: 12, slow: 12}, true],
  ['fast != slow', {fast: 12, slow: '12'}, false],
  ['fast > slow', {fast: 0, slow: 12}, true],
  ['fast > slow', {fast: 'x', slow: 12}, true],
  ['fast > slow', undefined, true],
  [undefined, {fast: 26, slow: 12}, true],
])('the rule %p with %j is kept: %p; each break is told', (ruler, values, isKept) => {
  const [show, onFail] = [jest.fn(), jest.fn()];
  showTextKeys();
  catchToasts(show);
  const items = [1, 2].map((indicatorLongId) => ({indicatorLongId, indicatorName: 'MACD'}));
  expect(checkIndicatorRuler(items, {1: values, 2: values}, {MACD: {parameters: {ruler}, range: []}}, onFail)).toBe(
    isKept,
  );
  const broken = isKept ? [] : [0, 1];
  expect(onFail.mock.calls).toEqual(broken.map((index) => [{index, rightKey: 'MACD_slow'}]));
  expect(show.mock.calls).toEqual(broken.map(() => ['left_greater_than_right fast slow']));
});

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
