import MarkdownIt from 'markdown-it';
import {useMemo} from 'react';

import {useColours} from '../theme/useColours';
import {HtmlView, type HtmlViewProps, type TagStyles} from './HtmlView';

interface MarkdownProps extends Omit<HtmlViewProps, 'html'> {
  text: string;
}

/** With its default options it draws tables, and HTML in the text stays text. */
const reader = new MarkdownIt();

/** For texts whose back-quoted spans are words and not code. */
export const codeAsQuotes = (text: string): string => text.replace(/`([^`]+)`/g, "'$1'");

/** Draws a Markdown text with `HtmlView`, so nothing in it can run. */
export function Markdown({text, tagStyles, ...props}: MarkdownProps) {
  const {block} = useColours();
  const html = useMemo(() => reader.render(text).replaceAll('\n</code></pre>', '</code></pre>'), [text]);
  const styles = useMemo(
    (): TagStyles => ({...tagStyles, pre: {padding: 10, borderRadius: 4, backgroundColor: block, ...tagStyles?.pre}}),
    [tagStyles, block],
  );
  return <HtmlView {...props} html={html} tagStyles={styles} />;
}
