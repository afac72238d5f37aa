/*
 * Asks the service for the picture of one order and leaves showing it to ServicePicture.
 */
import {useState} from 'react';

import {SetManager} from '../../core/SetManager';
import {global} from '../../net/routes';
import type {ScreenProps} from '../../ui/navigationTypes';
import {ServicePicture} from './ServicePicture';
import {useBackWithout} from '../../ui/useBackWithout';

/** A closing order, as the service draws it. */
export default function OrderSharePanel({navigation}: ScreenProps<'OrderSharePanel'>) {
  const info = navigation.getParam('info');
  useBackWithout(info, navigation);
  // Held in state so that re-renders pass on the same object; the language is the one in use when
  // the page opened.
  const [body] = useState(() => ({id: info?.id, lang: SetManager.instance.lang}));
  if (!info) return null;
  return <ServicePicture path={global.v2_order_shared} body={body} goBack={() => navigation.goBack()} />;
}
