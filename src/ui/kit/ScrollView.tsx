import {useImperativeHandle, useRef, type Ref} from 'react';
import {ScrollView as NativeScrollView, type ScrollViewProps} from 'react-native';

import {useFocusInView} from '../useFocusInView';

/** A scroll view whose content takes taps while the keyboard is open. */
export function ScrollView({ref, ...props}: ScrollViewProps & {ref?: Ref<NativeScrollView>}) {
  const view = useRef<NativeScrollView>(null);
  useImperativeHandle(ref, () => view.current!, []);
  useFocusInView(view);
  return (
    <NativeScrollView ref={view} showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="always" {...props} />
  );
}
