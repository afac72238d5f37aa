import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';

import {useSafeAreaInsets} from '../../platform/safeArea';
import {AppStatusBar} from '../../platform/statusBar';
import {useColours, useThemeName} from '../theme/useColours';

interface LayoutProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The frame of a screen: clear of the unsafe edges but the upper one, with a status bar that suits the theme. */
export function Layout({children, style}: LayoutProps) {
  const {background} = useColours();
  const theme = useThemeName();
  const {left, right, bottom} = useSafeAreaInsets();
  return (
    <View
      style={[
        {flex: 1, paddingLeft: left, paddingRight: right, paddingBottom: bottom, backgroundColor: background},
        style,
      ]}>
      <AppStatusBar light={theme !== 'light'} />
      {children}
    </View>
  );
}
