import {
  CommonActions,
  StackActions,
  type NavigationAction,
  type NavigationContainerRefWithCurrent,
  type ParamListBase,
} from '@react-navigation/native';

import {Logger} from '../core/helpers/Logger';
import {getCurrentRoutes, type NavigationStateLike, type RootNavigation} from '../core/navigation';

type Container = NavigationContainerRefWithCurrent<ParamListBase>;

/** A target inside nested navigators, outermost first. */
const nested = ([screen, ...inner]: string[], params?: object): object | undefined =>
  screen === undefined ? params : {screen, params: nested(inner, params), pop: true, merge: true, initial: false};

/**
 * Navigation by bare route names from anywhere: a tab's name returns to the tabs, the name of an open
 * screen goes back to it, any other adds its screen on top, and an unknown name is logged and dropped.
 */
export function createRootNavigation(container: Container, tabs: string[], screens: string[]): RootNavigation {
  const state = () => container.getRootState() as NavigationStateLike | undefined;
  /** The keys of the stack and of the tabs, once they are drawn. */
  const stackKey = () => state()?.routes?.[state()?.index ?? 0]?.state?.key;
  const tabsKey = () => getCurrentRoutes(state())[0]?.state?.key;
  const send = (action: NavigationAction, target: string | undefined) => container.dispatch({...action, target});

  function popToTop(): void {
    if (getCurrentRoutes(state()).length > 1) send(StackActions.popToTop(), stackKey());
  }

  /**
   * A navigator that is drawn is told directly. A target handed down through the root is only followed at the next
   * drawing, where the last of several requests would be the only one.
   */
  function navigate(name: string, params?: object): void {
    const isTab = tabs.includes(name);
    if (name === 'Initialling' || name === 'AppRootStack') {
      container.dispatch(CommonActions.navigate(name, params));
    } else if (!isTab && name !== 'DrawerStack' && !screens.includes(name)) {
      Logger.Warn(`There is no route "${name}"`);
    } else if (!tabsKey()) {
      container.dispatch(
        CommonActions.navigate('AppRootStack', nested(isTab ? ['DrawerStack', name] : [name], params)),
      );
    } else if (isTab || name === 'DrawerStack') {
      popToTop();
      if (isTab) send(CommonActions.navigate(name, params, {merge: true}), tabsKey());
    } else {
      send(CommonActions.navigate(name, params, {merge: true, pop: true}), stackKey());
    }
  }

  return {
    get state() {
      return state();
    },
    navigate,
    push(name: string, params?: object) {
      if (stackKey() && screens.includes(name)) send(StackActions.push(name, params), stackKey());
      else navigate(name, params);
    },
    canGoBack: () => container.canGoBack(),
    goBack() {
      if (container.canGoBack()) container.goBack();
    },
    popToTop,
  };
}
