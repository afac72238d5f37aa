import {createBottomTabNavigator, type BottomTabBarProps} from '@react-navigation/bottom-tabs';
import {
  createNavigationContainerRef,
  createNavigatorFactory,
  DefaultTheme,
  NavigationContainer,
  TabRouter,
  useIsFocused,
  useNavigationBuilder,
  type DefaultNavigatorOptions,
  type EventMapBase,
  type ParamListBase,
  type TabNavigationState,
} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {useEffect, useState, type ReactNode} from 'react';

import {getCurrentRoutes, navigationRef, rootNavigation} from '../core/navigation';
import {SetManager} from '../core/SetManager';
import {isWeb} from '../platform/appInfo';
import {reserveBrowserSteps} from '../platform/browserBack';
import {Pane} from '../ui/kit/Pane';
import {preloadScreen, usePreloaded} from '../ui/screenCode';
import {useColours} from '../ui/theme/useColours';
import {useChangLang} from '../ui/useChangLang';
import {AppUpdateView} from './AppUpdateView';
import {createRootNavigation} from './rootNavigationAdapter';
import {ROUTES, tabNames, tabOf} from './routes';
import {screenOf} from './screenHost';
import {ThemedBottomTabBar} from './ThemedBottomTabBar';

const Tabs = createBottomTabNavigator();
const Stack = createNativeStackNavigator();
const tabs = tabNames();

const tabScreens = tabs.map((name) => (
  <Tabs.Screen key={name} name={name} component={screenOf(name, tabOf(name), true)} />
));

/** A tab that was left stays drawn beneath the one in sight. */
function TabPane({children}: {children: ReactNode}) {
  // In a browser the navigators measure themselves as they mount, and draw again. That is cheap while they are empty,
  // so the page joins them in a second pass, still before the first frame.
  const [isFilled, setFilled] = useState(!isWeb);
  // oxlint-disable-next-line react/set-state-in-effect
  useEffect(() => setFilled(true), []);
  return (
    <Pane isShown={useIsFocused()} style={FILL}>
      {isFilled && children}
    </Pane>
  );
}

const FILL = {flex: 1};

function DrawerStack() {
  useChangLang();
  usePreloaded(tabs);
  return (
    <Tabs.Navigator
      initialRouteName="Home"
      backBehavior="initialRoute"
      screenOptions={{headerShown: false}}
      screenLayout={({children}) => <TabPane>{children}</TabPane>}
      tabBar={(props: BottomTabBarProps) => <ThemedBottomTabBar {...props} />}>
      {tabScreens}
    </Tabs.Navigator>
  );
}

const stackScreens = Object.entries(ROUTES).map(([name, route]) => (
  <Stack.Screen
    key={name}
    name={name}
    component={screenOf(name, route)}
    options={{gestureEnabled: route.gestureEnabled}}
  />
));

function AppRootStack() {
  return (
    <Stack.Navigator initialRouteName="DrawerStack" screenOptions={{headerShown: false, animation: 'none'}}>
      <Stack.Screen name="DrawerStack" component={DrawerStack} />
      {stackScreens}
    </Stack.Navigator>
  );
}

type SwitchProps = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  TabNavigationState<ParamListBase>,
  object,
  EventMapBase,
  unknown
>;

/** Shows one of its screens and keeps no way back to the other. */
function SwitchNavigator(props: SwitchProps) {
  const {state, descriptors, NavigationContent} = useNavigationBuilder(TabRouter, {...props, backBehavior: 'none'});
  return <NavigationContent>{descriptors[state.routes[state.index]!.key]!.render() as ReactNode}</NavigationContent>;
}

const Root = createNavigatorFactory(SwitchNavigator as never)() as unknown as {
  Navigator: (props: {children: ReactNode; initialRouteName: string}) => ReactNode;
  Screen: typeof Stack.Screen;
};

const container = createNavigationContainerRef<ParamListBase>();

/** After a crash the screens are drawn anew, on the start tab; the start-up runs once. */
let hasStarted = false;

const startTab = () => ({screen: 'DrawerStack', params: {screen: SetManager.instance.initialRouteName}});

/** Steps in the browser's history on top of one for each screen: for a popup, and for the way to the first tab. */
const SPARE_STEPS = 2;

/** The start-up screen, then everything else. */
export function RootNavigator() {
  const colours = useColours();
  const [isRedrawn] = useState(hasStarted);
  useEffect(() => {
    hasStarted = true;
    void preloadScreen(SetManager.instance.initialRouteName);
    return () => {
      navigationRef.current = null;
    };
  }, []);
  return (
    <NavigationContainer
      ref={container}
      theme={{...DefaultTheme, colors: {...DefaultTheme.colors, background: colours.background}}}
      documentTitle={{enabled: false}}
      onReady={() => {
        navigationRef.current = createRootNavigation(container, tabs, Object.keys(ROUTES));
      }}
      onStateChange={() => reserveBrowserSteps(getCurrentRoutes(rootNavigation()?.state).length + SPARE_STEPS)}>
      <Root.Navigator initialRouteName={isRedrawn ? 'AppRootStack' : 'Initialling'}>
        <Root.Screen name="Initialling" component={AppUpdateView} />
        <Root.Screen name="AppRootStack" component={AppRootStack} initialParams={isRedrawn ? startTab() : undefined} />
      </Root.Navigator>
    </NavigationContainer>
  );
}
