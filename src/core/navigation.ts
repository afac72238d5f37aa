import type {RouteParams} from '../ui/navigationTypes';

/** The part of a navigation state that is read here; older states name the route `routeName`. */
export interface NavigationStateLike {
  index?: number;
  routes?: (NavigationStateLike & {name?: string; routeName?: string; key?: string; params?: RouteParams})[];
  name?: string;
  routeName?: string;
}

/** What code outside the screens may ask of the navigators. */
export interface RootNavigation {
  readonly state: NavigationStateLike | undefined;
  navigate(routeName: string, params?: RouteParams): void;
  /** Adds the screen on top, also when one of that name is open. */
  push(routeName: string, params?: RouteParams): void;
  canGoBack(): boolean;
  goBack(): void;
  popToTop(): void;
}

/** Set by the navigation container while it is mounted. */
export const navigationRef: {current: RootNavigation | null} = {current: null};

export const getRootNavigationContainerRef = (): RootNavigation | null => navigationRef.current;

export const rootNavigate = (routeName: string, params?: RouteParams): void =>
  navigationRef.current?.navigate(routeName, params);

export const rootNavigation = (): RootNavigation | null => navigationRef.current;

/** The name of the screen now shown: a tab's name while the tabs are shown. */
export function getCurrentRouteName(state?: NavigationStateLike | null): string {
  if (!state) return '';
  const route = state.routes?.length ? state.routes[state.index ?? 0] : undefined;
  if (route) {
    const nested = (route as {state?: NavigationStateLike}).state ?? (route.routes ? route : undefined);
    return nested ? getCurrentRouteName(nested) : (route.routeName ?? route.name ?? '');
  }
  return state.routeName ?? state.name ?? '';
}

/** The routes of the root's focused child: the open screens, while the stack is shown. */
export function getCurrentRoutes(state?: NavigationStateLike | null): NonNullable<NavigationStateLike['routes']> {
  const focused = state?.routes?.[state.index ?? 0] as (NavigationStateLike & {state?: NavigationStateLike}) | undefined;
  return focused?.state?.routes ?? focused?.routes ?? [];
}
