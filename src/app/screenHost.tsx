import {useFocusEffect, useNavigation, useRoute} from '@react-navigation/native';
import type {NativeStackNavigationProp} from '@react-navigation/native-stack';
import {
  createElement,
  Suspense,
  useCallback,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type ComponentType,
  type ReactNode,
} from 'react';
import {StyleSheet, View} from 'react-native';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {rootNavigate, rootNavigation} from '../core/navigation';
import {Localization_Change} from '../core/tables/eventNames';
import {LANAGER_STR} from '../i18n/lookup';
import {LowerEdge, useWindowInsets} from '../platform/safeArea';
import {focusPlace} from '../ui/browserInput';
import type {HeaderOptions, ScreenNavigation, ScreenProps} from '../ui/navigationTypes';
import {LateSpinner} from '../ui/kit/LateSpinner';
import {LazyComponent, useLazyComponent} from '../ui/lazyComponent';
import {LoadFailure} from '../ui/lists/LoadFailure';
import {screenModules} from '../ui/screenCode';
import {newInSight} from '../ui/taps';
import {useColours} from '../ui/theme/useColours';
import {useChangLang} from '../ui/useChangLang';
import {useWatched, Watched} from '../ui/Watched';
import type {Route, ScreenLoader} from './routes';
import {ScreenEvents} from './ScreenEvents';
import {ScreenHeader} from './ScreenHeader';

/** Draws a route: its header, and its screen once that has loaded. */
export function screenOf(name: string, route: Route, isTab = false): ComponentType {
  // The route table has checked the screen against its route's parameters.
  const module = new LazyComponent(route.load as ScreenLoader<ScreenProps>);
  screenModules.set(name, module);
  function RoutedScreen() {
    const {Loaded: Screen, hasFailed, tryAgain} = useLazyComponent(module);
    const {navigation, events, header, params} = useScreenNavigation();
    const language = useLanguageKey(navigation);
    const [{noted, restore}] = useState(focusPlace);
    return (
      <Frame
        header={header}
        title={(params.title as string | undefined) ?? (route.title ? LANAGER_STR(route.title) : '')}
        hasLine={route.hasLine}
        hasHeader={!isTab && (hasFailed || route.headerShown !== false)}
        onBack={isTab ? undefined : navigation.goBack}
        noted={noted}>
        {Screen ? (
          <Suspense fallback={<LateSpinner />}>
            <FocusReporter key={language} events={events} restoreFocus={restore}>
              {createElement(Screen, {navigation})}
            </FocusReporter>
          </Suspense>
        ) : hasFailed ? (
          <NotLoaded tryAgain={tryAgain} />
        ) : (
          <LateSpinner />
        )}
      </Frame>
    );
  }
  RoutedScreen.displayName = `Route(${name})`;
  return RoutedScreen;
}

/** What a screen has set of its header. */
class Header extends Watched {
  options: HeaderOptions = {};

  set(change: HeaderOptions): void {
    this.options = {...this.options, ...change};
    this.changed();
  }
}

interface FrameProps {
  header: Header;
  /** These hold as long as the screen sets nothing else. */
  title: string;
  hasHeader: boolean;
  hasLine?: boolean;
  /** Tabs have no way back. */
  onBack?: () => void;
  noted: object;
  children: ReactNode;
}

/** The header and the edges of a screen. The screen isn't drawn again when it sets its header. */
function Frame({header, title, hasHeader, hasLine, onBack, noted, children}: FrameProps) {
  const colours = useColours();
  const {bottom} = useWindowInsets();
  const options = useWatched(header, () => header.options);
  const shown = options.headerShown ?? hasHeader;
  // Below a tab lies the tab bar. A screen that fills the window, without a header above it, minds its edges itself.
  const isFramed = onBack !== undefined && shown && !options.headerTransparent;
  return (
    <View
      {...noted}
      style={[styles.screen, {backgroundColor: colours.background, paddingBottom: isFramed ? bottom : 0}]}>
      {shown && <ScreenHeader options={{hasLine, ...options, title: options.title ?? title}} onBack={onBack} />}
      <LowerEdge isKeptClear={onBack === undefined || isFramed}>{children}</LowerEdge>
    </View>
  );
}

/**
 * Every text follows a change of the language. A screen out of sight starts anew, as rows that are drawn once would
 * keep their old texts; the one in sight is only drawn again, so that a half-filled form stays.
 */
function useLanguageKey(navigation: ScreenNavigation): number {
  const [key, setKey] = useState(0);
  useChangLang();
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(Localization_Change, () => {
      if (!navigation.isFocused()) setKey((count) => count + 1);
    });
    return () => subscription.remove();
  }, [navigation]);
  return key;
}

/** The handle that screens navigate with; one object for the life of the screen. */
function useScreenNavigation() {
  const native = useNavigation<NativeStackNavigationProp<Record<string, object>>>();
  const route = useRoute();
  const [header] = useState(() => new Header());
  const params = (route.params ?? {}) as Record<string, unknown>;
  const latest = useRef({native, params});
  latest.current = {native, params};
  const events = useMemo(() => new ScreenEvents(), []);
  const navigation = useMemo<ScreenNavigation>(
    () => ({
      addListener: (event, handler) => events.addListener(event, handler),
      getParam: (name: string, fallback?: unknown) => {
        const value = latest.current.params[name];
        return value === undefined ? fallback : value;
      },
      setParams: (change) => {
        // A screen may read back at once what it has set.
        latest.current.params = {...latest.current.params, ...change};
        latest.current.native.setParams(change);
      },
      setOptions: (change) => {
        header.set(change);
        // Without a way back in the header there is none by a swipe either.
        if (change.headerLeft === null) latest.current.native.setOptions({gestureEnabled: false});
      },
      isFocused: () => latest.current.native.isFocused(),
      navigate: rootNavigate,
      push: (name, ...parameters) => rootNavigation()?.push(name, ...parameters),
      goBack: () => {
        if (latest.current.native.canGoBack()) latest.current.native.goBack();
        else rootNavigate('Home');
      },
      popToTop: () => rootNavigation()?.popToTop(),
    }),
    [events, header],
  );
  return {navigation, events, header, params};
}

/** Tells the screen of its focus. As its parent, it runs its effects after the screen has subscribed. */
function FocusReporter({
  events,
  restoreFocus,
  children,
}: {
  events: ScreenEvents;
  restoreFocus: () => void;
  children: ReactNode;
}) {
  // The focus is told later, and a tap can come in between.
  useLayoutEffect(newInSight, []);
  useFocusEffect(
    useCallback(() => {
      newInSight();
      events.setFocused(true);
      restoreFocus();
      return () => events.setFocused(false);
    }, [events, restoreFocus]),
  );
  return children;
}

/** The browser fetches each screen when it is first opened, which needs a connection. */
function NotLoaded({tryAgain}: {tryAgain: () => void}) {
  return (
    <View style={styles.loading}>
      <LoadFailure text="common_page_not_loaded" onRetry={tryAgain} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  loading: {flex: 1, alignItems: 'center', justifyContent: 'center'},
});
