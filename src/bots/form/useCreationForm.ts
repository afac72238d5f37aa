import {useEffect} from 'react';

import type {BotFormRoute} from '../../core/routeParams';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useCover} from '../../ui/screenState';
import {useFormReturn} from '../../ui/useFormReturn';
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
  useFormReturn(navigation, () => form.focused());
  useCover(navigation, form.setCovered);
  return form;
}
