/*
 * Turns a markup text into native views. `parseHtml` makes a tree of it, which `Blocks` and
 * `Block` draw by calling each other, level by level. `Blocks` gathers neighbouring inline nodes
 * into one text and hands the others to `Block`, which chooses a view by tag and passes the
 * contents back. The text style is merged anew at each block and handed down, as a `View` gives
 * its children no text style; settings that stay the same at every depth travel beside it in
 * `look`.
 */
import {Fragment, memo, useEffect, useMemo, useState} from 'react';
import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import type {StyleProp, TextStyle, ViewStyle} from 'react-native';

import {Touchable} from '../kit/Touchable';
import {openLink} from '../panels/openOutside';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {isBlock, lineHeightOf, parseHtml} from './parseHtml';
import type {HtmlElement, HtmlNode} from './parseHtml';

export type TagStyles = Record<string, TextStyle | undefined>;

export interface HtmlViewProps {
  html: string;
  /** The frame around the text. */
  style?: StyleProp<ViewStyle>;
  /** What the text starts from; the markup's own styles win. */
  textStyle?: StyleProp<TextStyle>;
  /** By tag, such as `h1` or `a`. Background, borders and spaces go to a block's frame, the rest to its text. */
  tagStyles?: TagStyles;
  /**
   * Without it the height follows the font size. A `lineHeight` in `textStyle` wins over both.
   */
  lineHeight?: number;
  /** The widest that pictures may get. */
  contentWidth?: number;
  selectable?: boolean;
}

/**
 * The larger headings bring a line height of their own, since the one they inherit is made for the
 * surrounding text: 20 for the default size of 14, too low for 22.
 */
const TAG_STYLES: TagStyles = {
  b: {fontWeight: 'bold'},
  strong: {fontWeight: 'bold'},
  th: {fontWeight: 'bold'},
  i: {fontStyle: 'italic'},
  em: {fontStyle: 'italic'},
  u: {textDecorationLine: 'underline'},
  s: {textDecorationLine: 'line-through'},
  del: {textDecorationLine: 'line-through'},
  small: {fontSize: 12},
  code: {fontFamily: 'monospace'},
  pre: {fontFamily: 'monospace'},
  h1: {fontSize: 22, lineHeight: 30, fontWeight: 'bold'},
  h2: {fontSize: 20, lineHeight: 28, fontWeight: 'bold'},
  h3: {fontSize: 18, lineHeight: 26, fontWeight: 'bold'},
  h4: {fontWeight: 'bold'},
  h5: {fontWeight: 'bold'},
  h6: {fontWeight: 'bold'},
};

/** Draws a formatted text. It knows texts, links, lists, simple tables and pictures; nothing in it can run. */
export const HtmlView = memo(function HtmlView(props: HtmlViewProps) {
  const {html, style, textStyle, tagStyles, lineHeight, contentWidth, selectable} = props;
  const colours = useColours();
  // The tree depends on the markup alone, so changes of theme or style draw it again without
  // another parse.
  const nodes = useMemo(() => parseHtml(html), [html]);
  // `flatten` gives undefined when there is no style. The size is taken out first because the line
  // height is worked out from it.
  const {fontSize = 14, ...given} = StyleSheet.flatten(textStyle) ?? {};
  const base = {fontSize, color: colours.lv1_title, lineHeight: lineHeight ?? lineHeightOf(fontSize), ...given};
  const look = {link: colours.primary, line: colours.assist_line, tagStyles, contentWidth, selectable};
  return (
    <View style={style}>
      <Blocks nodes={nodes} style={base} look={look} />
    </View>
  );
});

interface Look {
  link: string;
  line: string;
  tagStyles?: TagStyles;
  contentWidth?: number;
  selectable?: boolean;
}

interface BlocksProps {
  nodes: HtmlNode[];
  style: TextStyle;
  look: Look;
}

/** Runs of inline nodes become one text each; blocks and pictures stand between them. */
function Blocks({nodes, style, look}: BlocksProps) {
  const parts: ReactNode[] = [];
  let run: HtmlNode[] = [];
  const endRun = () => {
    // A run of nothing but blanks, such as the line break between two paragraphs, would draw an
    // empty line. Any element counts as content, even a lone `br`.
    if (run.some((node) => typeof node !== 'string' || node.trim())) {
      parts.push(
        <Text key={parts.length} selectable={look.selectable} style={style}>
          {inline(trimmed(run), look)}
        </Text>,
      );
    }
    run = [];
  };
  for (const node of nodes) {
    // An inline element with a block or picture inside can't go into a text, so a link around a
    // picture is drawn by `Block` too. Ending the run first keeps the order of the page.
    if (isBlock(node) || (typeof node !== 'string' && holdsBlock(node))) {
      endRun();
      parts.push(<Block key={parts.length} element={node} style={style} look={look} />);
    } else {
      run.push(node);
    }
  }
  // No block follows the last run, so it has to be ended here.
  endRun();
  return parts;
}

const holdsBlock = (element: HtmlElement): boolean =>
  element.tag === 'img' ||
  element.children.some((child) => isBlock(child) || (typeof child !== 'string' && holdsBlock(child)));

/** Blanks at the ends of a run, and one line break at its end, show nothing in a page either. */
function trimmed(run: HtmlNode[]): HtmlNode[] {
  const nodes = [...run];
  const last = nodes[nodes.length - 1];
  // A `br` that stands alone is kept, as it is meant as an empty line. Of two at the end one goes:
  // `a<br><br>` keeps a single break.
  if (nodes.length > 1 && typeof last !== 'string' && last.tag === 'br') nodes.pop();
  if (typeof nodes[0] === 'string') nodes[0] = nodes[0].replace(/^ /, '');
  return nodes;
}

/**
 * Gets only what `Blocks` has sorted out as inline, to any depth. Nested texts inherit from the
 * text around them, so each one sets just its own differences.
 */
function inline(nodes: HtmlNode[], look: Look): ReactNode[] {
  return nodes.map((node, at) => {
    if (typeof node === 'string') return <Fragment key={at}>{node}</Fragment>;
    if (node.tag === 'br') return <Fragment key={at}>{'\n'}</Fragment>;
    const {href} = node;
    // A link that leads nowhere mustn't look like one.
    const given = node.tag === 'a' && !href ? undefined : look.tagStyles?.[node.tag];
    const link = href ? {role: 'link' as const, onPress: () => void openLink(href)} : {};
    // Later styles win: the link colour, then the tag's defaults, then the caller's style for the
    // tag, then the markup's own.
    return (
      <Text key={at} {...link} style={[href ? {color: look.link} : null, TAG_STYLES[node.tag], given, node.style]}>
        {inline(node.children, look)}
      </Text>
    );
  });
}

/**
 * Goes by the beginning of the name, so `borderRadius`, `marginTop` and `paddingLeft` are covered
 * as well.
 */
const OF_THE_FRAME = /^(background|border|margin|padding)/;

function frameAndText(given: TextStyle = {}): [frame: ViewStyle, text: TextStyle] {
  const pick = (ofFrame: boolean) =>
    Object.fromEntries(Object.entries(given).filter(([name]) => OF_THE_FRAME.test(name) === ofFrame));
  // A size given without a line height gets a fitting one, 29 for 20, instead of the inherited
  // one. The caller's own `lineHeight` is spread later and wins.
  return [pick(true), {...(given.fontSize ? {lineHeight: lineHeightOf(given.fontSize)} : {}), ...pick(false)}];
}

function Block({element, style, look}: {element: HtmlElement; style: TextStyle; look: Look}) {
  const {tag, children} = element;
  const [frame, text] = frameAndText(look.tagStyles?.[tag]);
  // The complete text style for everything below this block, from the weakest source to the
  // strongest.
  const own: TextStyle = {...style, ...TAG_STYLES[tag], ...text, ...element.style};
  const blocks = (nodes = children) => <Blocks nodes={nodes} style={own} look={look} />;
  if (tag === 'img') return <HtmlImage element={element} widest={look.contentWidth} />;
  if (tag === 'hr') return <View style={[styles.rule, {backgroundColor: look.line}]} />;
  if (tag === 'tr') return <View style={[styles.row, {borderColor: look.line}, frame]}>{blocks()}</View>;
  // Cells share their row equally whatever they hold, so columns line up between rows with the
  // same number of cells.
  if (tag === 'td' || tag === 'th') return <View style={[styles.cell, frame]}>{blocks()}</View>;
  if (tag === 'blockquote') return <View style={[styles.quote, {borderColor: look.line}, frame]}>{blocks()}</View>;
  if (tag === 'ul' || tag === 'ol') {
    // Texts directly in a list, mostly the blanks between its items, are left out and so don't
    // count in the numbering. With a `start` of 3 the first two items get "3." and "4.". An
    // element other than `li` becomes an item whole.
    const items = children.filter((child) => typeof child !== 'string');
    return (
      <View style={[styles.paragraph, frame]}>
        {items.map((item, at) => (
          <View key={at} style={styles.item}>
            <Text style={own}>{tag === 'ol' ? `${(element.start ?? 1) + at}. ` : '•  '}</Text>
            <View style={styles.itemText}>{blocks(item.tag === 'li' ? item.children : [item])}</View>
          </View>
        ))}
      </View>
    );
  }
  const {href} = element;
  // Reached by links that hold a block or picture; the whole content can be pressed. Links within
  // a text are made by `inline`.
  if (href) {
    return (
      <Touchable role="link" onPress={() => void openLink(href)}>
        {blocks()}
      </Touchable>
    );
  }
  // Only these tags keep a distance to what follows. The frame comes last, so a margin from
  // `tagStyles` replaces it.
  return <View style={[/^(p|h\d|pre|table)$/.test(tag) && styles.paragraph, frame]}>{blocks()}</View>;
}

/** In its own size where there is room. It appears once that size is known; one that can't be loaded leaves no gap. */
function HtmlImage({element: {src, alt}, widest = Infinity}: {element: HtmlElement; widest?: number}) {
  const [size, setSize] = useState<{width: number; height: number}>();
  useEffect(() => {
    if (src)
      Image.getSize(
        src,
        (width, height) => setSize({width, height}),
        () => setSize(undefined),
      );
  }, [src]);
  // A height of zero is refused as well, as the aspect ratio divides by it.
  if (!size?.height) return null;
  // Takes the full width up to the smaller of its own and `widest`, and the ratio gives the
  // height: 600 by 300 with a `widest` of 320 becomes at most 320 by 160.
  return (
    <Image
      source={{uri: src}}
      accessibilityLabel={alt}
      resizeMode="contain"
      style={[styles.image, {aspectRatio: size.width / size.height, maxWidth: Math.min(size.width, widest)}]}
    />
  );
}

const styles = StyleSheet.create({
  paragraph: {marginBottom: 10},
  item: {flexDirection: 'row', marginBottom: 4},
  rule: {height: StyleSheet.hairlineWidth, marginVertical: 10},
  row: {flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth, paddingVertical: 6},
  cell: {flex: 1, paddingRight: 8},
  itemText: {flex: 1},
  quote: {borderLeftWidth: 3, paddingLeft: 10, marginBottom: 10},
  image: {width: '100%', marginVertical: 8},
});
