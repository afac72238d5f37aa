import {CommonActions, StackActions, type NavigationContainerRefWithCurrent, type ParamListBase} from '@react-navigation/native';

import {getCurrentRoutes, type NavigationStateLike, type RootNavigation} from '../core/navigation';
import type {RouteParams} from '../ui/navigationTypes';

type Container = NavigationContainerRefWithCurrent<ParamListBase>;

/** A target inside nested navigators, outermost first. */
const nested = (path: string[], params?: RouteParams): RouteParams | undefined =>
  path.length === 0
    ? params
    : {screen: path[0], params: nested(path.slice(1), params), pop: true, merge: true, initial: false};

/**
 * Navigation by bare route names from anywhere: a tab's name returns to the tabs, the name of an open
 * screen goes back to it, any other adds its screen on top, and an unknown name is dropped.
 */
export function createRootNavigation(container: Container, tabs: string[], screens: string[]): RootNavigation {
  const pathOf = (name: string): string[] | null => {
    if (tabs.includes(name)) return ['DrawerStack', name];
    if (name === 'DrawerStack' || screens.includes(name)) return [name];
    return null;
  };
  const state = () => container.getRootState() as NavigationStateLike | undefined;
  const stackIsOpen = () => getCurrentRoutes(state()).length > 0;

  return {
    get state() {
      return state();
    },
    navigate(name: string, params?: RouteParams) {
      if (name === 'Initialling' || name === 'AppRootStack') {
        container.dispatch(CommonActions.navigate(name, params));
        return;
      }
      const path = pathOf(name);
      if (!path) return;
      container.dispatch(CommonActions.navigate('AppRootStack', nested(path, params), {merge: true}));
    },
    push(name: string, params?: RouteParams) {
      if (!stackIsOpen() || tabs.includes(name)) this.navigate(name, params);
      else if (pathOf(name)) container.dispatch({...StackActions.push(name, params), target: stackKey(state())});
    },
    canGoBack: () => container.canGoBack(),
    goBack() {
      if (container.canGoBack()) container.goBack();
    },
    popToTop() {
      if (getCurrentRoutes(state()).length > 1) {
        container.dispatch({...StackActions.popToTop(), target: stackKey(state())});
      }
    },
  };
}

/** The key of the screen stack, which pushes and pops are meant for. */
function stackKey(state?: NavigationStateLike): string | undefined {
  const focused = state?.routes?.[state.index ?? 0] as {state?: {key?: string}} | undefined;
  return focused?.state?.key;
}
