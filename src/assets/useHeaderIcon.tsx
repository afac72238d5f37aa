/*
 * Keeps a screen's header button in step with its icon and label, while a tap runs the handler of
 * the latest render.
 */
import {useEffect} from 'react';

import type {TextKey} from '../i18n/textKey';
import {HeaderIcon} from '../ui/kit/HeaderIcon';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {useLatest} from '../ui/useLatest';

/** Puts a button at the end of the screen's header. */
export function useHeaderIcon(navigation: ScreenNavigation, icon: string, label: TextKey, onPress: () => void): void {
  // Callers pass a new function on each render. As a dependency it would set the header options
  // each time.
  const press = useLatest(onPress);
  useEffect(() => {
    navigation.setOptions({headerRight: <HeaderIcon icon={icon} label={label} onPress={() => press.current()} />});
  }, [navigation, icon, label, press]);
}
