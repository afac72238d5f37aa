import {I18nManager, StyleSheet} from 'react-native';
import {TabBar, TabView, type Route, type TabBarProps, type TabViewProps} from 'react-native-tab-view';

import {Common} from '../../core/helpers/Common';
import {FONT_SIZES} from '../theme/colours';
import {useColours} from '../theme/useColours';

export interface TabPageProps<T extends Route> extends Omit<TabViewProps<T>, 'renderTabBar'> {
  /** How far the mark under the active tab stands from the tab's left end. */
  tableStyle?: {width?: number; lineLeft?: number};
  /** Settings of the tab bar, which win over the kit's. */
  tabBarProp?: Partial<TabBarProps<T>>;
  endAddPlusOffset?: number;
}

/** Pages side by side that can be swiped, under a bar of tabs. */
export function TabPage<T extends Route>({tableStyle, tabBarProp, endAddPlusOffset = 0, ...props}: TabPageProps<T>) {
  const colours = useColours();
  return (
    <TabView<T>
      {...props}
      commonOptions={{
        labelStyle: styles.label,
        labelAllowFontScaling: false,
        ...props.commonOptions,
      }}
      renderTabBar={(bar) => (
        <TabBar<T>
          {...bar}
          scrollEnabled
          activeColor={colours.tab_active_text}
          inactiveColor={colours.lv2_title}
          pressColor="transparent"
          pressOpacity={0.8}
          style={[styles.bar, {backgroundColor: colours.background}]}
          contentContainerStyle={[styles.tabs, {paddingEnd: endAddPlusOffset}]}
          tabStyle={styles.tab}
          indicatorStyle={[styles.mark, {marginLeft: tableStyle?.lineLeft ?? 8, backgroundColor: colours.primary}]}
          {...tabBarProp}
        />
      )}
    />
  );
}

const styles = StyleSheet.create({
  bar: {elevation: 0, boxShadow: 'none', flexDirection: I18nManager.isRTL ? 'row' : undefined},
  tabs: {height: Common.TABINDICATOR_HEIGHT},
  tab: {width: 'auto'},
  label: {fontSize: FONT_SIZES.FONT_SIZE_MEDIUM, fontWeight: 'normal', textTransform: 'none'},
  mark: {width: `${Common.TABINDICATOR_WIDTH * 100}%`, height: 4, borderRadius: 2},
});
