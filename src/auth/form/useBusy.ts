import {useRef, useState} from 'react';
import {Keyboard} from 'react-native';

import {ErrorCode} from '../../core/tables/errorCodes';
import type {Reply} from '../../net/NetManager';
import {showFailure} from '../../net/standardCourse';
import {showRefusal} from '../signIn/signInCompletion';

/**
 * Runs one piece of work at a time: a call while another runs does nothing. The busy flag is cleared however the
 * work ends, and a request that got no answer is told once.
 */
export function useBusy(): [isBusy: boolean, run: (work: () => Promise<void>) => Promise<void>] {
  const [isBusy, setBusy] = useState(false);
  const running = useRef(false);
  const run = async (work: () => Promise<void>) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    try {
      await work();
    } catch (error) {
      showFailure(error);
    } finally {
      running.current = false;
      setBusy(false);
    }
  };
  return [isBusy, run];
}

/** Sends a form, one request at a time. Whatever goes wrong is told, and `onFailure` runs then. */
export function useSubmit(onFailure?: () => void) {
  const [isBusy, run] = useBusy();
  const submit = <Answer extends Reply>(
    send: () => Promise<Answer>,
    accept: (reply: Answer) => void,
    refuse = showRefusal,
  ) =>
    run(async () => {
      Keyboard.dismiss();
      let isAccepted = false;
      try {
        const reply = await send();
        isAccepted = reply.code === ErrorCode.OK;
        if (isAccepted) accept(reply);
        else refuse(reply.code);
      } finally {
        if (!isAccepted) onFailure?.();
      }
    });
  return {isBusy, submit};
}
