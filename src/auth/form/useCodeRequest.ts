import {useRef, useState} from 'react';

import {NIM_GLOBAL_CFG} from '../../core/config';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {NetManager, type Reply} from '../../net/NetManager';
import {routes} from '../../net/routes';
import {showFailure, showCode} from '../../net/standardCourse';
import {Toast} from '../../ui/Toast';
import {mailCode_request, telegramCode_request} from '../requests';
import {showRefusal} from '../signIn/signInCompletion';

const IDLE = {smsCodeLoading: false, smsCodeEnableTime: 0, serverTimeDiff: 0};

/** Sends a code as the page opens, which says so already: only a failure is told, and the button stays free. */
export function sendOpeningCode(mail: string): void {
  const sending = mail ? mailCode_request({mail}) : telegramCode_request({});
  sending.then(({code}) => code !== ErrorCode.OK && showCode(code), showFailure);
}

/** Ends the opening request before another code is asked for. Only the newest code works, so it must come last. */
export const abortOpeningCode = (): void => NetManager.removeReqActions([routes.mailCode, routes.telegramCode], true);

/**
 * What a page with a code button keeps: whether a code is being asked for, and how long no other may be.
 * Spread `button` onto the control.
 */
export function useCodeRequest() {
  const [state, setState] = useState(IDLE);
  const isOut = useRef(false);
  const askedFor = useRef('');

  const change = (part: Partial<typeof IDLE>) => setState((current) => ({...current, ...part}));

  const ask = async (send: () => Promise<Reply>) => {
    if (isOut.current) return;
    isOut.current = true;
    change({smsCodeLoading: true});
    try {
      const {code} = await send();
      if (code !== ErrorCode.OK) {
        showRefusal(code);
        return;
      }
      Toast.show(LANAGER_STR('auth_send_succ'));
      const lock = NIM_GLOBAL_CFG.SMS_CODE_ENABLE_TIME;
      change({smsCodeEnableTime: lock, serverTimeDiff: Date.now() + lock});
    } catch (error) {
      showFailure(error);
    } finally {
      isOut.current = false;
      change({smsCodeLoading: false});
    }
  };

  /** Frees the button at once. */
  const clearSmsCodeLoading = () => {
    isOut.current = false;
    change({smsCodeLoading: false, smsCodeEnableTime: 0});
  };

  return {
    button: {
      ...state,
      countDownDidFinished: (secondsLeft: number) => change({smsCodeEnableTime: secondsLeft * 1000}),
    },
    /** Sends a code to the address. The caller has checked it. */
    getAuthCode: (mail: string) => {
      askedFor.current = mail;
      return ask(() => mailCode_request({mail}));
    },
    getTelegramCode: () => ask(() => telegramCode_request({})),
    clearSmsCodeLoading,
    /** Call it when the address field is left: a new address may be sent a code at once. */
    addressLeft: (mail: string) => {
      if (mail !== askedFor.current) clearSmsCodeLoading();
    },
  };
}

export type CodeRequest = ReturnType<typeof useCodeRequest>;
