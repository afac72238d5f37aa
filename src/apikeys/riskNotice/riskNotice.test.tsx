/*
 * Opens the bind notice among the rendered overlays and answers it as a person would, then checks
 * that the languages have separate texts. Fake timers drive the panel.
 */
import {act, fireEvent, screen} from '@testing-library/react-native';

import {LANGUAGES} from '../../i18n/languages';
import {back, pass, renderOverlays, watch} from '../../ui/testing';
import {showBindRiskNoticePanel} from './BindRiskNoticePanel';
import {loadNoticeText} from './noticeText';

beforeEach(() => {
  jest.useFakeTimers();
  renderOverlays();
});

async function open() {
  let outcome!: ReturnType<typeof watch<string | undefined>>;
  await act(async () => {
    outcome = watch<string | undefined>(showBindRiskNoticePanel());
  });
  // Lets pending work finish, so the panel is drawn before a test looks for it.
  await pass(0);
  return outcome;
}
const confirm = async () => {
  fireEvent.press(screen.getByText('Confirm'));
  await pass(0);
};

test('the notice opens ticked, and confirming accepts it', async () => {
  const outcome = await open();
  await confirm();
  expect(outcome.value).toBe('confirm');
});

// A refused confirmation shows the tick briefly as a reminder. It must be gone after 600 ms, or
// the reminder would itself give consent.
test('without the tick it only reminds, and stays until it is accepted or left', async () => {
  const outcome = await open();
  fireEvent.press(screen.getByRole('checkbox'));
  await confirm();
  await confirm();
  expect(screen.getByRole('checkbox')).toBeChecked();
  await pass(600);
  expect(screen.getByRole('checkbox')).not.toBeChecked();
  expect(outcome.value).toBe('pending');
  expect(back()).toBe(true);
  await pass(0);
  expect(outcome.value).toBeUndefined();
});

test('every language of the app has a notice of its own', async () => {
  jest.useRealTimers();
  const languages = Object.keys(LANGUAGES);
  const texts = await Promise.all(languages.map(loadNoticeText));
  // A language without an entry gets the English text, so two equal texts make the set smaller
  // than the list.
  expect(new Set(texts).size).toBe(languages.length);
});
