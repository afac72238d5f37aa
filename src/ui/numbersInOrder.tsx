import {Children, cloneElement, isValidElement, type ReactNode} from 'react';

import {Lang, SetManager} from '../core/SetManager';
import {ahead} from './readingDirection';

/** Unseen, it makes a text run from the left. */
const LEFT_TO_RIGHT = '\u200E';
const HAS_LETTERS = /[a-z\u0080-\uffff]/i;

/**
 * What stands around and between two Arabic words that belong to the coins of a pair: "BTC/ETH" runs from the left, so
 * the words do, too.
 */
export const coinOrder = (): [before: string, between: string, after: string] =>
  SetManager.instance.lang === Lang.AR ? ['\u2066', '\u200E/\u200E', '\u2069'] : ['', '/', ''];

/**
 * Keeps figures as they are written where a text runs from the right. What it adds is seen by nobody, and stands in no
 * other text than the drawn one: nothing copies, sends or compares it.
 */
export function numbersInOrder(children: ReactNode): ReactNode {
  const isArabic = SetManager.instance.lang === Lang.AR;
  if (!isArabic && ahead() > 0) return children;
  const text = textOf(children);
  const hasWords = isArabic && ARABIC.test(text);
  // "Fees: " in a box of its own: where the figure's box stands to its right, the colon belongs there too.
  if (hasWords && ahead() > 0 && text.endsWith(': ')) return fromTheLeft(children);
  if (!/\d/.test(text)) return children;
  if (hasWords) return eachText(children, BEGINS_LATIN.test(text) ? holdWords : holdFigures);
  return ahead() > 0 ? children : numberFromTheLeft(children, text);
}

/**
 * A phone that is flagged right to left turns a text without letters: "-$2.40" gets its sign at the end, "1~100" becomes
 * "100~1", and a time stands before its date. A sign that already stands at the end was put there to be turned.
 */
function numberFromTheLeft(children: ReactNode, text: string): ReactNode {
  return HAS_LETTERS.test(text) || /[-+]$/.test(text) ? children : fromTheLeft(children);
}

const fromTheLeft = (children: ReactNode): ReactNode =>
  typeof children === 'string' ? (
    LEFT_TO_RIGHT + children
  ) : (
    <>
      {LEFT_TO_RIGHT}
      {children}
    </>
  );

// Arabic lines with figures. On every phone the first letter decides from where a line runs.

const ARABIC = /[\u0600-\u06ff]/;
const BEGINS_LATIN = /^[^a-z\u0600-\u06ff]*[a-z]/i;
/** What stands between the Arabic words of a line, up to a bracket that only they close. */
const BETWEEN_WORDS = /(?:\([^()\n\u0600-\u06ff]*\)|[^()\n\u0600-\u06ff])+/g;
/** A figure without what belongs to the sentence, such as the colon after its name. */
const FIGURE = /^((?:[\s.,:;!?|/·]|[-–=]\s)*)(.*?)((?:[\s.,:;!?|/·]|\s[-–=])*)$/s;
/** Words with their numbers: "2 days 12 h". */
const WORDS = /(?:\d[\d.,]*\s?)?[\u0600-\u06ff](?:[^()\n]*[\u0600-\u06ff])?/g;

/** Parts between these run from the left, or as their own first letter does, whatever stands around them. */
const heldLeft = (part: string) => `\u2066${part}\u2069`;
const heldByLetters = (part: string) => `\u2068${part}\u2069`;

/** Numbers alone are safe; signs, units and further numbers would change places. */
const holdFigures = (text: string): string =>
  text.replace(BETWEEN_WORDS, (part) =>
    part.replace(FIGURE, (whole, before: string, figure: string, after: string) =>
      /\d/.test(figure) && /[^\d.,]/.test(figure) && !/[-+]$/.test(figure) ? before + heldLeft(figure) + after : whole,
    ),
  );

const holdWords = (text: string): string => text.replace(WORDS, (words) => heldByLetters(holdFigures(words)));

/** Changes the texts among the children, also those within other elements. */
function eachText(children: ReactNode, change: (text: string) => string): ReactNode {
  const parts: ReactNode[] = [];
  for (const child of Children.toArray(children)) {
    const last = parts.at(-1);
    if (isValidElement<{children?: ReactNode}>(child)) {
      const own = child.props.children;
      parts.push(/\d/.test(textOf(own)) ? cloneElement(child, {}, eachText(own, change)) : child);
    } else if (typeof last === 'string') parts[parts.length - 1] = last + String(child);
    else parts.push(String(child));
  }
  const changed = parts.map((part) => (typeof part === 'string' ? change(part) : part));
  return changed.length > 1 ? changed : changed[0];
}

/** What a component without children will write is unknown, and counts as letters. */
const textOf = (children: ReactNode): string =>
  Children.toArray(children)
    .map((child) => {
      if (!isValidElement<{children?: ReactNode}>(child)) return String(child);
      return child.props.children === undefined ? 'unknown' : textOf(child.props.children);
    })
    .join('');
