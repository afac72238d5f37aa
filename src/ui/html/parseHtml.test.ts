/*
 * Checks what `parseHtml` keeps, drops and repairs, and that damaged or huge texts don't slow it
 * down or nest too deeply. Most cases go through `drawn`, which writes the tree as one line, so
 * that a whole result can be compared with a short string.
 */
import {escapeHtml} from './escapeHtml';
import {parseHtml} from './parseHtml';

/** The tree as a short text: tags with what they kept, and their contents. */
const drawn = (html: string): string => {
  const text = (node: ReturnType<typeof parseHtml>[number]): string => {
    if (typeof node === 'string') return node;
    // `alt` and `start` aren't written, so a case here can't notice a change in them.
    const kept = [node.href, node.src, node.style && JSON.stringify(node.style)].filter(Boolean).join(' ');
    return `[${node.tag}${kept && ` ${kept}`}${node.children.length ? `: ${node.children.map(text).join('')}` : ''}]`;
  };
  return parseHtml(html).map(text).join('');
};

test.each([
  ['<b>up</b> 5&nbsp;% &lt;ok&gt; &#8364;', '[b: up] 5\u00a0% <ok> €'],
  ['caf&eacute; &Uuml;ber &uuml;ber', 'café Über über'],
  ['<a title="1 > 0" href="https://a.b/?c=1&copy=2">x</a> a<b', '[a https://a.b/?c=1&copy=2: x] a<b'],
  ['a<br>b<br/>c', 'a[br]b[br]c'],
  ['<p>one<p>two', '[p: one][p: two]'],
  ['<ul><li>a<li>b</ul>end', '[ul: [li: a][li: b]]end'],
  ['<b><i>x</b>y', '[b: [i: x]]y'],
  ['<span style="color: #f00; position: fixed">x</span>', '[span {"color":"#f00"}: x]'],
  ['<p style="font-size:30px">x</p>', '[p {"fontSize":30,"lineHeight":44}: x]'],
  ['<!DOCTYPE html><html><body>x &constructor;</body></html>', 'x &constructor;'],
  ['1 < 2 and 3 > 2', '1 < 2 and 3 > 2'],
])('%s', (html, expected) => expect(drawn(html)).toBe(expected));

// `&#115;` is an "s", so addresses have to be decoded before they are tested. An `iframe` goes
// with its contents, while a `form` loses only its tags and leaves "hi".
test.each([
  ['<script>alert(1)</script>x', 'x'],
  ['<script >alert(1)', ''],
  ['<ScRiPt src=//evil></sCrIpT\n>x', 'x'],
  ['<img src=x onerror=alert(1)>', '[img]'],
  ['<img src="https://a.b/c.png" onload="x()">', '[img https://a.b/c.png]'],
  ['<a href="javascript:alert(1)">x</a>', '[a: x]'],
  ['<a href=" java&#115;cript:alert(1)">x</a>', '[a: x]'],
  ['<a href="https://a.b/?c=1&amp;d=2" target=_top>x</a>', '[a https://a.b/?c=1&d=2: x]'],
  ['<iframe src="https://a.b"></iframe><form action=x><input>hi</form>', 'hi'],
  ['<span style="background:url(javascript:x);color:expression(alert(1))">x</span>', '[span: x]'],
])('nothing that acts is left of %s', (html, expected) => expect(drawn(html)).toBe(expected));

test('thousands of nested elements keep their text in a shallow tree', () => {
  // Elements open up to 32 levels; the tags of the other 2968 are skipped, and the text lands in
  // the deepest one kept.
  expect(drawn(`${'<div>'.repeat(3000)}deep${'</div>'.repeat(3000)}`)).toMatch(/^(\[div: ){1,32}deep\]+$/);
});

// Each text is at least 180000 characters long, so a pattern that walked to the end from every "<"
// would take billions of steps. The odd 60001 leaves the last quote open.
test.each([
  ['unclosed tags', '<a '.repeat(60000)],
  ['unclosed quotes', '<a b="'.repeat(60001)],
  ['unclosed declarations', '<! '.repeat(60000)],
  ['an endless attribute', `<a ${'b'.repeat(180000)}>`],
  ['an endless size', `<p style="font-size:${'1'.repeat(180000)}x">`],
])('a text of %s is read at once', (_, html) => {
  const start = performance.now();
  parseHtml(html);
  expect(performance.now() - start).toBeLessThan(1000);
});

test('an escaped value shows as it is', () => {
  const value = `<a href="https://x.y">'&amp;'</a>`;
  // The value comes back as one string, not as a link. Its `&amp;` was escaped once more and is
  // decoded only once, so it still reads `&amp;`.
  expect(parseHtml(`<b>${escapeHtml(value)}</b>`)).toEqual([{tag: 'b', children: [value], style: undefined}]);
});
