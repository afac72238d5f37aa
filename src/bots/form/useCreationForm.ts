import {useEffect} from 'react';

import type {BotFormRoute} from '../../core/routeParams';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {useReturn} from '../../ui/useReturn';
import type {BaseController} from '../BaseController';
import {usePageController} from '../usePageController';

/** The controller of a creation page: opened when the page shows, renewed at each return, closed with it. */
export function useCreationForm<C extends BaseController>(
  navigation: ScreenNavigation<BotFormRoute>,
  make: new (navigation: ScreenNavigation<BotFormRoute>) => C,
): C {
  const form = usePageController(navigation, make);
  useEffect(() => {
    form.initzation();
    return () => form.dispose();
  }, [form]);
  useReturn(useShown(navigation), () => form.focused());
  return form;
}
