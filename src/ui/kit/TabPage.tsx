import {cloneElement, useMemo, type ReactElement} from 'react';
import {
  I18nManager,
  Platform,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import {
  TabBar,
  TabBarItem,
  TabView,
  type Route,
  type TabBarItemProps,
  type TabBarProps,
  type TabViewProps,
} from 'react-native-tab-view';

import {Common} from '../../core/helpers/Common';
import {isNarrow} from '../../core/helpers/screen';
import {clipped, dropNextClick, turnsBySwipe} from '../browserInput';
import {FONT_SIZES} from '../theme/colours';
import {useColours} from '../theme/useColours';
import {Pane} from './Pane';

interface TabPageLook<T extends Route> {
  /** How far the mark under the active tab stands from the tab's left end. */
  tableStyle?: {width?: number; lineLeft?: number};
  /** Settings of the tab bar, which win over the kit's. */
  tabBarProp?: Partial<TabBarProps<T>>;
  endAddPlusOffset?: number;
}

interface TabPageProps<T extends Route> extends TabPageLook<T>, TabViewProps<T> {}

/**
 * A browser doesn't lay out a covered screen. Told that it has no width, the tab view would drop the pages beside the
 * one in front, with all that was changed on them. So what it draws hears only of real sizes, as on phones.
 */
function SizedTabView<T extends Route>(props: TabViewProps<T>) {
  const view = TabView(props) as ReactElement<{onLayout: (event: LayoutChangeEvent) => void}>;
  const {onLayout} = view.props;
  return cloneElement(view, {onLayout: (event) => event.nativeEvent.layout.width > 0 && onLayout(event)});
}

/** Pages side by side that can be swiped, under a bar of tabs. */
export function TabPage<T extends Route>({tableStyle, tabBarProp, endAddPlusOffset, ...props}: TabPageProps<T>) {
  const {routes, index} = props.navigationState;
  return (
    <SizedTabView<T>
      // In a browser the pages also take the focus away when another screen covers them.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'auto'}
      {...props}
      style={[clipped, props.style]}
      onSwipeEnd={() => {
        dropNextClick();
        props.onSwipeEnd?.();
      }}
      renderScene={(scene) => (
        <Pane
          isShown={scene.route.key === routes[index]?.key}
          style={styles.page}
          {...(props.swipeEnabled !== false && turnsBySwipe)}>
          {props.renderScene(scene)}
        </Pane>
      )}
      renderTabBar={
        props.renderTabBar ?? ((bar) => <TabPageBar<T> {...bar} {...{tableStyle, tabBarProp, endAddPlusOffset}} />)
      }
    />
  );
}

/** The bar alone, for a screen that places its pages itself. */
export function TabPageBar<T extends Route>(props: TabPageLook<T> & TabBarProps<T>) {
  const {tableStyle, tabBarProp, endAddPlusOffset = 0, options, ...bar} = props;
  const colours = useColours();
  const {routes} = bar.navigationState;
  const labelled = useMemo(
    () => Object.fromEntries(routes.map(({key}) => [key, {...LABEL, ...options?.[key]}])),
    [routes, options],
  );
  const mark = [styles.mark, {marginLeft: tableStyle?.lineLeft ?? 8, backgroundColor: colours.primary}];
  return (
    <TabBar<T>
      {...bar}
      options={labelled}
      scrollEnabled
      activeColor={colours.tab_active_text}
      inactiveColor={colours.lv2_title}
      pressColor="transparent"
      pressOpacity={0.8}
      style={[styles.bar, {backgroundColor: colours.background}]}
      contentContainerStyle={[styles.tabs, {paddingEnd: endAddPlusOffset}]}
      tabStyle={styles.tab}
      indicatorStyle={mark}
      {...(I18nManager.isRTL && rightToLeft<T>([mark, tabBarProp?.indicatorStyle]))}
      {...tabBarProp}
    />
  );
}

/**
 * Right to left, Android's bar would put its mark beside the tabs, and scroll away from the chosen one. So each tab
 * draws the mark itself, and the bar counts from its first tab, as the list in it does.
 */
const rightToLeft = <T extends Route>(mark: StyleProp<ViewStyle>): Partial<TabBarProps<T>> => ({
  direction: 'ltr',
  renderIndicator: () => <></>,
  renderTabBarItem: ({key, ...item}: TabBarItemProps<T> & {key: string}) => {
    const {routes, index} = item.navigationState;
    return (
      <View key={key}>
        <TabBarItem {...item} />
        {item.route.key === routes[index]?.key && <View style={[mark, styles.markInTab]} />}
      </View>
    );
  },
});

const styles = StyleSheet.create({
  page: {flex: 1},
  bar: {elevation: 0, boxShadow: 'none'},
  tabs: {height: Common.TABINDICATOR_HEIGHT, paddingStart: 8},
  // The text begins where the mark does.
  tab: {width: 'auto', paddingStart: 4, paddingEnd: isNarrow ? 6 : 16},
  label: {fontSize: FONT_SIZES.FONT_SIZE_MEDIUM, fontWeight: 'normal', textTransform: 'none'},
  mark: {width: `${Common.TABINDICATOR_WIDTH * 100}%`, height: 4, borderRadius: 2},
  markInTab: {position: 'absolute', start: 0, bottom: 0},
});

const LABEL = {labelStyle: styles.label, labelAllowFontScaling: false};
