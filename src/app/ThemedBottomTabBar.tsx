/*
 * Draws one tab for each route of the navigator's state and turns presses into navigation. The
 * navigator owns which tab is focused: the bar reads it from the state and asks for a change
 * through events. Each render also derives the name of the focused tab, which an effect passes on
 * to a shared manager outside React.
 */
import type {BottomTabBarProps} from '@react-navigation/bottom-tabs';
import {useEffect} from 'react';
import {Pressable, StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../core/registry';
import type {TabRoute} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import {useSafeAreaInsets} from '../platform/safeArea';
import {dimsAtOnce} from '../ui/browserInput';
import {IconSvgImg} from '../ui/images/IconImg';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {tabOf} from './routes';

/** The tabs at the bottom, in the theme's colours. */
export function ThemedBottomTabBar({state, navigation}: BottomTabBarProps) {
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  const shown = state.routes[state.index]!.name;
  // Trades itself is left out, so going from one tab to Trades keeps the name of that first tab.
  // The write follows the render in which the tab changed.
  useEffect(() => {
    // The Trades tab asks which tab it was opened from.
    if (shown !== 'Trades') NIM_COMMONMANAGER.lastRouteName = shown;
  }, [shown]);
  // The inset is added to the height as well as to the padding, so the tabs keep their room: with
  // an inset of 34 the bar is 88 high and 54 stay above the inset.
  return (
    <View
      role="tablist"
      style={[
        styles.bar,
        {
          backgroundColor: colours.background,
          borderTopColor: colours.assist_line,
          paddingBottom: bottom,
          height: 54 + bottom,
        },
      ]}>
      {state.routes.map((route, index) => {
        const focused = state.index === index;
        const tab = tabOf(route.name as TabRoute);
        const label = (route.params as {tabTitle?: string} | undefined)?.tabTitle ?? LANAGER_STR(tab.label);
        const press = () => {
          // The event goes out for the focused tab too, so listeners hear a repeated press. A
          // listener that prevents the default keeps the bar from navigating.
          const event = navigation.emit({type: 'tabPress', target: route.key, canPreventDefault: true});
          if (!focused && !event.defaultPrevented) navigation.navigate(route.name, route.params);
        };
        return (
          // Not the app's own: it stays while the screens above change, so that a finger always means it.
          <Pressable
            key={route.key}
            {...dimsAtOnce}
            role="tab"
            aria-selected={focused}
            aria-label={label}
            onPress={press}
            style={({pressed}) => [styles.tab, pressed && styles.pressed]}>
            <IconSvgImg name={tab.icon} focused={focused} size={26} />
            <Text
              allowFontScaling={false}
              numberOfLines={1}
              style={[styles.label, {color: focused ? colours.primary : colours.inactiveTintColor}]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth / 2},
  tab: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 2, paddingHorizontal: 2},
  pressed: {opacity: 0.6},
  label: {fontSize: 10},
});
