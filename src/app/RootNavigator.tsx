import {createBottomTabNavigator, type BottomTabBarProps} from '@react-navigation/bottom-tabs';
import {
  createNavigationContainerRef,
  createNavigatorFactory,
  DefaultTheme,
  NavigationContainer,
  TabRouter,
  useNavigationBuilder,
  type DefaultNavigatorOptions,
  type EventMapBase,
  type ParamListBase,
  type TabNavigationState,
} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {useEffect, type ReactNode} from 'react';

import {navigationRef} from '../core/navigation';
import {NIM_SETMANAGER} from '../core/registry';
import {useColours} from '../ui/theme/useColours';
import {AppUpdateView} from './AppUpdateView';
import {useChangLang} from '../ui/useChangLang';
import {createRootNavigation} from './rootNavigationAdapter';
import {ROUTES, tabNames, tabOf} from './routes';
import {preloadScreen, screenOf} from './screenHost';
import {ThemedBottomTabBar} from './ThemedBottomTabBar';

const Tabs = createBottomTabNavigator();
const Stack = createNativeStackNavigator();
const tabs = tabNames();

const tabScreens = tabs.map((name) => (
  <Tabs.Screen key={name} name={name} component={screenOf(name, tabOf(name), true)} />
));

function DrawerStack() {
  useChangLang();
  return (
    <Tabs.Navigator
      initialRouteName="Home"
      backBehavior="initialRoute"
      screenOptions={{headerShown: false}}
      tabBar={(props: BottomTabBarProps) => <ThemedBottomTabBar {...props} />}>
      {tabScreens}
    </Tabs.Navigator>
  );
}

const stackScreens = Object.entries(ROUTES).map(([name, route]) => (
  <Stack.Screen key={name} name={name} component={screenOf(name, route)} />
));

function AppRootStack() {
  return (
    <Stack.Navigator initialRouteName="DrawerStack" screenOptions={{headerShown: false, animation: 'none'}}>
      <Stack.Screen name="DrawerStack" component={DrawerStack} />
      {stackScreens}
    </Stack.Navigator>
  );
}

type SwitchProps = DefaultNavigatorOptions<ParamListBase, string | undefined, TabNavigationState<ParamListBase>, object, EventMapBase, unknown>;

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

/** After a crash the screens are drawn anew, and the start has been made already. */
let hasStarted = false;

/** The start-up screen, then everything else. */
export function RootNavigator() {
  const colours = useColours();
  useEffect(() => {
    preloadScreen(NIM_SETMANAGER.initialRouteName);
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
        if (hasStarted) navigationRef.current.navigate(NIM_SETMANAGER.initialRouteName);
      }}
      onStateChange={(state) => {
        hasStarted ||= state?.routes[state.index]?.name === 'AppRootStack';
      }}>
      <Root.Navigator initialRouteName={hasStarted ? 'AppRootStack' : 'Initialling'}>
        <Root.Screen name="Initialling" component={AppUpdateView} />
        <Root.Screen name="AppRootStack" component={AppRootStack} />
      </Root.Navigator>
    </NavigationContainer>
  );
}
