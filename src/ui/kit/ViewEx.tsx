import {memo} from 'react';
import {View, type ViewProps} from 'react-native';

/** The root of a part of the screen with gestures of its own. */
export const ViewEx = memo(function ViewEx(props: ViewProps) {
  return <View {...props} />;
});
