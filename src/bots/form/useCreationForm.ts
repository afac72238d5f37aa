import {useEffect, useState} from 'react';

import type {ScreenNavigation} from '../../ui/navigationTypes';
import type {BaseController} from '../BaseController';

/** The controller of a creation page: made once, opened when the page shows, closed with it. */
export function useCreationForm<C extends BaseController>(
  navigation: ScreenNavigation,
  make: new (navigation: ScreenNavigation) => C,
): C {
  const [form] = useState(() => new make(navigation));
  useEffect(() => {
    form.open();
    const focus = navigation.addListener('didFocus', () => form.focused());
    return () => {
      focus.remove();
      form.close();
    };
  }, [form, navigation]);
  return form;
}
