/*
 * Offers two header buttons and also answers ON_ADD_SIGNAL, which the empty list emits, with the
 * same action as the plus button. Both actions check for a user at the moment of the press.
 */
import {useEffect} from 'react';

import {ExEventEmitter} from '../../core/ExEventEmitter';
import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import {getUserInfo} from '../../core/store/slices/user';
import {EVENTNAME} from '../../model/signals/indicatorTables';
import {CornerButton} from '../../ui/kit/CornerButton';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {showLoginRegisterPanel} from '../../ui/panels/showLoginRegisterPanel';
import {openNewSignal} from '../form/openSignal';

/**
 * Reading the store directly, not through a hook, lets a listener registered before the sign-in
 * see the new user. A missing id and an id of 0 both mean a visitor.
 */
const isSignedIn = () => Boolean(getUserInfo(store.getState())?.id);

function handlePlusPress(): void {
  if (isSignedIn()) openNewSignal();
  else void showLoginRegisterPanel('IndicatorsignalPage');
}

function openLog(): void {
  if (isSignedIn()) rootNavigate('MyIndicatorSignalRecord');
  else void showLoginRegisterPanel('MyIndicatorSignalRecord');
}

/** The header's ways to a new signal and to the log. Visitors are asked to sign in first. */
export function SignalButtons({navigation}: {navigation: ScreenNavigation}) {
  // Several mounted screens can hold these buttons, each with its own listener. The focus check
  // lets only the one in front react, or one press could open the form more than once.
  useEffect(() => {
    const adding = ExEventEmitter.addListener(
      EVENTNAME.ON_ADD_SIGNAL,
      () => navigation.isFocused() && handlePlusPress(),
    );
    return () => adding.remove();
  }, [navigation]);
  return (
    <>
      <CornerButton icon="plus" label="create_alert" onPress={handlePlusPress} />
      <CornerButton icon="rechange_record" label="signal_record" onPress={openLog} />
    </>
  );
}
