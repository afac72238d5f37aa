import {Logger} from '../../core/helpers/Logger';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {prompt, sensorKind, type PromptResult} from '../../platform/biometrics';

export enum BIOMETRICS_RESP_STATUS {
  /** The device has no sensor that could check anybody: guarded actions go on. */
  NO = 'NO Biometrics',
  FAIL = 'Auth Fail',
  SUCCES = 'Auth Succes',
}

interface BiometricResult {
  status: BIOMETRICS_RESP_STATUS;
  err?: {message: string};
}

const REFUSALS: Record<Exclude<PromptResult, 'ok'>, TextKey> = {
  cancelled: 'auth_touchID_cancel',
  failed: 'auth_touchID_fail',
  lockedOut: 'auth_biometrics_locked',
};

const refusal = (key: TextKey): BiometricResult => ({
  status: BIOMETRICS_RESP_STATUS.FAIL,
  err: {message: LANAGER_STR(key)},
});

let running: Promise<BiometricResult> | null = null;

/**
 * Asks the device's sensor whether its owner is there. Callers stop at FAIL and go on at anything else.
 * A second call while the prompt is open gets the same answer. Never rejects.
 */
export function showAuthBiometricsPanel(): Promise<BiometricResult> {
  running ??= check().finally(() => (running = null));
  return running;
}

async function check(): Promise<BiometricResult> {
  try {
    const kind = await sensorKind();
    if (!kind) return {status: BIOMETRICS_RESP_STATUS.NO};
    const reason = LANAGER_STR(kind === 'face' ? 'auth_faceID_login_ago' : 'auth_touchID_login_ago');
    const result = await prompt(reason, LANAGER_STR('common_cancel'));
    return result === 'ok' ? {status: BIOMETRICS_RESP_STATUS.SUCCES} : refusal(REFUSALS[result]);
  } catch (error) {
    // The sensor may be there all the same, so the check counts as failed.
    Logger.Warn(`The biometric check broke off: ${String(error)}`);
    return refusal(REFUSALS.failed);
  }
}

/** The same for callers that only want to know whether to go on. */
export const passesBiometrics = async (): Promise<boolean> =>
  (await showAuthBiometricsPanel()).status !== BIOMETRICS_RESP_STATUS.FAIL;
