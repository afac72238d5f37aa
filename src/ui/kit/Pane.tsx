import {View, type ViewProps} from 'react-native';

import {inertWhen} from '../browserInput';

/** One of several pages that all stay drawn. Out of sight it takes neither the keyboard nor a screen reader. */
export const Pane = ({isShown, ...props}: ViewProps & {isShown: boolean}) => (
  <View {...props} {...inertWhen(!isShown)} />
);
