/*
 * Checks the unseen direction marks that the text component adds so that figures stay readable
 * from right to left. The first table covers a phone flagged right to left, the second group
 * Arabic on an unflagged phone. That group swaps the shared language engine and puts it back at
 * the end.
 */
import {render, screen} from '@testing-library/react-native';
import {I18nManager} from 'react-native';

import {LegSides, legSidesText} from '../bots/convergence/LegSides';
import {fillRegistry} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {Text} from './Text';

test.each([
  ['-$2.40', true],
  [['1', '~', 100], true],
  // Written for those who read from the right.
  ['$2.40-', false],
  ['2.40 USDT', false],
  ['الربح: -2.40', false],
  ['--', false],
])('right to left, %j is kept in order: %j', async (children, isKept) => {
  // Only the phone's flag changes here; the language stays as it was.
  const flag = jest.replaceProperty(I18nManager, 'isRTL', true);
  await render(<Text testID="text">{children}</Text>);
  // Children may be a list: '1', '~' and 100 are drawn as "1~100".
  const shown = [children].flat().join('');
  expect(screen.getByTestId('text')).toHaveTextContent(isKept ? `\u200E${shown}` : shown);
  flag.restore();
});

describe('in Arabic, on a phone that isn’t flagged', () => {
  const settings = SetManager.instance;
  // Kept so that the shared settings can be restored after the group.
  const engine = settings.languageEngine;
  const sides: string[] = [];
  beforeAll(() => {
    // The first text brings an engine of its own.
    sides.push(LANAGER_STR('trade_future_side_0'), LANAGER_STR('trade_future_side_1'));
    settings.languageEngine = {lang: 'ar', doChangeLang: () => true};
    // The sides of a pair are drawn in the colours for up and down, so their lookup must be
    // present.
    fillRegistry({NIM_COMMONMANAGER: {getUpDownColor: () => 'green'} as never});
  });
  // `void` drops the value of the assignment, as a hook may return only a promise or nothing.
  afterAll(() => void (settings.languageEngine = engine));

  // "<" and ">" stand for the marks around a part that keeps its order.
  test.each([
    ['a figure after its name', 'المراكز: 0.01 BTC = $600', 'المراكز: <0.01 BTC = $600>'],
    ['a fall', '-4.5%(تغير 24 س)', '<-4.5%>(تغير 24 س)'],
    ['a figure in brackets', 'المراكز (0.01 BTC).', 'المراكز <(0.01 BTC)>.'],
    ['a range within a sentence', 'أدخل 1~100 أو 5% الآن', 'أدخل <1~100> أو <5%> الآن'],
    ['numbers of a list', '1. متكرر\n2. مرة واحدة', '1. متكرر\n2. مرة واحدة'],
    ['a time that follows a date', 'Jan 05 2026 UTC+8 (2يوم 12س)', 'Jan 05 2026 UTC+8 (<2يوم 12س>)'],
    ['an address', '0x12ab-7', '0x12ab-7'],
  ])('%s keeps its order', async (_name, text, shown) => {
    // A part is marked when a sign, unit or bracket goes with its digits, so "5%" is held while
    // the lone 24 between two words stays bare. Both opening marks become "<", so the table
    // doesn't tell them apart.
    await render(<Text testID="text">{text}</Text>);
    const marks = screen.getByTestId('text').props.children;
    expect(marks.replace(/[\u2066\u2068]/g, '<').replace(/\u2069/g, '>')).toBe(shown);
  });

  test('the sides of a pair run from the left, as its coins do', async () => {
    await render(
      <Text testID="text">
        <LegSides side={0} />
      </Text>,
    );
    // One pair of marks holds the whole, and the slash has a mark on each side so that the Arabic
    // words can't pull it into their own direction.
    const inOrder = `\u2066${sides.join('\u200E/\u200E')}\u2069`;
    expect(screen.getByTestId('text')).toHaveTextContent(inOrder);
    expect(legSidesText(0)).toBe(inOrder);
  });

  test('the colon of a name stands on the side of its figure', async () => {
    // There is no digit here; the ending ": " alone brings the mark in front.
    await render(<Text testID="text">{'الرسوم: '}</Text>);
    expect(screen.getByTestId('text')).toHaveTextContent(/^\u200E/);
  });

  test('a figure in a text of its own keeps its order, too', async () => {
    // The inner text has no Arabic letters and would leave itself unmarked. The outer one sees the
    // whole line and passes its rule down, joining "-", 2.4 and " USDT" before marking them.
    await render(
      <Text testID="text">
        {'الربح'}: <Text>-{2.4} USDT</Text>
      </Text>,
    );
    expect(screen.getByTestId('text')).toHaveTextContent('الربح: \u2066-2.4 USDT\u2069');
  });
});
