import {store} from '../../core/registry';
import {savedState} from '../../core/store/savedState';
import {setIsFollowSystem, toggleTheme} from '../../core/store/slices/theme';
import type {ThemeName} from '../../core/tables/themeNames';
import {setStatusBar} from '../../platform/statusBar';

/** The user's own choice of theme, which ends following the device. */
export function chooseTheme(name: ThemeName): void {
  // Another tab may have saved another theme since.
  savedState.writeAnew(['theme']);
  store.dispatch(toggleTheme(name));
  store.dispatch(setIsFollowSystem(false));
  // Some editions stay dark whatever is asked.
  setStatusBar({light: store.getState().theme.currentTheme === 'dark'});
}

export const switchTheme = (): void => chooseTheme(store.getState().theme.currentTheme === 'light' ? 'dark' : 'light');
