import {Children, isValidElement, type ReactNode} from 'react';

import {ahead} from './readingDirection';

/** Unseen, it makes a text run from the left. */
const LEFT_TO_RIGHT = '\u200E';
const HAS_LETTERS = /[a-z\u0080-\uffff]/i;

/**
 * A phone that is flagged right to left turns a text without letters: "-$2.40" gets its sign at the end, "1~100" becomes
 * "100~1", and a time stands before its date. A sign that already stands at the end was put there to be turned.
 */
export function numbersInOrder(children: ReactNode): ReactNode {
  if (ahead() > 0) return children;
  const text = textOf(children);
  if (!/\d/.test(text) || HAS_LETTERS.test(text) || /[-+]$/.test(text)) return children;
  return (
    <>
      {LEFT_TO_RIGHT}
      {children}
    </>
  );
}

/** What a component without children will write is unknown, and counts as letters. */
const textOf = (children: ReactNode): string =>
  Children.toArray(children)
    .map((child) => {
      if (!isValidElement<{children?: ReactNode}>(child)) return String(child);
      return child.props.children === undefined ? 'unknown' : textOf(child.props.children);
    })
    .join('');
