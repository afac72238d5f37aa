/*
 * Draws Markdown through the whole chain, from the Markdown reader to `HtmlView`, and checks the
 * texts, links and styles on the screen.
 */
import {render, screen} from '@testing-library/react-native';

import {Markdown} from './Markdown';

test('lists count from their start, and tables and code keep their texts', () => {
  render(<Markdown text={'3. third\n4. fourth\n\n| a | b |\n|---|---|\n| 1 < 2 | `x&y` |\n\n```\none\n  two\n```'} />);
  for (const text of ['3.', '4.', 'fourth', '1 < 2', 'x&y']) expect(screen.getByText(text)).toBeTruthy();
  // By default the query trims texts and joins blanks; this normalizer leaves them alone, so the
  // line break and the indent are really compared.
  expect(screen.getByText('one\n  two', {normalizer: (text) => text})).toBeTruthy();
});

test('HTML stays text, and only web addresses become links', () => {
  // The relative address becomes a link in the HTML but loses its `href` in `parseHtml`, which
  // leaves one link of three.
  render(<Markdown text={'<b onclick="x()">raw</b>\n\n[in](../page) [bad](javascript:x()) [out](https://a.b/c)'} />);
  expect(screen.getByText('<b onclick="x()">raw</b>')).toBeTruthy();
  expect(screen.getAllByRole('link')).toHaveLength(1);
  expect(screen.getByRole('link')).toHaveTextContent('out');
});

test("a tag's colour goes to its text, its background to its frame", () => {
  render(<Markdown text="> quoted" tagStyles={{blockquote: {color: 'red', backgroundColor: 'green'}}} />);
  expect(screen.getByText('quoted')).toHaveStyle({color: 'red'});
  expect(screen.getByText('quoted')).not.toHaveStyle({backgroundColor: 'green'});
  // The background sits on a view around the text, so it is looked for in the whole tree.
  expect(JSON.stringify(screen.toJSON())).toContain('"backgroundColor":"green"');
});
