import {numbersInOrder} from '../numbersInOrder';
import {Text, type TextProps} from '../Text';
import {useRow, type LiveFigure} from './RowFeed';

export type LiveTextProps<T> = LiveFigure<T> & Pick<TextProps, 'style' | 'ellipsizeMode'>;

/** A figure of a row, on one line. A new record changes it without drawing any of the views around it. */
export function LiveText<T>({feed, id, read, ...look}: LiveTextProps<T>) {
  return (
    <Text numberOfLines={1} {...look}>
      <BareText feed={feed} id={id} read={read} />
    </Text>
  );
}

function BareText<T>({feed, id, read}: LiveFigure<T>) {
  return numbersInOrder(useRow(feed, id, read));
}
