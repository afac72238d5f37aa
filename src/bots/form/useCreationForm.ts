import {useEffect} from 'react';

import type {BotFormRoute} from '../../core/routeParams';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import type {BaseController} from '../BaseController';
import {usePageController} from '../usePageController';

/** The controller of a creation page: opened when the page shows, closed with it. */
export function useCreationForm<C extends BaseController>(
  navigation: ScreenNavigation<BotFormRoute>,
  make: new (navigation: ScreenNavigation<BotFormRoute>) => C,
): C {
  const form = usePageController(navigation, make);
  useEffect(() => {
    form.initzation();
    const focus = navigation.addListener('didFocus', () => form.focused());
    return () => {
      focus.remove();
      form.dispose();
    };
  }, [form, navigation]);
  return form;
}
