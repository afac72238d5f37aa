/*
 * Checks the built-in guides for leftover markup, and then the way a guide is found: in the
 * reader's language, in English, over the network, or not at all. The viewer is rendered for real,
 * with the network call mocked.
 */
import {render, screen} from '@testing-library/react-native';

import {SetManager} from '../../core/SetManager';
import {showTextKeys} from '../../i18n/testing';
import {NetManager} from '../../net/NetManager';
import {Markdown} from '../../ui/html/Markdown';
import {MarkdownGuides} from './MarkdownGuides';
import MarkdownViewerPanel from './MarkdownViewerPanel';

const httpGet = jest.spyOn(NetManager, 'httpGet');

/**
 * Texts appear as their key followed by their values, so the error view can be found as
 * "guide_load_failed constructor".
 */
function open(lang: string, key: string) {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  showTextKeys((text, ...values) => [text, ...values].join(' '));
  jest.spyOn(SetManager.instance, 'lang', 'get').mockReturnValue(lang);
  render(<MarkdownViewerPanel navigation={{getParam: () => key, setOptions: () => {}} as never} />);
}

beforeEach(() => httpGet.mockReset());

// Stars stay raw where bold ends in a punctuation mark directly before a letter, as it easily does without blanks.
test.each(Object.keys(MarkdownGuides))('the guides in %s show no raw markup', (lang) => {
  render(<Markdown text={Object.values(MarkdownGuides[lang]!).join('\n')} />);
  expect(screen.queryAllByText(/[*|#]/)).toEqual([]);
});

// French has no built-in guides, so its reader gets the English one without a request.
test.each([
  ['jp', /^グローバル戦略：/],
  ['fr', /^Global Strategy:/],
])('a reader of %s gets a built-in guide', async (lang, title) => {
  open(lang, 'signal_global_guide');
  expect(await screen.findByText(title)).toBeTruthy();
  expect(httpGet).not.toHaveBeenCalled();
});

test('another guide is fetched from the folder of the language, whatever its key holds', async () => {
  httpGet.mockResolvedValue('Tap `Save`.');
  open('fr', '../x');
  expect(await screen.findByText("Tap 'Save'.")).toBeTruthy();
  // The slash in the key is encoded as %2F, so the request stays in the folder fr.
  expect(httpGet).toHaveBeenCalledWith(expect.stringMatching(/\/md\/fr\/\.\.%2Fx\.md$/));
});

test('a guide that nobody has ends in the error view', async () => {
  httpGet.mockRejectedValue(new Error('404'));
  // Plain objects inherit a member of this name. It is a function, not a text, so it doesn't pass
  // for a guide.
  open('fr', 'constructor');
  expect(await screen.findByText('guide_load_failed constructor')).toBeTruthy();
});
