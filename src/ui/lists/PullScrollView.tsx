import {useImperativeHandle, useRef, type ReactElement, type Ref} from 'react';
import {ScrollView, type RefreshControlProps, type ScrollViewProps} from 'react-native';

import {useFocusInView} from '../useFocusInView';

export interface PullScrollViewProps extends Omit<ScrollViewProps, 'style'> {
  ref?: Ref<ScrollView>;
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** Fills its parent with content that scrolls as one and can be pulled to refresh. */
export function PullScrollView({ref, ...props}: PullScrollViewProps) {
  const view = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => view.current!, []);
  useFocusInView(view);
  return <ScrollView ref={view} showsVerticalScrollIndicator={false} {...props} />;
}
