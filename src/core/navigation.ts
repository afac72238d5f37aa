import type {AnyRoute, OpenRoute} from './routeParams';

/** The part of a navigation state that is read here. A route that is a navigator itself holds its own `state`. */
export interface NavigationStateLike {
  key?: string;
  index?: number;
  routes?: NavigationRoute[];
}

interface NavigationRoute {
  name: string;
  params?: object;
  state?: NavigationStateLike;
}

/** What code outside the screens may ask of the navigators. */
export interface RootNavigation {
  readonly state: NavigationStateLike | undefined;
  navigate: OpenRoute;
  /** Adds the screen on top, also when one of that name is open. */
  push: OpenRoute;
  canGoBack(): boolean;
  goBack(): void;
  popToTop(): void;
}

/** Set by the navigation container while it is mounted. */
export const navigationRef: {current: RootNavigation | null} = {current: null};

export const getRootNavigationContainerRef = (): RootNavigation | null => navigationRef.current;

export const rootNavigate: OpenRoute = (routeName, ...params) => navigationRef.current?.navigate(routeName, ...params);

export const rootNavigation = (): RootNavigation | null => navigationRef.current;

const focusedRoute = (state?: NavigationStateLike | null) => state?.routes?.[state.index ?? 0];

/** A route, the start screen, a navigator that has drawn nothing yet, or nothing. */
type ShownRoute = AnyRoute | 'Initialling' | 'AppRootStack' | 'DrawerStack' | '';

/** The name of the screen now shown: a tab's name while the tabs are shown. */
export function getCurrentRouteName(state?: NavigationStateLike | null): ShownRoute {
  const route = focusedRoute(state);
  return route?.state ? getCurrentRouteName(route.state) : ((route?.name ?? '') as ShownRoute);
}

export const shownScreen = (): ShownRoute => getCurrentRouteName(rootNavigation()?.state);

/** The routes of the root's focused child: the open screens, while the stack is shown. */
export const getCurrentRoutes = (state?: NavigationStateLike | null): NavigationRoute[] =>
  focusedRoute(state)?.state?.routes ?? [];
