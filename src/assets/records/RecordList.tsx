import {useEffect, useRef, type ReactElement, type ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type TextProps, type ViewStyle} from 'react-native';

import {Rule} from '../../ui/kit/Rule';
import {NoData} from '../../ui/lists/NoData';
import {usePagedList, type PagedList} from '../../ui/lists/PagedList';
import {RefreshListView, type RefreshListHandle, type RefreshListViewProps} from '../../ui/lists/RefreshListView';
import {useKeptPlace} from '../../ui/lists/useKeptPlace';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

type ListLook<Row> = Pick<RefreshListViewProps<Row>, 'initialNumToRender' | 'getItemLayout' | 'ItemSeparatorComponent'>;

interface RecordListProps<Row> extends ListLook<Row> {
  list: PagedList<Row>;
  /** Whether people see it. */
  isShown: boolean;
  /** The titles of the columns. */
  head: ReactElement;
  renderRow: (row: Row) => ReactElement;
  /** The first page comes without the spinner. */
  startsQuietly?: boolean;
}

/** A table of records. */
export function RecordList<Row extends object>(props: RecordListProps<Row>) {
  const {list, isShown, head, renderRow, startsQuietly = false, ...look} = props;
  const paging = usePagedList(list, isShown, startsQuietly ? list.renew : list.show);
  const place = useKeptPlace(paging.data);

  // The rows of another filter are read from their top.
  const view = useRef<RefreshListHandle>(null);
  const isEmpty = paging.data.length === 0;
  useEffect(() => {
    if (isEmpty) view.current?.scrollToOffset({offset: 0, animated: false});
  }, [isEmpty]);
  return (
    <>
      <View style={styles.head}>{head}</View>
      <Rule />
      <RefreshListView<Row>
        ref={view}
        {...paging}
        {...place}
        {...look}
        renderItem={({item}) => renderRow(item)}
        footerEmptyDataComponent={<NoData />}
        ListFooterComponentStyle={isEmpty && styles.alone}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </>
  );
}

interface ColumnsProps {
  /** The relative width of each child. */
  widths: number[];
  /** The columns between the first and the last are centred. */
  isCentred?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode[];
}

/** One line of a table. Its last column ends at the edge. */
export function Columns({widths, isCentred = false, style, children}: ColumnsProps) {
  const alignment = (place: number) => {
    if (place === widths.length - 1) return 'flex-end';
    return isCentred && place > 0 ? 'center' : 'flex-start';
  };
  return (
    <View style={[styles.columns, style]}>
      {widths.map((flex, place) => (
        <View key={place} style={[styles.column, {flex, alignItems: alignment(place)}]}>
          {children[place]}
        </View>
      ))}
    </View>
  );
}

interface CellProps extends TextProps {
  /** In the weaker colour of titles and second lines. */
  isWeak?: boolean;
  /** In the last column, where a second line ends at the edge too. */
  isLast?: boolean;
}

/** A text of a table. */
export function Cell({isWeak, isLast, style, ...props}: CellProps) {
  const colours = useColours();
  const color = isWeak ? colours.lv3_title : colours.lv1_title;
  return <Text {...props} style={[styles.cell, isLast && styles.last, {color}, style]} />;
}

const styles = StyleSheet.create({
  head: {minHeight: 40, justifyContent: 'center', paddingHorizontal: 15, paddingVertical: 4},
  list: {flex: 1},
  content: {flexGrow: 1, paddingHorizontal: 15},
  alone: {flex: 1, justifyContent: 'center', paddingBottom: 80},
  columns: {flexDirection: 'row', alignItems: 'center', gap: 4},
  column: {gap: 2, minWidth: 0},
  cell: {fontSize: 12, lineHeight: 16, flexShrink: 1, maxWidth: '100%'},
  last: {textAlign: 'right'},
});
