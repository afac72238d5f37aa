import {Component, useEffect} from 'react';
import type {ReactNode} from 'react';
import {Appearance} from 'react-native';
import {useDispatch, useSelector, useStore} from 'react-redux';

import {getCurrentTheme, toggleTheme} from '../../core/store/slices/theme';
import type {ThemeState} from '../../core/store/slices/theme';
import {putThemes} from './colours';
import type {Theme, ThemeName} from './colours';
import {DarkLightContext} from './useColours';

const APPEARANCE_WINDOW = 1000;

interface WrapperProps {
  children?: ReactNode;
  /** An edition's own pair of colour sets, taking the place of the shared one. */
  combinedTheme?: Theme;
  combinedDarkTheme?: Theme;
}

/** Puts the edition's colour sets in place, follows the device's appearance, and hands the theme name down. */
export function PaperProviderWrapper({children, combinedTheme, combinedDarkTheme}: WrapperProps) {
  const currentTheme = useSelector(getCurrentTheme);
  useDeviceAppearance();
  // While drawing, so that every child reads the right set.
  putThemes(combinedTheme, combinedDarkTheme);
  return <DarkLightContext value={currentTheme}>{children}</DarkLightContext>;
}

function useDeviceAppearance() {
  const dispatch = useDispatch();
  const store = useStore<{theme: ThemeState}>();
  useEffect(() => {
    const follow = (appearance: string | null | undefined) => {
      if (appearance !== 'light' && appearance !== 'dark') return;
      // The flag as it is now: the user may have stopped following since the device changed.
      if (store.getState().theme.isFollowSystem) dispatch(toggleTheme(appearance));
    };
    follow(Appearance.getColorScheme());

    let timer: ReturnType<typeof setTimeout> | undefined;
    let latest: string | null | undefined;
    const subscription = Appearance.addChangeListener(({colorScheme}) => {
      latest = colorScheme;
      timer ??= setTimeout(() => {
        timer = undefined;
        follow(latest);
      }, APPEARANCE_WINDOW);
    });
    return () => {
      clearTimeout(timer);
      subscription.remove();
    };
  }, [dispatch, store]);
}

/** Gives class screens and popups the theme name through `DarkLightContext`. */
export class ManualDarkLightProvider extends Component<{theme: ThemeName; children?: ReactNode}> {
  render() {
    return <DarkLightContext value={this.props.theme}>{this.props.children}</DarkLightContext>;
  }
}
