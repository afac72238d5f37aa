import {useEffect, useState, type Ref} from 'react';

import {Logger} from '../../core/helpers/Logger';
import {ErrorCode} from '../../core/tables/errorCodes';
import {failureText} from '../../net/NetFailure';
import {V2_AUTH_INVITATION_CODE} from '../../net/post';
import type {ScreenNavigation} from '../../ui/navigationTypes';

/** What the sign-in page asks of the tab that is shown. */
export interface SignInPanelHandle {
  /** The agreement check; a failed one shows its warning. */
  loginCheck(): boolean;
  /** The invitation code for accounts that a provider's sign-in makes. */
  invite(): string;
  __handleSubmit(): void;
}

export interface SignInPanelProps {
  ref: Ref<SignInPanelHandle>;
  navigation: ScreenNavigation<'Login'>;
  updateLoginLoading: (isLoading: boolean) => void;
}

/** The given invitation code, else the one that the service proposes; empty until it has answered. */
export function useInvitationCode(given = ''): string {
  const [code, setCode] = useState(given);
  useEffect(() => {
    if (given) return;
    V2_AUTH_INVITATION_CODE({}).then(
      (reply) => {
        if (reply.code === ErrorCode.OK) setCode(reply.inviteId ?? '');
      },
      (error: unknown) => Logger.Info(`No invitation code: ${failureText(error)}`),
    );
  }, [given]);
  return code;
}
