import type {ReactElement, Ref} from 'react';
import {ScrollView, type RefreshControlProps, type ScrollViewProps} from 'react-native';

export interface PullScrollViewProps extends Omit<ScrollViewProps, 'style'> {
  ref?: Ref<ScrollView>;
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** Fills its parent with content that scrolls as one and can be pulled to refresh. */
export const PullScrollView = (props: PullScrollViewProps) => (
  <ScrollView showsVerticalScrollIndicator={false} {...props} />
);
