import {memo, type ReactElement, type Ref} from 'react';
import {FlatList, type FlatListProps} from 'react-native';

export type GestureListViewProps<T> = FlatListProps<T> & {ref?: Ref<FlatList<T>>};

/** The list element of the app. Its browser twin adds what browsers lack: pulling to refresh, and dragging by mouse. */
export const GestureListView = memo(FlatList) as unknown as <T>(props: GestureListViewProps<T>) => ReactElement;
