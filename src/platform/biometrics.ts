import * as LocalAuthentication from 'expo-local-authentication';

export type SensorKind = 'face' | 'touch';

/** "lockedOut": too many wrong tries; the sensor refuses everybody for a while. */
export type PromptResult = 'ok' | 'cancelled' | 'lockedOut' | 'failed';

/**
 * The sensor that can check this person; null when there is none, or nobody is enrolled. A sensor that
 * is locked out is still there: the prompt tells of the lock.
 */
export async function sensorKind(): Promise<SensorKind | null> {
  if (!(await LocalAuthentication.hasHardwareAsync()) || !(await LocalAuthentication.isEnrolledAsync())) return null;
  const {FINGERPRINT, FACIAL_RECOGNITION} = LocalAuthentication.AuthenticationType;
  const types = await LocalAuthentication.supportedAuthenticationTypesAsync();
  // Someone is enrolled, so there is a sensor, also when the system doesn't name its kind.
  return types.includes(FACIAL_RECOGNITION) && !types.includes(FINGERPRINT) ? 'face' : 'touch';
}

/** Shows the system's own prompt, without the way around it by the device's code. */
export async function prompt(reason: string, cancelLabel?: string): Promise<PromptResult> {
  const result = await LocalAuthentication.authenticateAsync({
    promptMessage: reason,
    cancelLabel,
    fallbackLabel: '',
    disableDeviceFallback: true,
  });
  if (result.success) return 'ok';
  if (result.error === 'lockout') return 'lockedOut';
  return /cancel|fallback/.test(result.error) ? 'cancelled' : 'failed';
}
