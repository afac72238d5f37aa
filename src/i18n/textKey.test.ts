import {errorText, LANAGER_STR, textOr} from './lookup';

test('the type check refuses a key that no table holds, and a pattern that no key fits', () => {
  // Widened to `number` on purpose: as the literal 2 it could complete a real key, and the refusal
  // expected below would vanish.
  const id: number = 2;
  // @ts-expect-error: a slip of the pen
  expect(LANAGER_STR('common_cancle')).toBe('common_cancle');
  // @ts-expect-error: not every number has a text
  expect(LANAGER_STR(`trade_strategy_name_${id}`)).toBe('Spot Classic Grid');
  // @ts-expect-error: a slip of the pen
  expect(textOr(`trade_stratgy_name_${id}`, 'neutral')).toBe('neutral');
  expect(textOr(`trade_strategy_name_${id}`, 'neutral')).toBe('Spot Classic Grid');
});

test.each([
  [21014, "The request couldn't be completed (code 21014)."],
  [14, expect.stringContaining('as many robots as your account allows')],
  [30026, 'Please set a fund password first'],
  [-1, 'Internet connection lost. Please check your network settings.'],
  [undefined, 'Internet connection lost. Please check your network settings.'],
])('the result code %p is told in words', (code, text) => {
  expect(errorText(code)).toEqual(text);
});
