/*
 * Drives the number field as a user and an owner would: it types, leaves and presses the step
 * buttons, while the owner changes props or calls the ref handle. The tests open the field through
 * one helper, which collects what `refreshCall` receives and hands it out as short texts such as
 * "count 15". Reading those events also empties the list, so an expectation covers only what
 * happened since the last reading, and the order of readings matters.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';

import {OrderCountInput, type OrderCountInputProps, type StepperEvent, type StepperHandle} from './ParameterStepper';
import {pass} from './testing';

beforeEach(() => {
  jest.useFakeTimers();
});

function open(props: Partial<OrderCountInputProps> = {}) {
  const events: StepperEvent[] = [];
  const draw = (change: Partial<OrderCountInputProps> = {}) => (
    <OrderCountInput
      range={{min: 1, max: 20, step: 1}}
      count={5}
      testID="field"
      refreshCall={(event) => events.push(event)}
      {...props}
      {...change}
    />
  );
  const {rerender} = render(draw());
  return {
    // Builds on the props given to `open`, not on an earlier change: a prop set by one `change` is
    // gone in the next unless it is passed again.
    change: (next: Partial<OrderCountInputProps>) => rerender(draw(next)),
    text: () => screen.getByTestId('field').props.value as string,
    type: (text: string) => fireEvent.changeText(screen.getByTestId('field'), text),
    leave: () => fireEvent(screen.getByTestId('field'), 'blur', {}),
    press: (name: string) => fireEvent.press(screen.getByRole('button', {name})),
    async told() {
      await pass(0);
      // `splice(0)` returns the events and empties the array in one go, so nothing is reported
      // twice.
      return events.splice(0).map(({type, value}) => `${type} ${value}`);
    },
  };
}

test('a typed value is checked at each change and finished at the end, never changed', async () => {
  const field = open();
  // 25 lies above the maximum of 20: the owner hears of the error but gets no count, and the text
  // stays 25 instead of becoming 20.
  field.type('25');
  expect(await field.told()).toEqual(['countError true']);
  expect([field.text(), screen.queryByText('1 ~ 20') !== null]).toEqual(['25', true]);
  field.type('15');
  field.leave();
  expect(await field.told()).toEqual(['countError false', 'count 15', 'countError false', 'countEnd 15']);
});

test.each(['-', '1-2', '1.2.3'])('%j is no number: it reaches nobody as a value', async (text) => {
  const field = open();
  field.type(text);
  field.leave();
  // A set, because the error may be told more than once, at the change and again on leaving; what
  // matters is that no "count" or "countEnd" is among the events.
  expect(new Set(await field.told())).toEqual(new Set(['countError true']));
  // The unreadable text gives the step no number to start from, and the earlier 5 isn't taken up
  // again: the result is 1, not 6.
  field.press('+1');
  expect(await field.told()).toEqual(['countError false', 'countEnd 1']);
});

// The columns are the title, the props, the text at the start, what is typed and what the field
// then holds. The step sets the decimals at the start: 5 is shown as "5.00" for a step of 0.01.
test.each<[string, Partial<OrderCountInputProps>, string, string, string]>([
  ['a whole-number field keeps the point that it refuses', {}, '5', '1,5', '1.5'],
  ['a decimal field keeps a leading point', {range: {min: 0, max: 9, step: 0.01}}, '5.00', '.5', '.5'],
  ['a comma is its decimal mark', {range: {min: 0, max: 9, step: 0.01}}, '5.00', '1,5', '1.5'],
  [
    'a minus stays, or the field would hold another number',
    {range: {min: -9, max: 9, step: 0.1}},
    '5.0',
    '-2.5',
    '-2.5',
  ],
  ['the decimals may come from elsewhere', {fixCount: 0.1}, '5.0', '4.9', '4.9'],
])('%s', (_, props, shown, typed, kept) => {
  const field = open(props);
  expect(field.text()).toBe(shown);
  field.type(typed);
  expect(field.text()).toBe(kept);
});

test('the value of the owner counts once, or at each change when asked for', () => {
  const field = open();
  field.change({count: 7});
  expect(field.text()).toBe('5');
  field.change({count: 8, isRefresh: true});
  expect(field.text()).toBe('8');
});

test('a number that comes back from the owner takes no typed point away', async () => {
  const field = open({range: {min: 0, max: 99, step: 0.1}, isRefresh: true});
  for (const typed of ['2.5', '2.']) {
    field.type(typed);
    // `Number('2.')` is 2, which means the same as the typed text, so "2." must survive; otherwise
    // nobody could go on to type "2.5".
    field.change({count: Number(typed), isRefresh: true});
  }
  expect(field.text()).toBe('2.');
  field.leave();
  field.change({count: 3, isRefresh: true});
  expect(field.text()).toBe('3');
});

test('an owner who shows his numbers again takes no typed point away', () => {
  const ref: {current: StepperHandle | null} = {current: null};
  const field = open({ref});
  const texts = ['2.', ''].map((typed) => {
    // `show(2)` leaves "2." alone because it already means 2, but fills an empty field, which
    // means no number.
    field.type(typed);
    act(() => ref.current!.show(2));
    return field.text();
  });
  field.leave();
  act(() => ref.current!.show(3));
  expect([...texts, field.text()]).toEqual(['2.', '2', '3']);
});

test('a number with empty decimals is told without them where only whole ones are allowed', async () => {
  const field = open({range: {min: 0, max: 500, step: 1}});
  field.type('100,00');
  expect([field.text(), await field.told()]).toEqual(['100.00', ['countError false', 'count 100']]);
});

test('a range from 1 to 1 takes no typing, and its buttons give 1', async () => {
  const field = open({range: {min: 1, max: 1}, count: 1});
  field.type('3');
  field.press('+1');
  expect([field.text(), await field.told()]).toEqual(['1', ['countError false', 'countEnd 1']]);
});

test('a value or a range that is not known yet shows no "NaN"', async () => {
  // The range has no step either, yet the button is still called "+1": a missing step counts as 1.
  const field = open({count: NaN, isRefresh: true, range: {min: 0, max: NaN}});
  expect(field.text()).toBe('');
  field.press('+1');
  expect(await field.told()).toEqual(['countError false', 'countEnd 1']);
});

test.each([{isRead: true}, {count: 30}])(
  'leaving a field with %j in which nobody has typed tells nothing',
  async (props) => {
    // 30 is above the maximum of 20, but a value that came from the owner and was never edited
    // isn't reported back as an error.
    const field = open(props);
    act(() => screen.getByTestId('field').props.onBlur({}));
    expect(await field.told()).toEqual([]);
  },
);
