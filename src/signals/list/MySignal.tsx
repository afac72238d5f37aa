/*
 * Puts SignalButtons into the navigator's header and passes the screen's shown state to the list,
 * which loads the signals when that state turns true.
 */
import {useEffect} from 'react';

import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {MyIndicatorSignal} from './MyIndicatorSignal';
import {SignalButtons} from './SignalButtons';

/** The user's signals as a stacked screen. */
export default function MySignal({navigation}: ScreenProps<'MySignal'>) {
  const isShown = useShown(navigation);
  useEffect(() => navigation.setOptions({headerRight: <SignalButtons navigation={navigation} />}), [navigation]);
  return <MyIndicatorSignal isShown={isShown} />;
}
