import {useState} from 'react';

import {ErrorCode} from '../../core/tables/errorCodes';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useIsOpen} from '../../ui/useIsOpen';
import {sentPassword} from '../passwords/passwordDigest';
import {deviceFields, signin_code2_request, signin_code_request} from '../requests';
import {completeSignIn, entryOptions} from '../signIn/signInCompletion';
import {useSubmit} from '../form/useBusy';

/** Finishes the sign-in by password that the service holds back until it has seen a code. */
export function useSecondStep(navigation: ScreenNavigation<'SafeAuth'>, onFailure?: () => void) {
  const {isBusy, submit} = useSubmit(onFailure);
  const isOpen = useIsOpen();
  const [{email, password, isSent}] = useState(() => ({
    email: navigation.getParam('email', ''),
    password: navigation.getParam('password', ''),
    /** The service has sent the code by itself, and wants it back as a number, on a path of its own. */
    isSent: navigation.getParam('kind') === ErrorCode.GENERATE_PASSORD_CODE,
  }));

  const signIn = (authCode: string) => {
    const who = {mail: email, password: sentPassword(password)};
    void submit(
      () =>
        isSent
          ? signin_code2_request({...who, authCode: Number(authCode)})
          : signin_code_request({...who, authCode, ...deviceFields()}),
      (reply) => isOpen() && completeSignIn(reply, {options: entryOptions(navigation), password}),
    );
  };

  return {email, isSent, isBusy, signIn};
}
