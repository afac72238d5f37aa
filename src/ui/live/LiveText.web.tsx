import {useLayoutEffect, useRef, type ComponentRef} from 'react';

import {Text} from '../Text';
import type {LiveTextProps} from './LiveText';

/** Writes the figure into the page by itself: a drawing by React costs more than all else that a new record does. */
export function LiveText<T>({feed, id, read, ...look}: LiveTextProps<T>) {
  const line = useRef<ComponentRef<typeof Text>>(null);
  // After every drawing, as the same record may read differently then.
  useLayoutEffect(() => {
    const element = line.current as unknown as HTMLElement;
    const node = element.firstChild ?? element.appendChild(document.createTextNode(''));
    let shown = node.nodeValue;
    const write = () => {
      const text = read(feed.get(id));
      if (text !== shown) node.nodeValue = shown = text;
    };
    write();
    return feed.onRow(id, write);
  });
  return <Text ref={line} numberOfLines={1} {...look} />;
}
