import {decodeHTML, decodeHTMLAttribute} from 'entities/decode';
import type {TextStyle} from 'react-native';

/** What is left of a markup text: the elements and attributes that the app draws, and nothing that acts. */
export type HtmlNode = string | HtmlElement;

export interface HtmlElement {
  tag: string;
  children: HtmlNode[];
  style?: TextStyle;
  /** Of links: http(s) only. */
  href?: string;
  /** Of pictures: http(s) only. */
  src?: string;
  alt?: string;
  /** Of numbered lists: the first number. */
  start?: number;
}

const INLINE = ['a', 'b', 'br', 'code', 'del', 'em', 'font', 'i', 'img', 's', 'small', 'span', 'strong', 'u'];
const BLOCKS = [
  ...['blockquote', 'div', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'hr', 'li', 'ol', 'p', 'pre', 'section'],
  ...['article', 'figure', 'table', 'tbody', 'thead', 'td', 'th', 'tr', 'ul'],
];
const BLOCK_TAGS = new Set(BLOCKS);
const KNOWN = new Set([...INLINE, ...BLOCKS]);
const EMPTY = new Set(['br', 'hr', 'img']);
/** These go with all they hold; of other unknown elements the texts stay. */
const REFUSED = 'script|style|iframe|object|embed|template|noscript|svg|math|head|title|textarea|select';

export const isBlock = (node: HtmlNode): node is HtmlElement => typeof node !== 'string' && BLOCK_TAGS.has(node.tag);

/** Elements nested deeper give only their texts: drawing thousands of levels overflows the stack. */
const MAX_DEPTH = 32;

// Each of these matches wherever it begins, at the latest at the text's end. A pattern that could fail after a
// long way would walk that way again from every later start, and a damaged text would hold the app for seconds.
const COMMENT = /<!--[\s\S]*?(?:-->|$)|<[!?][^>]*>?/g;
const REFUSED_PARTS = new RegExp(`<(${REFUSED})\\b[\\s\\S]*?(</\\1\\s*>|$)`, 'gi');
const TAG = /<(\/?)([a-z][a-z\d]*)((?:[^>=]+|=\s*(?:"[^"]*"|'[^']*')?)*)(>?)/gi;
const ATTRIBUTE = /([^\s=]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))?)?/g;

const WEB_ADDRESS = /^https?:\/\//i;
const COLOUR = /^(#[\da-f]{3,8}|rgba?\([\d.,%\s]+\)|[a-z]+)$/i;
const LENGTH = /^(\d+(?:\.\d+)?|\.\d+)(px|pt)?$/;

export const lineHeightOf = (fontSize: number) => Math.round(fontSize * 1.45);

/** The few style properties that texts may set. */
function styleOf(attributes: Record<string, string>): TextStyle | undefined {
  const style: TextStyle = {};
  if (COLOUR.test(attributes.color ?? '')) style.color = attributes.color;
  for (const rule of (attributes.style ?? '').split(';')) {
    const colon = rule.indexOf(':');
    const name = rule.slice(0, colon).trim().toLowerCase();
    const value = rule
      .slice(colon + 1)
      .replace('!important', '')
      .trim();
    if (name === 'color' && COLOUR.test(value)) style.color = value;
    if (name === 'background-color' && COLOUR.test(value)) style.backgroundColor = value;
    if (name === 'font-weight' && /^(bold|normal|[1-9]00)$/.test(value))
      style.fontWeight = value as TextStyle['fontWeight'];
    if (name === 'font-style' && /^(italic|normal)$/.test(value)) style.fontStyle = value as TextStyle['fontStyle'];
    if (name === 'text-align' && /^(left|center|right|justify)$/.test(value))
      style.textAlign = value as TextStyle['textAlign'];
    const size = name === 'font-size' && LENGTH.exec(value);
    if (size) {
      style.fontSize = Math.min(Math.max(Number(size[1]) * (size[2] === 'pt' ? 4 / 3 : 1), 8), 40);
      style.lineHeight = lineHeightOf(style.fontSize);
    }
  }
  return Object.keys(style).length ? style : undefined;
}

function attributesOf(text: string): Record<string, string> {
  const attributes: Record<string, string> = {};
  for (const [, name, double, single, bare] of text.matchAll(ATTRIBUTE)) {
    attributes[name.toLowerCase()] = decodeHTMLAttribute(double ?? single ?? bare ?? '').trim();
  }
  return attributes;
}

function elementOf(tag: string, text: string): HtmlElement {
  const attributes = attributesOf(text);
  const element: HtmlElement = {tag, children: [], style: styleOf(attributes)};
  if (tag === 'a' && WEB_ADDRESS.test(attributes.href ?? '')) element.href = attributes.href;
  if (tag === 'ol' && /^\d{1,9}$/.test(attributes.start ?? '')) element.start = Number(attributes.start);
  if (tag === 'img') {
    if (WEB_ADDRESS.test(attributes.src ?? '')) element.src = attributes.src;
    element.alt = attributes.alt;
  }
  return element;
}

/** What pages show of a markup text, with its tags. */
export const shownPart = (html: string): string => html.replace(COMMENT, '').replace(REFUSED_PARTS, '');

/** Reads a markup text. Unclosed and wrongly nested elements end with their parent. */
export function parseHtml(html: string | null | undefined): HtmlNode[] {
  const clean = shownPart(String(html ?? ''));
  const root: HtmlElement = {tag: 'div', children: []};
  const open = [root];
  const addText = (text: string) => {
    const inPre = open.some(({tag}) => tag === 'pre');
    const shown = decodeHTML(inPre ? text : text.replace(/[ \t\r\n]+/g, ' '));
    if (shown) open[open.length - 1].children.push(shown);
  };
  let read = 0;
  for (const match of clean.matchAll(TAG)) {
    // A "<" without its ">" is no tag, and stays as text.
    if (!match[4]) break;
    addText(clean.slice(read, match.index));
    read = match.index + match[0].length;
    const tag = match[2].toLowerCase();
    if (!KNOWN.has(tag)) continue;
    if (match[1]) {
      const at = open.findLastIndex((element) => element.tag === tag);
      if (at > 0) open.length = at;
      continue;
    }
    // A new paragraph or list item ends the one before it.
    if ((tag === 'p' || tag === 'li') && open[open.length - 1].tag === tag) open.pop();
    if (open.length > MAX_DEPTH && !EMPTY.has(tag)) continue;
    const element = elementOf(tag, match[3]);
    open[open.length - 1].children.push(element);
    if (!EMPTY.has(tag)) open.push(element);
  }
  addText(clean.slice(read));
  return root.children;
}
