import type {ReactNode} from 'react';
import {View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {useSafeAreaInsets} from '../../platform/safeArea';
import {AppStatusBar} from '../../platform/statusBar';
import {useColours, useThemeName} from './useColours';

interface LayoutProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** What lies behind the status bar; the screen's background by default. */
  statusBarColor?: string;
}

/** The frame of function screens: the theme's background and status bar, clear of the device's sides and bottom. */
export function Layout({children, style, statusBarColor}: LayoutProps) {
  const theme = useThemeName();
  const {background} = useColours();
  const {top, right, bottom, left} = useSafeAreaInsets();
  return (
    <View style={{flex: 1, backgroundColor: background, paddingRight: right, paddingBottom: bottom, paddingLeft: left}}>
      <AppStatusBar light={theme !== 'light'} />
      {statusBarColor !== undefined && (
        <View style={{position: 'absolute', top: -top, left: 0, right: 0, height: top, backgroundColor: statusBarColor}} />
      )}
      <View style={[{flex: 1, backgroundColor: background}, style]}>{children}</View>
    </View>
  );
}
