import {useLayoutEffect, useRef, type ComponentRef} from 'react';

import {numbersInOrder} from '../numbersInOrder';
import {Text} from '../Text';
import type {LiveTextProps} from './LiveText';

/** Writes the figure straight into the page: at a new record, React's drawing would cost more than all the rest. */
export function LiveText<T>({feed, id, read, ...look}: LiveTextProps<T>) {
  const line = useRef<ComponentRef<typeof Text>>(null);
  // Runs after every drawing, as the text may differ for the same record.
  useLayoutEffect(() => {
    const element = line.current as unknown as HTMLElement;
    const node = element.firstChild ?? element.appendChild(document.createTextNode(''));
    let shown = node.nodeValue;
    const write = () => {
      const text = String(numbersInOrder(read(feed.get(id))));
      if (text !== shown) node.nodeValue = shown = text;
    };
    write();
    return feed.onRow(id, write);
  });
  return <Text ref={line} numberOfLines={1} {...look} />;
}
