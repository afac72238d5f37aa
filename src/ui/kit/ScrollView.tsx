import type {Ref} from 'react';
import {ScrollView as NativeScrollView, type ScrollViewProps} from 'react-native';

/** A scroll view whose content takes taps while the keyboard is open. */
export const ScrollView = (props: ScrollViewProps & {ref?: Ref<NativeScrollView>}) => (
  <NativeScrollView showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="always" {...props} />
);
